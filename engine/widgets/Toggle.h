// A button that is on or off: a check box, or one of a group of tabs.
#pragma once

#include <string>
#include <vector>

#include "engine/widgets/Button.h"

class Toggle : public Button {
 public:
  bool IsOn() const { return on; }
  // A real change is told, from code too.
  void SetOn(bool value);

  void Tap() override;
  void OnCreate() override { ShowState(); }
  void Release() override;
  void Fill(Layout& layout) override;

  Event<bool> changed;
  // Of the toggles of one group below the same parent at most one is on, and a tap never turns one off.
  std::string group;
  std::vector<Ref<SceneObject>> whenOn, whenOff;

 private:
  void ShowState();
  void TurnOthersOff();

  bool on = false;
};
