// A real-time match, of the league or of clubs. The battle server opens each turn, and says when the match is over.
#pragma once

#include "match/rules/InGameRule.h"

class PvPModeRule : public InGameRule {
 public:
  PvPModeRule();

  std::vector<Action<>> GetLoadActions() override;
  void OnCatcherBall() override;
  void SetGameEnd() override;

 private:
  Ref<InGameStateBase> GetBatterView() override;
  Ref<InGameStateBase> GetPitcherView() override;
  void ChooseComputersPitch() override;

  void UserWait();
  Sequence UserWaiting(bool isRejoining);
};
