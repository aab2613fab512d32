/*
 * Checks how tables load, search and fall back, and that the id lists keep their numbers. Rows
 * come in two ways: GivenTable takes CSV, while GivenFile takes raw bytes for cases that CSV
 * cannot express, such as nil rows or a repeated key. Loading again replaces the rows of the same
 * table object, so one test can go through several files.
 */
#include "app/common/Flight.h"
#include "tables/AllTables.h"
#include "tables/DataLoader.h"
#include "tests/support/GameTest.h"

using QuintaroTable::PitcherSignatureBallEffect;
using testing::ThrowsMessage;

class TableTest : public GameTest {
 protected:
  // LoadFrom expects a file in its enciphered form, so the payload is enciphered under the
  // configured key first. That lets the tests write plain bytes.
  static void GivenFile(Table& table, Bytes payload) {
    table.LoadFrom(DataLoader::Encipher(std::move(payload), Settings::Get("tableKey")));
  }

  static std::vector<int> ChancesOf(const List<Row<PitcherSignatureBallEffect>>& rows) {
    std::vector<int> found;
    for (const auto& row : rows) found.push_back(row->EffectActiveProbability);
    return found;
  }

  static constexpr uint8_t Nil = 0xc0;
  // A reference to the shared table and not a copy, so it shows the rows of the latest load.
  PitcherSignatureBallEffectTable& chances = Tables().pitcherSignatureBallEffectTable;
};

TEST_F(TableTest, NilRowsAreCountedAndNeverFound) {
  GivenFile(chances, {0x93, Nil, 0x92, 1, 2, 0x94, 1, 3, 40, 0x91, 0});
  EXPECT_EQ(chances.Count(), 3);
  // Position 0 holds the nil row, and -1, 3 and 4 lie outside the three entries. Both kinds give
  // an empty row instead of failing.
  for (int position : {-1, 0, 3, 4}) EXPECT_FALSE(chances[position]) << position;
  // The nil row is passed over here, so two rows come back although Count() is 3.
  EXPECT_THAT(ChancesOf(chances.All()), ElementsAre(0, 40));

  // A file that is nil as a whole counts as an empty table and clears the rows loaded above.
  GivenFile(chances, {Nil});
  EXPECT_EQ(chances.Count(), 0);
  EXPECT_FALSE(chances.First());
}

TEST_F(TableTest, ARefusedFileLeavesTheOldRows) {
  GivenFile(chances, {0x91, 0x93, 1, 2, 3});
  // The level 200 is refused, and the message names its column. The row loaded before, with chance
  // 3, must still be there afterwards, so new rows may replace the old ones only once the whole
  // file has been read.
  EXPECT_THAT([&] { GivenFile(chances, {0x91, 0x92, 1, 0xcc, 200}); }, ThrowsMessage<Failure>(HasSubstr("PitcherLv")));
  EXPECT_THAT(ChancesOf(chances.All()), ElementsAre(3));
}

TEST_F(TableTest, SearchesKeepFileOrderAndCompareWholeNumbers) {
  using Chance = PitcherSignatureBallEffect;
  GivenTable("PitcherSignatureBallEffect",
             "Rarity,PitcherLv,EffectActiveProbability\n"
             "Major,2,10\n"
             "Minor,-1,20\n"
             "Major,1,30\n"
             "Major,2,5\n");
  // Columns and values come in pairs that must both match. Rows 0 and 3 are each Major with level
  // 2, and the earlier one wins.
  EXPECT_EQ(chances.First(&Chance::Rarity, Rarity::Major, &Chance::PitcherLv, 2), chances[0]);
  EXPECT_EQ(chances.First(&Chance::PitcherLv, -1), chances[1]);
  // In eight bits 255 and -1 look the same. The search must not narrow the number, or it would
  // find the Minor row.
  EXPECT_FALSE(chances.First(&Chance::PitcherLv, 255));
  EXPECT_THAT(ChancesOf(chances.All([](const Chance& row) { return row.PitcherLv < 2; })), ElementsAre(20, 30));
  // The first column sorts, the second filters: rarity 3 is Major, which drops the 20. Level 1
  // comes first, then the two rows of level 2 in file order, 10 before 5.
  EXPECT_THAT(ChancesOf(chances.SortedBy(&Chance::PitcherLv, &Chance::Rarity, 3)), ElementsAre(30, 10, 5));
  // Sorting works on the returned list and leaves the table in file order.
  EXPECT_THAT(ChancesOf(chances.All()), ElementsAre(10, 20, 30, 5));
}

