// A stage of the scrapbook: a famous ninth inning, or half of one, with three missions.
#pragma once

#include "match/rules/SingleModeRule.h"
#include "model/match/PlayData.h"

class POMModeRule : public SingleModeRule {
 public:
  // For the account's selected stage.
  static void POMModeDataSetting(const Ref<BattleTeamData>& opponent);

  POMModeRule();

  std::vector<Action<>> GetLoadActions() override;
  bool GameEndCheck(E_GAMEENDTYPE endType) override;
  // Whoever is ahead: a stage may be cleared from behind.
  HomeAway GetWinner() const override { return winHomeAway; }
  void SetGameEnd() override;
  void AskToGiveUp() override;

 private:
  Ref<InGameStateBase> GetResultView() override;
  bool CheckEndOfHalf();
  bool End(HomeAway winner);

  bool isDecided = false;
  HomeAway winHomeAway = HomeAway::None;
};
