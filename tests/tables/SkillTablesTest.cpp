/*
 * Checks the look-ups, texts, slots and chances of the skill tables. Tests that need rows hand
 * them over as CSV with GivenTable and only then read through Tables(). An expected log line is
 * announced with ExpectError before the call that causes it. A rarity is written by name in the
 * rows but asked for by number, Major being 3.
 */
#include "core/settings/LanguageSettings.h"
#include "tables/cards/SkillOperationTables.h"
#include "tables/cards/SkillSlotTables.h"
#include "tables/cards/SkillTables.h"
#include "tests/support/GameTest.h"

using QuintaroTable::Skill;

class SkillTablesTest : public GameTest {
 protected:
  // Keeps the order of the list, so ElementsAre checks sorting as well as membership.
  static std::vector<int> IdsOf(const List<Row<Skill>>& skills) {
    std::vector<int> ids;
    for (const Row<Skill>& skill : skills) ids.push_back(skill->SkillId);
    return ids;
  }
};

TEST_F(SkillTablesTest, LevelsAndGradesComeInOrderAndALevelMustBeUnique) {
  GivenTable("Skill",
             "SkillId,SkillDrawGroupId,Level,SkillBasicId,Rarity,StarGrade\n"
             "1,7,3,4,Major,1\n"
             "2,7,2,4,Major,3\n"
             "3,7,1,4,Minor,1\n"
             "4,7,2,4,Major,2\n"
             "5,8,1,5,Major,1\n");
  const SkillTable& skills = Tables().skillTable;
  // Group 7 has the levels 3, 2, 1, 2 in file order. Sorted by level that gives ids 3, 2, 4, 1,
  // with the two skills of level 2 left in file order.
  EXPECT_THAT(IdsOf(skills.GetAllLvSkill(7)), ElementsAre(3, 2, 4, 1));
  // Basic id 4 and rarity Major, by star grade. Skill 3 shares the basic id but is Minor, so it is
  // left out.
  EXPECT_THAT(IdsOf(skills.GetAllGradeSkill(4, 3)), ElementsAre(1, 4, 2));
  EXPECT_EQ(skills.GetSkillData(7, 1)->SkillId, 3);

  // Rows 2 and 4 both hold level 2 of group 7. A duplicate gives an empty row and the same message
  // as a level that is absent, as in group 8 below.
  ExpectError("NotFount SkillData GropID:7,Lv:2");
  EXPECT_FALSE(skills.GetSkillData(7, 2));
  ExpectError("NotFount SkillData GropID:8,Lv:2");
  EXPECT_FALSE(skills.GetSkillData(8, 2));
}

TEST_F(SkillTablesTest, AnEffectIsShownInTheUnitsOfTheLanguage) {
  GivenTable("SkillEffect",
             "SkillEffectId,Value,UivalueKoJpTw,UivalueKoJpTwRound,UivalueUsEcdf,UivalueUsEcdfround,ValueUnitClassId\n"
             "1,99,12.34,1,3,2,SkUnit_PlusPercent\n");
  const auto effect = Tables().skillEffectTable.GetSkillEffect(1);
  // Before the language is switched, the value is 3 shown with 2 decimals. The 99 in Value appears
  // in neither text.
  EXPECT_EQ(SkillEffectTable::GetSkillEffectValueString(effect), "+3.00%");
  LanguageSettings::SetCurrent(Zez::Language::Korean);
  // The same row now gives 12.34 rounded to 1 decimal: the columns are chosen when the text is
  // made, not when the row is fetched.
  EXPECT_EQ(SkillEffectTable::GetSkillEffectValueString(effect), "+12.3%");
}

TEST_F(SkillTablesTest, AnUnknownSlotIsNothingForABatterAndPitchingForAPitcher) {
  using enum SetSlotEnumType;
  EXPECT_EQ(SkillBasicTable::GetSlotID(PlayerType::Batter, 1), SetSlot_Utility);
  EXPECT_EQ(SkillBasicTable::GetSlotID(PlayerType::Batter, 2), None);
  EXPECT_EQ(SkillBasicTable::GetSlotID(PlayerType::Pitcher, 1), SetSlot_BallControl);
  EXPECT_EQ(SkillBasicTable::GetSlotID(PlayerType::Pitcher, 2), SetSlot_Pitching);
}

TEST_F(SkillTablesTest, ASkillWithoutAnOpeningStaysClosed) {
  GivenTable("SkillOpenCountSet", "Rarity,SkillOpenCount,OpenUpgradeCount\nMajor,4,1\n");
  GivenTable("BatterSkillOpenCountSet", "GetClass,Rarity,OpenUpgradeCount,SkillOpenCount\n8,Major,1,4\n");
  EXPECT_EQ(Tables().skillOpenCountSetTable.GetOpenCount(3, 4), 1);
  // A missing row gives 127 and not 0, so the skill does not count as open from the start.
  EXPECT_EQ(Tables().skillOpenCountSetTable.GetOpenCount(3, 1), 127);
  EXPECT_TRUE(Tables().batterSkillOpenCountSetTable.GetData(8, 3, 4));
  // The last argument is matched against SkillOpenCount, which is 4. Asking for 1, the row's
  // OpenUpgradeCount, finds nothing.
  EXPECT_FALSE(Tables().batterSkillOpenCountSetTable.GetData(8, 3, 1));
}

TEST_F(SkillTablesTest, ChancesRoundToEvenAndTicketsAreCutOff) {
  GivenTable("SkillOperatePlayerSkill",
             "SkillOperationType,Rarity,StarGrade,Class,Value\n"
             "Draw,Major,1,0,12.5\n"
             "Draw,Major,2,0,13.5\n"
             "Equip,Major,0,4,100\n"
             "Change,Major,0,4,200\n"
             "Restore,Major,0,4,300\n"
             "ChangeTickets,Major,0,1,2.9\n"
             "ChangeTickets,Major,0,4,7\n");
  const auto& operations = Tables().skillOperatePlayerSkillTable;
  // 12.5 and 13.5 are both ties and go to the even neighbour, 12 and 14. Rounding up would give 13
  // for the first, cutting off 13 for the second.
  EXPECT_EQ(operations.SkillGetRate(3, 1), 12);
  EXPECT_EQ(operations.SkillGetRate(3, 2), 14);
  EXPECT_EQ(operations.SkillGetRate(3, 3), 0);
  EXPECT_EQ(operations.GetSkillEquipCost(3, 4)->Value, 100);
  EXPECT_EQ(operations.GetSkillChangeCost(3, 4)->Value, 200);
  EXPECT_EQ(operations.GetSkillRestoreCost(3, 4)->Value, 300);
  EXPECT_FALSE(operations.GetSkillEquipCost(3, 1));
  // The 2 comes from the row with 2.9, cut off where rounding would give 3. The 7 in the row of
  // class 4 is not what is returned.
  EXPECT_EQ(operations.GetSkillChangeTicketCount(3, 4), 2);
}
