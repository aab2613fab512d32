// Gives a widget one of the colours that its layout lists.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Widget;

class UIWidgetColorSet : public Screen {
 public:
  void SetColor(int idx);  // An index outside the list is ignored.

  std::vector<Color> colorArr;
  Ref<Widget> widget;  // That of its object, unless given.

 private:
  void Fill(Layout& layout) override;
};
