#include "match/batting/SwingModel.h"

#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/ai/InGameAIManager.h"
#include "match/batting/BuntCursor.h"
#include "match/batting/HitCursor.h"
#include "match/control/Feel.h"
#include "match/control/ITcpClient.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/field/Ball.h"
#include "match/items/InGameConsumableUI.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "match/rules/InGameRule.h"
#include "model/cards/UserBatterData.h"

namespace {

// A batted ball starts in front of the plate and off the ground.
constexpr float NearestContact = 0.5f, LowestContact = 0.1f;

Vec3 ContactPoint(int stepsAhead) {
  const Vec3 ball = InGame().pitchingBall->GetBallPosition(float(stepsAhead));
  return {ball.x, std::max(ball.y, LowestContact), std::max(ball.z, NearestContact)};
}

// The duel as it stands just now.
Hitting::Attempt CurrentAttempt() {
  using enum ConsumableItemEffectType;
  const InGameController& scene = InGame();
  const CurrentPitch& pitch = scene.pitch;
  const InGameConsumableUI& items = Consumables();
  return {.batter = *scene.batter->batterData,
          .type = scene.hitCursor->hittingType,
          .ballZ = scene.pitchingBall->BallZ(),
          .caught = pitch.CatcherBallP || pitch.CatcherBallB || pitch.CatcherBall,
          .aimRadius = scene.batter->hitRadius,
          .spotX = pitch.pitchingArrive.spotX,
          .spotY = pitch.pitchingArrive.spotY,
          .isStrike = scene.strikeZone->CheckStrikeZone(),
          .pitchType = pitch.ballData->PitchingBallType,
          .stuff = scene.pitcher->BallPower() * scene.pitcher->TimingVarRatePow(),
          .balls = Game().m_data.m_ballCount,
          .items = {.power = items.GetConsumEffect(ConsumableItem_PowerStatusUp),
                    .criticalDiameter = items.GetConsumEffect(ConsumableItem_HitCriticalDiameterUp_Ratio),
                    .criticalRate = items.GetConsumEffect(ConsumableItem_HitCriticalRateUp_Ratio),
                    .chaseSpeed = items.GetConsumEffect(ConsumableItem_HballVelocityUp)}};
}

// The other phone replays what the user, or the computer in his place, does at the plate.
bool IsWatchedByOpponent() { return IsRealTime() && Game().IsMyAttack(); }

const char* CrackOfBat(HitSpot grade, bool isFoul) {
  if (isFoul) return "07_effect_batted ball4";
  if (grade == HitSpot::Critical) return "07_effect_batted ball_critical";
  return grade == HitSpot::Perfect ? "07_effect_batted ball3" : "07_effect_batted ball2";
}

}  // namespace

void SwingModel::BattingReady() {
  hitting.Stop();
  isSwing = initSwing = swingCheck = swingAniPlay = isAiCheck = false;
  HittingData.reset();
  hitSpot = HitSpot::End;
  swingTiming = SwingTiming::End;
}

// From the swing to the contact.

void SwingModel::SetSwing(InitSwingType type) {
  if (isSwing) return;
  isSwing = true;
  InGame().hitCursor->isBuntLock = true;
  swingType = type;
  swingCheck = true;
  initSwing = false;
  if (type != InitSwingType::TutorialAi) hitSpot = HitSpot::None;
  if (IsWatchedByOpponent()) Battle().SendSwingStartQ();
  InGame().Restart(hitting, HittingUpdate());
}

void SwingModel::SetScriptedSwing(const Hitting::Outcome& outcome) {
  if (isSwing) return;
  Take(outcome);
  startPos = InGame().strikeZone->strikeCenterPosition;
  SetSwing(InitSwingType::TutorialAi);
}

void SwingModel::SetAiSwing() {
  if (isSwing) return;
  isAiCheck = true;
  InGame().Rule->DecideComputersSwing();
}

Sequence SwingModel::HittingUpdate() {
  for (; InGame().pitcher->IsPitching && swingCheck; co_await NextFixedStep()) {
    if (!initSwing) JudgeSwing();
    if (!swingAniPlay) continue;
    if (IsHitChecker()) {
      InGame().Rule->HitBall();
      co_return;
    }
    ++InGame().batter->SwingAniFrame;
  }
}

void SwingModel::JudgeSwing() {
  if (swingType == InitSwingType::Opponent && !HittingData) return;
  initSwing = true;
  swingBallZ = InGame().pitchingBall->BallZ();
  if (swingType == InitSwingType::Player) InitSwing();
  if (swingType == InitSwingType::Ai) AiInitSwing();
  if (swingType == InitSwingType::Opponent) SetHittingData();
  InGame().batter->Swing();
}

