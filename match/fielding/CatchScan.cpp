/*
 * Steps through the coming frames of a flight that is already known, works out how far short a run
 * would leave the fielders whose ground it is, and writes the outcome straight into the four catch
 * plans of ThePlay(). Frames go from early to late, so the first race to pass a test is also the
 * soonest. Lunges are tried before the normal catch, which ends the scan or, for a corner man,
 * leaves a little longer for someone to take over. A last pass removes the lunges that a catch on
 * foot makes pointless.
 */
#include "match/fielding/CatchScan.h"

#include "match/fielding/FielderAniManager.h"
#include "match/fielding/Ratings.h"
#include "match/fielding/Situation.h"
#include "model/cards/UserPlayerData.h"

namespace Fielding {
namespace {

constexpr int FirstScannedFrame = 5;
constexpr float FarthestChase = 50;
constexpr float HardHitSpeed = 10;  // Slower balls call for no heroics.
constexpr float AtHisFeet = 2;
constexpr float DYNAMIC_HEIGHT = 2.2f;
// A corner man leaves the ball to the middle infielder who has it so soon after him,
constexpr int CornerYieldFrames = 25;
// and nobody lunges for a grounder that can be picked up so soon after.
constexpr int LungeGainFrames = 30;

bool PlaysABase(DefencePosition part) { return part >= DefencePosition::B1 && part <= DefencePosition::SS; }

bool IsCornerMan(DefencePosition part) { return part == DefencePosition::B1 || part == DefencePosition::B3; }

bool PlaysBehind(DefencePosition middle, DefencePosition corner) {
  using enum DefencePosition;
  return (middle == B2 && corner == B1) || (middle == SS && corner == B3);
}

// The right goes one way: B2 may call off B1, and B1 may call off the pitcher, but not the
// reverse.
bool CallsOff(DefencePosition part, DefencePosition other) {
  return PlaysBehind(part, other) || (PlaysABase(part) && other == DefencePosition::P);
}

// By how deep the ball is.
bool IsHisGround(const FieldPlayer& fielder, Vec3 ball) {
  using enum DefencePosition;
  // The grounds overlap. At a depth of 60 both infielders and outfielders are asked, at 20 the
  // catcher, the pitcher and the infielders, and at 40 the infielders alone. At 0 or less, behind
  // the plate, it is the catcher's ball.
  constexpr float BatteryDepth = 30, OutfieldDepth = 50, InfieldDepth = 80;
  switch (fielder.part) {
    case C: return ball.z <= BatteryDepth;
    case P: return ball.z > 0 && ball.z <= BatteryDepth;
    case CF: return ball.z > OutfieldDepth;
    case LF:
    case RF: return ball.z > OutfieldDepth && (fielder.pos.x >= 0) == (ball.x > 0);
    default: return ball.z > 0 && ball.z <= InfieldDepth;
  }
}

// How high he jumps, and how far he dives and slides.
struct CatchReach {
  float jump = 0, dive = 0, slide = 0;
};

CatchReach ReachOf(const UserPlayerData& card) {
  using enum SkillEffectType;
  const auto skilled = [&](GMDefence id, SkillEffectType skill) {
    return Tuning(id) * (1 + card.GetSkillStat(skill) / 100);
  };
  return {skilled(GMDefence::DefenderCatch_JumpHeightMax, SkEfBatter_Bf_DefJumpHeightUp_Ratio),
          skilled(GMDefence::DefenderCatch_DiveDistanceMax, SkEfBatter_Bf_DefDiveDistanceUp_Ratio),
          skilled(GMDefence::DefenderCatch_SlideDistanceMax, SkEfBatter_Bf_DefSlideCatchDistanceUp_Ratio)};
}

// One fielder's race to where the ball is at one frame.
struct CatchRace {
  stCatchAniInfo AsPlan(FielderCatchingType type = FielderCatchingType::None) const {
    return {.def = fielder.part, .type = type, .cbFrame = frame, .moveDis = distance, .dis = margin};
  }
  // He has been moving for half the clip's lead-in.
  bool HasTimeFor(FielderCatchingType type) const {
    // With a lead-in of 20 frames and a wait of 30, frame 41 is the first that will do.
    return frame - fielder.waitFrame > fielder.ani->GetAniBeforeFrame(type) / 2;
  }
  bool IsBallBetween(GMDefence lowest, GMDefence highest) const {
    return ball.y >= Tuning(lowest) && ball.y <= Tuning(highest);
  }

  const FieldPlayer& fielder;
  const CatchReach& reach;
  int frame;
  Vec3 ball;
  float distance;
  float margin;  // How much of the distance he cannot run in time.
};

// The plans are references into ThePlay(), so whatever is tried here is written there at once.
// Nothing is cleared first: a plan that is not empty when the scan starts counts as already found.
class CatchScan {
 public:
  CatchScan() {
    for (const FieldPlayer& fielder : Fielders().All()) reaches[+fielder.part] = ReachOf(*fielder.card);
  }

