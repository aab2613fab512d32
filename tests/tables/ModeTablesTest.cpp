/*
 * Checks the look-ups of the club, ranking, league, stage and mission tables. Each test loads rows
 * in a telling order through GivenTable, then compares single answers or whole lists. Where
 * several rows fit, the order of the file decides, so a table sorted differently can give
 * different answers.
 */
#include "tables/AllTables.h"
#include "tests/support/GameTest.h"

using ModeTablesTest = GameTest;

TEST_F(ModeTablesTest, AClubGrowsToTheFirstLargerSizeThatItsGradeAllows) {
  GivenTable("ClubExtend", "ClubExtendId,ClubGradeId,ClubMemberMaxCount\n1,1,30\n2,1,35\n3,4,40\n");
  const struct {
    // A size counts if it is larger than the present one and its grade is not above the club's.
    // Grade 2 with 35 members gets nothing, because 40 needs grade 4; grade 4 with 20 gets 30, the
    // first that is larger, not the largest.
    int grade, members, size;
  } cases[] = {{2, 30, 2}, {2, 35, 0}, {4, 35, 3}, {4, 20, 1}, {9, 40, 0}};
  for (const auto& expected : cases) {
    const auto next = Tables().clubExtendTable.GetNextExpand(expected.grade, expected.members);
    EXPECT_EQ(next ? next->ClubExtendId : 0, expected.size) << expected.grade << ", " << expected.members;
  }
}

TEST_F(ModeTablesTest, ARankFallsIntoTheFirstBandThatReachesIt) {
  const auto bandOf = [](int rank) {
    const auto band = Tables().globalRankingTable.FindData(rank);
    return band ? band->Ranking : 0;
  };
  GivenTable("GlobalRanking", "Ranking\n1\n3\n10\n100\n");
  // Rank 2 is past 1 and falls to 3. Rank 0 has no band, while -1 is reached by the first one.
  for (auto [rank, band] : {std::pair{1, 1}, {2, 3}, {3, 3}, {4, 10}, {100, 100}, {101, 0}, {0, 0}, {-1, 1}}) {
    EXPECT_EQ(bandOf(rank), band) << rank;
  }
  GivenTable("GlobalRanking", "Ranking\n100\n10\n");
  // Row 100 comes first and reaches 5, so the closer 10 is not looked at.
  EXPECT_EQ(bandOf(5), 100);
}

TEST_F(ModeTablesTest, AGradesBonusesKeepTheirOrderAndAreFoundByKind) {
  GivenTable("MyLeagueGradeBonus", "MyLeagueGradeId,BonusType,BonusRatio\nBronze2,3,1.5\nBronze3,2,9\nBronze2,2,4\n");
  const auto& bonuses = Tables().myLeagueGradeBonusTable;
  ASSERT_EQ(bonuses.GetLeagueBonus(2).Count(), 2);
  EXPECT_EQ(bonuses.GetLeagueBonus(2)[0]->BonusRatio, 1.5f);
  EXPECT_EQ(bonuses.GetLeagueBonus(3, 2)->BonusRatio, 9);
  EXPECT_FALSE(bonuses.GetLeagueBonus(3, 3));
  // 258 must not be cut down to grade 2, which has rows.
  EXPECT_TRUE(bonuses.GetLeagueBonus(256 + 2).empty());
}

TEST_F(ModeTablesTest, AChaptersStagesComeInTheOrderOfTheFile) {
  GivenTable("StageMode", "StageModeId,StageModeBasicId\n9,2\n2,1\n8,2\n");
  const auto& stages = Tables().stageModeTable;
  // Stage 9 stands before 8 in the file and stays there; sorting by id would turn them round.
  EXPECT_THAT(stages.GetChapterStageList(2).ToVector(), testing::ElementsAre(stages[9], stages[8]));
  EXPECT_TRUE(stages.GetChapterStageList(3).empty());
}

TEST_F(ModeTablesTest, TheStepsOfAMissionAgreeWithItsSingleLookUp) {
  GivenTable("SuperSeven", "SuperSevenId,MissionType,Step\n1,Score,2\n2,HitCount,1\n3,Score,1\n4,Score,2\n");
  const auto& missions = Tables().superSevenTable;
  const auto steps = missions.GetStepDatas(Zez::MissionType::Score);
  // Steps keep the order in which they first appear. Rows 1 and 4 are both step 2, and the first
  // is kept, as in the single look-up.
  EXPECT_THAT(steps.Keys().ToVector(), testing::ElementsAre(2, 1));
  EXPECT_EQ(steps[2]->SuperSevenId, 1);
  EXPECT_EQ(missions.GetData(Zez::MissionType::Score, 2)->SuperSevenId, 1);
  // The step of a mission that is over.
  EXPECT_FALSE(missions.GetData(Zez::MissionType::Score, 0));
}
