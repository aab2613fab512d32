#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/hud/UIInGame.h"
#include "match/hud/shifts/InGameShiftUI.h"
#include "samples/match/hud/HudStage.h"

SAMPLE(HudShift) {
  constexpr int ShiftLeft = 20;
  EnterWithRunners({.mySide = HomeAway::Home});
  Stage::RunToNextTurn();
  Hud().inGameShiftUI->SendChangeFormation(ShiftLeft);
  HoldAfter(1.7f);
}
