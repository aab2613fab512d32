// The words that the skill tables are written in. The numbers stand in the table files.
#pragma once

#include "engine/base/Enum.h"

// Gives names to the numbers by which skill rows say when a skill is checked, on whom it works,
// what it does and how it is shown. A name without a number follows the one before it, so
// Appear_FourseamFastball at 51 puts Appear_SlowCurve at 63. One inserted in the middle shifts its
// followers up to the next explicit number, and existing rows would then mean something else; the
// unused numbers before explicit ones, such as 34 to 40 in SkillEffectType, and the place before
// End leave the others alone. The thirteen pitches stand in the same order in AppearTimingType and
// in both BattedBall groups of SkillEffectType.
ENUM(SkillType, int32_t, None, ST_Batting, ST_BaseRunning, ST_Defense, ST_Pitching, End)
ENUM(SetSlotEnumType, int32_t, None, SetSlot_Ability, SetSlot_Offense, SetSlot_Utility, SetSlot_Pitching,
     SetSlot_BallControl, End)
ENUM(SkillGraphicEffect, int32_t, None, SkGrEff_Buff = 10000, SkGrEff_DeBuff, End)
ENUM(GraphicEffectDummyPostionType, int32_t, None, DummyPostion_Bat, DummyPostion_Foot, DummyPostion_Waist,
     DummyPostion_Head, End)
ENUM(TargetType, int32_t, None, Target_Self, Target_OurTeam, Target_OpponentTeam, End)

// When a skill is checked, and what must hold then. The n of a name is the skill's ApplyConditionValue.
ENUM(ApplyTimingType, int32_t, None, AT_BatterTurn, AT_PitcherTurn, AT_DefenceRunningTurn, AT_IngameStart, End)
ENUM(ApplyConditionType, int32_t, None, AC_AllTime, AC_NoRunner, AC_SetRunner, AC_nStrike_Until, AC_nStrike_From,
     AC_nBall_Until, AC_nBall_From, AC_FullCount, AC_nPointOverLosing, AC_nPointOverWinning, AC_LeftPitcher,
     AC_RightPitcher, AC_HitRunner, AC_HitRunner_Not, AC_Runner, AC_nBaseRunner, AC_DefenceFlyBall,
     AC_DefenceGroundBall, AC_ThrowingBall, AC_NoLosePoint, AC_nLosePoint_Under, AC_nBaseSetRunner, AC_LeftBatter,
     AC_RightBatter, AC_WhenWinning, AC_WhenLosing, AC_nOutCount, AC_FirstBatter, AC_OutfieldHit, End)

// In which role of its owner a skill is shown, and at which moment.
ENUM(AppearConditionType, int32_t, None, AppearC_Batter, AppearC_Runner, AppearC_Defender, AppearC_Pitcher, End)
ENUM(AppearTimingType, int32_t, None, Appear_BatterSet, Appear_Turn_Start, Appear_DefenceTurn_Start,
     Appear_DefenceTurn_BaseRun, Appear_DefenceTurn_Move, Appear_DefenceTurn_BallThrow, Appear_DefenceTurn_JumpCatch,
     Appear_DefenceTurn_DivingCatch, Appear_BallSelect_Fastball, Appear_BallSelect_Breakingball, Appear_BatterBallHit,
     Appear_BatterBall_PushHit, Appear_BatterBall_PullHit, Appear_PitcherWindUp, Appear_DefenceTurn_SlidingCatch,
     Appear_DefenceTurn_steal, Appear_DefenceTurn_Bunt, Appear_BatterBall_TotalHit, Appear_PitcherPerfectOverPitchBall,
     Appear_FourseamFastball = 51, Appear_TwoseamFastball, Appear_Sinker, Appear_CircleChange, Appear_Screwball,
     Appear_Slider, Appear_CurveBall, Appear_ForkBall, Appear_Splitter, Appear_Knuckleball, Appear_Cutter,
     Appear_PowerCurve, Appear_SlowCurve, End)

