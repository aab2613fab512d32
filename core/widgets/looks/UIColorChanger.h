// Tints every widget of its object and below. It takes their colours at the first tint: widgets that come later are
// left out, and colours that are set later are overwritten by the next tint.
#pragma once

#include "core/widgets/looks/WidgetColors.h"
#include "engine/scene/Screen.h"

class UIColorChanger : public Screen {
 public:
  Color ColorTint() const { return colorTint; }
  void SetColorTint(Color tint);  // White restores them.

 private:
  WidgetColors sourceColors;
  Color colorTint;
  bool isInit = false;
};
