#include "match/cameras/PlayStory.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "match/Match.h"
#include "match/cameras/TheBall.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace {

constexpr int SoonHome = 45, SoonCaught = 50, JustDown = 22;  // Steps.

// He does not throw, but goes for the runner or for the bag himself.
bool IsTagging() {
  if (!TheBall::IsHeld()) return false;
  const FielderJob job = Fielders()[ThePlay().m_ballWho].job;
  return job == FielderJob::BaseTager || job == FielderJob::RunnerTager;
}

// Or he picks the grounder up beside the bag that somebody has to reach. That runner, or -1.
int RunnerForcedToHim() {
  constexpr int Soon = 35;  // Steps.
  constexpr float Beside = 2.5f;
  if (ThePlay().m_state != FielderState::Catching) return -1;
  const stCatchAniInfo& plan = Fielders().CheckCatchInfo();
  const BallData& flight = TheFlight();
  if (flight.m_boundFrame > plan.cbFrame || plan.cbFrame - flight.m_frame > Soon) return -1;
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const Vec3 bag = BallPark::GetBasePos2(Runners()[slot].startBase - 1);
    if (Runners().IsForced(slot) && Distance(OnGround(plan.caPos), bag) < Beside) return slot;
  }
  return -1;
}

// There is no time for a picture of its way.
bool IsThrowShort() {
  constexpr int TwoPictures = 88;  // Steps.
  return TheBall::IsThrown() && ThePlay().m_ballTaker != DefencePosition::NONE &&
         TheBall::StepsToTheCatch() + TheFlight().m_frame < TwoPictures;
}

// Whoever has the ball, or gets it, and a runner are after the same base. He may be there already, to be called safe.
bool IsRace() {
  const FielderData& play = ThePlay();
  if (play.m_throwTargetRunner < 0 || play.m_throwTargetRunner >= Runners().Count()) return false;
  const STRunner& runner = Runners()[play.m_throwTargetRunner];
  return runner.IsOnHisWayTo(play.m_throwBase) || (!runner.outFlag && runner.onBase == play.m_throwBase);
}

// Somebody will be safe or out elsewhere. A cut to the plate would miss that.
bool IsRaceSoon() {
  constexpr int Soon = 110;  // Steps.
  const FielderData& play = ThePlay();
  if (play.m_state != FielderState::Throwing || play.m_throwBase == HomePlate || !IsRace()) return false;
  if (BaseRunning::GetRunArriveFrame(Runners()[play.m_throwTargetRunner], play.m_throwBase) > Soon) return false;
  return !TheBall::IsThrown() || TheBall::StepsToTheCatch() < Soon;
}

// Off the bat, and maybe out of the first glove, it has not come down, or only just. What becomes of it is not to be
// missed.
bool IsComingDown() {
  const BallData& flight = TheFlight();
  return ThePlay().m_state == FielderState::Catching && flight.m_bBallCreate && Fielders().catchFlow.empty() &&
         flight.m_frame < flight.m_boundFrame + JustDown;
}

// It leaves the park far above everybody.
bool IsClearlyGone(const BallData& flight) {
  constexpr float OutOfReach = 9;
  return flight.LeavesInTheAir() && flight.PositionAt(flight.m_fenceOverFrame).y > OutOfReach;
}

// It is about to come down in the outfield, or just beyond the wall. Whether somebody gets it is open. Before that one
// has seen where it was hit.
bool IsFlyNear() {
  constexpr int Near = 110, Hit = 40;  // Steps.
  constexpr float Outfield = 62;
  const BallData& flight = TheFlight();
  const int stepsLeft = TheBall::StepsToLanding();
  return ThePlay().m_state == FielderState::Catching && flight.m_hitFlag && flight.m_bBallCreate &&
         flight.m_frame > Hit && stepsLeft > 0 && stepsLeft < Near && !flight.m_bFoulAngle && !IsClearlyGone(flight) &&
         Fielders().catchFlow.empty() && TheBall::Landing().Length() > Outfield;
}

// The last out has fallen, or may still fall at another base: then no run counts. An outfielder forces nobody out.
bool MayEndElsewhere() {
  const FielderData& play = ThePlay();
  const int outsToGo = Game().m_data.OutsToGo();
  int forced = 0;
  for (int slot = 0; slot < Runners().Count(); ++slot) forced += Runners().IsForced(slot);
  const bool isForce = forced >= outsToGo && !IsOutfielder(TheBall::Man());
  const bool isRace = play.m_state == FielderState::Throwing && play.m_throwBase != HomePlate && IsRace();
  return outsToGo <= 0 || isForce || (isRace && outsToGo == 1);
}

