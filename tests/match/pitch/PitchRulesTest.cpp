// The arithmetic of the gauge, the zones and a pitch's quality.
#include "engine/base/Format.h"
#include "match/Match.h"
#include "match/pitch/GaugeRules.h"
#include "match/pitch/PitchQuality.h"
#include "match/pitch/Zone.h"
#include "model/cards/InGameSkill.h"
#include "model/cards/UserPitcherData.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/GameTest.h"

namespace {

class PitchRulesTest : public GameTest {
 protected:
  static constexpr int FourSeam = 1, Slider = 6;

  static CurrentPitch Pitch(int id, PitchingTiming grade = PitchingTiming::Pitching, float rate = 0.5f) {
    return {.ballData = Tables().pitchingBallTable[id], .PitchTiming = grade, .timingRate = rate};
  }

  // Rows of "type,value".
  void GivenEffects(std::initializer_list<const char*> effects) {
    const auto skill = Tables().skillTable.First();
    std::string rows = "SkillEffectId,SkillEffectTypeEnumId,Value\n";
    for (const char* effect : effects) rows += Format("{0},{1}\n", skill->SkillEffectId, effect);
    GivenTable("SkillEffect", rows);
    const auto applied = New<InGameSkill>();
    applied->skill = skill;
    card->applySkill.push_back(applied);
  }