  void Run() {
    const float ceiling = Tuning(GMDefence::DefenderCatch_JumpHeightMax);
    // The play begins with the ball on its way, and where it has been it cannot be caught.
    for (int frame = std::max(FirstScannedFrame, flight.m_frame + 1); frame <= flight.m_checkTotalFrame; ++frame) {
      if (flight.PositionAt(frame).y <= ceiling) ScanFrame(frame);
      // A catch by anyone but a corner man settles it. If B1 can have the ball at frame 40, the
      // scan goes on as far as frame 66 unless another man takes over, which gives B2 his chance
      // to call him off.
      if (normal.Exists() && (!IsCornerMan(normal.def) || frame > normal.cbFrame + CornerYieldFrames)) break;
    }
    DropNeedlessLunges();
  }

 private:
  bool IsOnTheFly(int frame) const { return frame <= flight.m_boundFrame; }
  std::array<stCatchAniInfo*, 3> Lunges() { return {&dynamic, &sliding, &diving}; }

  void ScanFrame(int frame) {
    const Vec3 ball = flight.PositionAt(frame);
    float nearest = 10000;
    for (const FieldPlayer& fielder : Fielders().All()) {
      const CatchReach& reach = reaches[+fielder.part];
      const float distance = Common::DistanceXZ(fielder.pos, ball);
      if (!IsHisGround(fielder, ball) || fielder.waitFrame >= frame || ball.y > reach.jump || distance > FarthestChase)
        continue;
      const float run = GetCatchRunSpd(fielder, ball) * float(frame - fielder.waitFrame);
      // Say he is 20 m away, waits 10 frames and runs 0.25 m a step. At frame 60 he has run 12.5 m
      // and the margin is 7.5; at frame 100 it is -2.5, which is ground to spare.
      const CatchRace race{fielder, reach, frame, ball, distance, distance - run};
      if (MayLunge(race)) TryLunges(race);
      // Within one frame a farther man cannot undo a nearer one's plan. The next frame starts
      // afresh.
      if (distance < nearest && ball.y <= CATCH_HEIGHT && race.margin <= Allowance(race) && TryNormal(race))
        nearest = distance;
    }
  }

  bool IsHardHit(const CatchRace& race) const { return flight.VelocityAt(race.frame - 1) > HardHitSpeed; }

  // To stand and wait for a hard, flat ball he must be there early.
  float Allowance(const CatchRace& race) const {
    if (!IsHardHit(race)) return 0;
    if (race.distance < AtHisFeet) return -1;
    // The steeper the ball left the bat, the less early he must be. At a speed of 20 a flat ball
    // asks for 4 m to spare, and one hit at 60 degrees for 0.5 m, as the cosine is cubed.
    const float flatness = Common::Cos(flight.m_startAngleY);
    return -0.2f * flight.VelocityAt(race.frame - 1) * flatness * flatness * flatness;
  }

  bool MayLunge(const CatchRace& race) const {
    return race.fielder.part != DefencePosition::P && IsHardHit(race) && IsStatus(PlayStatus::Hitting) &&
           !normal.Exists();
  }

  void TryLunges(const CatchRace& race) {
    // Jump and slide share one slot, so whichever is found first keeps the other out.
    if (!sliding.Exists() && race.HasTimeFor(FielderCatchingType::NormalCatch)) {
      if (CanJump(race)) {
        sliding = race.AsPlan(FielderCatchingType::JumpCatch);
      } else if (CanSlide(race)) {
        sliding = race.AsPlan(FielderCatchingType::SlidingCatch);
      }
    }
    if (!diving.Exists() && CanDive(race)) diving = race.AsPlan(FielderCatchingType::DivingCatch);
    if (!dynamic.Exists()) TryOnTheRun(race);
  }

  static bool CanJump(const CatchRace& race) {
    return PlaysABase(race.fielder.part) && race.distance < AtHisFeet && race.margin <= 0 &&
           race.ball.y > Tuning(GMDefence::DefenderCatch_JumpHeightMin) && race.ball.y < race.reach.jump;
  }

  // The corner men slide only for a foul.
  bool CanSlide(const CatchRace& race) const {
    // The margin has no lower limit here, unlike in a dive, so he may slide for a ball that he
    // could also reach on foot.
    return IsOnTheFly(race.frame) && (!IsCornerMan(race.fielder.part) || flight.m_bFoulAngle) &&
           race.margin <= race.reach.slide && race.reach.slide > Tuning(GMDefence::DefenderCatch_SlideDistanceMin) &&
           race.IsBallBetween(GMDefence::DefenderCatch_SlideHeightMin, GMDefence::DefenderCatch_SlideHeightMax);
  }

