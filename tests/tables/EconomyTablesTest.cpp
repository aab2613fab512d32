/*
 * Covers the look-ups behind boxes, uniforms, costumes, profile pictures, achievements and
 * attendance, and the price of opening a box early. The tests load a few rows through GivenTable
 * and ask the table for them; the price alone is worked out from a row built in place. Ids are
 * chosen to be valid in two columns at once, so that a search in the wrong column finds something
 * and fails the test.
 */
#include "tables/AllTables.h"
#include "tests/support/GameTest.h"

using EconomyTablesTest = GameTest;

TEST_F(EconomyTablesTest, ABoxIsFoundByIdOrAsTheStarBoxAndAlwaysHasAPictureName) {
  GivenTable("RewardBoxBasic",
             "RewardBoxBasicId,BoxResource,BoxType\n"
             "7,Oak,RewardCoolTime\n"
             "7,Ash,CrestmarkStar\n"
             "8,Elm,CrestmarkStar\n");
  // Id 7 occurs twice and the first row, Oak, answers. The star box goes by its type, so Ash comes
  // before Elm. Id 9 has no row, and the name is then just the ending.
  const auto& boxes = Tables().rewardBoxBasicTable;
  EXPECT_EQ(RewardBoxEx::GetBox2DName(boxes.GetData(7)), "Oak_L");
  EXPECT_EQ(RewardBoxEx::GetBox2DName(boxes.GetCrestmakrBox()), "Ash_L");
  EXPECT_EQ(RewardBoxEx::GetBox2DName(boxes.GetData(9)), "_L");
}

TEST_F(EconomyTablesTest, OpeningABoxEarlyCostsItsShareOfTheGemsRoundedUp) {
  const struct {
    int coolTime, gems;
    // A tick is a ten-millionth of a second, so 108'000'000'000 ticks are the full 10800 seconds
    // and cost all 60 gems. Half of that costs 30, and a single tick more makes it 31.
    int64_t ticksLeft;
    int price;
  } cases[] = {{10800, 60, 108'000'000'000, 60},
               {10800, 60, 54'000'000'000, 30},
               {10800, 60, 54'000'000'001, 31},
               {10800, 60, 5'000'000, 1},
               {10800, 60, 0, 0},
               {10800, 60, -50'000'000'000, 0},
               {110, 100, 11'000'000, 1},
               {0, 60, 5'000'000, 60}};
  // 11'000'000 ticks are 1.1 of 110 seconds, exactly 1 gem of 100, which a rounding error must not
  // lift to 2. A box without a cool time costs its full price instead of dividing by zero, and
  // time that has run out costs nothing.
  for (const auto& [coolTime, gems, ticksLeft, price] : cases) {
    EXPECT_EQ(RewardBoxEx::GemsToOpen({.OpenCoolTime = coolTime, .OpenGem = gems}, TimeSpan{ticksLeft}), price)
        << ticksLeft;
  }
}

TEST_F(EconomyTablesTest, AUniformIsMarkedOnlyForTheSidesThatItsBonusesName) {
  GivenTable("UniformStatus",
             "UniformBasicId,PositionType,StatusType\n"
             "1,Batter,Power\n"
             "1,B3,Control\n"
             "2,P,Power\n"
             "3,Battery,Power\n");
  const auto& bonuses = Tables().uniformStatusTable;
  const struct {
    int uniform;
    // The position decides, not the stat: Control for B3 does not mark uniform 1 for pitchers, nor
    // Power for P uniform 2 for batters. Battery counts for neither side.
    bool batter, pitcher;
  } cases[] = {{1, true, false}, {2, false, true}, {3, false, false}, {4, false, false}};
  for (const auto& expected : cases) {
    EXPECT_EQ(bonuses.UniformBatterStatExist(expected.uniform), expected.batter) << expected.uniform;
    EXPECT_EQ(bonuses.UniformPitcherStatExist(expected.uniform), expected.pitcher) << expected.uniform;
  }
}

TEST_F(EconomyTablesTest, ACardsCostumesGoByTheCardInAListOfTheCallersOwn) {
  GivenTable("CostumeBasic", "CostumeBasicId,BasicId\n5,100009\n100009,100002\n3,100009\n");
  const auto& costumes = Tables().costumeBasicTable;
  auto own = costumes.GetPlayerCostumeList(100009);
  ASSERT_EQ(own.Count(), 2);
  EXPECT_EQ(own[0]->CostumeBasicId, 5);
  EXPECT_EQ(own[1]->CostumeBasicId, 3);
  // 100009 is a card in two rows and a costume in another; GetData takes it as the costume.
  EXPECT_EQ(costumes.GetData(100009)->BasicId, 100002);

  // As the costume screen does with its default look.
  own.Add(New<QuintaroTable::CostumeBasic>());
  // A list shared with the table would now hold 3.
  EXPECT_EQ(costumes.GetPlayerCostumeList(100009).Count(), 2);
}

TEST_F(EconomyTablesTest, ProfilePicturesAreOpenToAllOrBelongToACard) {
  GivenTable("ProfilePicture", "ProfilePictureId,ProfilePictureOpenType,BasicId\n1,0,0\n2,1,4\n3,0,0\n4,2,9\n");
  const auto& pictures = Tables().profilePictureTable;
  EXPECT_THAT(pictures.GetDefaultProfiles().ToVector(), testing::ElementsAre(pictures.Get(1), pictures.Get(3)));
  // The number is that of the card: card 4 has picture 2, although there is a picture 4 as well.
  EXPECT_EQ(pictures.FindPlayerData(4)->ProfilePictureId, 2);
  EXPECT_FALSE(pictures.FindPlayerData(2));
}

TEST_F(EconomyTablesTest, LevelsAndDaysGoByTheirColumnsAndDoNotWrapAround) {
  GivenTable("Achievement", "AchievementId,AchievementBasicId,AchievementLv\n5,2,5\n40,5,2\n10,5,2\n");
  EXPECT_EQ(Tables().achievementTable.FindData(5, 2)->AchievementId, 40);
  EXPECT_FALSE(Tables().achievementTable.FindData(5, 3));
  // Cut down to eight bits, 258 would be 2 and find row 40.
  EXPECT_FALSE(Tables().achievementTable.FindData(5, 256 + 2));

  GivenTable("LongTermAttendance", "LongTermAttendanceBasicId,Day,Count\n7,1,10\n7,2,20\n8,1,30\n");
  EXPECT_EQ(Tables().longTermAttendanceTable.GetData(7, 2)->Count, 20);
  EXPECT_FALSE(Tables().longTermAttendanceTable.GetData(8, 2));
  EXPECT_FALSE(Tables().longTermAttendanceTable.GetData(7, 256 + 1));
}
