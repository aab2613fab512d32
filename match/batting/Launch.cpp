// How the ball leaves the bat: its direction, its height, its speed. GameModifierHit.csv explains each number.
#include <cmath>

#include "core/common/Chance.h"
#include "core/common/Maths.h"
#include "engine/base/Numbers.h"
#include "match/Match.h"
#include "match/batting/Hitting.h"
#include "match/control/InGameRandom.h"
#include "model/cards/UserBatterData.h"
#include "tables/cards/PitchTables.h"

namespace Hitting {
namespace {

using enum SkillEffectType;
using Common::Floor;

constexpr float FirstBaseLine = 45, CentreField = 90, ThirdBaseLine = 135;
constexpr int HighestLiner = 30, LowestFly = 45, HighestDrive = 49;

struct Heights {
  float lowest, highest;
};

float ContactOf(const Attempt& swing) { return float(swing.batter.GetStat(StatusType::Contact)); }
float Skill(const Attempt& swing, SkillEffectType effect) { return swing.batter.GetSkillStat(effect); }

// Of the pitcher's skills that have a member for each kind of pitch.
float SkillAgainstPitch(const Attempt& swing, SkillEffectType forFourseam) {
  const int kind = swing.pitchType - +PitchingBallType::FourseamFastball;
  if (kind < 0 || swing.pitchType > +PitchingBallType::SlowCurve) return 0;
  return Skill(swing, SkillEffectType(+forFourseam + kind));
}

// From the cursor to the ball, where 100 is the cursor's rim.
Vec2 PercentOffAim(const Attempt& swing) { return swing.offAim * (100 / swing.aimRadius); }

bool IsFoulDirection(int angleX) {
  return float(angleX) < Tuning(GMHit::FoulDegreeRevRangeMin) || float(angleX) > Tuning(GMHit::FoulDegreeRevRangeMan);
}

// Its direction.

// An early swing pulls the ball, and a late one pushes it the other way.
float DirectionByTiming(const Attempt& swing) {
  const float waver = swing.type == HittingType::Power ? 0
                                                       : Common::Rand(Tuning(GMHit::TimingDegree_TimmingHitMin),
                                                                      Tuning(GMHit::TimingDegree_TimmingHitMax));
  const float lateness = Tuning(GMHit::TimeingDegreeN) - swing.ballZ;
  if (swing.batter.hitterPos == HitterPosition::Left) {
    return waver + Tuning(GMHit::TimeingDegree_RightBatter1) -
           lateness * Tuning(GMHit::TimeingDegree_RightBatter2) / Tuning(GMHit::TimeingDegree_RightBatter3);
  }
  return Tuning(GMHit::TimeingDegree_LeftBatter1) +
         lateness * Tuning(GMHit::TimeingDegree_LeftBatter2) / Tuning(GMHit::TimeingDegree_LeftBatter3) - waver;
}

float TurnByAim(const Attempt& swing) {
  if (!IsAimed(swing.type)) return 0;
  return Floor(PercentOffAim(swing).x * Tuning(GMHit::HitAimDegreeRev1) * Tuning(GMHit::HitAimDegreeRev2) /
                   Tuning(GMHit::HitAimDegreeRev3),
               3);
}

float TurnByLocation(const Attempt& swing) {
  return Floor((float(swing.spotX) - Tuning(GMHit::PitchingZoneDegreeRev1)) * Tuning(GMHit::PitchingZoneDegreeRev2), 2);
}

// Every rarity has the same.
float TurnBackToLine(const Attempt& swing, float direction) {
  if (direction >= FirstBaseLine && direction <= ThirdBaseLine) return 0;
  const float base =
      1 + Sine(ContactOf(swing) * Tuning(GMHit::ContactDegreeRev1_Normal)) * Tuning(GMHit::ContactDegreeRev2_Normal);
  const float turn =
      Floor(Pow(base, Tuning(GMHit::ContactDegreeRev3_Normal)) - Tuning(GMHit::ContactDegreeRev4_Normal), 2);
  return direction > ThirdBaseLine ? std::max(Tuning(GMHit::ContactDegreeRev135), -turn)
                                   : std::min(turn, Tuning(GMHit::ContactDegreeRev45));
}

float Scatter(const Attempt& swing) {
  const UserBatterData& batter = swing.batter;
  const float control = batter.Tuning(GMHit::RendomAngleXCon2_Normal) *
                        Sine(batter.Tuning(GMHit::RendomAngleXCon1_Normal) * ContactOf(swing));
  const float spread =
      Floor(batter.Tuning(GMHit::RendomAngleXRevison_Normal) + Tuning(GMHit::RendomAngleXCon) - control, 2);
  return Common::Rand(std::min(-spread, 0.0f), std::max(spread, 0.0f));
}

int GetResultX(const Attempt& swing) {
  const float direction = DirectionByTiming(swing) + TurnByAim(swing) + TurnByLocation(swing);
  return Trunc(direction + TurnBackToLine(swing, direction) + Scatter(swing));
}

// Its height.

// These two kinds of number stand in blocks, one for each rarity.
float OfBlock(const Attempt& swing, GMHit forNormal, int blockSize) {
  return Tuning(forNormal + blockSize * (+swing.batter.rarity - +Rarity::Normal));
}
float HeightNumber(const Attempt& swing, GMHit forNormal) {
  return OfBlock(swing, forNormal, +GMHit::HeightDegree0overMin1_Minor - +GMHit::HeightDegree0overMin1_Normal);
}
float CorrectionNumber(const Attempt& swing, GMHit forNormal) {
  return OfBlock(swing, forNormal, +GMHit::HeightDegreeRev1_Minor - +GMHit::HeightDegreeRev1_Normal);
}

// A bat under the ball lifts it, and one over it beats it down. Each end of the range has four numbers in a row.
Heights HeightsByAim(const Attempt& swing) {
  const float over = PercentOffAim(swing).y;
  const auto curve = [&](GMHit rate, GMHit power) {
    return Pow(Sine(std::fabs(HeightNumber(swing, rate) * over)), HeightNumber(swing, power));
  };
  const auto lifted = [&](GMHit first) {
    return Floor(HeightNumber(swing, first + 3) + HeightNumber(swing, first + 2) * curve(first, first + 1), 2);
  };
  const auto topped = [&](GMHit first) {
    return Floor(HeightNumber(swing, first) - HeightNumber(swing, first + 3) * curve(first + 1, first + 2), 2);
  };
  if (over >= 0) return {lifted(GMHit::HeightDegree0overMin1_Normal), lifted(GMHit::HeightDegree0overMax1_Normal)};
  return {topped(GMHit::HeightDegree0underMin1_Normal), topped(GMHit::HeightDegree0underMax1_Normal)};
}

// The worse the timing, the more of a chopper or a pop-up it may be.
Heights HeightsByTiming(const Attempt& swing) {
  const UserBatterData& batter = swing.batter;
  const float error =
      std::fabs(Tuning(GMHit::TimeingDegreeN) - swing.ballZ - Tuning(GMHit::TimeingDegree_RightBatter3) * 0.5f);
  const float lift = 1 + Skill(swing, SkEfBatter_Bf_BattedBallAngleRevision_Ratio) * 0.01f;
  const float sine = Sine(ContactOf(swing) * Tuning(GMHit::TimingBarDegreeYRevision01));
  const float forgiven = Floor(Tuning(GMHit::TimingBarDegreeYRevision02) * sine, 2) -
                         batter.Tuning(GMHit::TimingBarDegreeYRevision_Normal);
  return {lift * HeightNumber(swing, GMHit::HeightDegree0underMin1_Normal) -
              error * (batter.Tuning(GMHit::TimeingBarDegreeMinY_Normal) - forgiven),
          lift * HeightNumber(swing, GMHit::HeightDegree0underMax1_Normal) +
              error * (batter.Tuning(GMHit::TimeingBarDegreeMaxY_Normal) - forgiven)};
}

Heights TowardLineDrives(const Attempt& swing, Heights heights) {
  const float sine = Sine(CorrectionNumber(swing, GMHit::HeightDegreeRev2_Normal) * ContactOf(swing));
  const float share = Floor(CorrectionNumber(swing, GMHit::HeightDegreeRev1_Normal) * sine -
                                CorrectionNumber(swing, GMHit::HeightDegreeRev3_Normal),
                            2);
  const auto drawn = [&](float height, GMHit toward, GMHit strength) {
    return Floor(height - Tuning(strength) * share * (height - Tuning(toward)), 2);
  };
  return {drawn(heights.lowest, GMHit::HeightDegreeMin1, GMHit::HeightDegreeMin2),
          drawn(heights.highest, GMHit::HeightDegreeMax1, GMHit::HeightDegreeMax2)};
}

// The pitcher's skills make a fly ball higher, and any other lower.
int SpoiledByPitch(const Attempt& swing, int height) {
  float percent = SkillAgainstPitch(swing, SkEfPitcher_Df_BattedBallAngleModify_FourseamFastball_Ratio);
  if (swing.type != HittingType::Power) percent += Skill(swing, SkEfPitcher_Df_BattedBallAngleModify_Ratio);
  const int toExtreme = height >= LowestFly ? 90 - height : -height;
  return Trunc(float(height) + percent * float(toExtreme) * 0.01f);
}

int GetResultY(const Attempt& swing, const Outcome& contact) {
  if (contact.hitSpot == HitSpot::Critical) {
    return Trunc(
        InGameRandom::RandomRange(Tuning(GMHit::HballDegreeMin_Critical), Tuning(GMHit::HballDegreeMax_Critical)));
  }
  const Heights range = TowardLineDrives(swing, IsAimed(swing.type) ? HeightsByAim(swing) : HeightsByTiming(swing));
  const float foul = IsFoulDirection(contact.launch.angleX) ? Tuning(GMHit::FoulDegreeRev) : 1;
  return SpoiledByPitch(swing, Trunc(InGameRandom::RandomRange(range.lowest, range.highest) * foul));
}

// Its speed.

float GradeFactor(const Attempt& swing, HitSpot grade) {
  const bool isSuper = swing.type == HittingType::Super;
  if (grade == HitSpot::Critical)
    return Tuning(isSuper ? GMHit::PowerHit_HballVelocity_Critical : GMHit::HballVelocity_Critical);
  if (grade == HitSpot::Perfect)
    return Tuning(isSuper ? GMHit::PowerHit_HballVelocity_Perfect : GMHit::HballVelocity_Perfect);
  return isSuper ? Tuning(GMHit::PowerHit_HballVelocity_PowerArea) : 1;
}

// The share of his Power that the swing wastes.
float PowerDrop(const Attempt& swing) {
  if (IsAimed(swing.type)) {
    const float sine = Sine(PercentOffAim(swing).Length() * Tuning(GMHit::HitAimPowerDrop1));
    return Floor(Tuning(GMHit::HitAimPowerDrop3) * Pow(sine, Tuning(GMHit::HitAimPowerDrop2)), 2);
  }
  const float share =
      Tuning(GMHit::TimmingHitPowerDrop2) + 1 + Sine(-Tuning(GMHit::TimmingHitPowerDrop1) * ContactOf(swing));
  return Common::Rand(Tuning(GMHit::TimmingHitPowerDropMin),
                      share * swing.batter.Tuning(GMHit::TimmingHitPowerDropMax_Normal));
}

float BaseSpeed(const Attempt& swing) {
  const UserBatterData& batter = swing.batter;
  const float wonBack =
      Floor(Tuning(GMHit::HitAimPoweUp_Normal) * Sine(ContactOf(swing) * Tuning(GMHit::HitAimPoweUp1)) -
                Tuning(GMHit::HitAimPoweUp2),
            3);
  const float power =
      float(swing.items.power + batter.GetStat(StatusType::Power)) * (1 - PowerDrop(swing) * (1 - wonBack));
  const float byPower =
      Floor(batter.Tuning(GMHit::PowHBallV1_Normal) * Sine(power * batter.Tuning(GMHit::PowHBallV2_Normal)) -
                batter.Tuning(GMHit::PowHBallVC_Normal),
            4);
  const float byPitcher = Tuning(GMHit::PitcherHBallVDown2) * Sine(swing.stuff * Tuning(GMHit::PitcherHBallVDown1)) -
                          Tuning(GMHit::PitcherHBallVDown3);
  return batter.Tuning(GMHit::HballBasicVelocity_Normal) + byPower - byPitcher;
}

float AimFactor(const Attempt& swing) { return IsAimed(swing.type) ? Tuning(GMHit::HballVelocity_Aim) : 1; }

float ApplyStrikeHittingSkill(const Attempt& swing, const Outcome& contact, float speed) {
  const int height = contact.launch.angleY;
  speed *= 1 + Skill(swing, SkEfBatter_Bf_BattedBallVUP_Ratio) * 0.01f;
  if (height <= HighestLiner) speed *= 1 + Skill(swing, SkEfBatter_Bf_BattedBallVUP_Y30_Ratio) * 0.01f;
  if (height >= LowestFly) speed *= 1 + Skill(swing, SkEfBatter_Bf_BattedBallVUP_Y45_Ratio) * 0.01f;
  speed *= 1 - Skill(swing, SkEfPitcher_Df_BattedBallVDown_Ratio) * 0.01f;
  speed += Skill(swing, SkEfBatter_Bf_BattedBallVUP_Num);
  if (contact.timing == SwingTiming::Fast) speed += Skill(swing, SkEfBatter_Bf_BattedBallVUP_PushHit_Num);
  if (contact.timing == SwingTiming::Slow) speed += Skill(swing, SkEfBatter_Bf_BattedBallVUP_PullHit_Num);
  if (height > HighestLiner && height <= HighestDrive) speed += Skill(swing, SkEfBatter_Bf_BattedBallVUP_Y3050_Num);
  speed *= AimFactor(swing);
  if (contact.hitSpot == HitSpot::Critical) return speed;
  return speed - SkillAgainstPitch(swing, SkEfPitcher_Df_BattedBallVDown_FourseamFastball_Num);
}

// A pitch outside the zone is hit weakly, a little less so with each ball in the count.
float ChasedSpeed(const Attempt& swing, float speed) {
  constexpr GMHit ByBalls[] = {GMHit::HballVelocity_Ball, GMHit::HballVelocity_Ball_1, GMHit::HballVelocity_Ball_2,
                               GMHit::HballVelocity_Ball_3};
  const float share = Tuning(ByBalls[Clamp(swing.balls, 0, 3)]) + float(swing.items.chaseSpeed) * 0.01f;
  return AimFactor(swing) * (share * speed) + Skill(swing, SkEfBatter_Bf_BattedBallVUP_Num);
}

float GetResultV(const Attempt& swing, const Outcome& contact) {
  const float raw = GradeFactor(swing, contact.hitSpot) * BaseSpeed(swing);
  const float speed = swing.isStrike ? ApplyStrikeHittingSkill(swing, contact, raw) : ChasedSpeed(swing, raw);
  if (!IsFoulDirection(contact.launch.angleX)) return speed;
  return speed * Common::Rand(Tuning(GMHit::HballVelocity_FoulMin), Tuning(GMHit::HballVelocity_FoulMax));
}

// A bunt.

struct BuntRange {
  GMHit least, most;
  GMHit gain, rate, less;  // A nimble batter narrows it from both ends by these.
};

float Draw(const UserBatterData& batter, const BuntRange& range) {
  const float sine = Sine(batter.Tuning(range.rate) * float(batter.GetStat(StatusType::Agility)));
  const float narrowed = Floor(batter.Tuning(range.gain) * sine - batter.Tuning(range.less), 2);
  return InGameRandom::RandomRange(Tuning(range.least) + narrowed, Tuning(range.most) - narrowed);
}

}  // namespace

Launch LaunchOf(const Attempt& swing, const Outcome& contact) {
  Outcome hit = contact;
  hit.launch.angleX = GetResultX(swing);
  hit.launch.angleY = GetResultY(swing, hit);
  hit.launch.speed = GetResultV(swing, hit);
  return hit.launch;
}

float SpeedWithSkills(const Attempt& swing, const Outcome& contact) {
  if (swing.isStrike) return ApplyStrikeHittingSkill(swing, contact, contact.launch.speed);
  return contact.launch.speed + Skill(swing, SkEfBatter_Bf_BattedBallVUP_Num);
}

Launch BuntLaunch(const Attempt& bunt, float batAngle) {
  constexpr BuntRange Direction{GMHit::BuntXAngleBasic_Min, GMHit::BuntXAngleBasic_Max, GMHit::BuntXAngle1_Normal,
                                GMHit::BuntXAngle2_Normal, GMHit::BuntXAngleC_Normal};
  constexpr BuntRange Height{GMHit::BuntYAngleBasic_Min, GMHit::BuntYAngleBasic_Max, GMHit::BuntYAngle1_Normal,
                             GMHit::BuntYAngle2_Normal, GMHit::BuntYAngleC_Normal};
  constexpr BuntRange Speed{GMHit::BuntBallVMin, GMHit::BuntBallVMax, GMHit::BuntBallV1_Normal,
                            GMHit::BuntBallV2_Normal, GMHit::BuntBallVC_Normal};
  const auto byLocation = [](int spot, GMHit middle, GMHit rate) {
    return Floor((float(spot) - Tuning(middle)) * Tuning(rate), 2);
  };
  const float turn = byLocation(bunt.spotX, GMHit::Bunt_PitchingZoneXAngleRev1, GMHit::Bunt_PitchingZoneXAngleRev2);
  const float lift = byLocation(bunt.spotY, GMHit::Bunt_PitchingZoneYAngleRev1, GMHit::Bunt_PitchingZoneYAngleRev2);
  return {Trunc(turn + CentreField - batAngle + Draw(bunt.batter, Direction)), Trunc(lift + Draw(bunt.batter, Height)),
          Draw(bunt.batter, Speed)};
}

}  // namespace Hitting
