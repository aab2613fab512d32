// The search for a league match, with what is at stake in it:  Open<BattleMatchUI>()->SetMatching();
#pragma once

#include "ui/pairing/MatchSearchUI.h"

class BattleMatchRewardMoney;
class SuperSurvivalWinningUI;
class Texture;

class BattleMatchUI : public MatchSearchUI {
 public:
  BattleMatchUI();

  virtual void SetMatching();

 protected:
  void Fill(Layout& layout) override;
  void MatchComplete(bool rematch) override;

  // Of the match to come: the class's emblem and gold, the reward event, and whether it counts for the survival event.
  void ShowStakes();

  Ref<BattleMatchRewardMoney> rewardMoney;
  Ref<Texture> classEmblem, rewardEventIcon;
  Ref<SceneObject> rewardEvent;
  Ref<SuperSurvivalWinningUI> superSurvivalMatchWinningUI;

 private:
  void ShowRewardEvent();
  void EnterSurvival();
};
