#include "engine/base/Type.h"
#include "tables/ConstantTable.h"
#include "tables/check/Checker.h"

using QuintaroTable::Constant;

TABLE_CHECK(ConstantsAreKnown) {
  check.Unique(tables.constantTable, &Constant::ConstantName);
  check.Each(tables.constantTable, [&](const Constant& row) {
    check.That(TypeOf<Constants>().Find(row.ConstantName), "the game has no constant of that name");
  });
}

// Exactly, because ratings are cut off: with a sum just below 1, a card whose stats are all 80 would show 79.
TABLE_CHECK(RatingWeightsAddUpToOne) {
  const Constants& is = ConstantTable::Values();
  REQUIRE(double(is.OvrPowerRatio) + is.OvrContactRatio + is.OvrAgilityRatio + is.OvrBatterDefenceRatio +
              is.OvrThrowingRatio ==
          1);
  REQUIRE(double(is.OvrControlRatio) + is.OvrBallPowerRatio + is.OvrBallVelocityRatio + is.OvrBallAngleRatio +
              is.OvrPitcherDefenceRatio ==
          1);
}

// The challenge button is locked until the first of these modes opens, and a game announces one opening at most.
TABLE_CHECK(ModesOpenOneByOne) {
  const Constants& is = ConstantTable::Values();
  const std::set<int> modes{is.ChallengeOpen_POM, is.ChallengeOpen_Situation, is.ChallengeOpen_WorldLeague,
                            is.ChallengeOpen_Lesson};
  check.That(modes.size() == 4, "two modes open after the same game");
  REQUIRE(is.ChallengeOpen_POM == *modes.begin());
  REQUIRE(is.ChallengeOpen_POM > 0);
  REQUIRE(is.PowerBattingOpen > 0);
}

TABLE_CHECK(ConstantsAreSet) {
  const Constants& is = ConstantTable::Values();
  check.InRange("CloverProbability", is.CloverProbability, 0.01, 100);
  check.InRange("HomeStadiumBonusRate", is.HomeStadiumBonusRate, 1, 100);
  REQUIRE(is.Contents_ClubOpenTrophy > 0);
  REQUIRE(is.Contents_UnlimitHawkEye > 0);
  REQUIRE(is.Delivery2ndTruckDaySkipGemCost > 0);
}
