/*
 * Carries a pitch from its aim to the throw, and poses the pitcher between pitches. BattingReady
 * clears the state of the last pitch, SetPitchingArrive settles the point, and SetPitching turns
 * the grade into BallSpeed and angleUp. PitchingStart begins the wind-up, and OnEventThrowBall
 * releases the ball with the speed worked out before. The pitch itself is shared through ThePitch,
 * so the order of these calls matters: each step reads what earlier ones left there or in the
 * factors.
 */
#include "match/pitch/Pitcher.h"

#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/actors/Catcher.h"
#include "match/character/CharacterManager.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/control/InGameRandom.h"
#include "match/control/Progress.h"
#include "match/items/InGameConsumableUI.h"
#include "match/pitch/BallPointPool.h"
#include "match/pitch/MissMark.h"
#include "match/pitch/PitchCursor.h"
#include "match/pitch/PitchQuality.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "model/account/UserData.h"
#include "model/cards/UserPitcherData.h"
#include "model/progress/UserSuperPassData.h"
#include "model/team/BattleTeamData.h"
#include "tables/ConstantTable.h"
#include "tables/TableManager.h"

namespace {

constexpr Vec3 OnTheRubber{0, 0.3f, 18.44f};
constexpr float PoseFadeSeconds = 0.2f;
constexpr float LastPitchingStyle = 3;

// Keeps the point at least Margin away from the edges of its cell, so that it can't fall on the
// border to a neighbour.
Vec2 DrawInsetInCell(const Zone& zone) {
  const float across = InGameRandom::RandomRange(Zone::Margin, zone.CellSize().x - Zone::Margin);
  return {across, InGameRandom::RandomRange(Zone::Margin, zone.CellSize().y - Zone::Margin)};
}

// In the higher classes the zone vanishes with the wind-up, unless the batter has the pass.
bool BatterKeepsTheZone() {
  const UserData& user = *UserData::Instance();
  return user.ClassId <= ConstantTable::Values().Contents_UnlimitHawkEye || user.superPassData->IsSuperPassApply();
}

void SpendStamina() {
  // These two modes cost no stamina.
  if (Game().GameMode == GameMode::Opening || Game().GameMode == GameMode::Lesson) return;
  int& pitchesLeft = Game().GetDefenceTeam()->GetCurrentPitcher()->pitchAbleCount;
  pitchesLeft = std::max(pitchesLeft - 1, 0);
}

const char* SoundOfThrow(const CurrentPitch& pitch) {
  if (pitch.IsWellThrown()) return "07_effect_throweffect3";
  return pitch.IsBadlyThrown() ? "07_effect_throweffect1" : "07_effect_throweffect2";
}

}  // namespace

SCREEN(Pitcher, InGameMember, EVENTS(OnEventThrowBall))

void Pitcher::Init() {
  pitcherData = Game().GetNowPitcher();
  leftHand = pitcherData->throwHand == ThrowHand::Left;
  // The card must be read first, since the hand chooses the bones; SetBallHand at the end needs
  // handDummy in turn.
  handDummy = object->FindBelow(leftHand ? "Pitcher_Hand_L" : "Pitcher_Hand_R");
  throwDummy = object->FindBelow(leftHand ? "Throw_Dummy_L" : "Throw_Dummy_R");
  headDummy = object->Get<CharacterManager>()->Head();

  anim = object->Get<Animator>();
  anim->SetBool("ThrowHandLeft", leftHand);
  SetBallHand();
}

// As a fielder he throws the field's ball.
void Pitcher::OnHide() {
  if (const Ref<PitchingBallControl> held = object->GetBelow<PitchingBallControl>()) held->object->Hide();
}

void Pitcher::SetPosition() {
  object->SetWorldPosition(OnTheRubber);
  object->SetWorldRotation(Quat::About(Vec3::Up, 180));
}

// His card.

Row<QuintaroTable::PitchingBall> Pitcher::GetBallData(int index) const {
  const int id = pitcherData->GetBallTypeIDFromIndex(index, false);
  // An id below 1 marks an empty slot. The empty row it yields is what the buttons test for.
  if (id < 1) return {};
  return Tables().pitchingBallTable[id];
}

