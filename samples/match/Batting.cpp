#include "engine/scene/Sample.h"
#include "engine/widgets/TouchArea.h"
#include "match/Match.h"
#include "match/batting/BtnHit.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitchingBallControl.h"
#include "model/cards/UserBatterData.h"
#include "model/team/BattleTeamData.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"

namespace {

// A legend, who has every kind of swing, faces the wind-up with that one chosen.
void FaceWindUp(std::string_view button, E_OPERATIONTYPE hands = E_OPERATIONTYPE::TOUCHDRAG,
                HitterPosition box = HitterPosition::Left) {
  Stage::StartClient();
  SaveData::Instance()->SetOperation(hands);
  Stage::EnterMatch({.prepare = [box](BattleTeamData& mine, BattleTeamData&) {
    for (const auto& [id, batter] : mine.batters) batter->hitterPos = box;
  }});
  (*Samples::startedUp)();
  Stage::RunToNextTurn();
  Game().GetNowHitter()->rarity = Rarity::Legend;
  Stage::RunUntil("the wind-up", [] { return InGame().pitcher->IsPitching; });
  Hud().btnHit->object->FindBelow(button)->Get<TouchArea>()->Tap();
}

// With the pitch that far from the plate.
void SwingAt(float depth, HitterPosition box = HitterPosition::Left) {
  FaceWindUp("Normal", E_OPERATIONTYPE::TOUCHDRAG, box);
  Stage::RunUntil("the pitch", [=] { return InGame().pitchingBall->BallZ() < depth; });
  TheSwing().SetSwing(SwingModel::InitSwingType::Player);
}

}  // namespace

SAMPLE(SwingPower) { FaceWindUp("Power"); }
SAMPLE(SwingSuperTwoHands) { FaceWindUp("Super", E_OPERATIONTYPE::TWOHAND); }
SAMPLE(SwingBunt) { FaceWindUp("Bunt"); }
SAMPLE(SwingOnTime) { SwingAt(1.2f); }
SAMPLE(SwingLeftHanded) { SwingAt(1.2f, HitterPosition::Right); }
SAMPLE(SwingTooEarly) { SwingAt(6); }
