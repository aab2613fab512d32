#include "match/field/FairOrFoul.h"

#include <cmath>

#include "core/common/Maths.h"
#include "match/field/BallPark.h"

namespace {

bool IsOutsideTheLines(Vec3 point) { return std::fabs(point.x) > point.z; }
bool IsShortOfTheBases(Vec3 point) { return point.z < BallPark::GetBasePos2(FirstBase).z; }

bool IsFoulHeading(float degrees) {
  return degrees < BallPark::BALLPARK_FOUL_ANGLE || degrees > 180 - BallPark::BALLPARK_FOUL_ANGLE;
}

}  // namespace

void FairOrFoul::AtFence(int frame, Vec3 point) {
  if (!decided) Decide(frame, IsFoulHeading(Common::Angle(point.x, point.z)));
}

// Short of the bases it may still roll foul. Once it has passed them, nothing changes the call.
void FairOrFoul::AfterFrame(int frame) {
  if (decided || frame < flight.m_boundFrame) return;
  const Vec3 point = flight.m_position[frame];
  if (!IsShortOfTheBases(point)) return Decide(frame, IsOutsideTheLines(point));
  if (frame > flight.m_boundFrame && IsOutsideTheLines(point)) CallFoul(frame);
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
