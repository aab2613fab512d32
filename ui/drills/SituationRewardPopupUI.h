// What today's drill pays: the positions, and for each team how many star pieces with which chances.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "ui/drills/RewardPositions.h"

class Label;
class SituationTrainingTeamData;

class SituationRewardPopupUI : public Screen {
 private:
  // The row of a team.
  struct SituationRewardItemUI {
    void Fill(Layout& layout);
    void Setting(const SituationTrainingTeamData& opponent) const;

    Ref<Label> difficulty;
    Ref<Label> rewardCount;        // Optional.
    std::vector<Ref<Label>> rate;  // By the stars, from 1.
  };

  void Fill(Layout& layout) override;
  void OnCreate() override;

  Ref<Label> title, desc;
  RewardPositions line;
  std::vector<SituationRewardItemUI> items;
};
