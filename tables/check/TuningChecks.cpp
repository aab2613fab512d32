// The bounds within which the tuning numbers still make a match: inside them no speed is 0, nothing is divided by 0,
// no sine under a root is negative, and every ball comes to rest. content/tables/GameModifier*.csv says what each
// number is for.
#include <span>

#include "tables/cards/PitchTables.h"
#include "tables/check/Checker.h"
#include "tables/match/GameModifierTables.h"

namespace {

// One tuning number, or a family of five, and the bounds it must keep. The enum type of the id
// ties a range to its table, so a GMHit number cannot slip into the list for GMAi.
template <class Id>
struct Range {
  // With a stride this is the member for the first rarity or difficulty, such as
  // CriticalProbability_Normal or AiStrikeSwing2_VeryEasy, and the other four are reached from it
  // by adding.
  Id id;
  double lowest;
  // One pair of bounds serves all five members, so it has to leave room for the spread between
  // them.
  double highest;
  // Above 0, the id is the first of five, one for each rarity or difficulty, that lie so far apart.
  int stride = 0;
};

// The five members follow one another directly in the enum, from id to id + 4.
constexpr int Family = 1;
// The sixteen HeightDegree0 numbers stand together for one rarity before the next rarity begins,
// so the same number comes back sixteen places on. The value must equal the count of such numbers
// in a rarity: four each of overMin, overMax, underMin and underMax. With one more in the enum,
// this has to grow too.
constexpr int HeightBlock = 16;
// Likewise for HeightDegreeRev1 to HeightDegreeRev3: with three to a rarity, the counterpart of
// HeightDegreeRev1_Normal comes three places later.
constexpr int HeightRevBlock = 3;

// HittingCheckMaxZ starts at 1 and HittingCheckMinZ ends at -0.5, so the window between them is
// 1.5 to 9 long. The factors Bound_First and Bound_After stay below 1, so repeated use shrinks a
// speed: ten times 0.85 leaves about a fifth. As Velocity_StopBall is at least 0.5, such a speed
// gets under it after a finite number of steps. The StatusSignStep and color grade numbers have no
// bounds here, since GeneralTuning tests their order instead.
constexpr Range<GMType> GeneralRanges[] = {
    {GMType::StandardPitchingBallSpeed, 80, 160},
    {GMType::HittingCheckMaxZ, 1, 6},
    {GMType::HittingCheckMinZ, -3, -0.5},
    {GMType::CatcherCatshZ, -3, 0},
    {GMType::HittingBall_Flightplayspeed, 0.01, 0.04},
    {GMType::BallSpeedChangeUiMark, 0.6, 0.63},
    {GMType::BallSpeedChangeMeasure, 1.6, 1.62},
    {GMType::VelocityChange_Bound_First, 0.4, 0.9},
    {GMType::VelocityChange_Bound_After, 0.4, 0.85},
    {GMType::VelocityChange_Fence_Front, 0.05, 0.5},
    {GMType::VelocityChange_NearBound, 0.4, 1},
    {GMType::VelocityChange_NearBound_Distance, 0, 10},
    {GMType::VelocityChange_NearBound_CriticalHit, 0.4, 0.9},
    {GMType::Velocity_StopBall, 0.5, 3},
    {GMType::MaxScore_Basic, 1, 99},
    {GMType::PlayerOpenStausMark_Batter, 60, 200},
    {GMType::PlayerOpenStausMark_Pitcher, 60, 200},
    {GMType::SimulHitOut_Default, 0.15, 0.5},
    {GMType::SimulHitOut_1, 1, 1000},
    {GMType::SimulHitOut_2, 0, 0.3},
    {GMType::SimulHitOut_Default_ColdRule, 0, 0.5},
    {GMType::SimulHomerunRate_Default, 0, 0.5},
    {GMType::SimulHomerunRate_1, 1, 1000},
    {GMType::SimulHomerunRate_2, 0, 0.5},
    {GMType::SimulTripleRate_Default, 0, 0.5},
    {GMType::SimulTripleRate_1, 1, 1000},
    {GMType::SimulTripleRate_2, 0, 0.5},
    {GMType::SimulDoubleRate_Default, 0, 0.5},
    {GMType::SimulDoubleRate_1, 1, 1000},
    {GMType::SimulDoubleRate_2, 0, 0.5},
    {GMType::SimulStrikeOutRate_Default, 0, 0.5},
    {GMType::SimulStrikeOutRate_1, 1, 1000},
    {GMType::SimulStrikeOutRate_2, 0, 0.5},
    {GMType::SimulGroundBallRate_Default, 0, 0.5},
    {GMType::SimulGroundBallRate_1, 1, 1000},
    {GMType::SimulGroundBallRate_2, 0, 0.5},
};

// Where the ranges of a pair do not meet, the order needs no test of its own: BuntBallVMin ends at
// 8 and BuntBallVMax starts at 11. Where they overlap, as for HballDegreeMin_Critical and
// HballDegreeMax_Critical with 15 to 45 each, BattingTuning compares the two. After widening a
// range, see whether a pair has begun to overlap. The sixteen lines with HeightBlock stand for 80
// numbers.
constexpr Range<GMHit> HitRanges[] = {
    {GMHit::BattingDecisionTimmingHitPerfectRange, 0.3, 4},
    {GMHit::BattingDecisionTimmingHitCriticalRange, 0.1, 2},
    {GMHit::CriticalProbability_Normal, 0.01, 0.9, Family},
    {GMHit::ConditionCriticalProbability1, 0.6, 0.9},
    {GMHit::ConditionCriticalProbability2, 0, 4},
    {GMHit::HballBasicVelocity_Normal, 20, 36, Family},
    {GMHit::PowHBallV1_Normal, 0, 15, Family},
    {GMHit::PowHBallV2_Normal, 0, 0.36, Family},
    {GMHit::PowHBallVC_Normal, 0, 4, Family},
    {GMHit::PitcherHBallVDown1, 0, 0.36},
    {GMHit::PitcherHBallVDown2, 0, 8},
    {GMHit::PitcherHBallVDown3, 0, 4},
    {GMHit::HballVelocity_Perfect, 1, 1.5},
    {GMHit::HballVelocity_Critical, 1, 1.6},
    {GMHit::PowerHit_HballVelocity_PowerArea, 0.8, 1.5},
    {GMHit::PowerHit_HballVelocity_Perfect, 1, 1.5},
    {GMHit::PowerHit_HballVelocity_Critical, 1, 1.6},
    {GMHit::HballVelocity_Aim, 0.8, 1.3},
    {GMHit::HballDegreeMin_Critical, 15, 45},
    {GMHit::HballDegreeMax_Critical, 15, 45},
    {GMHit::HballVelocity_Ball, 0.4, 1},
    {GMHit::HballVelocity_Ball_1, 0.4, 1},
    {GMHit::HballVelocity_Ball_2, 0.4, 1},
    {GMHit::HballVelocity_Ball_3, 0.4, 1},
    {GMHit::FoulDegreeRevRangeMin, 40, 50},
    {GMHit::FoulDegreeRevRangeMan, 130, 140},
    {GMHit::FoulDegreeRev, 0.5, 1.5},
    {GMHit::HballVelocity_FoulMin, 0.3, 1},
    {GMHit::HballVelocity_FoulMax, 0.3, 1.2},
    {GMHit::TimmingHitPowerDropMin, 0, 0.2},
    {GMHit::TimmingHitPowerDropMax_Normal, 0, 0.6, Family},
    {GMHit::TimmingHitPowerDrop1, 0, 0.36},
    {GMHit::TimmingHitPowerDrop2, 0, 0.5},
    {GMHit::HitAimPowerDrop1, 0, 0.9},
    {GMHit::HitAimPowerDrop2, 0.5, 4},
    {GMHit::HitAimPowerDrop3, 0, 1},
    {GMHit::HitAimPoweUp1, 0, 0.36},
    {GMHit::HitAimPoweUp2, 0, 0.2},
    {GMHit::HitAimPoweUp_Normal, 0, 1, Family},
    {GMHit::TimeingDegreeN, 1, 6},
    {GMHit::TimeingDegree_RightBatter1, 120, 170},
    {GMHit::TimeingDegree_RightBatter2, 60, 160},
    {GMHit::TimeingDegree_RightBatter3, 1.5, 9},
    {GMHit::TimeingDegree_LeftBatter1, 10, 60},
    {GMHit::TimeingDegree_LeftBatter2, 60, 160},
    {GMHit::TimeingDegree_LeftBatter3, 1.5, 9},
    {GMHit::TimingDegree_TimmingHitMin, -15, 0},
    {GMHit::TimingDegree_TimmingHitMax, 0, 15},
    {GMHit::PitchingZoneDegreeRev1, 0, 100},
    {GMHit::PitchingZoneDegreeRev2, -0.5, 0.5},
    {GMHit::HitAimDegreeRev1, 0, 2},
    {GMHit::HitAimDegreeRev2, -30, 30},
    {GMHit::HitAimDegreeRev3, 50, 200},
    {GMHit::RendomAngleXCon, 0, 20},
    {GMHit::RendomAngleXCon1_Normal, 0, 0.36, Family},
    {GMHit::RendomAngleXCon2_Normal, 0, 10, Family},
    {GMHit::RendomAngleXRevison_Normal, -5, 5, Family},
    {GMHit::ContactDegreeRev1_Normal, 0, 0.36, Family},
    {GMHit::ContactDegreeRev2_Normal, 0, 40, Family},
    {GMHit::ContactDegreeRev3_Normal, 0, 4, Family},
    {GMHit::ContactDegreeRev4_Normal, 0, 12, Family},
    {GMHit::ContactDegreeRev135, -20, 0},
    {GMHit::ContactDegreeRev45, 0, 20},
    {GMHit::TimeingBarDegreeMinY_Normal, 4, 20, Family},
    {GMHit::TimeingBarDegreeMaxY_Normal, 4, 24, Family},
    {GMHit::TimingBarDegreeYRevision01, 0, 0.36},
    {GMHit::TimingBarDegreeYRevision02, 0, 4},
    {GMHit::TimingBarDegreeYRevision_Normal, 0, 2, Family},
    {GMHit::HeightDegree0overMin1_Normal, 0, 0.9, HeightBlock},
    {GMHit::HeightDegree0overMin2_Normal, 0.5, 4, HeightBlock},
    {GMHit::HeightDegree0overMin3_Normal, 0, 60, HeightBlock},
    {GMHit::HeightDegree0overMin4_Normal, -10, 30, HeightBlock},
    {GMHit::HeightDegree0overMax1_Normal, 0, 0.9, HeightBlock},
    {GMHit::HeightDegree0overMax2_Normal, 0.5, 4, HeightBlock},
    {GMHit::HeightDegree0overMax3_Normal, 0, 55, HeightBlock},
    {GMHit::HeightDegree0overMax4_Normal, 15, 40, HeightBlock},
    {GMHit::HeightDegree0underMin1_Normal, -10, 15, HeightBlock},
    {GMHit::HeightDegree0underMin2_Normal, 0, 0.9, HeightBlock},
    {GMHit::HeightDegree0underMin3_Normal, 0.5, 4, HeightBlock},
    {GMHit::HeightDegree0underMin4_Normal, 0, 60, HeightBlock},
    {GMHit::HeightDegree0underMax1_Normal, 15, 45, HeightBlock},
    {GMHit::HeightDegree0underMax2_Normal, 0, 0.9, HeightBlock},
    {GMHit::HeightDegree0underMax3_Normal, 0.5, 4, HeightBlock},
    {GMHit::HeightDegree0underMax4_Normal, 0, 60, HeightBlock},
    {GMHit::HeightDegreeRev1_Normal, 0, 1.2, HeightRevBlock},
    {GMHit::HeightDegreeRev2_Normal, 0, 0.36, HeightRevBlock},
    {GMHit::HeightDegreeRev3_Normal, 0, 0.4, HeightRevBlock},
    {GMHit::HeightDegreeMin1, 0, 25},
    {GMHit::HeightDegreeMin2, 0, 1.5},
    {GMHit::HeightDegreeMax1, 20, 45},
    {GMHit::HeightDegreeMax2, 0, 1.5},
    {GMHit::HitAimDiameterBasic, 0.2, 0.6},
    {GMHit::HitAimDiameter1, 0, 0.36},
    {GMHit::HitAimDiameter2, 0, 0.3},
    {GMHit::HitAimDiameter3, 0, 0.1},
    {GMHit::BattingDecisionCritical, 5, 100},
    {GMHit::BattingDecisionPerfect, 5, 100},
    {GMHit::PowerHitAim_AreaRadiusRatio, 0.2, 1},
    {GMHit::PowerHit_AimDiameterMax, 0.1, 0.6},
    {GMHit::PowZoneWidth, 0.1, 0.5},
    {GMHit::PowZoneHeight, 0.1, 0.5},
    {GMHit::PowZoneLength1_Normal, 0, 0.2, Family},
    {GMHit::PowZoneLength2_Normal, 0, 0.36, Family},
    {GMHit::PowZoneLengthC_Normal, 0, 0.05, Family},
    {GMHit::BuntHitTimingZAxis, 0, 3},
    {GMHit::BuntXAngleBasic_Min, -70, -30},
    {GMHit::BuntXAngleBasic_Max, 30, 70},
    {GMHit::BuntXAngle1_Normal, 0, 25, Family},
    {GMHit::BuntXAngle2_Normal, 0, 0.36, Family},
    {GMHit::BuntXAngleC_Normal, 0, 3, Family},
    {GMHit::Bunt_PitchingZoneXAngleRev1, 0, 100},
    {GMHit::Bunt_PitchingZoneXAngleRev2, -0.5, 0.5},
    {GMHit::BuntYAngleBasic_Min, -45, -10},
    {GMHit::BuntYAngleBasic_Max, 10, 30},
    {GMHit::BuntYAngle1_Normal, 0, 10, Family},
    {GMHit::BuntYAngle2_Normal, 0, 0.36, Family},
    {GMHit::BuntYAngleC_Normal, 0, 3, Family},
    {GMHit::Bunt_PitchingZoneYAngleRev1, 0, 100},
    {GMHit::Bunt_PitchingZoneYAngleRev2, -0.5, 0.5},
    {GMHit::BuntBallVMin, 3, 8},
    {GMHit::BuntBallVMax, 11, 18},
    {GMHit::BuntBallV1_Normal, 0, 1.5, Family},
    {GMHit::BuntBallV2_Normal, 0, 0.36, Family},
    {GMHit::BuntBallVC_Normal, 0, 1, Family},
};

// The PerfectV and CriticalV factors start at 1 and their VDown counterparts end at 1, so the two
// kinds cannot trade places. The SignatureBallEffect numbers are listed one by one, without a
// stride. BasicStep, BasicTime, TimeReduction and MaxContactNumber may each be in range and still
// not work together, which is why PitchingTuning goes on to compute a sweep from them.
constexpr Range<GMPitching> PitchingRanges[] = {
    {GMPitching::StrikeZoneWidth, 0.4, 0.9},
    {GMPitching::StrikeZoneHeight, 0.4, 0.9},
    {GMPitching::PichingZoneWidth, 0.5, 1.2},
    {GMPitching::PichingZoneHeight, 0.5, 1.2},
    {GMPitching::PitchingBallTimingBar_BasicStep, 300, 491},
    {GMPitching::PitchingBallTimingBar_BasicTime, 0.5, 3},
    {GMPitching::PitchingBallTimingBar_TimeReduction, 0, 0.3},
    {GMPitching::PitchingBallTimingBar_MaxContactNumber, 1, 10},
    {GMPitching::PitchingBallTimingBar_BadStepCon1, 0, 0.36},
    {GMPitching::PitchingBallTimingBar_BadStepCon2, 0, 0.9},
    {GMPitching::PitchingBallTimingBar_BadStepCon3, 0, 0.1},
    {GMPitching::PitchingBallStatusCon, 0.5, 2},
    {GMPitching::PitchingBallStatusMuchRatio, 0.5, 1},
    {GMPitching::PitchingBallStatusSmalllRatio, 0, 0.5},
    {GMPitching::PitchingBallStatusRev, 0, 40},
    {GMPitching::FastBallVelocityUp1, 0, 0.36},
    {GMPitching::FastBallVelocityUp2, 0, 0.3},
    {GMPitching::FastBallVelocityUp3, 0, 0.2},
    {GMPitching::PitchingBallTimingBar_Fast_BasicStep_BallVCon, 0.7, 1},
    {GMPitching::PitchingBallTimingBar_Breaking_BasicStep_BallVCon, 0.7, 1},
    {GMPitching::PitchingBallTimingBar_BadStepBallV, 0.5, 1},
    {GMPitching::PitchingBallTimingBar_MissStepBallV, 0.6, 1},
    {GMPitching::FastBallAngleUp1, 0, 0.36},
    {GMPitching::FastBallAngleUp2, 0, 1},
    {GMPitching::FastBallAngleUp3, 0, 0.5},
    {GMPitching::BreakingBallAngleUp1, 0, 0.36},
    {GMPitching::BreakingBallAngleUp2, 0, 1},
    {GMPitching::BreakingBallAngleUp3, 0, 0.5},
    {GMPitching::PitchingAimRev1, 0, 0.36},
    {GMPitching::PitchingAimRev2, 0.05, 1},
    {GMPitching::ConditionPitchingAim1, 0.6, 0.9},
    {GMPitching::ConditionPitchingAimSpotMove1, 0.6, 0.9},
    {GMPitching::ConditionPitchingAimSpotMove2, 0, 4},
    {GMPitching::PitchingAimSpotMatch1, 0, 0.36},
    {GMPitching::PitchingAimSpotMatch2, 0.5, 1},
    {GMPitching::PitchingAimSpotMatch3, 0.2, 3},
    {GMPitching::PitchingAimSpotMatch4, 30, 100},
    {GMPitching::PitchingBallTimingBar_Fast_PerfectV_Normal, 1, 1.15, Family},
    {GMPitching::PitchingBallTimingBar_Fast_CriticalV_Normal, 1, 1.15, Family},
    {GMPitching::PitchingBallTimingBar_Breaking_PerfectV_Normal, 1, 1.15, Family},
    {GMPitching::PitchingBallTimingBar_Breaking_CriticalV_Normal, 1, 1.15, Family},
    {GMPitching::PitchingBallTimingBar_Fast_PerfectVDown_Normal, 0.8, 1, Family},
    {GMPitching::PitchingBallTimingBar_Fast_CriticalVDown_Normal, 0.8, 1, Family},
    {GMPitching::PitchingBallTimingBar_Breaking_PerfectVDown_Normal, 0.8, 1, Family},
    {GMPitching::PitchingBallTimingBar_Breaking_CriticalVDown_Normal, 0.8, 1, Family},
    {GMPitching::PitchingBallTimingBar_Break_PerfectD_Normal, 1, 1.5, Family},
    {GMPitching::PitchingBallTimingBar_Break_CriticalD_Normal, 1, 1.5, Family},
    {GMPitching::PitchingBallTimingBar_Fast_PerfectPow_Normal, 1, 1.5, Family},
    {GMPitching::PitchingBallTimingBar_Fast_CriticalBallPow_Normal, 1, 1.5, Family},
    {GMPitching::PitchingBallTimingBar_Break_PerfectBallPow_Normal, 1, 1.5, Family},
    {GMPitching::PitchingBallTimingBar_Break_CriticalBallPow_Normal, 1, 1.5, Family},
    {GMPitching::PitchingBallTimingBar_SignatureBallEffect_Allstar, 0.01, 0.15},
    {GMPitching::PitchingBallTimingBar_SignatureBallEffect_Legend, 0.01, 0.15},
};

// The families here run over difficulties and start at VeryEasy. A number with bounds of 1 to 5000
// can be neither 0 nor negative. AiHitYAngle_Min ends at 5 and AiHitYAngle_Max starts at 35, so
// ComputerTuning need not compare them, unlike the pairs that share part of their ranges.
constexpr Range<GMAi> AiRanges[] = {
    {GMAi::AiStrikeSwing1, 1, 5000},
    {GMAi::AiStrikeSwing2_VeryEasy, 0, 1, Family},
    {GMAi::AiRepeatZoneAddSwingProbabilty1, 0, 1},
    {GMAi::AiRepeatZoneAddSwingProbabilty2, 0, 1},
    {GMAi::AiRepeatBallAddSwingProbabilty1, 0, 1},
    {GMAi::AiRepeatBallAddSwingProbabilty2, 0, 1},
    {GMAi::AiMissThrowSwingtUp, 0, 1},
    {GMAi::AiBallSwing1, 1, 5000},
    {GMAi::AiBallSwing2_VeryEasy, 0, 1, Family},
    {GMAi::AiSwingContact_VeryEasy, 0, 0.5, Family},
    {GMAi::AiSwingContact_Disturb_ThrowPerfect_VeryEasy, 0.2, 1, Family},
    {GMAi::AiSwingContact_Disturb_ThrowCritical_VeryEasy, 0.2, 1, Family},
    {GMAi::AiRepeatZone_AddHitProbabilty1, 0, 1},
    {GMAi::AiRepeatZone_AddHitProbabilty2, 0, 1},
    {GMAi::AiRepeatBall_AddHitProbabilty1, 0, 1},
    {GMAi::AiRepeatBall_AddHitProbabilty2, 0, 1},
    {GMAi::AiMissThrowSwingContactUp, 0, 1},
    {GMAi::AiHitProbConstant1, 0.2, 0.36},
    {GMAi::AiHitProbConstant2, 200, 250},
    {GMAi::AiHitProbConstant3, 0.1, 0.36},
    {GMAi::AiHitProbConstant4_VeryEasy, 0.3, 1, Family},
    {GMAi::AiBattingDecision1_VeryEasy, 1, 5000, Family},
    {GMAi::AiBattingDecision2, 0, 1},
    {GMAi::AiBattingDecision3_VeryEasy, 1, 5000, Family},
    {GMAi::AiBattingDecision4, 0, 1},
    {GMAi::AiMissThrowBenefit, 1, 4},
    {GMAi::AiBattingPerfectBallSpeed, 25, 42},
    {GMAi::AiBattingCriticalBallSpeed, 30, 48},
    {GMAi::AiHitYPerfectAngleMin, 5, 45},
    {GMAi::AiHitYPerfectAngleMax, 5, 45},
    {GMAi::AiBattedBallSpeed1, 24, 40},
    {GMAi::AiBattedBallSpeed2, 0.8, 1.2},
    {GMAi::AiBattedBallSpeed3, 1, 40},
    {GMAi::AiBattedBallSpeed4_VeryEasy, 0.7, 1.3, Family},
    {GMAi::AiBattedBallSpeedRan_Min, 0.5, 1},
    {GMAi::AiBattedBallSpeedRan_Max, 0.8, 1.3},
    {GMAi::AiHitYAngle_Min, -30, 5},
    {GMAi::AiHitYAngle_Max, 35, 80},
    {GMAi::AiHitHeightDegreeRev1, 0, 1},
    {GMAi::AiHitHeightDegreeRev2, 0, 0.36},
    {GMAi::AiHitHeightDegreeRev3, 0, 1},
    {GMAi::AiHitYAngleMinConstant, 0, 12},
    {GMAi::AiHitYAngleMaxConstant, -15, 0},
    {GMAi::AiHitHighYAngleSelectRateUp, 0, 0.3},
    {GMAi::AiHitLowYAngleSelectRateUp, 0, 0.3},
    {GMAi::AiMissThrowHitYAngle_Min, 0, 50},
    {GMAi::AiMissThrowHitYAngle_Max, 0, 50},
    {GMAi::AiFoulBall_RegularAngleProbability, 0, 1},
    {GMAi::AiFoulBall_RiseAngleMin, 30, 89},
    {GMAi::AiFoulBall_RiseAngleMax, 30, 89},
    {GMAi::AiHitXAngle_PitchingBallSpeed_Late, 60, 200},
    {GMAi::AiHitXAngle_PitchingBallSpeed_Fest, 60, 200},
    {GMAi::AiHitLateXAngleSelectRateUp, -0.15, 0.15},
    {GMAi::AiHitFastXAngleSelectRateUp, -0.15, 0.15},
    {GMAi::AiPitchingSuccessRate1_VeryEasy, 0, 60, Family},
    {GMAi::AiPitchingSuccessRate2, 0.8, 1.6},
    {GMAi::AiPitchingSuccessRate3, 0.8, 1},
    {GMAi::AiPitchingReselectBallKind, 0, 0.9},
    {GMAi::AiPitchingStrikeRate1, 0, 0.5},
    {GMAi::AiPitchingStrikeRate2, -50, 0},
    {GMAi::AiPitchingStrikeRate3_VeryEasy, 40, 500, Family},
    {GMAi::AiPitchingCriticalDecision1_VeryEasy, 1, 5000, Family},
    {GMAi::AiPitchingCriticalDecision2, 0, 1},
    {GMAi::AiPitchingCriticalDecision3, 0, 1},
    {GMAi::AiPitchingPerfectDecision1_VeryEasy, 1, 5000, Family},
    {GMAi::AiPitchingPerfectDecision2, 0, 1},
    {GMAi::AiPitchingPerfectDecision3, 0, 1},
    {GMAi::AiPitchingBallSpotOddNumberZone, 0, 1},
    {GMAi::AiPitchingGaugeFestballPARatio_Max, 0.8, 1},
    {GMAi::AiPitchingGaugeFestballPARatio_Min1, 0, 1},
    {GMAi::AiPitchingGaugeFestballPARatio_Min2, 0, 20},
    {GMAi::AiPitchingGaugeFestballPARatio_Min3_VeryEasy, 70, 1000, Family},
    {GMAi::AiPitchingGaugeBreakingballPARatio_Max, 0.7, 1},
    {GMAi::AiPitchingGaugeBreakingballPARatio_Min1, 0, 40},
    {GMAi::AiPitchingGaugeBreakingballPARatio_Min2, -0.5, 0},
    {GMAi::AiPitchingGaugeBreakingballPARatio_Min3_VeryEasy, 70, 1000, Family},
    {GMAi::AiPitchingDifficultyControl1, 0.5, 2},
    {GMAi::AiPitchingDifficultyControl2, 0, 0.1},
    {GMAi::AiPitchingDifficultyControl3_VeryEasy, 0, 12, Family},
    {GMAi::AiStealProbability1, 0.1, 10},
    {GMAi::AiStealProbability2_VeryEasy, 1, 5000, Family},
    {GMAi::AiStealProbability3, 1, 100},
    {GMAi::AiCheckProbability1, 0.1, 10},
    {GMAi::AiCheckProbability2_VeryEasy, 1, 5000, Family},
    {GMAi::AiCheckProbability3, 0, 50},
};

// The Min and Max limits of a jump, dive or slide have ranges that lie 0.1 apart, such as 1.5 to
// 2.3 and 2.4 to 3.5, so their order holds without a comparison. OverHeadDefenderSpeedRev2 and
// OverHeadDefenderSpeedRev3 share -2 to 0, so FieldingTuning compares those.
constexpr Range<GMDefence> DefenceRanges[] = {
    {GMDefence::IfDefenderMoveDelay_Normal, 0, 0.6, Family},
    {GMDefence::OfDefenderMoveDelay_Normal, 0, 0.8, Family},
    {GMDefence::DefenderMoveDelay_CriticalHit, 0, 0.4},
    {GMDefence::DefenderMoveBasicSpeed_Normal, 5, 8, Family},
    {GMDefence::DefenderSpeed1_Normal, 0, 0.36, Family},
    {GMDefence::DefenderSpeed2_Normal, 0, 3, Family},
    {GMDefence::DefenderSpeed3_Normal, 0, 1, Family},
    {GMDefence::ConditionDefenderSpeed1, 0.8, 0.9},
    {GMDefence::ConditionDefenderSpeed2, 0, 4},
    {GMDefence::OverHeadDefenderSpeedRatio, 0, 1.5},
    {GMDefence::OverHeadDefenderSpeedRev1, 0, 0.36},
    {GMDefence::OverHeadDefenderSpeedRev2, -2, 0},
    {GMDefence::OverHeadDefenderSpeedRev3, -2, 0},
    {GMDefence::ThrowBallInFieldBasicVelocity_Normal, 24, 40, Family},
    {GMDefence::ThrowBallOutFieldBasicVelocity_Normal, 22.5, 42, Family},
    {GMDefence::ThrowBallVelocity1_Normal, 0, 0.36, Family},
    {GMDefence::ThrowBallVelocity2_Normal, 4, 18, Family},
    {GMDefence::ThrowBallVelocity3_Normal, 0, 2, Family},
    {GMDefence::ThrowBallAngle_InFieldLimit, 15, 45},
    {GMDefence::ThrowBallAngle_OutFieldLimit, 25, 45},
    {GMDefence::ThrowBallAngle_TossLimit, 5, 45},
    {GMDefence::ThrowBallAreaLongAxisLength_Normal, 1, 2, Family},
    {GMDefence::ThrowBallAreaShortAxisRatio_Normal, 0.1, 1, Family},
    {GMDefence::ThrowBallArea1_Normal, 0, 0.36, Family},
    {GMDefence::ThrowBallArea2_Normal, 0, 1, Family},
    {GMDefence::ThrowBallArea3_Normal, 0, 0.5, Family},
    {GMDefence::ThrowBallErrorAreaLongAxisLength_Normal, 1, 6, Family},
    {GMDefence::ThrowBallErrorAreaShortAxisRatio_Normal, 0.1, 1, Family},
    {GMDefence::ErrorProbabilityDropRev, 0, 0.36},
    {GMDefence::ErrorProbabilityDrop_Normal, -0.3, 0.2, Family},
    {GMDefence::ConditionErrorProbability1, 0.88, 0.9},
    {GMDefence::ConditionErrorProbability2, 0, 4},
    {GMDefence::Hball_NorCatchErrorProbability_Normal, 0, 0.1, Family},
    {GMDefence::Hball_DynaCatchErrorProbability_Normal, 0, 0.2, Family},
    {GMDefence::Hball_JumpCatchErrorProbability_Normal, 0, 0.5, Family},
    {GMDefence::Hball_SlidCatchErrorProbability_Normal, 0, 0.5, Family},
    {GMDefence::Hball_DivCatchErrorProbability_Normal, 0, 0.5, Family},
    {GMDefence::ErrorProbabilityUp_CritcalHit, 0, 0.3},
    {GMDefence::ThrowBallCatchErrorProbability_Normal, 0, 0.1, Family},
    {GMDefence::ThrowBallErrorProbability_Normal, 0, 0.4, Family},
    {GMDefence::CatchErrorDelayTime_Normal, 1, 1.1, Family},
    {GMDefence::CatchErrorDelayTimeDrop1_Normal, 0, 0.36, Family},
    {GMDefence::CatchErrorDelayTimeDrop2_Normal, -0.6, 0, Family},
    {GMDefence::CatchErrorDelayTimeDrop3_Normal, 1.6, 1.8, Family},
    {GMDefence::DefenderCatch_JumpHeightMin, 1.5, 2.3},
    {GMDefence::DefenderCatch_JumpHeightMax, 2.4, 3.5},
    {GMDefence::DefenderCatch_DiveDistanceMin, 0.1, 1},
    {GMDefence::DefenderCatch_DiveDistanceMax, 1.1, 3},
    {GMDefence::DefenderCatch_DiveHeightMin, 0, 0.5},
    {GMDefence::DefenderCatch_DiveHeightMax, 0.6, 1.6},
    {GMDefence::DefenderCatch_DiveHBallDegree, 10, 45},
    {GMDefence::DefenderCatch_SlideDistanceMin, 0.1, 1},
    {GMDefence::DefenderCatch_SlideDistanceMax, 1.1, 3},
    {GMDefence::DefenderCatch_SlideHeightMin, 0, 0.5},
    {GMDefence::DefenderCatch_SlideHeightMax, 0.6, 1.6},
};

// StealRatio_RunnerSpeed is at least 0.2 while the other StealRatio numbers may be 0, so the six
// cannot all vanish together. No two numbers of this list are compared with each other; the bounds
// are all that limits them.
constexpr Range<GMRunning> RunningRanges[] = {
    {GMRunning::HitAfterDelayTime_Normal, 0, 1, Family},
    {GMRunning::RunnerBasicSpeed_Normal, 5.5, 9, Family},
    {GMRunning::RunnerSpeed1_Normal, 0, 0.36, Family},
    {GMRunning::RunnerSpeed2_Normal, 0, 3, Family},
    {GMRunning::RunnerSpeed3_Normal, 0, 1, Family},
    {GMRunning::ConditionRunnerSpeed1, 0.8, 0.9},
    {GMRunning::ConditionRunnerSpeed2, 0, 4},
    {GMRunning::Sliding30FPS_HeadRatio, 0, 1},
    {GMRunning::Sliding50FPS_HeadRatio, 0, 1},
    {GMRunning::BaseLeadDistanceBasic, 2, 4},
    {GMRunning::BaseLeadDistance1, 0, 0.36},
    {GMRunning::BaseLeadDistance2, 0, 1.5},
    {GMRunning::BaseLeadDistance3, 0, 1},
    {GMRunning::PickoffthrowLimitNumber, 1, 10},
    {GMRunning::StealRatio_RunnerSpeed, 0.2, 1},
    {GMRunning::StealRatio_BaseLeadDistance, 0, 1},
    {GMRunning::StealRatio_CatcherThrowBallVelocity, 0, 1},
    {GMRunning::StealRatio_PitchingBallVelocity, 0, 1},
    {GMRunning::StealRatio_PitchingZoneHeight, 0, 1},
    {GMRunning::StealRatio_PitchingDecisionBall, 0, 1},
    {GMRunning::Steal_Base2nd, 0.3, 1.5},
    {GMRunning::Steal_Base3rd, 0.3, 1.5},
    {GMRunning::Steal_RunnerSpeed1, 4, 6.5},
    {GMRunning::Steal_RunnerSpeed2, 5, 30},
    {GMRunning::Steal_RunnerSpeed3, 0.5, 2},
    {GMRunning::Steal_RunnerSpeed4, 0, 0.3},
    {GMRunning::Steal_BaseLeadDistance1, 0, 3},
    {GMRunning::Steal_BaseLeadDistance2, 5, 40},
    {GMRunning::Steal_BaseLeadDistance3, 0, 2},
    {GMRunning::Steal_BaseLeadDistance4, 0, 0.3},
    {GMRunning::Steal_CatcherThrowBallVelocity1, 0, 2},
    {GMRunning::Steal_CatcherThrowBallVelocity2, 15, 28},
    {GMRunning::Steal_CatcherThrowBallVelocity3, 1, 6},
    {GMRunning::Steal_CatcherThrowBallVelocity4, 0, 2},
    {GMRunning::Steal_CatcherThrowBallVelocity5, 0, 1},
    {GMRunning::Steal_PitchingBallVelocity1, 0, 2},
    {GMRunning::Steal_PitchingBallVelocity2, 0, 0.9},
    {GMRunning::Steal_PitchingBallVelocity3, 1, 8},
    {GMRunning::Steal_PitchingBallVelocity4, 0, 2},
    {GMRunning::Steal_PitchingBallVelocity5, 0, 1},
    {GMRunning::Steal_PitchingZoneHeight1, 0, 0.02},
    {GMRunning::Steal_PitchingZoneHeight2, 0, 1},
    {GMRunning::Steal_PitchingDecisionBall, 0, 1},
};

// Works in two passes: over the enum, so that each number has a row, then over the ranges, so that
// the listed ones have a usable value. A number without a range has to exist and nothing more.
// type_identity_t keeps the span out of template deduction: Id is taken from the table, and the
// plain array can then convert to a span.
template <class T, class Id>
void CheckRanges(Checker& check, const TuningTable<T, Id>& table,
                 std::span<const Range<std::type_identity_t<Id>>> ranges) {
  for (Id id : MembersOf<Id>()) {
    // None and End mark the edges of the enum and stand for no number, so they need no row.
    if (id != Id::None && id != Id::End) check.That(bool(table[+id]), Format("{0} has no row", id));
  }
  for (const Range<Id>& range : ranges) {
    // Without a stride the loop runs once with member 0, which leaves the id as it is.
    for (int member = 0; member < (range.stride > 0 ? 5 : 1); ++member) {
      // From HeightDegree0overMin1_Normal the steps are 0, 16, 32, 48 and 64; in a plain Family
      // they are 0 to 4.
      const Id id = range.id + member * range.stride;
      // The message names the member that was reached, not the first of its family. The bounds are
      // rounded to float to match the table's value: 0.1 as a float is slightly above 0.1 as a
      // double, so a number equal to its upper bound could otherwise count as too large.
      check.InRange(ToText(id), table.GetFloat(id), float(range.lowest), float(range.highest));
    }
  }
}

// For pairs whose ranges overlap, where both numbers can be in bounds and still stand in the wrong
// order. Both ids share one type, so numbers of two different enums cannot be mixed up here.
template <class Id>
void CheckBelow(Checker& check, Id low, Id high) {
  // Strictly below: two equal numbers fail.
  check.That(GameModifierHelper::GetFloat(low) < GameModifierHelper::GetFloat(high),
             Format("{0} must be below {1}", low, high));
}

// Takes ids that follow one another in the enum, with first not after last. A scale of ten steps
// makes nine comparisons, and a failure names the two neighbours that are out of order.
void CheckRising(Checker& check, GMType first, GMType last) {
  // The loop ends when id reaches last, so the number after last is not drawn in.
  for (GMType id = first; id != last; id = id + 1) CheckBelow(check, id, id + 1);
}

}  // namespace

