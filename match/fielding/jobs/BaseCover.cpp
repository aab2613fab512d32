#include "match/control/Feel.h"
#include "match/field/BallPark.h"
#include "match/fielding/Catching.h"
#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Situation.h"
#include "match/fielding/Tags.h"
#include "match/fielding/ThrowChoice.h"
#include "match/fielding/jobs/Jobs.h"
#include "match/running/Runner.h"

namespace Fielding {
namespace {

constexpr float HighestDroppedThrow = 1.8f;  // A higher one sails on.
constexpr int StepsAfterADrop = 8, StepsFromCatchToTag = 2;

// With no throw to the plate, he leaves it to the man who scores.
Vec3 WaitingPlace(int base) {
  constexpr Vec3 BesideThePlate{0.8f, 0, 0.8f};
  const auto scores = [](const STRunner& runner) { return !runner.outFlag && runner.nextBase == HomePlate; };
  const bool isInTheWay =
      base == HomePlate && ThePlay().m_throwBase != HomePlate && std::ranges::any_of(Runners().All(), scores);
  return FielderBasePos(base) + (isInTheWay ? BesideThePlate : Vec3{});
}

void GoToMeetTheThrow(FieldPlayer& cover) {
  if (HoldsBall(cover)) return;
  // Two steps in one, so that he is there in time.
  const Vec3 place = cover.cInfo.caPos;
  RunningProc(cover, place, true);
  const bool runs = cover.ani->Plays(FielderAniType::Run);
  if (HasArrived(runs ? RunningProc(cover, place, true) : SideStepProc(cover, place))) {
    SetAngleBall(cover);
    cover.ani->AwaitBall(false);
  }
}

void DropTheThrow(FieldPlayer& cover) {
  FielderData& play = ThePlay();
  PlayEffect("Effect_DefenceMiss");
  ++play.m_baseCoverMissCount;
  play.m_ballWho = play.m_ballTaker = play.m_ballTakerTemp = DefencePosition::NONE;
  cover.SetJob(FielderJob::None);
  cover.waitFrame = StepsAfterADrop;
  cover.cInfo.def = cover.part;
  TheFlight().m_bFoulAngle = false;  // Somebody has caught it since.
  if (BallInPlay().GetCurrPos3().y <= HighestDroppedThrow) CreateCatchMissBall(cover.cInfo);
  play.m_state = FielderState::Catching;
  RePlanAfterMiss(cover.part);
}

void GoForTheRunner(FieldPlayer& cover, int base) {
  SetTagTargetPos(cover, base);
  cover.SetJob(FielderJob::RunnerTager);
  SetTagType(cover);
}

// The man for whom it was thrown may be in by now, with another close behind.
void LookForTheNextRunner(int base) {
  const int slot = Runners().GetRunnerNextBase(base);
  if (slot >= 0 && Runners()[slot].IsOnHisWayTo(base)) ThePlay().m_throwTargetRunner = slot;
}

// A throw home is aimed a little up the line, and there he meets the runner, unless the plate itself gets the out.
bool CanTagFromHere(const FieldPlayer& cover, int base, const STRunner& runner) {
  constexpr float UpTheLine = 2;
  return TouchesBag(cover, base) || (base == HomePlate && !runner.bPosOut && DistanceToBase(cover, base) < UpTheLine);
}

// The ball is in his glove.
void TakeTheThrow(FieldPlayer& cover, int base) {
  LookForTheNextRunner(base);
  if (CallForces(cover)) return;
  const STRunner* runner = TargetRunner();
  if (!runner || runner->onBase != NoBase || !CanTagFromHere(cover, base, *runner)) return;

  ThePlay().m_ballTaker = DefencePosition::NONE;
  if (!runner->IsOnHisWayTo(base)) return BaseTagCheck2(cover);
  GoForTheRunner(cover, base);
  cover.waitFrame = StepsFromCatchToTag;
}

// With nothing left to do, the catcher shows the ball to a runner in scoring position.
void KeepRunnerHonest(FieldPlayer& catcher) {
  const STRunner* lead = FirstLiveRunner();
  if (!lead || lead->currentBase > SecondBase) return;
  PositionThrowHandBall(catcher);
  SetTargetAngle(catcher, lead->pos);
}

void DecideAfterTheCatch(FieldPlayer& cover, int base) {
  FielderData& play = ThePlay();
  const STRunner* runner = TargetRunner();
  if (runner && runner->onBase != NoBase && !runner->outFlag) Events().judged(JUDGMENTTYPE::TYPE_SAFE, false);
  cover.secondJob = CoverJob(base);
  play.m_ballTaker = DefencePosition::NONE;

  if (!runner || !runner->IsOnHisWayTo(base)) {
    BaseTagCheck2(cover);
    if (cover.part == DefencePosition::C && cover.job == FielderJob::None) KeepRunnerHonest(cover);
  } else if (runner->bPosOut) {
    cover.SetJob(FielderJob::BaseTager);
    play.m_tagPos = FielderBasePos(play.m_throwBase);
  } else {
    GoForTheRunner(cover, base);
  }
}

}  // namespace

void BaseCoverProc(FieldPlayer& fielder, int base) {
  if (ThePlay().m_ballTaker != fielder.part) {
    if (!HasArrived(RunningProc(fielder, WaitingPlace(base), true))) return;
    SetAngleBall(fielder);
    if (!HoldsBall(fielder)) fielder.ani->AwaitBall(false);
    return;
  }
  const stCatchAniInfo& plan = fielder.cInfo;
  switch (CatchAniProc(fielder, plan.type, plan.cbFrame, plan.bSuc)) {
    case CatchAniStep::None: return GoToMeetTheThrow(fielder);
    case CatchAniStep::CatchBeforeAni: return fielder.ani->SetLookAt(false);
    case CatchAniStep::Catch:
      PlayEffect("Voice_BaseThrowing");
      return plan.bSuc ? TakeTheThrow(fielder, base) : DropTheThrow(fielder);
    case CatchAniStep::CatchAniEnd: return DecideAfterTheCatch(fielder, base);
  }
}

}  // namespace Fielding
