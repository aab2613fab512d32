#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/hud/UIInGame.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "samples/match/hud/HudStage.h"

// The starter is spent, and so is one of the three.
SAMPLE(HudReliever) {
  EnterWithRunners({.mySide = HomeAway::Home});
  Game().GetNowPitcher()->pitchAbleCount = 0;
  Game().GetMyTeam()->CurrentRelayPitcherFromOrder(0)->pitchAbleCount = 0;
  Stage::RunUntil("the panel", [] { return Hud().object->FindBelow("changePitcherUI")->IsShown(); });
  HoldAfter(1.5f);
}
