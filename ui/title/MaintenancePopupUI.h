// Says that the service is closed, and until when. Its button asks again; the title closes it.
#pragma once

#include <string_view>

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"

class Label;

class MaintenancePopupUI : public Screen {
 public:
  void Setting(std::string_view titleText, std::string_view contentsText, std::string_view timeText, Action<> retry);
  // What the gate has said when it was asked again. The button comes back.
  void Setting(std::string_view contentsText, std::string_view timeText);
  void SetOKButton(bool visible);

 private:
  void Fill(Layout& layout) override;
  void OnClickOK() { callback(); }

  Ref<Label> title, time, contents;
  Ref<SceneObject> btnOK;
  Held<> callback{this};
};
