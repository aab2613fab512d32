#include "engine/base/Format.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "samples/match/hud/SkilledCards.h"
#include "tables/SysMessageTable.h"
#include "tables/cards/SkillTables.h"
#include "tests/match/hud/HudTest.h"

namespace {

class PlayerPanelsTest : public HudTest {
 protected:
  // The match stands still once the panels are in.
  void EnterSkilled(HomeAway mySide) {
    Enter({.mySide = mySide, .prepare = [](BattleTeamData& mine, BattleTeamData&) { TeachSkills(mine); }});
    RunSeconds(0.4f);
    app.clock.timeScale = 0;
  }

  Ref<SceneObject> SkillButton(int slot) const {
    return player.Find("BatterInfo/skillUIObj")->Child(slot)->FindBelow("skillObj");
  }
};

TEST_F(PlayerPanelsTest, TheyNameTheTwoAtThePlateAndLeaveBeforeThePitch) {
  EnterSkilled(HomeAway::Away);
  EXPECT_EQ(Reads("BatterInfo/nameLb"), Game().GetNowHitter()->name());
  EXPECT_EQ(Reads("BatterInfo/positionLb"), std::to_string(Game().GetNowHitterIndex() + 1));
  EXPECT_EQ(Reads("PitcherInfo/nameLb"), Game().GetNowPitcher()->name());
  EXPECT_TRUE(Shows("BatterInfo/meObj"));
  EXPECT_FALSE(Shows("PitcherInfo/meObj"));
  EXPECT_FALSE(Shows("PitcherInfo/skillUIObj"));

  app.clock.timeScale = 1;
  Stage::RunUntil("the pitch", [] { return bool(ThePitch().ballData); });
  RunSeconds(0.3f);
  EXPECT_FALSE(Shows("BatterInfo/nameLb"));
  EXPECT_FALSE(Shows("PitcherInfo/nameLb"));
}

TEST_F(PlayerPanelsTest, OneDetailIsOpenAtATime) {
  EnterSkilled(HomeAway::Away);
  player.Tap(SkillButton(0));
  EXPECT_EQ(Lights("BatterInfo", "skillInfoObj"), "10");
  player.Tap(SkillButton(1));
  EXPECT_EQ(Lights("BatterInfo", "skillInfoObj"), "01");
  EXPECT_TRUE(player.Sees(TextOf(Game().GetNowHitter()->GetActiveSkillFromSlot(1)->SkillNameId)));
  player.Tap(SkillButton(1));
  EXPECT_EQ(Lights("BatterInfo", "skillInfoObj"), "00");

  player.Tap(SkillButton(0));
  player.Tap("BatterInfo/abilityObj");
  EXPECT_EQ(Lights("BatterInfo", "skillInfoObj"), "00");
  player.Tap("BatterInfo/missionInfoObj");
  EXPECT_FALSE(Shows("BatterInfo/missionInfoObj"));
}

TEST_F(PlayerPanelsTest, AnAbilityAtItsTopHasNoMissionToTell) {
  EnterSkilled(HomeAway::Away);
  UserBatterData& batter = *Game().GetNowHitter();
  while (const auto next = batter.GetNextUniqueSkill()) batter.uniqueSkillID = next->SkillId;
  player.Tap("BatterInfo/abilityObj");
  EXPECT_FALSE(Shows("BatterInfo/missionInfoObj"));
}

TEST_F(PlayerPanelsTest, ThreePitchesLeftAreAWarningWhileSomebodyCanTakeOver) {
  EnterSkilled(HomeAway::Home);
  const int most = Game().GetNowPitcher()->GetBallCountMax();
  auto leave = [](int pitches) {
    Game().GetNowPitcher()->pitchAbleCount = pitches;
    Hud().InfoSetUpdate();
    Hud().PitchingCountShow(false);
    Hud().PitchingCountShow(true);
  };
  leave(4);
  EXPECT_EQ(Reads("ballCount"), Format("4/{0}", most));
  EXPECT_FALSE(Shows("pitchingCountUI"));
  leave(3);
  EXPECT_EQ(Reads("ballCount"), Format("[ff0000]3[-] / {0}", most));
  EXPECT_THAT(player.Texts("pitchingCountUI"), Contains("3"));

  for (int order = 0; order < 3; ++order) Game().GetMyTeam()->CurrentRelayPitcherFromOrder(order)->pitchAbleCount = 0;
  leave(3);
  EXPECT_FALSE(Shows("pitchingCountUI"));
}

TEST_F(PlayerPanelsTest, ALessonsBannerCountsWhatTheBatterHasDone) {
  UserData& user = *UserData::Instance();
  user.LocalUserDataSet();
  user.myLessonData = New<MyLessonData>(New<Zez::LessonData>());
  user.myLessonData->data->SelectedBatterBasicId = user.team->GetHitterData(0)->basicId;
  user.myLessonData->PlayRecordInit();
  user.myLessonData->playRecord->XpGetCount[Zez::LessonXpGetType::HR]->Count = 2;
  Enter({.mode = GameMode::Lesson});
  EXPECT_FALSE(Shows("ballCountUIObj"));
  Hud().BatterEnterShow(true);
  RunSeconds(0.5f);
  EXPECT_THAT(player.Texts("batterLesson"), IsSupersetOf({"x0", "x0", "x0", "x2", "x0", "x0"}));
}

}  // namespace
