// Not called by the game.
// Shows one of the SDK's texts in the label on its object. A label gets one by naming it: text="@Sdk.Quit".
#pragma once

#include <string>

#include "core/text/TextManager.h"
#include "engine/scene/Component.h"

namespace Vastel {

class ManagedText : public Component {
 public:
  // Max for a name that is no tag.
  StringTag Tag() const;
  void SetTag(StringTag tag);

  std::string stringTagString;

 private:
  void OnCreate() override { Show(Tag()); }
  void Show(StringTag tag);
};

}  // namespace Vastel
