// The week's drills, with today's marked.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "ui/drills/RewardPositions.h"

class Label;

class SituationDayPopupUI : public Screen {
 private:
  struct SituationDayReward {
    void Fill(Layout& layout);
    void Setting(const QuintaroTable::SituationTrainingBasic& row) const;

    Ref<Label> day, title, desc;
    Ref<SceneObject> currentDay;
    RewardPositions line;
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  // The first entry takes the table's first row, and so on, so the layout must hold at least as
  // many entries as the table has rows.
  std::vector<SituationDayReward> days;
};
