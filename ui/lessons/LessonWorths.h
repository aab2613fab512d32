// What each thing that the batter of a lesson can do is worth, in XP.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class LessonWorths : public Screen {
 public:
  void Set(int lessonId, int times = 1);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  std::vector<Ref<Label>> worth;  // By LessonXpGetType, from the single on.
  bool ofThisMatch = false;       // Then it fills itself.
};
