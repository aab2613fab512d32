/*
 * Checks the texts made from enum values, time spans and ranks by way of the SysMessage table.
 * Where the choice of a row matters, the table is filled with texts equal to their ids, so an
 * expected string such as "703" names the row that was picked. Other tests give just the few rows
 * whose wording they check. A table has to be given before the helper is called.
 */
#include "core/RemainTime.h"
#include "core/settings/LanguageSettings.h"
#include "engine/base/Format.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tests/support/GameTest.h"

using namespace SysMessageTableHelper;

class SysMessageTableHelperTest : public GameTest {
 protected:
  // Every text is its own id, so that texts which read alike can be told apart.
  static void GivenNumbersAsTexts() {
    std::string source = "SysMessages,Message\n";
    // Both ends of a range are included, so the first pair gives 90 to 95. A value mapped to a new
    // id needs that id within one of these ranges.
    for (auto [first, last] : {std::pair{90, 95}, {700, 902}, {1351, 1363}, {15015, 15022}}) {
      for (int id = first; id <= last; ++id) source += Format("{0},{0}\n", id);
    }
    GivenTable("SysMessage", source);
  }

  // Value appears in no parameter, so the caller must name it, while Function is deduced. The
  // range may run past the enum's members, because each int is simply cast; that is how the
  // defaults get tested.
  template <class Value, class Function>
  static std::string TextsFor(int first, int last, Function textOf) {
    std::string texts;
    // The separator comes before each text but the first. It is a plain character pointer, so
    // textOf has to return a std::string for the + to join them.
    for (int value = first; value <= last; ++value) texts += (value == first ? "" : " ") + textOf(Value(value));
    return texts;
  }
};

TEST_F(SysMessageTableHelperTest, EveryValueHasItsTextAndStrangersADefault) {
  GivenNumbersAsTexts();
  // Eleven values: -1 and 9 lie outside and get the default 703, while 0 has a text of its own,
  // 902.
  EXPECT_EQ(TextsFor<DefencePosition>(-1, 9, GetDefencePositionPlayer), "703 902 706 707 709 708 710 711 712 713 703");
  EXPECT_EQ(TextsFor<DefencePosition>(0, 9, GetDefencePosition), "1363 1358 1351 1353 1352 1354 1355 1356 1357 703");
  // 10 to 12 lie between known positions and still get the default 703; 13 and 14 have the texts
  // 704 and 705.
  EXPECT_EQ(TextsFor<PositionType>(0, 15, GetCardPositionPlayer),
            "703 706 707 709 708 710 711 712 713 15022 703 703 703 704 705 703");
  EXPECT_EQ(TextsFor<E_CARDSORTPOSITION>(0, 10, GetCardDefence), "704 705 706 707 709 708 710 711 712 713 15022");
  // 10 and 11 share the text of 3, which is 721. The default 719 is also the text of 1.
  EXPECT_EQ(TextsFor<StatusType>(0, 12, GetStatName), "719 719 720 721 722 723 724 725 726 727 721 721 719");
  EXPECT_EQ(TextsFor<Rarity>(1, 5, GetRarity), "91 92 93 94 95");
  EXPECT_EQ(TextsFor<PitchingBallType>(0, 14, [](auto type) { return GetBallTypeName(type); }),
            "755 755 756 757 758 759 760 761 762 763 764 765 864 865 755");
  EXPECT_EQ(GetHandForm(ThrowHand::Left), "863");
  EXPECT_EQ(GetHandForm(ThrowHand::Left, HitterPosition::Left), "716");
  EXPECT_EQ(GetHandForm(ThrowHand::Right, HitterPosition::Right), "717");
  EXPECT_EQ(GetSkillTypeString(PlayerType::Batter, 1), "805");
  EXPECT_EQ(GetSkillTypeString(PlayerType::None, 0), "806");
}

TEST_F(SysMessageTableHelperTest, ABatterInTheRightBoxIsCalledLeftHanded) {
  // The hitter position is turned round in the text, Right giving "Bats L", while the throwing
  // hand is printed as it is.
  EXPECT_EQ(GetHandForm(ThrowHand::Right, HitterPosition::Right), "Bats L / Throws R");
  EXPECT_EQ(GetHandForm(ThrowHand::Left, HitterPosition::Right), "Bats L / Throws L");
  EXPECT_EQ(GetHandForm(ThrowHand::Right, HitterPosition::Left), "Bats R / Throws R");
  EXPECT_EQ(GetHandForm(ThrowHand::Left, HitterPosition::Left), "Bats R / Throws L");
}

