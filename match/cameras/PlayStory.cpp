#include "match/cameras/PlayStory.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "match/Match.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/FielderAniManager.h"
#include "match/play/DefenceManager.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace {

constexpr int SoonHome = 45, SoonCaught = 50, SoonThrown = 48;  // Steps.
constexpr Vec3 ChestHigh{0, 1.2f, 0}, HeadHigh{0, 2, 0};

Vec3 OnGround(Vec3 point) { return {point.x, 0, point.z}; }

bool IsHeld() { return !BallInPlay().m_data.m_bBallCreate && Fielders().m_data.m_ballWho != DefencePosition::NONE; }

// He does not throw, but goes for the runner or for the bag himself.
bool IsTagging() {
  if (!IsHeld()) return false;
  const FielderJob job = Fielders()[Fielders().m_data.m_ballWho].job;
  return job == FielderJob::BaseTager || job == FielderJob::RunnerTager;
}

// Or he picks the grounder up beside the bag that somebody has to reach. That runner, or -1.
int RunnerForcedToHim() {
  constexpr int Soon = 35;  // Steps.
  constexpr float Beside = 2.5f;
  if (Fielders().m_data.m_state != FielderState::Catching) return -1;
  const stCatchAniInfo& plan = Fielders().CheckCatchInfo();
  const BallData& flight = BallInPlay().m_data;
  if (flight.m_boundFrame > plan.cbFrame || plan.cbFrame - flight.m_frame > Soon) return -1;
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const Vec3 bag = BallPark::GetBasePos2(Runners()[slot].startBase - 1);
    if (Runners().IsForced(slot) && Distance(OnGround(plan.caPos), bag) < Beside) return slot;
  }
  return -1;
}

bool IsThrown() {
  const BallData& flight = BallInPlay().m_data;
  return flight.m_bBallCreate && !flight.m_hitFlag && Fielders().m_data.m_state == FielderState::Throwing;
}

// Until somebody is to have the loose ball.
int StepsToTheCatch() {
  const FielderData& play = Fielders().m_data;
  const DefencePosition taker = play.m_ballTaker;
  int frame = BallData::Never;
  if (play.m_state == FielderState::Catching)
    frame = Fielders().CheckCatchInfo().cbFrame;
  else if (taker != DefencePosition::NONE)
    frame = Fielders()[taker].cInfo.cbFrame;
  return frame - BallInPlay().m_data.m_frame;
}

// The throw will soon be there. Until then it is its way that is worth seeing.
bool IsThrowNear() {
  return IsThrown() && Fielders().m_data.m_ballTaker != DefencePosition::NONE && StepsToTheCatch() < SoonThrown;
}

// There is no time for a picture of its way.
bool IsThrowShort() {
  constexpr int TwoPictures = SoonThrown + 40;  // Steps.
  return IsThrown() && Fielders().m_data.m_ballTaker != DefencePosition::NONE &&
         StepsToTheCatch() + BallInPlay().m_data.m_frame < TwoPictures;
}

// Whoever has the ball, or gets it, and a runner are after the same base. He may be there already, to be called safe.
bool IsRace() {
  const FielderData& play = Fielders().m_data;
  if (play.m_throwTargetRunner < 0 || play.m_throwTargetRunner >= Runners().Count()) return false;
  const STRunner& runner = Runners()[play.m_throwTargetRunner];
  return runner.IsOnHisWayTo(play.m_throwBase) || (!runner.outFlag && runner.onBase == play.m_throwBase);
}

// Within so many steps somebody will be safe or out elsewhere. A cut to the plate would miss that.
bool IsRaceSoon(int soon = 110) {
  const FielderData& play = Fielders().m_data;
  if (play.m_state != FielderState::Throwing || play.m_throwBase == HomePlate || !IsRace()) return false;
  if (BaseRunning::GetRunArriveFrame(Runners()[play.m_throwTargetRunner], play.m_throwBase) > soon) return false;
  return !IsThrown() || StepsToTheCatch() < soon;
}

