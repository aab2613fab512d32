// Fits its object to the screen's proportions, by scale or by width, and again whenever they change.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"

class CustomUISize : public Screen {
 public:
  ENUM_IN_CLASS(ResizeType, int32_t,
                Up,             // larger on a wide screen
                Down,           // smaller on a narrow one
                UpDown,         // both
                CustomWidth,    // its picture as wide as the screen
                UpDownX,        // both, in width only
                CustomWidthUp,  // CustomWidth, on a wide screen only
                None)

  void Setting(ResizeType type);

  ResizeType resizeType = ResizeType::None;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { Setting(resizeType); }
  void OnLateFrame() override;

  void FitWidth();

  ResizeType fittedAs = ResizeType::None;
  float fittedRate = 0;
};