bool SwingModel::IsHitChecker() {
  if (ThePitch().CatcherBall || !InGame().batter->GetSwingHitFrame(swingTiming)) return false;
  swingCheck = false;
  return swingTiming != SwingTiming::Miss;
}

// Whose it is. Slow, Good and Fast count 1, 2 and 3: the earlier the swing, the further the pitch has still to come.

void SwingModel::InitSwing() {
  const HitCursor& cursor = *InGame().hitCursor;
  Hitting::Attempt attempt = CurrentAttempt();
  if (cursor.IsPowerSwingEff()) attempt.offAim = cursor.OffsetOfBall();
  Take(Hitting::Judge(attempt));
  if (Hitting::Connects(swingTiming)) startPos = ContactPoint(+swingTiming);
  SendHittingData(false, cursor.hittingType == HittingType::Power);

  if (hitSpot == HitSpot::Good) Vibrate(Phone::Impact::Light);
  if (hitSpot == HitSpot::Perfect) Vibrate(Phone::Impact::Medium);
  if (hitSpot == HitSpot::Critical) Vibrate(Phone::Impact::Heavy);
}

void SwingModel::AiInitSwing() {
  Hitting::Outcome outcome = InGame().AIManager->AIHittingSet();
  outcome.launch.speed = Hitting::SpeedWithSkills(CurrentAttempt(), outcome);
  Take(outcome);
  startPos = ContactPoint(+swingTiming + 1);
  SendHittingData(false, InGame().hitCursor->IsPowerSwingEff());
}

void SwingModel::SetHittingData() {
  initSwing = true;
  hitSpot = HittingData->HitSpot;
  swingTiming = HittingData->SwingTiming;
  const auto& ball = HittingData->BallData;
  if (!ball) return;
  Take(Hitting::Launch{ball->X, ball->Y, float(ball->V)});
  startPos = {float(ball->BallPosX), float(ball->BallPosY), float(ball->BallPosZ)};
}

// A bunt meets the ball at once, if it is a strike.

void SwingModel::InitBunt() {
  isSwing = true;
  InGame().batter->BuntHit();
  const Hitting::Attempt bunt = CurrentAttempt();
  hitSpot = bunt.isStrike ? HitSpot::Good : HitSpot::Miss;
  if (bunt.isStrike) {
    startPos = ContactPoint(0);
    Take(Hitting::BuntLaunch(bunt, InGame().buntCursor->AngleX()));
  }
  SendHittingData(true, false);
  if (bunt.isStrike) InGame().Rule->HitBall();
}

void SwingModel::MakeBuntBall() {
  isSwing = true;
  InGame().batter->BuntHit();
  if (HittingData->HitSpot == HitSpot::Miss) return;
  SetHittingData();
  InGame().Rule->HitBall();
}

// What comes of it.

void SwingModel::Take(const Hitting::Outcome& outcome) {
  swingTiming = outcome.timing;
  swingTimingInt = outcome.timingInt;
  hitSpot = outcome.hitSpot;
  Take(outcome.launch);
}

void SwingModel::Take(const Hitting::Launch& launch) {
  resultX = launch.angleX;
  resultY = launch.angleY;
  resultV = launch.speed;
}

void SwingModel::SendHittingData(bool isBunt, bool isPower) const {
  if (!IsWatchedByOpponent()) return;
  ZezBattleCommon::HittingDataQ data{
      .SwingBallZ = swingBallZ, .SwingTiming = swingTiming, .HitSpot = hitSpot, .IsBunt = isBunt, .IsPower = isPower};
  if (hitSpot != HitSpot::Miss) {
    data.BallData = {resultX, resultY, resultV, startPos.x, startPos.y, startPos.z};
  } else if (isBunt) {  // It has no timing.
    data.SwingBallZ = 0;
    data.SwingTiming = SwingTiming::None;
  }
  Battle().SendHittingDataQ(data);
}

void SwingModel::SetHittingEff() {
  const BallData& flight = TheFlight();
  InGame().pitchingBall->Show(false);
  InGame().inGameGoPool->ShowContact(hitSpot, flight.nearBound, startPos);
  Events().contact();
  PlayEffect(CrackOfBat(hitSpot, flight.m_bFoulAngle));
}

void SwingModel::SetTutorialHit(bool hit) {
  if (Game().GameMode != GameMode::TutorialMode || isTutorialHit == hit) return;
  isTutorialHit = hit;
  InGame().strikeZone->SetZoneTutorialHit(hit);
  Events().swingHintTurns(hit);
}

void SwingModel::SetTutorialHitEnable(bool enable) {
  if (Game().GameMode != GameMode::TutorialMode || TutorialHitEnable == enable) return;
  TutorialHitEnable = enable;
  Events().swingHintShown(enable);
}
