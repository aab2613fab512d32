// A progress bar that the player sets, through the touch area of its object.
#pragma once

#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/TouchArea.h"

class Slider : public ProgressBar {
 public:
  void OnCreate() override;
  void Fill(Layout& layout) override;

 private:
  void Follow(const Gesture& gesture) { SetValue(ValueAt(gesture.position)); }
};
