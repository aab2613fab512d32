// One runner of the current play. Its bases are those of Bases.h, and its frames are fixed steps.
#pragma once

#include <array>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/base/Ref.h"
#include "model/baseball/Bases.h"

class RunnerAniManager;
class SceneObject;
class UserBatterData;

ENUM(RunnerState, int32_t, None, Running, Sliding, SlidingAfter, RunningDockOut, WalkingDockOut, WalkingBase,
     FoulBreaking, FlyOutBaseLeading, FlyOutReturnBase, UnderBaseWaiting, RunningBaseLeading, AddRunning,
     OverRunReturnBase, OverRunReturnBreaking, HomerunCeremony, HBPRunning)

ENUM(SlidingType, int32_t, Undecided = -1, HeadFirst, FeetFirst)

struct STRunner {
  bool IsLive() const { return !outFlag && !deleteFlag; }
  // He can be put out.
  bool IsBetweenBases() const { return IsLive() && onBase == NoBase; }
  bool IsOnHisWayTo(int base) const { return IsBetweenBases() && nextBase == base; }
  bool IsUnderWay() const {
    return state == RunnerState::Running || state == RunnerState::Sliding || state == RunnerState::SlidingAfter;
  }
  void SetState(RunnerState next) {
    state = next;
    frame = 0;
  }

  // Who he is.
  Ref<UserBatterData> batter;
  int hitNum = 0;  // His place in the batting order.
  Ref<SceneObject> model;
  Ref<RunnerAniManager> ani;

  RunnerState state = RunnerState::None;
  int frame = 0;  // In that state.
  int waitFrame = 0;

  Vec3 pos;
  float angle = 0;
  float m_speed = 0;  // Metres a step.

  // Where he began the play, the last base that he reached, the next on his way, and where he is headed.
  int startBase = NoBase, currentBase = NoBase, nextBase = NoBase, targetBase = NoBase;
  int onBase = NoBase;     // The one that he stands on.
  int finalBase = NoBase;  // How far he had come when he was put out. He may run on over the base.
  // By how many frames he would beat the ball to each base.
  std::array<int, BaseCount> baseArriveRemindFrame{};
  bool bPosOut = false;        // He is forced.
  bool circleRunFlag = false;  // He rounds the next base.

  // His lead.
  float baseLeadingDis = 0;
  Vec3 baseLeadingPos;

  bool stealFlag = false;
  Vec3 stealBaseLeadingPos;  // Where he will be when the pitch arrives.

  int slidingTargetBase = NoBase;
  SlidingType slidingType = SlidingType::Undecided;

  bool outFlag = false;
  int outFrame = 0;         // Steps since then.
  bool score = false;       // His run has been counted.
  bool deleteFlag = false;  // He leaves at the end of the play.
};
