// What the defence knows and plans in the current play. Bases are those of Bases.h, and frames are fixed steps.
#pragma once

#include <array>

#include "engine/base/Geometry.h"
#include "match/cameras/VirCamType.h"
#include "model/baseball/Bases.h"
#include "protocol/battle/BattleCommon.h"
#include "tables/CardEnums.h"

ENUM(FielderJob, int32_t, None, NormalCatcher, SlidingCatcher, DivingCatcher, DynamicCatcher, BackUpCatcher, Relayer,
     BaseTager, RunnerTager, Cover_1B, Cover_2B, Cover_3B, Cover_Home, BackUp_1B, BackUp_2B, BackUp_3B, BackUp_Home,
     Thrower, BallFollower, FakeThrower, DockOut, Shunner, BallFollowerSlow, CatcherThrower, CatcherBallTaker,
     DockOutToDefence)
ENUM(FielderState, int32_t, Catching, Throwing, SceneChange, Foul, None)
using ZezBattleCommon::SceneChangeType;
ENUM(CatchAniStep, int32_t, None, CatchBeforeAni, Catch, CatchAniEnd)
ENUM(FielderCatchingType, int32_t, None = -1, NormalCatch, FlyBallCatch, GroundBallCatch_F, GroundBallCatch_R,
     GroundBallCatch_L, GroundBallCatch_Run_F, GroundBallCatch_Run_R, GroundBallCatch_Run_L, HandCatch, SlidingCatch,
     JumpCatch, DivingCatch, BaseSpecialCatch, FlyBallCatchRun_L, FlyBallCatchRun_R, FlyBallCatchRun_Back, Max)
ENUM(FielderThrowType, int32_t, None = -1, Infielder, Outfielder, Jump, Running, RunningFast, Toss, Cancel, Knock,
     Cancel2, GloveToss, Laser, Direct, Max)
ENUM(FielderIdleType, int32_t, None = -1, Stand, StandThrow, Max)
ENUM(FielderTagType, int32_t, None = -1, RunningTag, CatchToTag_F, CatchToTag_L, CatchToTag_R, Max)

inline constexpr int FIELDER_NUM = 9;
inline constexpr DefencePosition AllFielders[FIELDER_NUM] = {
    DefencePosition::P,  DefencePosition::C,  DefencePosition::B1, DefencePosition::B3, DefencePosition::B2,
    DefencePosition::SS, DefencePosition::LF, DefencePosition::CF, DefencePosition::RF};

constexpr bool IsOfBattery(DefencePosition part) { return part == DefencePosition::P || part == DefencePosition::C; }
constexpr bool IsOutfielder(DefencePosition part) { return part >= DefencePosition::LF && part <= DefencePosition::RF; }

constexpr bool EndsTheHalf(SceneChangeType type) {
  return type == SceneChangeType::AttackRotation || type == SceneChangeType::GameEnd;
}

constexpr FielderJob CoverJob(int base) { return FielderJob(+FielderJob::Cover_Home - base); }
constexpr FielderJob BackUpJob(int base) { return FielderJob(+FielderJob::BackUp_Home - base); }

// A plan to take the ball. One that is nobody's does not exist.
struct stCatchAniInfo {
  bool Exists() const { return def != DefencePosition::NONE; }
  bool operator==(const stCatchAniInfo&) const = default;

  DefencePosition def = DefencePosition::NONE;
  FielderCatchingType type = FielderCatchingType::None;
  int cbFrame = 10000;  // Of the ball's flight.
  Vec3 cbPos;           // The ball, then.
  Vec3 caPos;           // Where he stands for it.
  float angle = 0;      // From him to the ball.
  float moveDis = 0;    // How far that is,
  float dis = 0;        // and how much of it he cannot run in time.
  float runningSpeed = 0;
  bool bSuc = true;
};

enum class ThrowState { NotStarted, WindingUp, Released, Finished };

struct stThrowAniInfo {
  FielderThrowType type = FielderThrowType::Infielder;
  ThrowState throwState = ThrowState::NotStarted;
  int throwWaitFrame = 0;
  float throwAngleX = 0, throwAngleY = 0;
  float throwDis = 0, throwV0 = 0;
  Vec3 throwTargetPos;
  // A skill adds to its speed.
  bool laserFlag = false, directFlag = false;
};

struct stFielder {
  Vec3 pos;
  Vec3 startPos;  // Before the pitch.
  float angle = 0;
  float speed = 0;             // Metres a step.
  float m_start_runSpeed = 0;  // On his way out from the dugout.
  bool breakingFlag = false;

  // What he does, does after that, and did last.
  FielderJob job = FielderJob::None, secondJob = FielderJob::None, beforeJob = FielderJob::None;
  int waitFrame = 0;  // He has not yet reacted.
  int jobFrame = 0, runningFrame = 0;

  stCatchAniInfo cInfo;
  stThrowAniInfo tInfo;
  bool DefenceMoveSkillCheck = false;  // His skill has been shown in this play.
};

struct FielderData {
  // For one of the five catchers' jobs.
  stCatchAniInfo& PlanOf(FielderJob job) {
    const std::array plans{&m_normalCatch, &m_slidingCatch, &m_divingCatch, &m_dynamicCatch, &m_backUpCatch};
    return *plans.at(+job - +FielderJob::NormalCatcher);
  }

  FielderState m_state = FielderState::None;
  FielderState m_tempState = FielderState::None;  // It follows at the end of the step.
  int m_frame = 0;                                // In that state.

  // The batted ball: a plan of each kind (a jump is kept as the sliding one), and the one that will take it.
  stCatchAniInfo m_normalCatch, m_slidingCatch, m_divingCatch, m_dynamicCatch, m_backUpCatch, m_realCatchInfo;
  DefencePosition m_firstCatcherWho = DefencePosition::P;
  bool m_bFlyOut = false, m_bFoul = false;
  bool m_catchMiss = false;
  bool m_missBallModifyFlag = false;  // The ball that was missed has been sent on its new way.

  // Who holds the ball, and who is to take the throw.
  DefencePosition m_ballWho = DefencePosition::NONE;
  DefencePosition m_ballTaker = DefencePosition::NONE, m_ballTakerTemp = DefencePosition::NONE;
  DefencePosition m_relayerWho = DefencePosition::NONE;
  Vec3 m_relayerPos;

  // The throw.
  int m_throwBase = NoBase;
  int m_throwTargetRunner = -1;
  std::array<int, BaseCount> m_baseArriveFrame{};  // When the ball can be at each base.
  std::array<Vec3, BaseCount> m_baseBackUpPosition{};
  int m_baseCoverMissCount = 0;
  bool m_bDoubleTry = false;
  bool m_bPress = false;        // It races a runner,
  bool m_homeThrowEff = false;  // to home plate.

  // The tag.
  Vec3 m_tagPos;
  int m_tagType = 0, m_tagFrame = 0, m_tagAngle = 0;
  bool m_bBaseTag = false;

  // The end of the play.
  SceneChangeType m_sceneChangeType = SceneChangeType::None;
  int m_tootaChangeFrame = 0;  // Steps until then.
  VirCamType rotationCamera = VirCamType::None;
  bool m_endDefenceView = false;
};