// Bf helps the owner's side, Df hinders the other. Num is an amount, Ratio a share of what is there.
ENUM(SkillEffectType, int32_t, None, SkEfBatter_StatusPlus_Power_Num, SkEfBatter_StatusPlus_Contact_Num,
     SkEfBatter_StatusPlus_Agility_Num, SkEfBatter_StatusPlus_Defence_Num, SkEfBatter_StatusPlus_Throwing_Num,
     SkEfPitcher_StatusPlus_Control_Num, SkEfPitcher_StatusPlus_BallPower_Num, SkEfPitcher_StatusPlus_BallVelocity_Num,
     SkEfPitcher_StatusPlus_BallAngle_Num, SkEfPitcher_StatusPlus_Defence_Num, SkEfBatter_StatusMinus_Power_Num,
     SkEfBatter_StatusMinus_Contact_Num, SkEfBatter_StatusMinus_Agility_Num, SkEfBatter_StatusMinus_Defence_Num,
     SkEfBatter_StatusMinus_Throwing_Num, SkEfPitcher_StatusMinus_Control_Num, SkEfPitcher_StatusMinus_BallPower_Num,
     SkEfPitcher_StatusMinus_BallVelocity_Num, SkEfPitcher_StatusMinus_BallAngle_Num,
     SkEfPitcher_StatusMinus_Defence_Num, SkEfBatter_Bf_BallHitBattedBallVUp_Ratio,
     SkEfBatter_Bf_HitPerfectDiameterUp_Ratio, SkEfBatter_Bf_CriticalHitProbabilityUp_Ratio,
     SkEfBatter_Bf_BattedBallVUP_Num, SkEfBatter_Bf_BattedBallVUP_Ratio, SkEfBatter_Bf_HitAimDiameterUp_Ratio,
     SkEfBatter_Bf_PowHitAimDiameterUP_Ratio, SkEfBatter_Bf_BattedBallVUP_PushHit_Num,
     SkEfBatter_Bf_BattedBallVUP_PullHit_Num, SkEfBatter_Bf_BattedBallVUP_Y30_Ratio,
     SkEfBatter_Bf_BattedBallVUP_Y45_Ratio, SkEfBatter_Bf_BattedBallVUP_Y3050_Num,
     SkEfBatter_Bf_BattedBallAngleRevision_Ratio, SkEfBatter_Df_PitchBallVDown_Num = 41,
     SkEfBatter_Df_PitchBallVDown_Ratio, SkEfBatter_Df_PitchBallAimDiameterUp_Ratio,
     SkEfBatter_Df_DefMoveDelaytimeUp_Ratio, SkEfBatter_Df_PitchBallPerfectRangeDown_Ratio,
     SkEfBatter_Df_PitchBallCriticalRangeDown_Ratio, SkEfBatter_Bf_DefJumpHeightUp_Ratio = 51,
     SkEfBatter_Bf_DefDiveDistanceUp_Ratio, SkEfBatter_Bf_DefSlideCatchDistanceUp_Ratio,
     SkEfBatter_Bf_DefMoveDelaytimeDown_Ratio, SkEfBatter_Bf_ThrowBallVUp_Num, SkEfBatter_Bf_ThrowBallVUp_Ratio,
     SkEfBatter_Bf_DefRunSpeedUp_Num, SkEfBatter_Bf_DefRunSpeedUp_Ratio, SkEfBatter_Bf_PitchBallAimDiameterDown_Ratio,
     SkEfBatter_Bf_DirectThrowBallVUp_Num, SkEfBatter_Bf_RunnerStillDistanceUp_Num = 71,
     SkEfBatter_Bf_RunnerStillDistanceUp_Ratio, SkEfBatter_Bf_RunnerSpeedUp_Num, SkEfBatter_Bf_RunnerSpeedUp_Ratio,
     SkEfBatter_Df_RunnerSpeeddown_Num, SkEfBatter_Df_RunnerSpeeddown_Ratio,
     SkEfBatter_Bf_RunnerSpeedUp_OutFieldHittedBall_Num, SkEfBatter_Bf_RunnerSpeedUp_Bunt_Ratio = 79,
     SkEfBatter_Bf_RunnerStealPerUp_Steal_Ratio, SkEfBatter_Bf_RunnerSpeedUp_FlameThrow_Num,
     SkEfPitcher_Bf_PitchBallPerfectRangeUp_Num = 121, SkEfPitcher_Bf_PitchBallPerfectRangeUp_Ratio,
     SkEfPitcher_Bf_PitchBallPerfectRangeUp_BrkBall_Ratio, SkEfPitcher_Bf_PitchBallVUp_Num,
     SkEfPitcher_Bf_PitchBallVUp_Ratio, SkEfPitcher_Bf_PitchBallCriticalRangeUp_Num,
     SkEfPitcher_Bf_PitchBallCriticalRangeUp_Ratio, SkEfPitcher_Bf_PerfectOverPitchBallVUP_Num,
     SkEfPitcher_Bf_PerfectOverPitchBallVUP_Ratio, SkEfPitcher_Bf_BatterSetBallVUP_Num,
     SkEfPitcher_Bf_PichingGageTimeUp_Ratio, SkEfPitcher_Bf_PichingGageTimeUp_BrkBall_Ratio,
     SkEfPitcher_Df_BattedBallVDown_FourseamFastball_Num, SkEfPitcher_Df_BattedBallVDown_TwoseamFastball_Num,
     SkEfPitcher_Df_BattedBallVDown_Sinker_Num, SkEfPitcher_Df_BattedBallVDown_CircleChange_Num,
     SkEfPitcher_Df_BattedBallVDown_Screwball_Num, SkEfPitcher_Df_BattedBallVDown_Slider_Num,
     SkEfPitcher_Df_BattedBallVDown_CurveBall_Num, SkEfPitcher_Df_BattedBallVDown_ForkBall_Num,
     SkEfPitcher_Df_BattedBallVDown_Splitter_Num, SkEfPitcher_Df_BattedBallVDown_Knuckleball_Num,
     SkEfPitcher_Df_BattedBallVDown_Cutter_Num, SkEfPitcher_Df_BattedBallVDown_PowerCurve_Num,
     SkEfPitcher_Df_BattedBallVDown_SlowCurve_Num, SkEfPitcher_Df_BattedBallVDown_Ratio,
     SkEfPitcher_Df_HitAimDiameterDown_Ratio, SkEfPitcher_Df_BattedBallAngleModify_FourseamFastball_Ratio,
     SkEfPitcher_Df_BattedBallAngleModify_TwoseamFastball_Ratio, SkEfPitcher_Df_BattedBallAngleModify_Sinker_Ratio,
     SkEfPitcher_Df_BattedBallAngleModify_CircleChange_Ratio, SkEfPitcher_Df_BattedBallAngleModify_Screwball_Ratio,
     SkEfPitcher_Df_BattedBallAngleModify_Slider_Ratio, SkEfPitcher_Df_BattedBallAngleModify_CurveBall_Ratio,
     SkEfPitcher_Df_BattedBallAngleModify_ForkBall_Ratio, SkEfPitcher_Df_BattedBallAngleModify_Splitter_Ratio,
     SkEfPitcher_Df_BattedBallAngleModify_Knuckleball_Ratio, SkEfPitcher_Df_BattedBallAngleModify_Cutter_Ratio,
     SkEfPitcher_Df_BattedBallAngleModify_PowerCurve_Ratio, SkEfPitcher_Df_BattedBallAngleModify_SlowCurve_Ratio,
     SkEfPitcher_Df_HitCriticalDiameterDown_Ratio, SkEfPitcher_Df_CriticalHitProbabilityDown_Ratio,
     SkEfPitcher_Df_HitPerfectCriticalDiameteDown_Ratio, SkEfPitcher_Df_BattedBallAngleModify_Ratio, End)
