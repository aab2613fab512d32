#include "match/actors/Batter.h"

#include "engine/scene/Clock.h"
#include "engine/world/Figure.h"
#include "match/Match.h"
#include "match/actors/Poses.h"
#include "match/batting/BuntCursor.h"
#include "match/batting/HitCursor.h"
#include "match/batting/Hitting.h"
#include "match/batting/SwingModel.h"
#include "match/character/CharacterManager.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/effects/InGameGoPool.h"
#include "match/items/InGameConsumableUI.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "model/cards/UserBatterData.h"

namespace {

constexpr float BatterBoxPos = 0.9f;  // From the middle of the plate.
constexpr int Entrances = 3;
constexpr float AngryFadeSeconds = 0.05f;
constexpr float EyesLeaveBallSeconds = 0.45f;
constexpr float BuntReturnSeconds = 0.6333333f;
constexpr float BuntReachPerStep = 0.08f;
constexpr float MissedBy = 0.2f;  // Metres, over or under the ball.

// The steps from a swing to its contact, less one.
int LastFrameBefore(SwingTiming timing) { return Hitting::Connects(timing) ? +timing : +SwingTiming::Miss; }

// How long after its event the swing has brought the bat that far in front of the plate.
float SecondsToComeRound(float depth) {
  constexpr float DepthAtTheEvent = 0.4f, FarthestDepth = 0.76f, MetresPerSecond = 18;
  return (Clamp(depth, DepthAtTheEvent, FarthestDepth) - DepthAtTheEvent) / MetresPerSecond;
}

// A swing that has fewer steps to the ball than its clip takes starts further in. One that has more waits.
float SwingStartTime(SwingTiming timing, Vec3 spot) {
  static const Clip& swing = StateMachine::Named("Person")->ClipOf("Batter.Swing_Hit", {});
  const float toContact = float(LastFrameBefore(timing) + 1) * StepSeconds;
  const float start = (swing.TimeOf("OnEventContact") + SecondsToComeRound(spot.z) - toContact) / swing.length;
  return Hitting::Connects(timing) ? start : std::max(start, 0.0f);
}

}  // namespace

SCREEN(Batter, InGameMember, EVENTS(BatterLookAniSet))

void Batter::Init() {
  character = object->Get<CharacterManager>();
  anim = character->anim;
  batterData = Game().GetNowHitter();
  SetMotionBlend();
}

void Batter::Show(bool show) {
  object->SetActive(show);
  if (show) Init();
}

void Batter::SetPosition() {
  RightHand = batterData->hitterPos == HitterPosition::Left;
  object->ResetPlacement();
  object->position.x = RightHand ? -BatterBoxPos : BatterBoxPos;
}

// His numbers.

void Batter::StatCalculate() {
  const int grip = Consumables().GetConsumEffect(ConsumableItemEffectType::ConsumableItem_ContactStatusUp);
  const Hitting::AimRadii radii = Hitting::AimRadiiOf(*batterData, grip);
  hitRadius = radii.withSkills;
  hitPowerRadius = radii.plain;
}

Vec2 Batter::PowerZoneSize() const { return Hitting::PowerZoneSizeOf(*batterData); }

bool Batter::GetSwingHitFrame(SwingTiming timing) const { return SwingAniFrame > LastFrameBefore(timing); }

Ref<SceneObject> Batter::GetBatTransform() const {
  return character->figure->Bone("Hand_Bat_Dummy_R")->Child(0)->Child(0);
}

// An at-bat.

void Batter::AwaitEntrance() {
  FaceLookAniSet(false);
  SetRandomMotionBlend(*anim, Entrances);
  anim->Play("Hitter_Start", animLayer);
  awaitsEntrance = true;
}

void Batter::SetBatterBoxMotion(bool stand) {
  isEnter = !stand;
  FaceLookAniSet(stand);
  if (stand) {
    SetMotionBlend();
  } else if (!awaitsEntrance) {
    SetRandomMotionBlend(*anim, Entrances);
  }
  awaitsEntrance = false;
  anim->Play(stand ? "Stand" : "Hitter_Start", animLayer);
}

void Batter::BattingReady() {
  isReady = isNoSwing = isBunt = false;
  // After a foul, a missed bunt, or a third strike that a battle server has taken back, he still holds the end of it.
  for (const char* pose : {"Swing_Hit", "Bunt", "Angry"}) {
    if (anim->IsIn(pose, animLayer)) return CrossFade("Stand");
  }
}

void Batter::Ready() {
  isReady = true;
  if (isBunt) return;
  gaze = ToTheBall();
  followsBall = true;
  character->SetFaceState("LookAtBall");
  SetMotionBlend();
  CrossFade("Swing_Ready");
}

void Batter::Swing() {
  const SwingTiming timing = TheSwing().swingTiming;
  const Vec3 spot = BattingSpot();
  const Vec2 reach = ReachFor(spot);
  anim->SetFloat("PosX", reach.x);
  anim->SetFloat("PosY", reach.y);
  FaceLookAniSet(false);
  anim->Play(Hitting::Connects(timing) ? "Swing_Hit" : "Swing_Miss", animLayer, SwingStartTime(timing, spot));
  SwingAniFrame = 0;
  TheSwing().swingAniPlay = true;
  PlayEffect("07_effect_swing1");
  if (InGame().hitCursor->IsPowerSwingEff()) InGame().inGameGoPool->ShowPowerHitEff();
}