// Somebody is about to have the ball: that is not to be missed, unless the run comes well before. Nor is how he picks
// it up, if the run can wait for it.
bool IsBallTheStory(int stepsToTheRun) {
  constexpr int PickUp = 12, WellBefore = 10;  // Steps.
  if (ThePlay().m_state != FielderState::Catching) return false;
  if (TheBall::IsHeld()) return stepsToTheRun > PickUp;
  return TheBall::StepsToTheCatch() < std::min(SoonCaught, stepsToTheRun + WellBefore);
}

// Deep in the outfield it rolls, or comes back off the wall, and somebody still has a way to go.
bool IsPickUpFar() {
  constexpr int Least = 35;  // Steps.
  constexpr float Deep = 75, Fast = 14;
  const BallData& flight = TheFlight();
  const stCatchAniInfo& plan = Fielders().CheckCatchInfo();
  return ThePlay().m_state == FielderState::Catching && !TheBall::IsHeld() && flight.m_hitFlag && plan.Exists() &&
         flight.VelocityAt(flight.m_frame) < Fast && OnGround(plan.caPos).Length() > Deep &&
         TheBall::StepsToTheCatch() > Least;
}

// And no relayer on the way.
bool IsAtBase(DefencePosition taker, int base) {
  constexpr float Near = 6;
  return Distance(OnGround(Fielders()[taker].pos), BallPark::GetBasePos2(base)) < Near;
}

// Not the batter whose ball was caught: that is the catcher's moment.
int RunnerCalledOut() {
  const int runners = Runners().Count() - ThePlay().m_bFlyOut;
  for (int slot = 0; slot < runners; ++slot) {
    if (Runners()[slot].outFlag && Runners()[slot].outFrame < PlayStory::CallIsRead) return slot;
  }
  return -1;
}

// The one that he had left, or the next.
int BaseBeside(const STRunner& runner) {
  const auto distance = [&](int base) {
    return Distance(OnGround(runner.model->position), BallPark::GetBasePos2(base));
  };
  const int next = std::max(runner.finalBase - 1, +HomePlate);
  return runner.finalBase == BattersBox || distance(next) < distance(runner.finalBase) ? next : runner.finalBase;
}

// Somebody else is on his way to where the ball goes.
bool IsThrownAtAnother() {
  const FielderData& play = ThePlay();
  return play.m_state == FielderState::Throwing && IsRace() && play.m_throwTargetRunner != Runners().Count() - 1 &&
         Runners()[play.m_throwTargetRunner].IsOnHisWayTo(play.m_throwBase);
}

// Whoever has picked the ball up has nobody to play on, and all but the batter are at their bases, or nearly.
bool IsPlayDecided() {
  constexpr int PickUp = 6, Nearly = 12;  // Steps.
  const auto isUnderWay = [](const STRunner& runner) {
    return runner.IsBetweenBases() && &runner != &Runners().Last() &&
           BaseRunning::GetRunArriveFrame(runner, runner.targetBase) > Nearly;
  };
  return TheBall::IsHeld() && TheBall::StepsToTheCatch() <= -PickUp && ThePlay().m_throwBase == NoBase &&
         std::ranges::none_of(Runners().All(), isUnderWay);
}

// Nobody plays on the batter any more: his hit has brought him to his base, or will soon.
int BatterComingIn() {
  constexpr int Soon = 60;  // Steps.
  const FielderData& play = ThePlay();
  const auto isOut = [](const STRunner& runner) { return runner.outFlag; };
  const bool isOver =
      play.m_state == FielderState::Throwing || play.m_state == FielderState::SceneChange || IsPlayDecided();
  if (Defence().m_status != DefenceManager::Status::Hitting || !isOver || play.m_bFoul ||
      std::ranges::any_of(Runners().All(), isOut) || IsRaceSoon() || IsThrownAtAnother())
    return -1;
  const STRunner& batter = Runners().Last();
  const bool isThere = batter.currentBase <= batter.targetBase;
  return isThere || BaseRunning::GetRunArriveFrame(batter, batter.targetBase) < Soon ? Runners().Count() - 1 : -1;
}

