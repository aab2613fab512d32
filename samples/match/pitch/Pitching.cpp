#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitcherCountdown.h"
#include "match/pitch/PitcherGauge.h"
#include "samples/match/MatchStage.h"

SAMPLE(MatchPitchChoice) {
  Samples::Find("MatchPitching")();
  Stage::RunUntil("the countdown", [] { return Hud().pitcherCountdown->IsLive(); });
}

SAMPLE(MatchPitchGauge) {
  Samples::Find("MatchPitchChoice")();
  ThePitch().ballData = InGame().pitcher->GetBallData(1);
  Stage::RunUntil("the gauge", [] { return Hud().pitcherGauge->IsSweeping(); });
}

// From the moment when the computer lets go of a curveball.
SAMPLE(MatchPitchFlight) {
  Samples::Find("MatchBatting")();
  Stage::RunUntil("the wind-up", [] { return InGame().pitcher->IsPitching; });
  ThePitch().ballData = InGame().pitcher->GetBallData(2);
  Stage::RunUntil("the throw", [] { return InGame().pitcher->IsThrowBall; });
}
