#include "match/pitch/PitchingBallControl.h"

#include "engine/scene/Clock.h"
#include "engine/scene/Layers.h"
#include "match/Match.h"
#include "match/actors/Catcher.h"
#include "match/batting/HitCursor.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/pitch/Pitcher.h"
#include "match/play/DefenceManager.h"
#include "match/rules/InGameRule.h"
#include "match/running/Runner.h"

namespace {

constexpr float SlowestProgress = 0.0001f;
constexpr float ComputerDecidesZ = 1;
constexpr float HintStepsAhead = 3;
constexpr float ShadowHeight = 0.1f;
constexpr float GrowthProgress = 0.12f;  // The share of the path on which the ball reaches its size in flight.

}  // namespace

SCREEN(PitchingBallControl, InGameMember,
  WIDGETS(ballParent, ballShadow, tailObject, perTrailObject, criTailObject, normalOutLine, hittingOutLine)
  SETTINGS(flightScale))

void PitchingBallControl::Show(bool show) {
  pitchingBallMove.Stop();
  isFlying = false;
  SetOutLine(true);
  object->SetLayerBelow(Layers::Named("Pitcher"));
  object->SetActive(show);
  ballParent->Show();
  ballParent->scale = Vec3::One;
  for (const Ref<SceneObject>& part : {ballShadow, tailObject, perTrailObject, criTailObject}) part->Hide();
}

void PitchingBallControl::HoldIn(const Ref<SceneObject>& hand) {
  object->SetParent(hand);
  object->ResetPlacement();
  position = {0, 0, PitchShape::StartBallZ};
  Show(true);
}

float PitchingBallControl::GetBallArriveTime() const { return Tuning(GMType::StandardPitchingBallSpeed) / BallMPH; }

// The throw.

const PitchShape& PitchingBallControl::ShapeOfThisPitch() {
  const QuintaroTable::PitchingBall& ball = *ThePitch().ballData;
  const auto known = shapes.find(ball.PitchingBallId);
  if (known != shapes.end()) return known->second;
  return shapes.emplace(ball.PitchingBallId, PitchShape::Load(ball.PathAssetName)).first->second;
}

void PitchingBallControl::MakeBezierData(Vec3 release) {
  const PitchShape& shape = ShapeOfThisPitch();
  const Pitcher& pitcher = *InGame().pitcher;
  path.bezierCurve = shape.Thrown({release, ThePitch().pitchingArrive.arrivePos, pitcher.leftHand, pitcher.AngleUp()});
  path.SetDistanceCorrect();
  spin = shape.spin * Vec3{1, 1, -1};
}

void PitchingBallControl::SetBallTween(Vec3 release) {
  object->SetParent({});
  object->ResetPlacement();
  object->position = position = release;
  SetOutLine(!Game().IsMyAttack());
  catchersMitt = InGame().catcher->object->FindBelow("Glove");
  MakeBezierData(release);

  PitchingFrame = 0;
  totalFrame = Trunc(GetBallArriveTime() / StepSeconds) + 1;
  Runners().SetStealRunnerPos(totalFrame);
  currentProgress = 0;
  currentSpeed = (1 - path.dummyRate) / totalFrame;
  Restart(pitchingBallMove, PitchingBallMove());
}

// The flight.

Sequence PitchingBallControl::PitchingBallMove() {
  isFlying = true;
  ballShadow->Show();
  ShowTrail();
  while (true) {
    if (BallZ() < Tuning(GMType::CatcherCatshZ)) ballParent->Hide();
    LockBunt();
    if (BallZ() < Tuning(GMType::HittingCheckMinZ)) break;
    Advance();
    AlertBatter();
    ++PitchingFrame;
    co_await NextFixedStep();
  }
  EndFlight();
}

void PitchingBallControl::LockBunt() {
  HitCursor& cursor = *InGame().hitCursor;
  if (cursor.isBuntLock || BallZ() >= Tuning(GMHit::BuntHitTimingZAxis)) return;
  cursor.isBuntLock = true;
  if (cursor.Bunt()) TheSwing().InitBunt();
}

void PitchingBallControl::Advance() {
  currentProgress += currentSpeed;
  currentSpeed = std::max(currentSpeed, SlowestProgress);
  position = GetBallPosition(0);
  ballParent->rotation = (ballParent->rotation * Quat::Euler(spin)).Normalized();
}

void PitchingBallControl::AlertBatter() {
  if (BallZ() < ComputerDecidesZ && Game().IsAiPlayCheck(true) && !TheSwing().isAiCheck) TheSwing().SetAiSwing();
  if (Game().GameMode != GameMode::TutorialMode || !Game().IsMyAttack()) return;
  if (GetBallZ(HintStepsAhead) < Tuning(GMType::HittingCheckMaxZ))
    TheSwing().SetTutorialHit(BallZ() >= Tuning(GMType::HittingCheckMinZ));
}

void PitchingBallControl::EndFlight() {
  Show(false);
  Defence().m_pitchingBallShow = false;
  if (!TheSwing().IsContactComing()) InGame().catcher->Receive();
  InGame().Rule->OnCatcherBallWait();
}

// What is seen.

void PitchingBallControl::SetOutLine(bool normal) {
  normalOutLine->SetActive(normal);
  hittingOutLine->SetActive(!normal);
}

void PitchingBallControl::ShowTrail() {
  const PitchingTiming grade = ThePitch().PitchTiming;
  (grade == PitchingTiming::Perfect    ? perTrailObject
   : grade == PitchingTiming::Critical ? criTailObject
                                       : tailObject)
      ->Reshow();
}

// Between the last two steps. Behind the plate it bends into the mitt, and stays there; but it does not pass a bat
// that is about to meet it.
Vec3 PitchingBallControl::SeenPosition() const {
  const Vec3 onPath = GetBallPosition(Clock::Current().StepFraction() - 1);
  if (const SwingModel& swing = TheSwing(); swing.IsContactComing())
    return onPath.z > swing.startPos.z ? onPath : swing.startPos;
  if (onPath.z >= 0 || !catchersMitt->IsShown()) return onPath;
  const Vec3 mitt = catchersMitt->WorldPosition();
  const float nearness = InverseLerp(0, mitt.z, onPath.z);
  return ToVec3(Mix(onPath.XY(), mitt.XY(), nearness), std::max(onPath.z, std::min(mitt.z, 0.0f)));
}

void PitchingBallControl::OnLateFrame() {
  if (!isFlying) return;
  object->position = SeenPosition();
  ballParent->scale = Vec3::One * Lerp(1.0f, flightScale, currentProgress / GrowthProgress);
  ballShadow->position.y = ShadowHeight - object->position.y;
}