  Ref<UserPitcherData> card = UserPlayerData::Of(PlayerType::Pitcher, 200001).As<UserPitcherData>();
};

TEST_F(PitchRulesTest, TheGaugeIsGradedAlikeFromBothEnds) {
  using enum PitchingTiming;
  const GaugeBands bands{.basicStep = 480, .badRange = 60, .perfectRange = 80, .criticalRange = 20};
  const std::pair<int, PitchingTiming> fromAnEnd[] = {{0, Miss},       {29, Miss},     {30, Perfect}, {69, Perfect},
                                                      {70, Critical},  {90, Critical}, {91, Perfect}, {129, Perfect},
                                                      {130, Pitching}, {240, Pitching}};
  const auto at = [&](int step) { return bands.ReleaseAt((step + 0.5f) / 480); };
  for (auto [step, grade] : fromAnEnd) {
    EXPECT_EQ(at(step).grade, grade) << step;
    EXPECT_EQ(at(480 - step).grade, grade) << 480 - step;
  }
  EXPECT_EQ(at(80).rate, 0);
  EXPECT_EQ(at(185).rate, 0.25f);
  EXPECT_EQ(at(240).rate, 0.5f);
  EXPECT_EQ(at(400).rate, 1);
}

TEST_F(PitchRulesTest, TheCursorTurnsFasterEachTimeUntilItsPassesAreSpent) {
  GaugeSweep sweep{.count = 3, .maxTime = 1, .timeReduction = 0.25f};
  std::vector<float> places;
  while (!sweep.IsOver()) {
    places.push_back(sweep.Advance(0.375f));
    sweep.TurnAtTheEnd();
  }
  EXPECT_THAT(places, ElementsAre(0.375f, 0.75f, 1, 0.5f, 0, 0.75f, 1));
}

TEST_F(PitchRulesTest, SkillsAndTheRosinChangeTheGaugeButSomeOnlyForABreakingBall) {
  GivenEffects({"SkEfPitcher_Bf_PitchBallCriticalRangeUp_Num,11", "SkEfBatter_Df_PitchBallCriticalRangeDown_Ratio,50",
                "SkEfPitcher_Bf_PitchBallPerfectRangeUp_Ratio,31", "SkEfBatter_Df_PitchBallPerfectRangeDown_Ratio,10",
                "SkEfPitcher_Bf_PitchBallPerfectRangeUp_BrkBall_Ratio,30",
                "SkEfPitcher_Bf_PichingGageTimeUp_BrkBall_Ratio,50"});
  GivenTable("PitchingBall",
             "PitchingBallId,PitchingBallType,PitchingBallGroupType,TimingBarCriticalRange,TimingBarPerfectRange,"
             "TimingBarBadRange\n1,FourseamFastball,1,20,80,60\n6,Slider,2,20,72,60\n");
  const GaugeBands fast = GaugeBands::Of(Pitch(FourSeam), *card, 0),
                   breaking = GaugeBands::Of(Pitch(Slider), *card, 50);
  EXPECT_EQ(fast.criticalRange, 25);
  EXPECT_EQ(breaking.criticalRange, 38);
  EXPECT_EQ(fast.perfectRange, 96);
  EXPECT_EQ(breaking.perfectRange, 108);
  EXPECT_LT(fast.badRange, 60);
  EXPECT_FLOAT_EQ(GaugeSweep::Of(Pitch(Slider), *card).maxTime, GaugeSweep::Of(Pitch(FourSeam), *card).maxTime * 1.5f);
}

TEST_F(PitchRulesTest, EachReleaseTakesTheFactorsOfItsPitchGradeSideAndRarity) {
  using enum PitchingTiming;
  const struct {
    int id;
    PitchingTiming grade;
    float rate;
    std::string speed, curve, power;
  } cases[] = {{FourSeam, Perfect, 1, "Fast_PerfectV", "", "Fast_PerfectPow"},
               {FourSeam, Perfect, 0.5f, "Fast_PerfectVDown", "", "Fast_PerfectPow"},
               {FourSeam, Critical, 1, "Fast_CriticalV", "", "Fast_CriticalBallPow"},
               {FourSeam, Critical, 0, "Fast_CriticalVDown", "", "Fast_CriticalBallPow"},
               {Slider, Perfect, 1, "Breaking_PerfectV", "", "Break_PerfectBallPow"},
               {Slider, Perfect, 0, "Breaking_PerfectVDown", "Break_PerfectD", "Break_PerfectBallPow"},
               {Slider, Critical, 1, "Breaking_CriticalV", "", "Break_CriticalBallPow"},
               {Slider, Critical, 0, "Breaking_CriticalVDown", "Break_CriticalD", "Break_CriticalBallPow"},
               {Slider, Pitching, 0, "", "", ""}};
  for (const auto& is : cases) {
    for (Rarity rarity : {Rarity::Normal, Rarity::AllStar, Rarity::Legend}) {
      const auto named = [&](const std::string& family) {
        GMPitching id{};
        return FromText(Format("PitchingBallTimingBar_{0}_{1}", family, rarity), id) ? Tuning(id) : 1;
      };
      const CurrentPitch pitch = Pitch(is.id, is.grade, is.rate);
      EXPECT_EQ(PitchQuality::SpeedByGrade(pitch, rarity), named(is.speed)) << is.speed;
      EXPECT_EQ(PitchQuality::BreakByGrade(pitch, rarity), named(is.curve)) << is.speed;
      EXPECT_EQ(PitchQuality::PowerByGrade(pitch, rarity), named(is.power)) << is.speed;
    }
  }
}

TEST_F(PitchRulesTest, TheSignatureBonusPushesAReleaseFurtherItsOwnWay) {
  const auto gain = [](auto factor, float rate, Rarity rarity) {
    CurrentPitch pitch = Pitch(Slider, PitchingTiming::Perfect, rate);
    const float plain = factor(pitch, rarity);
    pitch.IsSpecialBonus = true;
    return (factor(pitch, rarity) - plain) / Tuning(GMPitching::PitchingBallTimingBar_SignatureBallEffect_Legend);
  };
  EXPECT_NEAR(gain(PitchQuality::SpeedByGrade, 1, Rarity::Legend), 1, 0.001f);
  EXPECT_NEAR(gain(PitchQuality::SpeedByGrade, 0, Rarity::Legend), -1, 0.001f);
  EXPECT_NEAR(gain(PitchQuality::BreakByGrade, 0, Rarity::Legend), 1, 0.001f);
  EXPECT_NEAR(gain(PitchQuality::PowerByGrade, 0, Rarity::Legend), 1, 0.001f);
  EXPECT_EQ(gain(PitchQuality::BreakByGrade, 1, Rarity::Legend), 0);
  EXPECT_EQ(gain(PitchQuality::PowerByGrade, 1, Rarity::Major), 0);
}

TEST_F(PitchRulesTest, SpeedSkillsSpareAPitchThatSlipsOrIsTakenOff) {
  using enum PitchingTiming;
  GivenEffects({"SkEfPitcher_Bf_PerfectOverPitchBallVUP_Num,10.9", "SkEfPitcher_Bf_PitchBallVUp_Num,4",
                "SkEfPitcher_Bf_BatterSetBallVUP_Num,2", "SkEfBatter_Df_PitchBallVDown_Num,1"});
  const std::tuple<int, PitchingTiming, float, int> cases[] = {
      {FourSeam, Critical, 1, 15}, {Slider, Critical, 1, 5},   {FourSeam, Perfect, 0.5f, 5}, {FourSeam, Perfect, 0, 0},
      {FourSeam, Pitching, 0, 5},  {FourSeam, Pitching, 1, 5}, {FourSeam, Miss, 1, 0}};
  for (auto [id, grade, rate, added] : cases)
    EXPECT_EQ(PitchQuality::SpeedBySkills(Pitch(id, grade, rate), *card), added) << ToText(grade) << " at " << rate;
}

TEST(PitchZone, CellsAreNumberedFromTheTopLeftAndABallIsNeverAStrike) {
  const Zone strikes{{0, 0.75f, 0}, {0.6f, 0.66f}}, pitches{strikes.centre, {0.78f, 0.84f}};
  for (int cell = 0; cell < 9; ++cell) {
    for (Vec2 inset : {Vec2{0.01f, 0.01f}, Vec2{0.19f, 0.21f}}) {
      const Vec3 strike = strikes.InCell(cell, inset).arrivePos;
      EXPECT_TRUE(strikes.Contains(strike));
      EXPECT_EQ(strikes.CellNumberOf(strike), cell + 1);
      EXPECT_FALSE(strikes.Contains(pitches.InCellOutside(strikes, cell, inset).arrivePos));
    }
  }
  EXPECT_EQ(strikes.CellNumberOf({-0.35f, 1.1f, 0}), 1);
  EXPECT_TRUE(strikes.Contains({0.3f, 0.75f - 0.33f, 5}));
  EXPECT_FALSE(strikes.Contains({0.301f, 0.75f, 0}));

  const PitchingArrive highAndRight = pitches.ArrivalAt({0.2f, 1, 0});
  EXPECT_EQ(highAndRight.spotX, 75);
  EXPECT_EQ(highAndRight.spotY, 20);
}

}  // namespace
