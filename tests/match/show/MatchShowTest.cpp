#include "app/scenes/ControllerManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/render/Camera.h"
#include "match/cameras/MainCamera.h"
#include "match/hud/DefenceUI.h"
#include "match/show/HomeAwayVS.h"
#include "match/show/PlayBall.h"
#include "match/show/RunnerStateCameraUI.h"
#include "match/show/TeamPreviewEnd.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "model/team/BattleTeamData.h"
#include "samples/match/Onlooker.h"
#include "tests/support/MatchSkills.h"
#include "tests/support/MatchTest.h"

namespace {

class MatchShowTest : public MatchTest {
 protected:
  bool Shows(std::string_view path) const { return player.Find(path)->IsShown(); }
  std::string TextAt(std::string_view path) const { return player.Find<Label>(path)->text; }
  int FiguresOnShow() const {
    int count = 0;
    for (const Ref<SceneObject>& root : app.hierarchy->roots) {
      if (const Ref<SceneObject> stand = root->Find("ModelParent")) count += stand->ChildCount();
    }
    return count;
  }
};

TEST_F(MatchShowTest, TheOpeningLeadsFromTheIntroByWayOfTheRunnersToThePlate) {
  Stage::EnterMatch({.first = true, .third = true});
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("CPU"));
  EXPECT_EQ(FiguresOnShow(), 2);
  EXPECT_TRUE(Shows("homeawayVS/away/me"));
  EXPECT_FALSE(Shows("homeawayVS/home/me"));
  EXPECT_TRUE(Shows("homeawayVS/runner3B"));
  EXPECT_FALSE(Shows("homeawayVS/runner2B"));

  Stage::RunUntil("the runners", [] { return InGame().m_state == State::RunnerView; });
  RunSeconds(2.4f);
  EXPECT_EQ(FiguresOnShow(), 0);
  EXPECT_FALSE(Cameras().mainCamera->IsLive());
  EXPECT_TRUE(InGame().runnerCamera->IsShown());
  EXPECT_FALSE(Shows("teampreviewEnd"));

  RunSeconds(0.7f);
  EXPECT_TRUE(Shows("teampreviewEnd/defaultLogo"));
  EXPECT_TRUE(Cameras().mainCamera->IsLive());
  EXPECT_FALSE(InGame().runnerCamera->IsShown());
  EXPECT_EQ(InGame().m_state, State::RunnerView);

  RunSeconds(2);
  EXPECT_EQ(InGame().m_state, State::BatterView);
  EXPECT_TRUE(Shows("playball"));
  EXPECT_FALSE(Shows("teampreviewEnd"));
  RunSeconds(2.7f);
  EXPECT_FALSE(Shows("playball"));
}

TEST_F(MatchShowTest, LaterHalvesStartWithoutThePlayBallBanner) {
  Enter();
  for (HomeAway side : BothSides) {
    InGame().SetState(State::None);
    DefenceHud().teampreviewEnd->Setting(side);
    RunSeconds(2.4f);
    EXPECT_EQ(InGame().m_state, State::BatterView);
    EXPECT_FALSE(Shows("playball"));
    Stage::RunToNextTurn();
  }
}

TEST_F(MatchShowTest, InADrillTheFieldingSideSendsItsPitcher) {
  Stage::EnterMatch();
  Game().GameMode = GameMode::STMode;
  Game().m_data.m_currentBatterIndex[HomeAway::Away] = 4;
  DefenceHud().homeawayVS->Setting();
  EXPECT_EQ(TextAt("homeawayVS/home/hitNum"), "P");
  EXPECT_EQ(TextAt("homeawayVS/home/hitterName"), Game().GetNowPitcher()->name());
  EXPECT_EQ(TextAt("homeawayVS/away/hitNum"), "5");
  EXPECT_EQ(TextAt("homeawayVS/away/hitterName"), Game().GetNowHitter()->name());
  EXPECT_EQ(TextAt("homeawayVS/home/playerType"), "Pitcher");
  EXPECT_EQ(TextAt("homeawayVS/away/playerType"), "Hitter");
}

TEST_F(MatchShowTest, ABaseShowsItsRunnerWithHisLastRunningSkill) {
  constexpr int LightFeet = 123, GreenLight = 125, OfABatter = 101;
  Stage::EnterMatch();
  const Ref<UserBatterData> runner = Game().GetAttackTeam()->GetHitterData(Game().Runner2 = 4);
  runner->playerSkillList = {SkillOfKind(LightFeet), SkillOfKind(GreenLight), SkillOfKind(OfABatter)};
  DefenceHud().runnerStateCamera->QuickStart();
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("Green Light"));
  EXPECT_EQ(TextAt("runnerStateCamera/runner2B/hitNum"), "5");
  EXPECT_EQ(TextAt("runnerStateCamera/runner2B/runnerName"), runner->name());
  EXPECT_TRUE(Shows("runnerStateCamera/runner1B/noRunner"));
  EXPECT_FALSE(Shows("runnerStateCamera/runner3B/charInfo"));
}

TEST_F(MatchShowTest, TheResultGivesItsVerdictAndLeadsToTheLobby) {
  struct Case {
    HomeAway winner;
    bool isAllLose;
    const char* verdict;
  };
  for (const Case& end : {Case{HomeAway::Away, false, "Victory"}, Case{HomeAway::Home, false, "Defeat"},
                          Case{HomeAway::None, false, "Tie"}, Case{HomeAway::Away, true, "Defeat"}}) {
    Enter();
    Onlooker::Attend()->excuses = true;
    Game().AddScore(9);
    Count().m_winHomeAway = end.winner;
    Count().IsAllLose = end.isAllLose;
    InGame().SetState(State::GameResult);
    RunSeconds(1.5f);
    EXPECT_EQ(player.Texts("anim/Verdict"), std::vector<std::string>{end.verdict});
    EXPECT_EQ(player.Find<NumberUI>("anim2/away/scoreMax")->strValue, "7");
    EXPECT_FALSE(Shows("anim2/away/score"));
    EXPECT_FALSE(Shows("anim2/home/scoreMax"));
  }
  RunSeconds(2.4f);
  EXPECT_EQ(ControllerManager::Instance()->reserveState, GameState::InGame);
  RunSeconds(0.2f);
  EXPECT_EQ(ControllerManager::Instance()->reserveState, GameState::Lobby);
}

}  // namespace
