#include "core/ui/UIManager.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Sprite.h"
#include "match/fielding/Fielder.h"
#include "match/hud/shifts/InGameShiftUI.h"
#include "match/hud/shifts/ShiftPosUI.h"
#include "model/cards/UserPlayerData.h"
#include "model/team/UserShiftData.h"
#include "tests/match/hud/HudTest.h"

namespace {

class ShiftsTest : public HudTest {
 protected:
  void EnterTheField() {
    Enter({.mySide = HomeAway::Home});
    RunSeconds(0.5f);
  }

  static Vec3 PlaceOf(DefencePosition part) { return InGame().GetDefenderObject(part)->position; }
  static int ArmBonusOf(DefencePosition part) { return Game().GetFielder(part)->ShiftStat[StatusType::Throwing]; }
};

TEST_F(ShiftsTest, ATapMovesTheSevenAndBooksTheBonusOfThatFormationAlone) {
  using enum DefencePosition;
  EnterTheField();
  EXPECT_EQ(Lights("inGameShiftUI", "On"), "10000");
  player.Tap("Shift1");
  EXPECT_FALSE(Shows("home/shiftChange/obj"));
  EXPECT_THAT(heard, testing::Contains("UI_Common_ButtonAll"));

  std::map<DefencePosition, Vec3> before;
  for (DefencePosition part : AllFielders) before[part] = PlaceOf(part);
  player.Tap("Shift2");
  RunSeconds(0.5f);
  for (DefencePosition part : AllFielders)
    EXPECT_EQ(before[part].z - PlaceOf(part).z > 2, !IsOfBattery(part)) << ToText(part);
  EXPECT_GT(ArmBonusOf(SS), 0);
  EXPECT_EQ(ArmBonusOf(CF), 0);
  EXPECT_EQ(Lights("inGameShiftUI", "On"), "01000");
  EXPECT_EQ(player.Texts("home/shiftChange"), std::vector<std::string>{"Play In"});
  EXPECT_EQ(player.Find<Sprite>("currentShift")->image, "Icon_ShiftForward");

  player.Tap("Shift5");
  RunSeconds(0.5f);
  EXPECT_EQ(ArmBonusOf(SS), 0);
  EXPECT_EQ(player.Find<Sprite>("home/shiftChange/Field")->image, "Icon_ShiftRight");
  RunSeconds(1.6f);
  EXPECT_FALSE(Shows("home/shiftChange/obj"));
}

TEST_F(ShiftsTest, ThePlayBeginsFromTheFormationAndTheNextBatterMeetsTheStandardOne) {
  EnterTheField();
  const Vec3 standard = PlaceOf(DefencePosition::CF);
  player.Tap("Shift3");
  const Vec3 deep = PlaceOf(DefencePosition::CF);
  Stage::BatBall(105, -5, 26);
  EXPECT_FALSE(Shows("inGameShiftUI"));
  Stage::RunUntil("the play", [] { return InGame().m_state == State::DefenseView; });
  EXPECT_NEAR(Fielders()[DefencePosition::CF].startPos.z, deep.z, 0.01f);

  Stage::RunToNextTurn();
  EXPECT_NEAR(PlaceOf(DefencePosition::CF).z, standard.z, 0.01f);
  EXPECT_EQ(Lights("inGameShiftUI", "On"), "10000");
}

TEST_F(ShiftsTest, AFormationOutlastsAStrikeButNotAStrikeOut) {
  Enter();
  EXPECT_FALSE(Shows("inGameShiftUI"));
  const Vec3 standard = PlaceOf(DefencePosition::CF);
  Hud().inGameShiftUI->ChangeFormation(3);
  TakePitches("ss");
  EXPECT_GT(PlaceOf(DefencePosition::CF).z, standard.z + 2);
  TakePitches("s");
  EXPECT_NEAR(PlaceOf(DefencePosition::CF).z, standard.z, 0.01f);
}

TEST_F(ShiftsTest, AnEmptySlotTakesNoIconAndTheOpeningMissionsHaveNone) {
  Enter({.mySide = HomeAway::Home,
         .prepare = [](BattleTeamData& mine, BattleTeamData&) { mine.equipShiftList[2]->basicId = 0; }});
  EXPECT_EQ(Join(player.Texts("inGameShiftUI"), ", "), "Standard, Play Deep, Shift Left, Shift Right");
  Game().GameMode = GameMode::Opening;
  Hud().ShiftShow(true);
  EXPECT_FALSE(Shows("inGameShiftUI"));
}

TEST_F(ShiftsTest, AnEntryOfTheLobbyNamesItsFormationAndTellsOfATap) {
  const auto layout = Template::Parse(R"(<ShiftPosUI is="button" size="200" click="OnClickShift">
    <label name="formationName"/>
  </ShiftPosUI>)");
  const Ref<ShiftPosUI> entry = Make<ShiftPosUI>(layout, UI().defaultTrans);
  entry->Setting(3);
  player.TapText("Play Deep");
  int tapped = 0;
  entry->Setting(20, {entry.Get(), [&](int id) { tapped = id; }});
  player.TapText("Shift Left");
  EXPECT_EQ(tapped, 20);
}

}  // namespace