Row<QuintaroTable::PitchingBall> Pitcher::BadBall() const {
  return Tables().pitchingBallTable[pitcherData->BadBallId()];
}
float Pitcher::Control() const { return pitcherData->GetStat(StatusType::Control); }
float Pitcher::BallPower() const { return pitcherData->GetStat(StatusType::BallPower); }
float Pitcher::BallVelocity() const { return pitcherData->GetStat(StatusType::BallVelocity); }
float Pitcher::BallAngle() const { return pitcherData->GetStat(StatusType::BallAngle); }

void Pitcher::BattingReady() {
  IsPitching = IsThrowBall = false;
  // SetPitching writes just the factors that its grade needs. Without this reset a plain pitch
  // would keep the grade factors of a perfect one before it.
  factors = Factors();
}

// Where the pitch goes.

// Only a perfect or critical release can miss the zone on purpose.
void Pitcher::SetPitchingArrive() {
  CurrentPitch& pitch = ThePitch();
  const Zone strikes = InGame().strikeZone->Strikes();
  Vec3& arrival = pitch.pitchingArrive.arrivePos;
  // A bad or missed release loses its aim and goes to the centre of the strike zone.
  if (pitch.IsBadlyThrown()) arrival = strikes.centre;
  if (pitch.IsBadlyThrown() || pitch.IsWellThrown()) return;

  // With a chance of 70 a draw of 80 strays to the cursor's point, and a draw of 50 keeps the aim.
  if (PitchQuality::SpotChance(*pitcherData) < InGameRandom::RandomRange(0, 100))
    arrival = InGame().pitchCursor->RandomPos();
  // Aimed and stray points alike are drawn toward the centre, then held to the strike zone.
  arrival = strikes.PulledIn(ToVec3(Mix(strikes.centre.XY(), arrival.XY(), PitchQuality::SpotKept())));
}

void Pitcher::GetArrivePosFromTypeInStrike(int cell) {
  const Zone strikes = InGame().strikeZone->Strikes();
  ThePitch().pitchingArrive = strikes.InCell(cell, DrawInsetInCell(strikes));
}

void Pitcher::GetArrivePosFromTypeToBall(int cell) {
  const Zone pitches = InGame().strikeZone->Pitches();
  ThePitch().pitchingArrive = pitches.InCellOutside(InGame().strikeZone->Strikes(), cell, DrawInsetInCell(pitches));
}

int Pitcher::GetArrivePitchingZoneId() const {
  // This number belongs to the grid of the pitching zone. GetArriveStrikeZoneId numbers the same
  // point in the strike zone's grid, so the two can't be compared.
  return InGame().strikeZone->Pitches().CellNumberOf(ThePitch().pitchingArrive.arrivePos);
}

int Pitcher::GetArriveStrikeZoneId() const {
  return InGame().strikeZone->Strikes().CellNumberOf(ThePitch().pitchingArrive.arrivePos);
}

// How it gets there.

void Pitcher::SetPitching() {
  CurrentPitch& pitch = ThePitch();
  switch (pitch.PitchTiming) {
    case PitchingTiming::Pitching: SetPitching_Pitching(); break;
    case PitchingTiming::Perfect:
    case PitchingTiming::Critical: SetWellThrown(); break;
    case PitchingTiming::Bad: SetPitching_Bad(); break;
    case PitchingTiming::Miss: SetPitching_Miss(); break;
    default: break;
  }
  // Earlier steps may have changed arrivePos alone; the whole record is derived again from the
  // final point.
  pitch.pitchingArrive = InGame().strikeZone->Pitches().ArrivalAt(pitch.pitchingArrive.arrivePos);
  // Speed and break come last, because they multiply the factors that the grade has just set.
  SetBallSpeed();
  SetAngleUp();
}

void Pitcher::SetPitching_Pitching() { factors.speedByGauge = PitchQuality::SpeedByGauge(ThePitch()); }
// Bad and missed releases leave speedByGauge as BattingReady set it: where the cursor stopped
// doesn't matter to them.
void Pitcher::SetPitching_Bad() { factors.speedByGrade = Tuning(GMPitching::PitchingBallTimingBar_BadStepBallV); }
void Pitcher::SetPitching_Miss() { factors.speedByGrade = Tuning(GMPitching::PitchingBallTimingBar_MissStepBallV); }

void Pitcher::SetWellThrown() {
  factors.speedByGrade = PitchQuality::SpeedByGrade(ThePitch(), pitcherData->rarity);
  factors.breakByGrade = PitchQuality::BreakByGrade(ThePitch(), pitcherData->rarity);
  // The place on the gauge counts here as for a plain pitch, on top of the grade.
  SetPitching_Pitching();
}

