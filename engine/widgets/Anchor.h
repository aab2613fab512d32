// Keeps its object at a side or corner of the screen, the safe area or the widget above it.
#pragma once

#include "engine/scene/Component.h"
#include "engine/widgets/Placing.h"

class Anchor : public Component {
 public:
  // Also done when it is shown or switched on, and every frame.
  void Place();

  void OnShow() override { Place(); }
  void OnLateFrame() override { Place(); }
  void Fill(Layout& layout) override;

  Pivot side = Pivot::Center;
  Within within = Within::Safe;
  Vec2 offset;  // In a layout: its `at`.
};
