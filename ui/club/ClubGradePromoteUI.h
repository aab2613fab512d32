// Celebrates a club's new grade. It closes on a tap, once the show is over.
#pragma once

#include "ui/ranking/SeasonResults.h"

class ClubGradePromoteUI : public SeasonResultUI {
 public:
  void Setting(int gradeId);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> gradeLabel;
  Ref<Texture> beforeGrade, afterGrade;
};
