// Not called by the game: Setting, Hide.
// A line of text over the match. It starts hidden.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class Label;

class InGameAlertUI : public Screen {
 public:
  // Without seconds it stays until it is hidden.
  void Setting(std::string text, float seconds = 0);
  void Hide(float seconds = 0);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { object->Hide(); }
  Sequence Co_Hide(float seconds);

  Ref<Label> lbl;
  Running hiding;
};
