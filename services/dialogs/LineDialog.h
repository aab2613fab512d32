// The SDK's dialogs that ask for one line, an address or a code. Their templates have the same parts.
#pragma once

#include <functional>
#include <string>
#include <string_view>

#include "core/text/TextManager.h"
#include "services/dialogs/SdkDialog.h"

namespace Vastel {

struct LineDialog {
  enum class Kind { Address, Code };

  // Its OK works while the line can be sent: it closes the dialog and calls `entered`. "ButtonCancel" and the back key
  // are the caller's to bind.
  Ref<SdkDialog> Open(const Ref<Template>& layout, const Ref<SceneObject>& canvas,
                      std::function<void(std::string)> entered) const;

  Kind kind = Kind::Address;
  std::string description;
  StringTag cancel = StringTag::Cancel;
};

}  // namespace Vastel
