#include "match/field/BallFlight.h"

#include <cmath>

#include "core/common/Maths.h"
#include "core/common/Shapes.h"
#include "engine/base/Numbers.h"
#include "match/field/BallPark.h"
#include "match/field/FairOrFoul.h"

namespace BallFlight {
namespace {

constexpr int LookBack = 3;  // The frames over which a move is tested against the fence.
constexpr float RestingHeight = 0.05f;

struct Arc {
  Vec3 Point() const {
    const float level = speed * Common::Cos(rise);
    return {origin.x + level * Common::Cos(heading) * seconds,
            origin.y + speed * Common::Sin(rise) * seconds - 0.5f * Gravity * seconds * seconds,
            origin.z + level * Common::Sin(heading) * seconds};
  }

  void StartAt(Vec3 point) {
    origin = point;
    seconds = 0;
  }

  Vec3 origin;
  float speed = 0, rise = 0, heading = 0;
  float seconds = 0;
};

// How much of its speed and its angle a ball takes through its first bounce: the flatter, the more.
float Liveliness(float rise, bool isBatted) {
  const float steepness = std::fabs(rise);
  if (steepness <= 5) return 1;
  const float flatness = (90 - steepness) * 0.0121f;
  const bool skips = !isBatted || rise < 0 || steepness < 10;
  return std::max(flatness * flatness, skips ? 0.8f : steepness < 20 ? 0.7f : steepness < 30 ? 0.6f : 0.5f);
}

// Where the way from one frame to the next goes through the ground.
Vec3 Touchdown(Vec3 above, Vec3 below, float ground) {
  const float drop = std::fabs(below.y) + above.y;
  return {above.x + (below.x - above.x) * above.y / drop, ground, above.z + (below.z - above.z) * above.y / drop};
}

constexpr Vec3 MiddleOfPark{0, 0, 40};

// Where the line from home plate through the point meets that of the wall. Its height stays.
Vec3 OnTheWall(Vec3 a, Vec3 b, Vec3 point) {
  const Vec3 wall = b - a;
  const float share = (a.x * wall.z - a.z * wall.x) / (point.x * wall.z - point.z * wall.x);
  return {point.x * share, point.y, point.z * share};
}

class Tracer {
 public:
  Tracer(BallData& flight, const BallLaunch& launch, const Conditions& conditions)
      : flight(flight),
        conditions(conditions),
        kind(launch.kind),
        call(flight),
        arc{launch.startPosition, launch.v, launch.angleY, launch.angleX} {}

  void Trace() {
    Record(arc.origin);
    do {
      ++frame;
      Record(MeetGround(MeetFence(arc.Point())));
      call.AfterFrame(frame);
      arc.seconds += conditions.frameSeconds;
    } while (frame < BallData::Never && !LiesStill());
    Finish();
  }

 private:
  bool IsBatted() const { return kind == BallLaunch::Kind::Batted; }
  bool LiesStill() const { return flight.m_position[frame].y <= RestingHeight && arc.speed < conditions.stopSpeed; }

  void Record(Vec3 point) {
    flight.m_position[frame] = point;
    flight.m_velocity[frame] = arc.speed;
  }

  void NoteTouch() {
    if (!flight.m_bBound) {
      flight.m_bBound = true;
      flight.m_boundFrame = frame;
    }
  }

  // The fence. Both of the Meet steps give where the ball then is.

  Vec3 MeetFence(Vec3 point) {
    if (frame < LookBack || flight.m_fenceOverFrame != BallData::Never) return point;
    // After a rebound the last frames lie on its other side: a metre of the new way stands in for them.
    const Vec3 before = lastWall < 0 ? flight.m_position[frame - LookBack] : point + (lastRebound - point).Normalized();
    const std::optional<Fence::Crossing> crossing = Fence::Check(conditions.fence, before, point, lastWall);
    if (!crossing) return lastWall < 0 ? point : KeepInCorner(point);

    if (crossing->over && IsBatted()) {
      ClearFence(point);
      return point;
    }
    // Beyond it there is no rule for a throw, so the wall's top stops one that is too high.
    if (crossing->over) point.y = std::min(point.y, conditions.fence[crossing->segment].y);
    flight.m_ballCheckResult = FENCERELSULT::FenceHit;
    if (!flight.m_bBound) call.AtFence(frame, point);
    return Rebound(crossing->segment, point);
  }

  // A wall counts as inside.
  bool IsInThePark(Vec3 point) const {
    constexpr float Hair = 0.001f;
    return Common::PolygonInsidePointCheckerXZ(point + (MiddleOfPark - point) * Hair, conditions.fence);
  }

  // A wall reaches beyond its corner, so a point on it may lie behind the next.
  Vec3 BroughtIn(Vec3 point) const {
    constexpr float Stride = 0.002f;
    for (int tries = 0; tries < 100 && !IsInThePark(point); ++tries)
      point += Vec3{MiddleOfPark.x - point.x, 0, MiddleOfPark.z - point.z} * Stride;
    return point;
  }

  // A rebound in a corner starts on the next wall's line, and so never crosses it. It comes out toward home plate.
  Vec3 KeepInCorner(Vec3 point) {
    if (IsInThePark(point)) return point;
    const Vec3 last = flight.m_position[frame - 1];
    arc.heading = Common::Modulus(Common::Angle(-last.x, -last.z), 360);
    const Vec3 turned = arc.Point();
    arc.origin += Vec3{last.x - turned.x, 0, last.z - turned.z};
    return arc.Point();
  }