// Off the bat, and maybe out of the first glove, it has not come down, or only just. What becomes of it is not to be
// missed.
bool IsComingDown() {
  constexpr int Dropped = 22;  // Steps.
  const BallData& flight = BallInPlay().m_data;
  return Fielders().m_data.m_state == FielderState::Catching && flight.m_bBallCreate && Fielders().catchFlow.empty() &&
         flight.m_frame < flight.m_boundFrame + Dropped;
}

// Of a fly, with the ground or the fence.
int FirstTouch(const BallData& flight) { return std::min(flight.m_boundFrame, flight.m_fenceHitFrame); }

int StepsInTheAir(const BallData& flight) { return std::min(FirstTouch(flight), flight.m_fenceOverFrame); }

// It leaves the park far above everybody.
bool IsClearlyGone(const BallData& flight) {
  constexpr float OutOfReach = 9;
  return flight.LeavesInTheAir() && flight.PositionAt(flight.m_fenceOverFrame).y > OutOfReach;
}

// It is about to come down in the outfield, or just beyond the wall. Whether somebody gets it is open.
bool IsFlyNear() {
  constexpr int Near = 85;  // Steps.
  constexpr float Outfield = 62;
  const BallData& flight = BallInPlay().m_data;
  const int stepsLeft = PlayStory::StepsOfTheFly();
  return Fielders().m_data.m_state == FielderState::Catching && flight.m_hitFlag && flight.m_bBallCreate &&
         stepsLeft > 0 && stepsLeft < Near && !flight.m_bFoulAngle && !IsClearlyGone(flight) &&
         Fielders().catchFlow.empty() && PlayStory::Landing().Length() > Outfield;
}

// Who has the ball, or else is to have it next.
DefencePosition ManOfTheMoment() {
  const FielderData& play = Fielders().m_data;
  if (IsHeld()) return play.m_ballWho;
  return play.m_state == FielderState::Catching ? Fielders().CheckCatchInfo().def : play.m_ballTaker;
}

// Who goes for it, or is nearest to where it comes down or leaves.
const FieldPlayer& ManOfTheFly() {
  const DefencePosition man = ManOfTheMoment();
  if (man != DefencePosition::NONE) return Fielders()[man];
  constexpr DefencePosition Outfield[] = {DefencePosition::LF, DefencePosition::CF, DefencePosition::RF};
  const auto distance = [](DefencePosition part) { return Distance(Fielders()[part].pos, PlayStory::Landing()); };
  return Fielders()[*std::ranges::min_element(Outfield, {}, distance)];
}

// The last out has fallen, or may still fall at another base: then no run counts. An outfielder forces nobody out.
bool MayEndElsewhere() {
  const FielderData& play = Fielders().m_data;
  const int outsToGo = Game().m_data.OutsToGo();
  int forced = 0;
  for (int slot = 0; slot < Runners().Count(); ++slot) forced += Runners().IsForced(slot);
  const bool isForce = forced >= outsToGo && !IsOutfielder(ManOfTheMoment());
  const bool isRace = play.m_state == FielderState::Throwing && play.m_throwBase != HomePlate && IsRace();
  return outsToGo <= 0 || isForce || (isRace && outsToGo == 1);
}

// Somebody is about to have the ball: that is not to be missed, unless the run comes well before. Nor is how he picks
// it up, if the run can wait for it.
bool IsBallTheStory(int stepsToTheRun) {
  constexpr int PickUp = 12, WellBefore = 10;  // Steps.
  if (Fielders().m_data.m_state != FielderState::Catching) return false;
  if (IsHeld()) return stepsToTheRun > PickUp;
  return StepsToTheCatch() < std::min(SoonCaught, stepsToTheRun + WellBefore);
}

// Deep in the outfield it rolls, or comes back off the wall, and somebody still has a way to go.
bool IsPickUpFar() {
  constexpr int Least = 45;  // Steps.
  constexpr float Deep = 75, Fast = 14;
  const BallData& flight = BallInPlay().m_data;
  const stCatchAniInfo& plan = Fielders().CheckCatchInfo();
  return Fielders().m_data.m_state == FielderState::Catching && !IsHeld() && flight.m_hitFlag && plan.Exists() &&
         flight.VelocityAt(flight.m_frame) < Fast && OnGround(plan.caPos).Length() > Deep && StepsToTheCatch() > Least;
}

