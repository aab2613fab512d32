#include "match/rules/SingleModeRule.h"

#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/states/BatterView.h"
#include "match/states/PitcherView.h"

SingleModeRule::SingleModeRule(BotDifficulty difficulty) {
  Game().IsAiPlay = true;
  Game().difficulty_AI = difficulty;
}

// This phone plays both sides.
void SingleModeRule::OnCatcherBall() {
  ThePitch().CatcherBallP = ThePitch().CatcherBallB = true;
  InGame().OnPitchingBallEnd();
}

Ref<InGameStateBase> SingleModeRule::GetBatterView() { return New<BatterView_Single>(); }
Ref<InGameStateBase> SingleModeRule::GetPitcherView() { return New<PitcherView_Single>(); }
