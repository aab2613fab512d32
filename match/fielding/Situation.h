// Short names for what every decision of the defence looks at.
#pragma once

#include "core/common/Maths.h"
#include "core/common/Shapes.h"
#include "match/Match.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/fielding/Placement.h"
#include "match/play/DefenceManager.h"

namespace Fielding {

using PlayStatus = DefenceManager::Status;

// The highest ball that is taken without a jump.
inline constexpr float CATCH_HEIGHT = 1.8f;

inline bool IsBallHeld() { return ThePlay().m_ballWho != DefencePosition::NONE; }
inline bool HoldsBall(const FieldPlayer& fielder) { return ThePlay().m_ballWho == fielder.part; }
inline bool GoesForTheBall(const FieldPlayer& fielder) {
  // Relies on the order of FielderJob: a job for going after the ball has to stand between these
  // two, and no other job may.
  return fielder.job >= FielderJob::NormalCatcher && fielder.job <= FielderJob::DynamicCatcher;
}
inline bool IsStatus(PlayStatus status) { return Defence().m_status == status; }
inline bool IsRunnersPlay() { return IsStatus(PlayStatus::Steal) || IsStatus(PlayStatus::PickOff); }
inline int OutsToGo() { return Game().m_data.OutsToGo(); }

inline bool LeavesThePark(const BallData& flight) {
  // Any result but these two counts as leaving, so one that is added to the enum will count as
  // well.
  return flight.m_ballCheckResult != FENCERELSULT::None && flight.m_ballCheckResult != FENCERELSULT::FenceHit;
}
inline bool HitsFenceBefore(const BallData& flight, int frame) {
  // The cap makes a fence hit at Never count as no hit, however late the frame that is asked
  // about.
  return flight.m_fenceHitFrame < std::min(frame, BallData::Never);
}

// Seen from above: height plays no part in the heading, nor in the distance below.
inline float HeadingTo(Vec3 from, Vec3 to) { return Common::Angle(to.x - from.x, to.z - from.z); }
inline float DistanceToBase(const FieldPlayer& fielder, int base) {
  return Common::DistanceXZ(fielder.pos, FielderBasePos(base));
}
// Needs a speed other than zero, so SetFielderSpeed has to come first.
inline float StepsToBase(const FieldPlayer& fielder, int base) { return DistanceToBase(fielder, base) / fielder.speed; }

}  // namespace Fielding
