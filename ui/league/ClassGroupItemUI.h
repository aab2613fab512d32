// A group of classes in the list of them all, with a mark for each class. It fills itself from the ClassId of its
// layout, which is the group's first.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;
class Texture;

class ClassGroupItemUI : public Screen {
  struct StepMark {
    void Fill(Layout& layout);

    Ref<SceneObject> mark, StepOn, StepOff;
    Ref<Label> number;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  int ClassId = 1;
  Ref<Texture> ClassIcon;
  Ref<Label> ClassGroupName, OpenTrophy;
  Ref<SceneObject> Locked, CommingSoon, Me, On, Off;
  std::vector<StepMark> Step;
};
