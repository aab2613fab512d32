// The whole flight of the ball in play, worked out at its launch: fielders and runners plan by it.
#pragma once

#include <algorithm>
#include <array>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

ENUM(FENCERELSULT, int32_t, None, FenceHit, FoulOver, HomeRun, GroundRuleDouble)

struct BallLaunch {
  enum class Kind { Batted, Thrown, Glancing };

  Kind kind = Kind::Thrown;
  float angleX = 0, angleY = 0;  // Its heading, and its rise.
  float v = 0;
  Vec3 startPosition;
};

struct BallData {
  static constexpr int BALL_MAX_FRAME = 500;
  static constexpr int Never = BALL_MAX_FRAME - 1;  // The frame of what does not happen.

  // A frame before the first or after the last is that one.
  int Clamped(int frame) const { return std::clamp(std::min(frame, m_frameTotal), 0, Never); }
  Vec3 PositionAt(int frame) const { return m_position[Clamped(frame)]; }
  float VelocityAt(int frame) const { return m_velocity[Clamped(frame)]; }
  // Neither caught nor down yet.
  bool IsInTheAir() const { return m_hitFlag && m_bBallCreate && m_frame < m_boundFrame; }
  bool LeavesInTheAir() const { return m_fenceOverFrame < std::min(m_boundFrame, Never); }
  // Of the batted ball, as skills and missions count it.
  bool IsGroundBall() const { return m_startHitAngleY <= 15 && m_startHitV <= 23; }

  std::array<Vec3, BALL_MAX_FRAME> m_position{};
  std::array<float, BALL_MAX_FRAME> m_velocity{};
  int m_frame = 0;  // The next to be shown.
  int m_frameTotal = 0;

  // The first touch of ground or fence, and what the fence and the foul lines make of it.
  int m_boundFrame = Never, m_fenceHitFrame = Never, m_fenceOverFrame = Never, m_foulCheckFrame = Never;
  int m_checkTotalFrame = Never;  // By then all that is settled.
  FENCERELSULT m_ballCheckResult = FENCERELSULT::None;
  bool m_bFoulAngle = false;
  bool m_bBound = false;
  bool nearBound = false;  // It was chopped into the ground at the plate.
  float m_distance = 0;    // To its first touch.

  // The latest launch, and the batted one of this play.
  float m_startAngleX = 0, m_startAngleY = 0, m_startV = 0;
  float m_startHitAngleX = 0, m_startHitAngleY = 0, m_startHitV = 0;
  bool m_hitFlag = false;  // The two are the same.

  bool m_bBallCreate = false;  // It is shown, and not in a glove.
};