TABLE_CHECK(GeneralTuning) {
  using enum GMType;
  CheckRanges(check, tables.gameModifierTable, GeneralRanges);
  // The ranges alone would allow a HittingCheckMinZ of -0.5 with a CatcherCatshZ of -2. This keeps
  // the lower end of the hitting window below the catching point.
  CheckBelow(check, HittingCheckMinZ, CatcherCatshZ);
  // The three scales have no entry in GeneralRanges, so a step that repeats or falls is caught
  // here alone.
  CheckRising(check, StatusSignStep1, StatusSignStep10);
  CheckRising(check, OVRColorGrade1, OVRColorGrade6);
  CheckRising(check, PitchingBallStausColorGrade1, PitchingBallStausColorGrade6);
}

// After the bounds and the pairs, this ties the batting numbers to the hitting window, which comes
// from the GMType numbers. Change HittingCheckMaxZ or HittingCheckMinZ there and the TimeingDegree
// numbers have to follow.
TABLE_CHECK(BattingTuning) {
  using enum GMHit;
  using GameModifierHelper::GetFloat;
  CheckRanges(check, tables.gameModifierHitTable, HitRanges);
  // The critical range may reach 2 and the perfect range may be as small as 0.3, so the bounds
  // alone would let the critical hit be the easier one.
  CheckBelow(check, BattingDecisionTimmingHitCriticalRange, BattingDecisionTimmingHitPerfectRange);
  CheckBelow(check, BattingDecisionCritical, BattingDecisionPerfect);
  CheckBelow(check, HballDegreeMin_Critical, HballDegreeMax_Critical);
  CheckBelow(check, HballVelocity_FoulMin, HballVelocity_FoulMax);
  // As the perfect factor is at least 1, this also puts the critical one above 1, although its own
  // range would allow exactly 1.
  CheckBelow(check, HballVelocity_Perfect, HballVelocity_Critical);
  CheckBelow(check, PowerHit_HballVelocity_Perfect, PowerHit_HballVelocity_Critical);

  // Directions and heights are measured from their own copy of the hitting window.
  const float window = GetFloat(GMType::HittingCheckMaxZ) - GetFloat(GMType::HittingCheckMinZ);
  // Two stored numbers are compared here, so they must match exactly. The window is a computed
  // difference and gets a margin of 0.01 below.
  REQUIRE(GetFloat(TimeingDegreeN) == GetFloat(GMType::HittingCheckMaxZ));
  // With HittingCheckMinZ at -1.5 and HittingCheckMaxZ at 3 the window is 4.5 long, so 4.495
  // passes and 4.6 does not.
  check.InRange("TimeingDegree_RightBatter3", GetFloat(TimeingDegree_RightBatter3), window - 0.01, window + 0.01);
  check.InRange("TimeingDegree_LeftBatter3", GetFloat(TimeingDegree_LeftBatter3), window - 0.01, window + 0.01);
  // The perfect range may be up to 4 and the window as short as 1.5, so both could be in bounds
  // while the range covers the whole window.
  REQUIRE(GetFloat(BattingDecisionTimmingHitPerfectRange) < window);
}

