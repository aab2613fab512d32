/*
 * Pins down how the match tables choose a row for a speed, a stat or a random draw, and how a
 * stadium is reached from its variants and home places. Each test loads small tables through
 * GivenTable and compares the answers around the edges of a band. Several tests also fix what
 * comes back when no row fits: nothing, 0, or a default rate or zone.
 */
#include "tables/match/BotTables.h"
#include "tables/match/StadiumTables.h"
#include "tests/support/GameTest.h"

using MatchTablesTest = GameTest;

TEST_F(MatchTablesTest, ASpeedBandLiesStrictlyBelowThePitch) {
  GivenTable("BotBattingAngleX",
             "DifficultyType,PitchingBallSpeed,HitTimingLateRate\n"
             "3,140,4\n"
             "3,-10,9\n"
             "3,0,1\n"
             "3,120,2\n"
             "3,120,3\n");
  const auto& bands = Tables().botBattingAngleXTable;
  EXPECT_EQ(bands.GetData(120, BotDifficulty::Normal)->HitTimingLateRate, 1);
  // The row for 140 is not strictly below 140, so 120 is the highest left, and the later of its
  // two rows answers.
  EXPECT_EQ(bands.GetData(140, BotDifficulty::Normal)->HitTimingLateRate, 3);
  EXPECT_EQ(bands.GetData(141, BotDifficulty::Normal)->HitTimingLateRate, 4);
  // The row for -10 lies below 0 and is still not chosen.
  EXPECT_FALSE(bands.GetData(0, BotDifficulty::Normal));
  EXPECT_FALSE(bands.GetData(141, BotDifficulty::Easy));
}

TEST_F(MatchTablesTest, ASwingRateIsThatOfTheFirstRowThatCoversTheStat) {
  GivenTable("BotBattingStZoneSwing", "Status,Zone1,Zone9\n30,0.3,0.35\n60,0.6,0\n90,0.9,0\n90,0.95,0\n");
  const auto& rates = Tables().botBattingStZoneSwingTable;
  const struct {
    // A row covers stats up to and including its own: 30 takes the first row, 31 the one for 60.
    // Past 90, or with a cell outside 1 to 9, the rate is 0.1.
    int contact, cell;
    float rate;
  } cases[] = {{10, 1, 0.3f}, {30, 9, 0.35f}, {31, 1, 0.6f}, {90, 1, 0.9f},
               {91, 1, 0.1f}, {30, 0, 0.1f},  {30, 10, 0.1f}};
  for (auto [contact, cell, rate] : cases)
    EXPECT_EQ(rates.GetZoneRate(contact, cell), rate) << contact << " in " << cell;

  // The look-up needs rows that rise by Status. Here 20 is met first, so the 50 that would cover
  // 30 is never reached.
  GivenTable("BotBattingStZoneSwing", "Status,Zone1\n50,0.5\n90,0.9\n20,0.2\n");
  EXPECT_EQ(rates.GetZoneRate(30, 1), 0.1f) << "the search runs from the end, and stops at a row below the stat";
}

TEST_F(MatchTablesTest, ADrawFallsOnTheZonesInOrderAndElseOnTheMiddle) {
  GivenTable("BotPitchingStZoneStrike", "Status,Zone2,Zone9\n100,0.5,0.25\n");
  const auto& zones = Tables().botPitchingStZoneStrikeTable;
  EXPECT_EQ(zones.GetRandomZoneId(100, 0), 0);
  EXPECT_EQ(zones.GetRandomZoneId(100, 0.5f), 1);
  // Zones count from 0 and their shares add up: Zone2 holds draws up to 0.5, Zone9 those up to
  // 0.75. A draw of 0.8 is beyond the sum and gives 4, as does a stat without a row.
  EXPECT_EQ(zones.GetRandomZoneId(100, 0.51f), 8);
  EXPECT_EQ(zones.GetRandomZoneId(100, 0.8f), 4);
  EXPECT_EQ(zones.GetRandomZoneId(101, 0.5f), 4);
}

TEST_F(MatchTablesTest, VariantsAndHomePlacesLeadToTheirStadium) {
  GivenTable("StadiumBasic", "StadiumBasicId,ClassIdStadiumOpen\n1,11\n2,22\n");
  GivenTable("StadiumResource", "StadiumResourceId,StadiumBasicId\n1,2\n2,9\n");
  GivenTable("HomeStadiumSet", "HomeStadiumId,StadiumBasicId\n2,7\n1,8\n");
  EXPECT_EQ(Tables().stadiumResourceTable.GetBasic(1)->ClassIdStadiumOpen, 22);
  // Variant 2 exists but names stadium 9, which has no row; variant 3 does not exist at all.
  EXPECT_FALSE(Tables().stadiumResourceTable.GetBasic(2));
  EXPECT_FALSE(Tables().stadiumResourceTable.GetBasic(3));
  EXPECT_EQ(Tables().homeStadiumSetTable.GetHomeStadiumBasicID(2), 7);
  EXPECT_EQ(Tables().homeStadiumSetTable.GetHomeStadiumBasicID(3), 0);
}