// And no relayer on the way.
bool IsAtBase(DefencePosition taker, int base) {
  constexpr float Near = 6;
  return Distance(OnGround(Fielders()[taker].pos), BallPark::GetBasePos2(base)) < Near;
}

// He cheers as he runs on over the plate.
bool HasJustScored(const STRunner& runner) {
  constexpr int Cheer = 18;  // Steps.
  return !runner.outFlag && runner.currentBase == HomePlate && runner.state == RunnerState::AddRunning &&
         runner.frame < Cheer;
}

// Not the batter whose ball was caught: that is the catcher's moment.
int RunnerCalledOut() {
  const int runners = Runners().Count() - Fielders().m_data.m_bFlyOut;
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
  const FielderData& play = Fielders().m_data;
  return play.m_state == FielderState::Throwing && IsRace() && play.m_throwTargetRunner != Runners().Count() - 1 &&
         Runners()[play.m_throwTargetRunner].IsOnHisWayTo(play.m_throwBase);
}

// Whoever has the ball has nobody to play on, and all but the batter are at their bases, or nearly.
bool IsPlayDecided() {
  constexpr int Nearly = 12;  // Steps.
  const auto isUnderWay = [](const STRunner& runner) {
    return runner.IsBetweenBases() && &runner != &Runners().Last() &&
           BaseRunning::GetRunArriveFrame(runner, runner.targetBase) > Nearly;
  };
  return IsHeld() && Fielders().m_data.m_throwBase == NoBase && std::ranges::none_of(Runners().All(), isUnderWay);
}

// Nobody plays on the batter any more: his hit has brought him to his base, or will soon.
int BatterComingIn() {
  constexpr int Soon = 60;  // Steps.
  const FielderData& play = Fielders().m_data;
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
    if (HasJustScored(Runners()[slot]) || IsAboutToScore(Runners()[slot])) return slot;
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

// Where the ball will be when the picture has followed it. A throw shows as he winds up.
Vec3 BallSoon() {
  constexpr int Ahead = 10;     // Steps.
  constexpr float Pace = 0.6f;  // Of a throw, in metres a step.
  const BallData& flight = BallInPlay().m_data;
  if (!IsHeld()) {
    const int steps = std::clamp(StepsToTheCatch(), 0, Ahead);
    return SeenBall() + flight.PositionAt(flight.m_frame + steps) - flight.PositionAt(flight.m_frame);
  }
  const FieldPlayer& holder = Fielders()[Fielders().m_data.m_ballWho];
  const stThrowAniInfo& plan = holder.tInfo;
  if (holder.job != FielderJob::Thrower || plan.throwState != ThrowState::WindingUp) return SeenBall();
  const int stepsInHand = holder.ani->GetAniBeforeFrame(plan.type) - holder.ani->m_data.m_aniFrame;
  return SeenBall() + (plan.throwTargetPos - holder.pos).Normalized() * Pace * float(std::max(Ahead - stepsInHand, 0));
}

// So far above where it comes down, on its way there.
Vec3 DroppingIn(Vec3 ball, Vec3 touch, float room) { return Mix(touch, ball, room / std::max(ball.y - touch.y, room)); }

// A high fly is seen as it climbs, and again as it drops into the picture from above. Between the two it is the man
// below who is worth seeing, with room over his head. What leaves the park is never out of sight.
Vec3 InSight(Vec3 ball) {
  constexpr int Climb = 45, FarUp = 85;  // Steps.
  constexpr float Room = 8, LeastRoom = 4;
  const BallData& flight = BallInPlay().m_data;
  if (!flight.IsInTheAir() || flight.LeavesInTheAir()) return ball;
  const Vec3 touch = flight.PositionAt(FirstTouch(flight));
  const float down = SmoothStep(InverseLerp(Climb, FarUp, float(flight.m_frame)));
  return Mix(ball, DroppingIn(ball, touch, std::max(Room - touch.y, LeastRoom)), down);
}

// The picture closes in on whoever waits for a fly, and stays with him when he has it.
float Tension() {
  constexpr float Wide = 1.1f, Close = 0.75f, HasIt = 0.65f;
  constexpr int ClosesIn = 110;  // Steps.
  const BallData& flight = BallInPlay().m_data;
  if (Fielders().m_data.m_bFlyOut) return IsHeld() ? HasIt : 1;
  if (IsHeld()) return Close;
  const bool isFly = flight.m_hitFlag && flight.m_bBallCreate && !flight.LeavesInTheAir();
  return isFly ? Lerp(Close, Wide, InverseLerp(0, ClosesIn, float(flight.m_boundFrame - flight.m_frame))) : 1;
}

// On the ground: where that man stands, or where the ball leaves the park or comes down.
Vec3 Goal(PlayStory::Question question) {
  const BallData& flight = BallInPlay().m_data;
  if (IsThrown() && !IsThrowNear() && question != PlayStory::Question::Throw) return OnGround(BallSoon());
  const bool leaves = flight.m_hitFlag && flight.LeavesInTheAir();
  if (const DefencePosition man = ManOfTheMoment(); man != DefencePosition::NONE && !leaves)
    return OnGround(Fielders()[man].model->position);
  return flight.m_bBallCreate && flight.m_frame < StepsInTheAir(flight) ? PlayStory::Landing() : OnGround(BallSoon());
}

// Where he will be when the throw arrives, and his last metres until then. Before that he runs into the picture, which
// does not have to wait for him.
Vec3 MeetingPoint(const STRunner& runner, int base, bool isTag) {
  const float lastMetres = base == HomePlate ? 7.5f : 9;
  const float farthest = runner.outFlag || isTag ? 20 : 13.5f;
  const BallData& flight = BallInPlay().m_data;
  const DefencePosition taker = Fielders().m_data.m_ballTaker;
  if (runner.currentBase == base && base != HomePlate && !runner.outFlag) return OnGround(runner.model->position);
  const int ballSteps = taker == DefencePosition::NONE ? 0 : Fielders()[taker].cInfo.cbFrame - flight.m_frame;
  const int stepsShort = BaseRunning::GetRunArriveFrame(runner, base) - std::max(ballSteps, 0);
  const Vec3 bag = BallPark::GetBasePos2(base), way = OnGround(runner.model->position) - bag;
  const float ran = runner.outFlag ? way.Length() : runner.m_speed * float(std::max(stepsShort, 0));
  const float distance = std::min({std::max(ran, lastMetres), way.Length(), farthest});
  return bag + way.Normalized() * distance;
}

// 1 if both fit into one picture from behind the plate, 0 if they are far apart in it.
float IsInLine(Vec3 ball, Vec3 taker) {
  constexpr float Near = 12, Far = 26;
  const float aside = std::fabs(ball.x * taker.z - ball.z * taker.x) / std::max(ball.Length(), 1.0f);
  return 1 - SmoothStep(InverseLerp(Near, Far, aside));
}

}  // namespace

