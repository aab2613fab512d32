// Explains Zone Sight, and how long it is free.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class BuffItemPopUpUI : public Screen {
  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<Label> tip;
};
