// Lines that say what a step of growth brings. Its style is Gains.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Screen.h"

class Label;
class Sprite;

class GrowthGains : public Screen {
 public:
  struct Gain {
    std::string text, icon;
  };

  // What is more than its lines is not shown.
  void Setting(const std::vector<Gain>& gains);

 private:
  struct Line {
    void Fill(Layout& layout);

    Ref<SceneObject> row;
    Ref<Label> text;
    Ref<Sprite> icon;
  };

  void Fill(Layout& layout) override;

  std::vector<Line> lines;
};