  void ClearFence(Vec3 point) {
    call.AtFence(frame, point);
    flight.m_fenceOverFrame = frame;
    if (flight.m_bFoulAngle) {
      flight.m_ballCheckResult = FENCERELSULT::FoulOver;
      flight.m_foulCheckFrame = frame;
    } else {
      flight.m_ballCheckResult = flight.m_bBound ? FENCERELSULT::GroundRuleDouble : FENCERELSULT::HomeRun;
    }
  }

  Vec3 Rebound(int segment, Vec3 point) {
    const Vec3 a = conditions.fence[segment], b = conditions.fence[segment + 1];
    const Vec3 last = flight.m_position[frame - 1], earlier = flight.m_position[frame - LookBack];
    lastWall = segment;
    lastRebound = BroughtIn(OnTheWall(a, b, point));

    const float turn = Common::AngleReflection((a.z - b.z) / (a.x - b.x), (point.z - last.z) / (point.x - last.x));
    arc.heading = Common::Modulus(arc.heading + turn, 360);
    if (point.y <= last.y)
      arc.rise = float(Trunc(Common::Angle(std::fabs(lastRebound.z - earlier.z), point.y - earlier.y)));
    arc.speed *= conditions.fenceBounce;
    arc.StartAt(lastRebound);

    NoteTouch();
    flight.m_fenceHitFrame = std::min(flight.m_fenceHitFrame, frame);
    return lastRebound;
  }

  // The ground.

  Vec3 MeetGround(Vec3 point) {
    if (frame < 2 || point.y > BallPark::MOUND_HEIGHT) return point;
    const float ground = BallPark::GetBottomHeight(point);
    if (point.y > ground) return point;

    const bool isFirst = bounces == 0;
    if (isFirst) {
      FirstBounce(point);
    } else {
      LaterBounce();
    }
    NoteTouch();
    arc.StartAt({point.x, 0, point.z});
    return isFirst ? Touchdown(flight.m_position[frame - 1], point, ground) : Vec3{point.x, ground, point.z};
  }

  void FirstBounce(Vec3 point) {
    constexpr float LeastSpeedKept = 0.4f, LeastRise = 4;
    const float liveliness = Liveliness(arc.rise, IsBatted());
    flight.nearBound = Common::DistanceXZ({}, point) < conditions.nearDistance;
    arc.speed *= flight.nearBound ? liveliness * conditions.nearBounce
                                  : Clamp(liveliness * conditions.firstBounce, LeastSpeedKept, conditions.firstBounce);
    arc.rise = std::max(std::fabs(arc.rise * liveliness), LeastRise);
    CountBounce();
  }

  // One that follows too soon after the last costs nothing: that is how a ball rolls.
  void LaterBounce() {
    const int longestFreeHop = kind == BallLaunch::Kind::Glancing ? 5 : 3 * bounces + 10;
    if (frame - bounceFrame <= longestFreeHop) return;
    arc.speed *= conditions.laterBounce;
    if (bounces == 1 && IsBatted() && flight.m_startAngleY < 0)
      arc.speed *= conditions.laterBounce * Common::Cos(std::fabs(arc.rise));
    arc.rise *= bounces == 1 ? 0.7f : bounces <= 4 ? 0.5f : 0.3f;
    CountBounce();
  }

  void CountBounce() {
    ++bounces;
    bounceFrame = frame;
  }

  void Finish() {
    // No frame of an earlier flight is left for whoever looks beyond the end.
    std::fill(flight.m_position.begin() + frame, flight.m_position.end(), Vec3(flight.m_position[frame]));
    std::fill(flight.m_velocity.begin() + frame, flight.m_velocity.end(), arc.speed);
    flight.m_frameTotal = frame;

    const FENCERELSULT result = flight.m_ballCheckResult;
    const bool leavesThePark = result != FENCERELSULT::None && result != FENCERELSULT::FenceHit;
    flight.m_checkTotalFrame = leavesThePark         ? flight.m_fenceOverFrame
                               : flight.m_bFoulAngle ? flight.m_foulCheckFrame
                                                     : frame;
    call.DateBack();
    flight.m_distance = Common::DistanceXZ(flight.m_position[0], flight.m_position[flight.m_boundFrame]);
  }

  BallData& flight;
  const Conditions& conditions;
  const BallLaunch::Kind kind;
  FairOrFoul call;

  Arc arc;
  int frame = 0;
  int bounces = 0, bounceFrame = 0;  // Those that have counted, and the last of them.
  int lastWall = -1;
  Vec3 lastRebound;
};

void Begin(BallData& flight, const BallLaunch& launch) {
  flight.m_startAngleX = launch.angleX;
  flight.m_startAngleY = launch.angleY;
  flight.m_startV = launch.v;
  flight.m_frame = 0;
  flight.m_boundFrame = flight.m_fenceHitFrame = flight.m_fenceOverFrame = flight.m_foulCheckFrame = BallData::Never;
  flight.m_bBound = flight.m_bBallCreate = flight.nearBound = false;

  flight.m_hitFlag = launch.kind == BallLaunch::Kind::Batted;
  if (!flight.m_hitFlag) return;
  flight.m_startHitAngleX = launch.angleX;
  flight.m_startHitAngleY = launch.angleY;
  flight.m_startHitV = launch.v;
  flight.m_bFoulAngle = false;
  flight.m_ballCheckResult = FENCERELSULT::None;
}

}  // namespace

void Compute(BallData& flight, BallLaunch launch, const Conditions& conditions) {
  if (launch.angleY > 90) {
    launch.angleX = Common::Modulus(launch.angleX + 180, 360);
    launch.angleY = 180 - launch.angleY;
  }
  Begin(flight, launch);
  Tracer(flight, launch, conditions).Trace();
}

}  // namespace BallFlight