  // Only to his left or right.
  bool CanDive(const CatchRace& race) const {
    const DefencePosition part = race.fielder.part;
    if (!PlaysABase(part) && !(IsOutfielder(part) && IsOnTheFly(race.frame))) return false;
    if (race.margin > race.reach.dive || race.margin <= Tuning(GMDefence::DefenderCatch_DiveDistanceMin)) return false;
    // Headings 0 and 180 lie along the x axis, so the ball must be within 30 degrees of straight
    // to his side.
    const float heading = std::fabs(HeadingTo(race.fielder.pos, race.ball));
    return (heading < 30 || heading > 150) && race.HasTimeFor(FielderCatchingType::DivingCatch) &&
           flight.m_startAngleY <= Tuning(GMDefence::DefenderCatch_DiveHBallDegree) &&
           race.IsBallBetween(GMDefence::DefenderCatch_DiveHeightMin, GMDefence::DefenderCatch_DiveHeightMax);
  }

  void TryOnTheRun(const CatchRace& race) {
    constexpr float ShortestRun = 1.5f, ArmsLength = 0.5f;
    if (race.ball.y >= DYNAMIC_HEIGHT || race.distance <= ShortestRun || race.margin > ArmsLength) return;
    if (!race.HasTimeFor(FielderCatchingType::NormalCatch)) return;
    const auto isHis = [&](const stCatchAniInfo* plan) { return plan->def == race.fielder.part; };
    // An out that he can dive for is worth more than a ball on the hop.
    for (const stCatchAniInfo* plan : {&sliding, &diving}) {
      if (isHis(plan) && IsOnTheFly(plan->cbFrame) && !IsOnTheFly(race.frame)) return;
    }
    for (stCatchAniInfo* plan : {&sliding, &diving}) {
      if (isHis(plan) && !IsOnTheFly(plan->cbFrame)) *plan = {};
    }
    // The type stays None for now; SetCatchAni picks it from the ball's height and the direction
    // of the run.
    dynamic = race.AsPlan();
  }

  bool TryNormal(const CatchRace& race) {
    const DefencePosition part = race.fielder.part;
    bool lunges = false;
    for (stCatchAniInfo* plan : Lunges()) {
      // Say his own dive at a bounced ball is planned for frame 50. If he can be there on foot at
      // frame 75 the dive goes, since 50 is not before 45. At frame 90 the dive stays, and he gets
      // no normal plan.
      const bool gainsLittle = !IsOnTheFly(plan->cbFrame) && plan->cbFrame >= race.frame - LungeGainFrames;
      if (IsOnTheFly(race.frame) || (plan->def == part && gainsLittle)) *plan = {};
      lunges |= plan->def == part;
    }
    if (lunges || normal.def == part || (normal.Exists() && !TakesOver(race))) return false;
    normal = race.AsPlan();
    return true;
  }

  bool TakesOver(const CatchRace& race) const {
    constexpr float MuchFarther = 5;
    // A catch on the fly is not given up for a ball on the hop, nor to a man 5 m farther off. If
    // B1 has 8 m to go, B2 may call him off from 12 m but not from 13 m.
    if (IsOnTheFly(normal.cbFrame) && (!IsOnTheFly(race.frame) || race.distance - MuchFarther >= normal.moveDis))
      return false;
    return CallsOff(race.fielder.part, normal.def) || race.distance < normal.moveDis;
  }

  void DropNeedlessLunges() {
    for (stCatchAniInfo* plan : Lunges()) {
      // With SS on the ball at frame 80, a dive by B3 at a bounced ball goes if it is due at frame
      // 55, and stays if it is due at 50.
      const bool gainsLittle = !IsOnTheFly(plan->cbFrame) && plan->cbFrame > normal.cbFrame - LungeGainFrames;
      if (PlaysBehind(normal.def, plan->def) && gainsLittle) *plan = {};
    }
    const int onHisFeet = std::min(dynamic.cbFrame, normal.cbFrame);
    // On a tie the dive gives way, while a jump or slide is kept.
    if (onHisFeet <= diving.cbFrame) diving = {};
    if (onHisFeet < sliding.cbFrame) sliding = {};
  }

  const BallData& flight = TheFlight();
  stCatchAniInfo& normal = ThePlay().m_normalCatch;
  stCatchAniInfo& dynamic = ThePlay().m_dynamicCatch;
  stCatchAniInfo& sliding = ThePlay().m_slidingCatch;
  stCatchAniInfo& diving = ThePlay().m_divingCatch;
  std::array<CatchReach, FIELDER_NUM> reaches;
};

}  // namespace

void ScanForCatches() { CatchScan().Run(); }

float GetCatchRunSpd(const FieldPlayer& fielder, Vec3 ball) {
  // Home plate is the origin, hence the empty point. A run 150 degrees away from it is slowed as
  // for 60, and one of up to 90 costs nothing.
  const float turn = std::fabs(Common::DiffAngle(HeadingTo(fielder.pos, {}), HeadingTo(fielder.pos, ball)));
  return fielder.speed - (turn > 90 ? OverheadDecrease(turn - 90, fielder.card->GetStat(StatusType::Defence)) : 0);
}

}  // namespace Fielding
