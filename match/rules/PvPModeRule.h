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

// Has play states of its own, for what club matches may come to do otherwise. So far they run the rule above.
class PvPClubRule : public PvPModeRule {
  Ref<InGameStateBase> GetBatterView() override;
  Ref<InGameStateBase> GetPitcherView() override;
  Ref<InGameStateBase> GetResultView() override;
};