void Pitcher::SetBallSpeed() {
  const CurrentPitch& pitch = ThePitch();
  const int item = Consumables().GetConsumEffect(ConsumableItemEffectType::ConsumableItem_BallVelocityStatusUp);
  // The item raises the stat before the curve is applied, not the speed itself.
  const float ofCard = PitchQuality::SpeedByStat(item + BallVelocity()) * pitch.ballData->BallSpeed;
  // The product is cut to whole km/h before the skills are added: 150.7 with a skill sum of 2
  // gives 152.
  BallSpeed =
      Trunc(ofCard * factors.speedByGauge * factors.speedByGrade) + PitchQuality::SpeedBySkills(pitch, *pitcherData);
}

void Pitcher::SetAngleUp() {
  const int item = Consumables().GetConsumEffect(ConsumableItemEffectType::ConsumableItem_BallAngleStatusUp);
  angleUp = PitchQuality::BreakByStat(ThePitch(), item + BallAngle()) * factors.breakByGrade;
}

// Not kept among the factors: it is worked out from the current pitch at each call, so it holds
// for that pitch alone.
float Pitcher::TimingVarRatePow() const { return PitchQuality::PowerByGrade(ThePitch(), pitcherData->rarity); }

// The throw.

void Pitcher::PitchingStart() {
  const CurrentPitch& pitch = ThePitch();
  if (pitch.IsBadlyThrown()) InGame().missMark->Show(headDummy);
  IsPitching = true;
  SetBallHand();
  // The styles are spread over 0 to 1: style 0 gives 0, style 1 a third, and 3 or more gives 1.
  anim->SetFloat("IdleType", Clamp01(float(pitcherData->pitchingStyle) / LastPitchingStyle));
  CrossFade("Pitching_Normal");

  if (Game().IsMyDefence()) {
    Progress::Count(pitch.IsFastball() ? CardMission::PitchFastBall : CardMission::PitchBreakingBall, pitcherData);
  } else {
    // Reached when the user bats; his own defence leaves the zone as it is.
    InGame().strikeZone->SetActive(BatterKeepsTheZone());
  }
}

void Pitcher::OnEventThrowBall() {
  InGameController& scene = InGame();
  Consumables().SetConsumeEffect(E_CONSUM_EFF::ROSIN);
  SpendStamina();
  if (Game().GameMode == GameMode::ClubCooperation && Game().IsMyDefence())
    Game().clubCooperationInGame.AddPitcherPitchingCount(pitcherData->basicId);
  PlayEffect(SoundOfThrow(scene.pitch));

  // BallSpeed comes from SetPitching, which must have run before this event.
  scene.pitchingBall->SetBallData(BallSpeed);
  scene.pitchingBall->SetBallTween(throwDummy->WorldPosition());
  // Outside the batter's view no ring is shown and IsThrowBall stays unset.
  if (scene.m_state == InGameController::State::BatterView) {
    IsThrowBall = true;
    scene.ballPointPool->ShowImpactPoint();
  }

  scene.batter->Ready();
  Defence().m_pitchingBallShow = true;
  if (scene.catcher->IsShown()) scene.catcher->CatchReady();
}

// His other poses.

void Pitcher::CrossFade(std::string_view state) { anim->CrossFade(state, PoseFadeSeconds, animLayer); }
// Called at the start of the wind-up and on the return to rest, so that the ball is back in the
// hand after the last throw.
void Pitcher::SetBallHand() { InGame().pitchingBall->HoldIn(handDummy); }

void Pitcher::Stand() {
  IsPitching = false;
  CrossFade("Stand");
  SetBallHand();
}

// He goes back to the rubber, unless the picture has cut meanwhile: then he stands there.
void Pitcher::Ready(bool crossFade) {
  IsPitching = false;
  SetBallHand();
  // The flag and the ball are reset above even when he already stands and needs no new pose.
  if (anim->IsIn("Stand", animLayer)) return;
  if (crossFade) {
    CrossFade("Start");
  } else {
    // After a cut a fade would show him moving out of a pose from the previous picture.
    anim->Play("Start", animLayer);
  }
}

void Pitcher::PitchingOut() {
  anim->SetFloat("RandomMotion", 0);
  CrossFade("Pitching_Out");
}
