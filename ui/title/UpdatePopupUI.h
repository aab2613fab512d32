// Offers a newer version from the store, or insists on it.
#pragma once

#include <string_view>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Label;

class UpdatePopupUI : public Screen {
 public:
  // Only an optional update can be put off, which runs `goOn`. The notes break into lines at every '|'.
  void Setting(Action<> goOn, bool isOption, std::string_view versionInfo);

 private:
  void Fill(Layout& layout) override;
  void OnStart() override;

  void OnClickNext();
  void OnClickUpdate();

  Ref<Label> title, contents1, contents2, updateTitle, updateContents, btnConfirmText, btnNextText;
  Ref<SceneObject> btnNext;
  Held<> callback{this};
};