TEST_F(SysMessageTableHelperTest, AClassIsNamedByItsRow) {
  GivenTable("SysMessage", "SysMessages,Message\n2,Unknown\n70,Rookie\n");
  GivenTable("Class", "ClassId,ClassNameId\n4,70\n");
  // The number goes through two tables: class 4 has ClassNameId 70, and message 70 is "Rookie".
  EXPECT_EQ(GetClass(4), "Rookie");
  // 70 is a message id but no class, so the answer is message 2 and not "Rookie".
  EXPECT_EQ(GetClass(70), "Unknown");
}

TEST_F(SysMessageTableHelperTest, AStyleWithoutATextIsLogged) {
  GivenNumbersAsTexts();
  EXPECT_EQ(GetBatterStatusType(18), "15018");
  EXPECT_EQ(GetPitcherStatusType(9), "882");
  // A style without a text is logged by its built-up name and still gets the default text 729. A
  // card position out of range, below, is logged too but gives an empty text.
  ExpectError("Enum Parse Fail Card_Batter_Type_19");
  EXPECT_EQ(GetBatterStatusType(19), "729");
  ExpectError("Invalid Defence -1");
  EXPECT_EQ(GetCardDefence(E_CARDSORTPOSITION(-1)), "");
}

TEST_F(SysMessageTableHelperTest, TimesShowTheirTwoLargestUnits) {
  GivenTable("SysMessage", "SysMessages,Message\n50,d\n51,h\n52,m\n53,s\n");
  // FromParts takes days, hours, minutes and seconds. Smaller units are cut off, not rounded:
  // 23:59:59 stays "23h 59m" and 45.9 seconds give 45. A second unit of zero is dropped, as in
  // "120d", but the remaining form keeps its seconds, so five minutes are "5m 00s" there and "5m"
  // in the brief one. The simple form names no units: "01:02" is one day and two hours here.
  const struct {
    TimeSpan span;
    const char *remaining, *brief, *simple;
  } cases[] = {
      {TimeSpan::FromParts(1, 2, 3, 4), "1d 02h", "1d 02h", "01:02"},
      {TimeSpan::FromParts(120, 0, 30, 0), "120d", "120d", "120:00"},
      {TimeSpan::FromParts(0, 23, 59, 59), "23h 59m", "23h 59m", "23:59"},
      {TimeSpan::FromParts(0, 2, 0, 9), "2h", "2h", "02:00"},
      {TimeSpan::FromParts(0, 0, 3, 4), "3m 04s", "3m 04s", "03:04"},
      {TimeSpan::FromParts(0, 0, 5, 0), "5m 00s", "5m", "05:00"},
      {TimeSpan::FromSeconds(45.9), "0m 45s", "45s", "00:45"},
      {TimeSpan::Zero(), "0m 00s", "0s", "00:00"},
  };
  for (const auto& [span, remaining, brief, simple] : cases) {
    EXPECT_EQ(GetRemainTimeStr(span), remaining);
    // No frame runs between making the RemainTime and reading it, so it must read like the span
    // itself.
    EXPECT_EQ(GetRemainTimeStr(New<RemainTime>(span)), remaining);
    EXPECT_EQ(GetShortTimeStr(span), brief);
    EXPECT_EQ(GetSimpleTimeStr(span), simple);
  }
  EXPECT_EQ(GetRemainTimeStr(Ref<RemainTime>()), "");
}

TEST_F(SysMessageTableHelperTest, RanksEndAsTheyAreSpoken) {
  GivenTable("SysMessage", "SysMessages,Message\n168,st\n169,nd\n170,rd\n171,th\n");
  // 0 is shown as a dash, and -1 as the bare ending without a number.
  EXPECT_EQ(TextsFor<int>(-1, 4, GetRanking), "th - 1st 2nd 3rd 4th");
  EXPECT_EQ(GetRanking(22), "22nd");
  // 112 ends in 2 but its last two digits are 12, so it takes "th", unlike 22.
  EXPECT_EQ(GetRanking(112), "112th");
  // Here the texts hold a place for the number, which is filled in instead of being put in front.
  // There is no row 169, so a rank ending in "nd" would find no text.
  GivenTable("SysMessage", "SysMessages,Message\n168,第{0}名\n170,第{0}名\n171,第{0}名\n");
  EXPECT_EQ(GetRanking(13), "第13名");
  // The number part runs up to and including the rank, and the label is what follows. Joined they
  // make the whole text again.
  EXPECT_EQ(GetRankingNumber(3) + "|" + GetRankingLabel(3), "第3|名");
}
