#include "match/field/FairOrFoul.h"

#include <cmath>

#include "core/common/Maths.h"
#include "match/field/BallPark.h"

namespace {

constexpr float AllButStill = 1;  // Metres a second.

bool IsOutsideTheLines(Vec3 point) { return std::fabs(point.x) > point.z; }
bool IsShortOfTheBases(Vec3 point) { return point.z < BallPark::GetBasePos(FirstBase).y; }

bool IsFoulHeading(float degrees) {
  return degrees < BallPark::BALLPARK_FOUL_ANGLE || degrees > 180 - BallPark::BALLPARK_FOUL_ANGLE;
}

}  // namespace

void FairOrFoul::AtFence(int frame, Vec3 point) {
  if (!decided) Decide(frame, IsFoulHeading(Common::Angle(point.x, point.z)));
}

void FairOrFoul::AfterFrame(int frame) {
  if (!flight.m_hitFlag || flight.m_bFoulAngle) return;
  const Vec3 point = flight.m_position[frame];
  if (frame > flight.m_boundFrame && IsShortOfTheBases(point) && IsOutsideTheLines(point)) return CallFoul(frame);
  if (decided) return;

  if (frame == flight.m_boundFrame) {
    if (!IsShortOfTheBases(point)) Decide(frame, IsOutsideTheLines(point));
  } else if (point.y == 0) {
    OnTheGround(frame);
  } else if (frame == flight.m_fenceHitFrame || flight.m_velocity[frame] < AllButStill || frame >= BallData::Never) {
    Decide(frame, IsOutsideTheLines(point));
  }
}

void FairOrFoul::OnTheGround(int frame) {
  if (IsOutsideTheLines(flight.m_position[frame]) && IsFoulHeading(flight.m_startAngleX))
    CallFoul(CameDownOutside() ? flight.m_boundFrame : frame);
  // Wherever the wall sends it, a ball that has rolled that far stays fair.
  if (frame == flight.m_fenceHitFrame) decided = true;
}

void FairOrFoul::DateBack() {
  if (flight.m_bFoulAngle && flight.m_bBound && flight.m_boundFrame < flight.m_foulCheckFrame && CameDownOutside())
    flight.m_foulCheckFrame = flight.m_checkTotalFrame = flight.m_boundFrame;
}

void FairOrFoul::Decide(int frame, bool foul) {
  decided = true;
  if (foul) CallFoul(frame);
}

void FairOrFoul::CallFoul(int frame) {
  decided = flight.m_bFoulAngle = true;
  flight.m_foulCheckFrame = frame;
}

bool FairOrFoul::CameDownOutside() const { return IsOutsideTheLines(flight.m_position[flight.m_boundFrame]); }