// Once the two zones are compared, the rest concerns the timing gauge: it works out the shortest
// sweep that the numbers lead to, then how far the cursor moves in one slow frame of it, and holds
// that against the ranges of each pitch.
TABLE_CHECK(PitchingTuning) {
  using enum GMPitching;
  using GameModifierHelper::GetFloat;
  CheckRanges(check, tables.gameModifierPitchingTable, PitchingRanges);
  // The ranges overlap: a strike zone 0.9 wide and a pitching zone 0.5 wide would both be in
  // bounds.
  CheckBelow(check, StrikeZoneWidth, PichingZoneWidth);
  CheckBelow(check, StrikeZoneHeight, PichingZoneHeight);
  // The first sweep keeps its full time, hence the - 1. A reduction of 0.1 and 10 contacts take
  // 0.9 off, so a basic time of 2 ends with a sweep of 1.1.
  const float lost =
      GetFloat(PitchingBallTimingBar_TimeReduction) * (GetFloat(PitchingBallTimingBar_MaxContactNumber) - 1);
  const float lastSweep = GetFloat(PitchingBallTimingBar_BasicTime) - lost;
  // The bounds of the single numbers do not ensure this: a basic time of 0.5, a reduction of 0.3
  // and 10 contacts would give 0.5 - 2.7, which is negative. The sweep is also the divisor below,
  // so it must not be 0.
  check.InRange("the gauge's last sweep", lastSweep, 0.3, 3);

  // One frame at 30 a second; a longer frame would carry the cursor further than is reckoned with
  // here.
  constexpr float SlowestFrame = 1 / 30.0f;
  // A sweep covers BasicStep steps, so 300 steps in 1 second make 10 a frame. The shorter the
  // sweep, the longer the jump, which is why the last one is used.
  const float stepsAFrame = GetFloat(PitchingBallTimingBar_BasicStep) * SlowestFrame / lastSweep;
  check.Each(tables.pitchingBallTable, [=, &check](const QuintaroTable::PitchingBall& row) {
    // Half of the perfect range is held against the whole critical range. The integer division
    // drops a remainder, so 25 counts as 12 and the test errs on the strict side.
    const int narrowest = std::min(row.TimingBarCriticalRange, row.TimingBarPerfectRange / 2);
    // A range as wide as one jump is enough for the cursor to stop in it. At 10 steps a frame, 10
    // passes and 9 does not.
    check.That(float(narrowest) >= stepsAFrame, "the gauge's cursor may jump over a good range");
  });
}

