#include "match/cameras/PlayStory.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "match/Match.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/running/BaseRunning.h"
#include "match/running/Runner.h"

namespace {

constexpr int SoonHome = 45, SoonCaught = 50, SoonThrown = 48;  // Steps.
constexpr Vec3 ChestHigh{0, 1.2f, 0}, HeadHigh{0, 2, 0};

Vec3 OnGround(Vec3 point) { return {point.x, 0, point.z}; }

bool IsOnHisWayTo(const STRunner& runner, int base) {
  return runner.IsLive() && runner.onBase == NoBase && runner.nextBase == base;
}

bool IsHeld() { return !BallInPlay().m_data.m_bBallCreate && Fielders().m_data.m_ballWho != DefencePosition::NONE; }

bool IsThrown() {
  const BallData& flight = BallInPlay().m_data;
  return flight.m_bBallCreate && !flight.m_hitFlag && Fielders().m_data.m_state == FielderState::Throwing;
}

// The throw will soon be there. Until then it is its way that is worth seeing.
bool IsThrowNear() {
  const DefencePosition taker = Fielders().m_data.m_ballTaker;
  return IsThrown() && taker != DefencePosition::NONE &&
         Fielders()[taker].cInfo.cbFrame - BallInPlay().m_data.m_frame < SoonThrown;
}

// The batted ball has not come down, or somebody is about to have it: that is not to be missed, unless the run comes
// well before. Nor is how he picks it up, if the run can wait for it.
bool IsBallTheStory(int stepsToTheRun) {
  constexpr int PickUp = 12, WellBefore = 10;  // Steps.
  const BallData& flight = BallInPlay().m_data;
  if (Fielders().m_data.m_state != FielderState::Catching) return false;
  if (IsHeld()) return stepsToTheRun > PickUp;
  const int stepsToTheCatch = Fielders().CheckCatchInfo().cbFrame - flight.m_frame;
  return flight.m_frame < flight.m_boundFrame || stepsToTheCatch < std::min(SoonCaught, stepsToTheRun + WellBefore);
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

int RunnerAboutToScore() {
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const STRunner& runner = Runners()[slot];
    if (HasJustScored(runner)) return slot;
    if (IsOnHisWayTo(runner, HomePlate) && runner.targetBase == HomePlate &&
        BaseRunning::GetRunArriveFrame(runner, HomePlate) < SoonHome)
      return slot;
  }
  return -1;
}

// Who has the ball, or else is to have it next.
DefencePosition ManOfTheMoment() {
  const FielderData& play = Fielders().m_data;
  if (IsHeld()) return play.m_ballWho;
  return play.m_state == FielderState::Catching ? Fielders().CheckCatchInfo().def : play.m_ballTaker;
}

// On the ground: where that man stands, or where the ball leaves the park or comes down.
Vec3 Goal() {
  const BallData& flight = BallInPlay().m_data;
  if (IsThrown() && !IsThrowNear()) return OnGround(SeenBall());
  const bool leaves = flight.m_hitFlag && flight.m_fenceOverFrame < std::min(flight.m_boundFrame, BallData::Never);
  if (const DefencePosition man = ManOfTheMoment(); man != DefencePosition::NONE && !leaves)
    return OnGround(Fielders()[man].model->position);
  const int landing = std::min(flight.m_boundFrame, flight.m_fenceOverFrame);
  return OnGround(flight.m_bBallCreate && flight.m_frame < landing ? flight.PositionAt(landing) : SeenBall());
}

// Where he will be when the throw arrives. He runs into the picture, which does not have to wait for him.
Vec3 MeetingPoint(const STRunner& runner, int base) {
  constexpr float Farthest = 12;
  const BallData& flight = BallInPlay().m_data;
  const DefencePosition taker = Fielders().m_data.m_ballTaker;
  const int ballSteps = taker == DefencePosition::NONE ? 0 : Fielders()[taker].cInfo.cbFrame - flight.m_frame;
  const int stepsShort = BaseRunning::GetRunArriveFrame(runner, base) - std::max(ballSteps, 0);
  const Vec3 bag = BallPark::GetBasePos2(base), way = OnGround(runner.model->position) - bag;
  const float distance = std::min({runner.m_speed * float(std::max(stepsShort, 0)), way.Length(), Farthest});
  return bag + way.Normalized() * distance;
}

}  // namespace

Vec3 SeenBall() {
  return IsHeld() ? Fielders()[Fielders().m_data.m_ballWho].model->position + ChestHigh
                  : BallInPlay().m_follow->WorldPosition();
}

PlayStory PlayStory::Now() {
  const FielderData& play = Fielders().m_data;
  const int raced = play.m_throwTargetRunner;
  if (IsThrowNear() && IsAtBase(play.m_ballTaker, play.m_throwBase) && raced >= 0 && raced < Runners().Count() &&
      IsOnHisWayTo(Runners()[raced], play.m_throwBase)) {
    return {Question::Race, play.m_throwBase, raced};
  }
  const int scorer = RunnerAboutToScore();
  if (scorer >= 0 && !IsBallTheStory(BaseRunning::GetRunArriveFrame(Runners()[scorer], HomePlate)))
    return {Question::Run, HomePlate, scorer};
  return {};
}

PlayStory::Subject PlayStory::InThePicture() const {
  constexpr float AroundInfielder = 7, AroundOutfielder = 9.6f, AroundBase = 5.2f;
  constexpr float InfieldEnds = 42, OutfieldBegins = 65;
  const Vec3 man = Goal();
  if (question == Question::Catch) {
    const float depth = InverseLerp(InfieldEnds, OutfieldBegins, man.Length());
    return {{man, man + HeadHigh, SeenBall()}, Lerp(AroundInfielder, AroundOutfielder, depth), 0.25f};
  }
  const Vec3 bag = BallPark::GetBasePos2(base);
  const Vec3 comer = MeetingPoint(Runners()[runner], base);
  if (question == Question::Run) return {{bag, comer, comer + HeadHigh}, AroundBase};
  return {{bag, man, man + HeadHigh, comer, comer + HeadHigh, SeenBall()}, AroundBase};
}