// The bat is seen to do what the swing's judgment says: it meets the ball, or passes clear of it.
Vec3 Batter::BattingSpot() const {
  if (Hitting::Connects(TheSwing().swingTiming)) return TheSwing().startPos;
  const HitCursor& cursor = *InGame().hitCursor;
  if (TheSwing().swingType == SwingModel::InitSwingType::Player && cursor.IsPowerSwingEff())
    return cursor.GetBattingSpot();
  const Vec3 ball = ThePitch().pitchingArrive.arrivePos;
  return ball + Vec3::Up * (ball.y < InGame().strikeZone->strikeCenterPosition.y ? MissedBy : -MissedBy);
}

Vec2 Batter::ReachFor(Vec3 point) const {
  const StrikeZone& zone = *InGame().strikeZone;
  // His clips shrink and grow with him, about his feet.
  const Vec3 own = (point - object->position) / character->figure->Stature();
  const float outward = (RightHand ? own.x : -own.x) - BatterBoxPos;
  const float upward = own.y - zone.strikeCenterPosition.y;
  return {Clamp(outward / (zone.strikeZoneSize.x / 2), -1.0f, 1.0f),
          Clamp(upward / (zone.strikeZoneSize.y / 2), -1.0f, 1.0f)};
}

void Batter::NoSwing(bool isBall) {
  isNoSwing = true;
  character->SetFaceState("Idle", EyesLeaveBallSeconds);  // They follow it until then.
  SetRandomMotionBlend(*anim, 5);
  CrossFade(isBall ? "Hitter_NoSwing_Return_Buff" : "Hitter_NoSwing_Return");
}

void Batter::Angry() {
  if (anim->IsIn("Angry", animLayer)) return;
  FaceLookAniSet(false);
  SetRandomMotionBlend(*anim, 3);
  anim->CrossFade("Angry", AngryFadeSeconds, animLayer);
}

// The bunt.

void Batter::BuntStart() {
  buntSequence.Stop();
  isBunt = true;
  FaceLookAniSet(!isReady);  // With the pitch on its way, his head goes with his body.
  anim->SetFloat("PosX", 0);
  anim->SetFloat("PosY", 0);
  CrossFade("Bunt_Start");
}

void Batter::SetBuntAngleX() {
  const float turn = InGame().buntCursor->AngleX() / BuntCursor::WidestAngle;
  anim->SetFloat("PosX", RightHand ? turn : -turn);
}

// A bunter brings his bat to the height of the pitch while it flies.
void Batter::OnFixedStep() {
  if (!isBunt || !isReady) return;
  const PitchingBallControl& ball = *InGame().pitchingBall;
  const float toGo = ball.BallZ() - Tuning(GMHit::BuntHitTimingZAxis);
  if (!Defence().m_pitchingBallShow || toGo <= 0) return;
  const float height = ReachFor(ball.GetBallPosition(toGo / (ball.BallZ() - ball.GetBallZ(1)))).y;
  anim->SetFloat("PosY", MoveTowards(anim->GetFloat("PosY"), height, BuntReachPerStep));
}

void Batter::BuntHit() {
  isBunt = true;
  FaceLookAniSet(false);
  CrossFade("Bunt");
}

void Batter::BuntEnd() {
  FaceLookAniSet(!isReady);
  CrossFade("Bunt_Return");
  isBunt = false;
  Restart(buntSequence, BuntEndSequence());
}

Sequence Batter::BuntEndSequence() {
  co_await Seconds(BuntReturnSeconds);
  if (isNoSwing || TheSwing().swingAniPlay) co_return;
  if (isReady) {
    Ready();
  } else {
    SetMotionBlend();
    CrossFade("Stand");
  }
}

// His eyes, and his animator.

// Told a moment later, when he may be walking in already.
void Batter::BatterLookAniSet() {
  if (IsLive() && InGame().IsAtThePlate() && anim->IsIn("Stand", animLayer)) FaceLookAniSet(true);
}

// He follows the pitch into the mitt, no faster than a head turns.
void Batter::OnLateFrame() {
  constexpr float TurnsPerSecond = 8;
  if (!followsBall) return;
  gaze = Mix(gaze, ToTheBall(), Clamp01(TurnsPerSecond * Clock::Current().delta));
  character->figure->MoveGaze(Eyes() + gaze);
}

Vec3 Batter::Eyes() const { return object->position + Vec3{0, 1.5f, 0}; }

Vec3 Batter::ToTheBall() const { return (InGame().pitchingBall->object->WorldPosition() - Eyes()).Normalized(); }

// While he waits, only the square stance leaves the head free to turn.
void Batter::FaceLookAniSet(bool atPitcher) {
  const bool looks = atPitcher && batterData->hittingStance == 0;
  followsBall = false;
  character->SetFaceState(!looks ? "Idle" : RightHand ? "LookAtPitcher_L" : "LookAtPitcher_R");
}

void Batter::SetMotionBlend() { anim->SetFloat("IdleType", float(batterData->hittingStance) / 2); }

void Batter::CrossFade(std::string_view state) { anim->CrossFade(state, PoseFadeSeconds, animLayer); }
