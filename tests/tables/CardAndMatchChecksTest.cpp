/*
 * Puts a string of slips into the tables, then runs the checker once and expects a complaint about
 * each. GivenSlip reads a table's CSV from the assets folder, edits it with a regular expression
 * and hands the text to GivenTable. The slips pile up, so all of them have to be in place before
 * Checker::RunAll.
 */
#include <fstream>
#include <regex>

#include "engine/base/Assets.h"
#include "tables/check/Checker.h"
#include "tests/support/GameTest.h"

class CardAndMatchChecksTest : public GameTest {
 protected:
  // The shipped rows, after a slip of the hand.
  static void GivenSlip(const std::string& table, const char* pattern, const char* replacement) {
    // A file that cannot be opened reads as empty text; nothing matches in it, and the assertion
    // below reports the table.
    std::ifstream file(Assets::Folder() + "/tables/" + table + ".csv");
    const std::string source(std::istreambuf_iterator<char>(file), {});
    const std::string changed = std::regex_replace(source, std::regex(pattern), replacement);
    // ASSERT_NE leaves this helper only, so the test goes on with the other slips.
    ASSERT_NE(changed, source) << table;
    GivenTable(table, changed);
  }
};

TEST_F(CardAndMatchChecksTest, RefusesWhatWouldStopAPlayOrEmptyAScreen) {
  GivenSlip("GameModifierRunning", "RunnerBasicSpeed_Legend,.*", "RunnerBasicSpeed_Legend,0");
  GivenSlip("GameModifierDefence", "DefenderCatch_JumpHeightMax,.*", "");
  GivenSlip("GameModifierHit", "HeightDegree0overMin1_Legend,.*", "HeightDegree0overMin1_Legend,2");
  GivenSlip("GameModifier", "HittingCheckMinZ,.*", "HittingCheckMinZ,-4");
  GivenSlip("GameModifierPitching", "BasicStep,.*", "BasicStep,300");
  // The newline ties the pattern to the start of a line, so a row 120,3 would stay. It goes with
  // the row and leaves no blank line behind.
  GivenSlip("ShiftStadium", "\n20,3,.*", "");
  // Every match is replaced, so the Slider rows 6, 106 and 206 go together.
  GivenSlip("PitchingBall", "\n[12]?0?6,Slider,.*", "");
  GivenSlip("BotBattingAngleX", "\nHard,0,.*", "");
  GivenSlip("SkillOpenCountSet", "\nLegend,6,.*", "");
  GivenSlip("Upgrade", "0.75,1", "0.6,0.9");
  // Card 100001 jumps from level 1 to 3, the gap that the last expectation names.
  GivenTable("Batter", "BatterId,BatterBasicId,BatterLv\n1,100001,1\n3,100001,3\n");

  const std::vector<std::string> complaints = Checker::RunAll();
  const std::pair<const char*, const char*> expected[] = {
      {"RunningTuning", "RunnerBasicSpeed_Legend is 0"},
      {"FieldingTuning", "DefenderCatch_JumpHeightMax has no row"},
      {"BattingTuning", "HeightDegree0overMin1_Legend is 2"},
      {"GeneralTuning", "HittingCheckMinZ is -4"},
      {"PitchingBallId 1)", "no room for a plain pitch"},
      {"StadiumBasicId 3)", "ShiftStadium has no row"},
      {"PitcherBasicId 200001", "pitch 6 is unknown"},
      {"Hard", "the slowest pitches have no band"},
      {"SkillsOfBatters", "the upgrade that opens a skill is 127"},
      {"Upgrades", "cost the player a clover"},
      {"BatterBasicId 100001", "there is no level 2"},
  };
  for (auto [place, complaint] : expected)
    EXPECT_THAT(complaints, Contains(AllOf(HasSubstr(place), HasSubstr(complaint))));
}
