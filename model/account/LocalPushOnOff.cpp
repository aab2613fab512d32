#include "model/account/LocalPushOnOff.h"

#include "core/FileObjectManager.h"
#include "engine/base/Fields.h"

namespace {

constexpr char FileName[] = "localPush";

// The file's list may have any length. Its root element is named after this type.
namespace Stored {
struct LocalPushOnOff {
  List<bool> onoff;
  FIELDS(onoff)
};
}  // namespace Stored

}  // namespace

void LocalPushOnOff::Load() {
  onoff.fill(true);
  const auto stored = FileObjectManager::Instance()->LoadData<Stored::LocalPushOnOff>(FileName);
  if (stored) std::copy_n(stored->onoff.begin(), std::min(stored->onoff.size(), onoff.size()), onoff.begin());
}

void LocalPushOnOff::Save() const {
  FileObjectManager::Instance()->SaveData(FileName, Stored::LocalPushOnOff{List<bool>::From(onoff)});
}