Vec3 SeenBall() {
  return IsHeld() ? Fielders()[Fielders().m_data.m_ballWho].model->position + ChestHigh
                  : BallInPlay().m_follow->WorldPosition();
}

Vec3 PlayStory::Landing() {
  const BallData& flight = BallInPlay().m_data;
  return OnGround(flight.PositionAt(StepsInTheAir(flight)));
}

PlayStory PlayStory::Now() {
  const FielderData& play = Fielders().m_data;
  if (IsFlyNear()) return {Question::Fly};
  if (IsComingDown()) return {};
  const bool mayEndElsewhere = MayEndElsewhere();
  const int winner = mayEndElsewhere ? -1 : Winner();
  if (winner >= 0) return {Question::Run, HomePlate, winner};
  if (const int out = RunnerCalledOut(); out >= 0) return {Question::Race, BaseBeside(Runners()[out]), out};

  const bool isThrowNear = (IsThrowNear() || IsThrowShort()) && IsAtBase(play.m_ballTaker, play.m_throwBase);
  if ((isThrowNear || IsTagging()) && IsRace())
    return {Question::Race, play.m_throwBase, play.m_throwTargetRunner, !isThrowNear};
  if (const int forced = RunnerForcedToHim(); forced >= 0)
    return {Question::Race, Runners()[forced].nextBase, forced, true};
  const int scorer = mayEndElsewhere ? -1 : RunnerAboutToScore();
  if (scorer >= 0 && !IsRaceSoon() && !IsBallTheStory(BaseRunning::GetRunArriveFrame(Runners()[scorer], HomePlate)))
    return {Question::Run, HomePlate, scorer};
  if (const int batter = BatterComingIn(); batter >= 0) return {Question::Run, Runners()[batter].targetBase, batter};
  if (scorer < 0 && IsPickUpFar()) return {Question::PickUp};
  return {IsThrown() && play.m_ballTaker != DefencePosition::NONE ? Question::Throw : Question::Catch};
}