bool IsAboutToScore(const STRunner& runner) {
  return runner.IsOnHisWayTo(HomePlate) && runner.targetBase == HomePlate &&
         BaseRunning::GetRunArriveFrame(runner, HomePlate) < SoonHome;
}

int RunnerAboutToScore() {
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    if (IsAboutToScore(Runners()[slot])) return slot;
  }
  return -1;
}

// Whose run wins the match, or -1. He may have been home for a while.
int Winner() {
  Innings board = Game().m_data;
  board.CountRuns(-int(std::ranges::count_if(Runners().All(), &STRunner::score)));
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const STRunner& runner = Runners()[slot];
    if (runner.outFlag) continue;
    if (runner.currentBase != HomePlate && !IsAboutToScore(runner)) return -1;
    board.CountRuns(1);
    if (board.IsOverByRuns()) return slot;
  }
  return -1;
}

}  // namespace

PlayStory PlayStory::Now() {
  const FielderData& play = ThePlay();
  if (IsFlyNear()) return {Question::Fly};
  if (IsComingDown()) return {};
  const bool mayEndElsewhere = MayEndElsewhere();
  const int winner = mayEndElsewhere ? -1 : Winner();
  if (winner >= 0) return {Question::Run, HomePlate, winner};
  if (const int out = RunnerCalledOut(); out >= 0) return {Question::Race, BaseBeside(Runners()[out]), out};

  const bool isThrowNear = (TheBall::IsThrowNear() || IsThrowShort()) && IsAtBase(play.m_ballTaker, play.m_throwBase);
  if ((isThrowNear || IsTagging()) && IsRace())
    return {Question::Race, play.m_throwBase, play.m_throwTargetRunner, !isThrowNear};
  if (const int forced = RunnerForcedToHim(); forced >= 0)
    return {Question::Race, Runners()[forced].nextBase, forced, true};
  const int scorer = mayEndElsewhere ? -1 : RunnerAboutToScore();
  if (scorer >= 0 && !IsRaceSoon() && !IsBallTheStory(BaseRunning::GetRunArriveFrame(Runners()[scorer], HomePlate)))
    return {Question::Run, HomePlate, scorer};
  if (const int batter = BatterComingIn(); batter >= 0) return {Question::Run, Runners()[batter].targetBase, batter};
  if (IsPickUpFar()) return {Question::PickUp};
  return {TheBall::IsThrown() && play.m_ballTaker != DefencePosition::NONE ? Question::Throw : Question::Catch};
}

int PlayStory::LastScorer() {
  int slot = Runners().Count() - 1;
  if (TheFlight().m_ballCheckResult == FENCERELSULT::HomeRun) return slot;
  if (const int winner = Winner(); winner >= 0) return winner;
  while (slot > 0 && !Runners()[slot].score) --slot;
  return slot;
}

bool PlayStory::IsDecided() const {
  if (question == Question::Run) return Runners()[runner].currentBase == base;
  return question == Question::Race && (Runners()[runner].outFlag || IsBallThere());
}

bool PlayStory::IsAboutToBeDecided() const {
  constexpr int LastStrides = 12;  // Steps.
  return question == Question::Run && Runners()[runner].IsOnHisWayTo(base) &&
         BaseRunning::GetRunArriveFrame(Runners()[runner], base) < LastStrides;
}

bool PlayStory::IsBallThere() const {
  return base != NoBase && TheBall::IsHeld() && IsAtBase(ThePlay().m_ballWho, base);
}

bool PlayStory::IsBallPast() {
  constexpr int SoonEnough = 40;  // Steps.
  constexpr float Beside = 10;    // Metres.
  const BallData& flight = TheFlight();
  const stCatchAniInfo& plan = Fielders().CheckCatchInfo();
  const bool isBesideIt =
      ThePlay().m_catchMiss && plan.Exists() && Distance(Fielders()[plan.def].pos, plan.caPos) < Beside;
  return !TheBall::IsHeld() && flight.m_frame > flight.m_boundFrame + JustDown &&
         TheBall::StepsToTheCatch() > SoonEnough && !isBesideIt;
}

bool PlayStory::EndsTheMatch() const {
  return question == Question::Run && base == HomePlate && runner == Winner() && !MayEndElsewhere();
}