TABLE_CHECK(ComputerTuning) {
  using enum GMAi;
  CheckRanges(check, tables.gameModifierAiTable, AiRanges);
  // Both may lie from 5 to 45, so the bounds alone would accept a smallest angle of 40 with a
  // largest of 10.
  CheckBelow(check, AiHitYPerfectAngleMin, AiHitYPerfectAngleMax);
  CheckBelow(check, AiMissThrowHitYAngle_Min, AiMissThrowHitYAngle_Max);
  CheckBelow(check, AiFoulBall_RiseAngleMin, AiFoulBall_RiseAngleMax);
  // The two ranges meet between 0.8 and 1, where the lower factor could otherwise pass the upper.
  CheckBelow(check, AiBattedBallSpeedRan_Min, AiBattedBallSpeedRan_Max);
  // The ranges share 30 to 42, so the order has to be tested: a critical hit must be the faster
  // one.
  CheckBelow(check, AiBattingPerfectBallSpeed, AiBattingCriticalBallSpeed);
}

TABLE_CHECK(FieldingTuning) {
  using GameModifierDefenceHelper::GetFloat;
  // The bounds still let the two turning-back numbers stand in either order, which the comparison
  // after this settles.
  CheckRanges(check, tables.gameModifierDefenceTable, DefenceRanges);
  // The best of gloves has a sine of 1, and must not run faster for turning back.
  REQUIRE(GetFloat(GMDefence::OverHeadDefenderSpeedRev2) >= GetFloat(GMDefence::OverHeadDefenderSpeedRev3));
}

// The bounds suffice here, as no number is measured against another.
TABLE_CHECK(RunningTuning) { CheckRanges(check, tables.gameModifierRunningTable, RunningRanges); }
