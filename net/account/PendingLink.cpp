#include "net/account/PendingLink.h"

#include "engine/device/Store.h"

namespace Vastel {

bool PendingLink::IsSet() const { return Store::Current().GetInt(key) == 1; }

void PendingLink::Write(int32_t value) const {
  Store::Current().SetInt(key, value);
  Store::Current().Save();
}

}  // namespace Vastel