int PlayStory::LastScorer() {
  int slot = Runners().Count() - 1;
  if (BallInPlay().m_data.m_ballCheckResult == FENCERELSULT::HomeRun) return slot;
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
  return base != NoBase && IsHeld() && IsAtBase(Fielders().m_data.m_ballWho, base);
}

int PlayStory::StepsOfTheFly() {
  const BallData& flight = BallInPlay().m_data;
  return StepsInTheAir(flight) - flight.m_frame;
}

bool PlayStory::IsBallPast() {
  constexpr int Bounce = 20, SoonEnough = 40;  // Steps.
  const BallData& flight = BallInPlay().m_data;
  return !IsHeld() && flight.m_frame > flight.m_boundFrame + Bounce && StepsToTheCatch() > SoonEnough;
}

bool PlayStory::EndsTheMatch() const {
  return question == Question::Run && base == HomePlate && runner == Winner() && !MayEndElsewhere();
}

PlayStory::Subject PlayStory::InThePicture() const {
  constexpr float AroundInfielder = 7, AroundOutfielder = 9.6f, AroundPickUp = 7.5f, AroundBase = 4.4f;
  constexpr float InfieldEnds = 42, OutfieldBegins = 65, Near = 9;
  const Vec3 man = question == Question::Fly && !IsThrown() ? OnGround(ManOfTheFly().model->position) : Goal(question);
  const float headroom = Defence().IsScoreShown() ? -0.1f : 0.25f;  // The score stands where his feet would be.
  if (question == Question::Throw) {
    const Vec3 ball = OnGround(BallSoon()), seen = Mix(ball, man, IsInLine(ball, man));
    return {{seen, seen + HeadHigh, BallSoon(), SeenBall()}, AroundInfielder, headroom};
  }
  if (question == Question::Catch) {
    const float depth = InverseLerp(InfieldEnds, OutfieldBegins, man.Length());
    const float around = Lerp(AroundInfielder, AroundOutfielder, depth) * Tension();
    return {{man, man + HeadHigh, InSight(BallSoon()), InSight(SeenBall())}, around, headroom};
  }
  if (question == Question::Fly) {
    constexpr float AroundHim = 5.4f, WhoHasIt = 4, Room = 3.2f, RoomOverHim = 0.45f;
    const BallData& flight = BallInPlay().m_data;
    const Vec3 touch = flight.PositionAt(StepsInTheAir(flight));
    const auto seen = [&](Vec3 ball) { return flight.IsInTheAir() ? DroppingIn(ball, touch, Room) : ball; };
    return {{man, man + HeadHigh, seen(BallSoon()), seen(SeenBall())},
            IsHeld() ? WhoHasIt : AroundHim,
            Defence().IsScoreShown() ? headroom : RoomOverHim};
  }
  if (question == Question::PickUp) return {{man, man + HeadHigh, BallSoon(), SeenBall()}, AroundPickUp, headroom};
  const Vec3 bag = BallPark::GetBasePos2(base);
  const bool isOut = question == Question::Race && Runners()[runner].outFlag;  // The ball may go elsewhere now.
  const Vec3 comer = MeetingPoint(Runners()[runner], base, isTag);
  // A throw from far off comes into the picture: runner and baseman would be dots beside it.
  const bool isBallNear = Distance(SeenBall(), bag) < Near;
  if (isOut || (question == Question::Race && !isBallNear))
    return {{bag, bag + HeadHigh, comer, comer + HeadHigh}, AroundBase, 0, false};
  if (question == Question::Run) return {{bag, comer, comer + HeadHigh}, AroundBase, 0, false};
  return {{bag, man, man + HeadHigh, comer, comer + HeadHigh, BallSoon(), SeenBall()}, AroundBase};
}