TEST_F(TableTest, ATextGoesByItsKeyAndFallsBackToUnknown) {
  ExpectError("There is no text");
  SysMessageTable& texts = Tables().sysMessageTable;
  GivenFile(texts, {0x82, 96, 0x92, 7, 0xa1, 'a', 2, 0x92, 2, 0xa1, '?'});
  // The text is found under 96, its key in the file, although the row itself carries the number 7.
  EXPECT_EQ(TextOf(96), "a");
  // 7 is no key, so the text of id 2 is used.
  EXPECT_EQ(TextOf(7), "?");
  EXPECT_EQ(texts.Count(), 2);

  GivenFile(texts, {0x81, 96, 0x92, 96, 0xa1, 'a'});
  EXPECT_EQ(TextOf(96), "a");
  // This file has no text 2 to fall back on, which leaves an empty string.
  EXPECT_EQ(TextOf(7), "");
  // The key 96 appears twice, and a repeated key makes the whole load fail.
  EXPECT_THROW(GivenFile(texts, {0x82, 96, 0x90, 96, 0x90}), Failure);
}

TEST_F(TableTest, TuningNumbersAreReadByFamily) {
  GivenTable("GameModifierDefence", "Gmdefence,SingleValue\nCatchErrorDelayTime_Legend,-0.5\n");
  // A family lies in consecutive numbers, so adding 4 to the Normal member reaches Legend. An id
  // without a row reads as 0, as the next check shows.
  EXPECT_EQ(GameModifierDefenceHelper::GetFloat(GMDefence::CatchErrorDelayTime_Normal + 4), -0.5f);
  EXPECT_EQ(GameModifierDefenceHelper::GetFloat(GMDefence::CatchErrorDelayTime_Normal), 0);

  GivenTable("GameModifier", "Gmtype,SingleValue\nHittingBall_Flightplayspeed,0.03\n");
  // Comes after GivenTable, so that the flight speed is there to be taken as the frame time.
  Common::Init();
  EXPECT_EQ(Common::FlightFrameTime(), 0.03f);
}

// The unary plus turns an enum member into its number.
template <class Id>
static std::pair<int, int> CountAndEnd() {
  return {int(MembersOf<Id>().size()), +Id::End};
}

TEST(IdListsTest, AreWhole) {
  // Pairs compare by their first part, so the end counts only if there are exactly 4096 members.
  EXPECT_GE(CountAndEnd<SysMessageType>(), std::pair(4096, 601513));  // Screens add their own.
  // A count one above End fits numbers from 0 without a gap. GMPitching has 150 members but ends
  // at 168, so it has gaps.
  EXPECT_EQ(CountAndEnd<GMType>(), std::pair(64, 63));
  EXPECT_EQ(CountAndEnd<GMHit>(), std::pair(393, 392));
  EXPECT_EQ(CountAndEnd<GMPitching>(), std::pair(150, 168));
  EXPECT_EQ(CountAndEnd<GMAi>(), std::pair(160, 308));
  EXPECT_EQ(CountAndEnd<GMDefence>(), std::pair(188, 189));
  EXPECT_EQ(CountAndEnd<GMRunning>(), std::pair(69, 68));

  // Counts alone would miss a member that moved within its list, so a few numbers are pinned as
  // well.
  EXPECT_EQ(+GMHit::HeightDegree0overMin1_Legend, 324);
  EXPECT_EQ(+GMPitching::PitchingBallStatusRev, 93);
  EXPECT_EQ(+GMAi::AiStealProbability2_VeryHard, 206);
  EXPECT_EQ(+GMDefence::CatchErrorDelayTime_Legend, 127);

  const EnumNames& texts = NamesOf(SysMessageType{});
  EXPECT_EQ(texts.ValueOf("OpeningMission_Title1"), 10004);
  EXPECT_EQ(texts.ValueOf("SkillMissionType_34"), 500333);
  EXPECT_EQ(texts.ValueOf("SuperPass_Bebefit00"), 600025);
  // Names are matched by exact case, and a name that is not in the list gives an empty result.
  EXPECT_FALSE(texts.ValueOf("OpeningMission_title1"));
  EXPECT_FALSE(texts.ValueOf("SkillMissionType_33"));
}
