/*
 * Packs small CSV texts into a table made for the purpose and checks what is accepted, what is
 * refused and where each refusal points. Pack() loads whatever came through and returns the
 * refusals, so a test can look at both. The later tests pack a whole folder and run the checker
 * over loaded tables.
 */
#include "engine/base/Files.h"
#include "engine/base/Records.h"
#include "tables/check/Checker.h"
#include "tests/support/GameTest.h"

namespace {

// Has a field for each kind of cell under test: whole numbers of three widths, a fraction, a yes
// or no, a text and a decimal. Rarity is eight bits wide, which is why 200 does not fit.
struct Snack {
  int32_t Id{};
  int8_t Rarity{};
  int16_t Kind{};
  int32_t NameId{};
  float Weight{};
  bool Hot{};
  Text Slogan;
  Decimal Price;
  FIELDS(Id, Rarity, Kind, NameId, Weight, Hot, Slogan, Price)
};

}  // namespace

class PackerTest : public GameTest {
 protected:
  PackerTest() { snacks.Describe<Snack>("Snack"); }

  // Of the rows that are found by their key, in file order.
  std::vector<int> Ids() const {
    std::vector<int> ids;
    for (const Row<Snack>& snack : snacks.All()) ids.push_back(snacks[snack->Id]->Id);
    return ids;
  }

  std::vector<std::string> Pack(std::string_view source) {
    Packer packer(Settings::Get("tableKey"));
    // Loaded in spite of refusals, since a bad row must not take its neighbours with it.
    snacks.LoadFrom(packer.PackText(snacks, source));
    return packer.refusals;
  }

  DictionaryDataBase<Snack, int32_t> snacks;
};

TEST_F(PackerTest, ReadsWhatPeopleWrite) {
  // The text opens with a byte order mark and a comment whose quote is never closed. Columns come
  // in another order than the fields, #Why is skipped, and Kind:ItemType says whose names the
  // cells use. Line ends are mixed, and the last row stops early.
  EXPECT_THAT(Pack("\xEF\xBB\xBF# Sold in the stands, \"hot\n"
                   "Slogan,Id,Rarity,Kind:ItemType,#Why,NameId,Weight,Hot,Price\r\n"
                   "\"Big, \"\"red\"\"\\nand hot\",7, Legend ,Gem,because,Common_Yes,0.25,true,4.90\r\n"
                   "\n"
                   ",3\n"),
              ElementsAre());
  EXPECT_THAT(Ids(), ElementsAre(7, 3));
  // Names have become numbers: Legend is 5, Gem 2 and Common_Yes 8. The written \n is a real line
  // break now, and 4.90 is 490 units with two decimals.
  const Snack first{7, 5, 2, 8, 0.25f, true, "Big, \"red\"\nand hot", Decimal::FromUnits(490, 2)};
  EXPECT_EQ(Print(*snacks[7]), Print(first));
  EXPECT_EQ(Print(*snacks[3]), Print(Snack{.Id = 3, .Slogan = ""}));
}

TEST_F(PackerTest, NamesThePlaceOfWhatItRefusesAndPacksTheRest) {
  const std::pair<const char*, const char*> cases[] = {
      {"2,200", "Snack.csv:4, Rarity: 200 does not fit"},
      {"2,Common_Yes", "Snack.csv:4, Rarity: \"Common_Yes\""},
      {"2.5", "Snack.csv:4, Id: \"2.5\""},
      {"2,1,heavy", "Snack.csv:4, Weight: \"heavy\""},
      {"2,1,1,1", "Snack.csv:4, Hot: \"1\""},
      {"1", "Snack.csv:4, Id: 1 is taken at Snack.csv:3"},
      {"2,1,1,true,extra", "Snack.csv:4: 5 cells"},
      {"\"2", "Snack.csv:4: a quote"},
      {"2,\xFF", "Snack.csv:4: the line is not UTF-8"},
  };
  for (auto [line, refusal] : cases) {
    EXPECT_THAT(Pack(Format("Id,Rarity,Weight,Hot\n# A comment\n1\n{0}\n3\n", line)), ElementsAre(StartsWith(refusal)));
    EXPECT_THAT(Ids(), ElementsAre(1, 3));
  }
  EXPECT_THAT(Pack("Id,Colour,Id,Kind:Flavour\n1,2,3,4\n"),
              ElementsAre(StartsWith("Snack.csv:1, Colour"), StartsWith("Snack.csv:1, Id"),
                          StartsWith("Snack.csv:1, Kind:Flavour")));
}

TEST_F(PackerTest, RefusesMissingAndStrangeFilesAndBrokenTexts) {
  ScratchFolder folder;
  Files::Write(folder.path + "/Constants.csv", {});
  Files::Write(folder.path + "/SysMessage/A.csv",
               AsBytes("Id,English,Spanish\n1,{0} of {1:n0},{1} de {0}\n2,{0},{1}\n"));
  Files::Write(folder.path + "/SysMessage/B.csv", AsBytes("Id,English\nCommon_KXTitle,Again\n3,\n"));
  Packer packer("");
  // The folder lacks nearly every table, yet the number of packed files does not shrink.
  EXPECT_EQ(packer.PackFolder(folder.path).size(), 160u);
  for (const char* refusal : {"Constants.csv: there is no such table", "Constant.csv: the file is missing",
                              "SysMessage/A.csv:3, Spanish", "SysMessage/B.csv:2, Id", "SysMessage/B.csv:3, English"}) {
    EXPECT_THAT(packer.refusals, Contains(StartsWith(refusal)));
  }
  EXPECT_THAT(packer.refusals, Not(Contains(StartsWith("SysMessage/A.csv:2"))));
}

TEST_F(PackerTest, TheCheckerNamesWhatWouldBreakTheGame) {
  // One slip brings two complaints: the name in row 2 belongs to no constant, and the rating
  // weights no longer add up to one.
  GivenTable("Constant", "ConstantName,Value\nOvrPowerRatio,0.9\nOvrPowerRation,0.1\n");
  GivenTable("PitcherSignatureBallEffect", "Rarity,PitcherLv,EffectActiveProbability\nNormal,1,5\nNormal,1,5\n");
  const std::vector<std::string> complaints = Checker::RunAll();
  EXPECT_THAT(complaints, Contains(AllOf(HasSubstr("Constant row 2"), HasSubstr("OvrPowerRation"))));
  EXPECT_THAT(complaints, Contains(StartsWith("RatingWeightsAddUpToOne")));
  EXPECT_THAT(complaints, Contains(AllOf(HasSubstr("PitcherSignatureBallEffect row 2"), HasSubstr("repeats"))));
  // There is no row for level 2, and the chance of a missing row reads as 0.
  EXPECT_THAT(complaints, Contains(HasSubstr("Normal at level 2: the chance is 0, outside 1 to 100")));
}
