#include "core/widgets/numbers/NumberUI.h"
#include "engine/widgets/Sprite.h"
#include "engine/world/Animator.h"
#include "match/hud/score/GameInfo.h"
#include "tests/match/hud/HudTest.h"

namespace {

using ScoreboardTest = HudTest;

TEST_F(ScoreboardTest, ItShowsTheCountTheBasesAndTheHalf) {
  Enter({.first = true, .second = true, .outs = 1});
  Count().m_ballCount = 3;
  Count().m_strikeCount = 2;
  Hud().SetInfo();
  EXPECT_EQ(Lights("GameInfo", "balls"), "111");
  EXPECT_EQ(Lights("GameInfo", "strikes"), "11");
  EXPECT_EQ(Lights("GameInfo", "outs"), "10");
  EXPECT_EQ(Lights("GameInfo", "runners"), "110");

  const std::pair<int, const char*> innings[] = {{0, "1st"}, {3, "2nd"}, {4, "3rd"}, {16, "9th"}, {21, "11th"}};
  for (const auto& [half, text] : innings) {
    Count().m_rotationCount = half;
    Hud().score->SetInfo();
    EXPECT_EQ(Reads("GameInfo/inning"), text);
    EXPECT_EQ(Shows("GameInfo/bottomHalf"), half % 2 == 1);
    EXPECT_EQ(Lights("GameInfo", "iconAttack"), half % 2 ? "01" : "10");
  }
}

TEST_F(ScoreboardTest, RunsStopAtTheLimitAndTurnGold) {
  Enter();
  Game().AddScore(Game().MAX_SCORE - 1);
  Hud().SetInfo();
  EXPECT_EQ(Reads("GameInfo/away/score"), "6");
  Game().AddScore(3);
  Hud().SetInfo();
  EXPECT_EQ(Reads("GameInfo/away/score"), "[FFB837]7[-]");
  EXPECT_EQ(Reads("GameInfo/home/score"), "0");
}

TEST_F(ScoreboardTest, OnlyTheOpponentOfARealTimeMatchGetsAConnectionMark) {
  using E_CONNECT = GameManager::E_CONNECT;
  Enter({.mySide = HomeAway::Home});
  Game().SetConnectState(E_CONNECT::UNSTABLE);
  EXPECT_EQ(Lights("GameInfo", "unstableObj"), "00");

  Game().GameMode = GameMode::PVP;
  Game().SetConnectState(E_CONNECT::UNSTABLE);
  EXPECT_EQ(Lights("GameInfo", "unstableObj"), "10");

  Hud().ScoreShow(false);
  Game().SetConnectState(E_CONNECT::DISCONNECT);
  Hud().ScoreShow(true);
  EXPECT_EQ(Lights("GameInfo", "unstableObj"), "00");
  EXPECT_EQ(Lights("GameInfo", "disconnectObj"), "10");
}

TEST_F(ScoreboardTest, AClubMatchNamesTheClubsOverTheirPlayers) {
  Enter();
  EXPECT_EQ(Reads("GameInfo/home/userName"), "CPU");
  EXPECT_FALSE(Shows("GameInfo/home/ClubUserName"));
  EXPECT_EQ(Lights("GameInfo", "me"), "10");

  Game().GameMode = GameMode::PVP;
  Game().PvPMode = E_PVPMODE::CLUB;
  Game().GetHomeTeam()->clubName = "Night Owls";
  Hud().score->Init();
  Hud().ScoreShow(true);
  EXPECT_THAT(player.Texts("GameInfo/home"), testing::UnorderedElementsAre("Night Owls", "CPU", "0"));
}

TEST_F(ScoreboardTest, TheFormationsIconGoesBackWithANewBatter) {
  Enter();
  Game().GetDefenceTeam()->SetShift(20);
  Hud().SetInfo();
  EXPECT_EQ(player.Find<Sprite>("currentShift")->image, "Icon_ShiftLeft");
  Game().AddBatterIdx();
  EXPECT_EQ(player.Find<Sprite>("currentShift")->image, "Icon_ShiftNormal");
}

TEST_F(ScoreboardTest, ThePopupJumpsForTheSideThatScoredAndALaterOneProlongsIt) {
  Enter();
  Game().AddScore(Game().MAX_SCORE - 1);
  DefenceHud().ShowScore(5, 0, 1);
  EXPECT_TRUE(player.Find<Animator>("ScoreUI/away/scoreAnim")->IsIn("GetScoreHome"));
  EXPECT_FALSE(player.Find<Animator>("ScoreUI/home/scoreAnim")->IsIn("GetScoreHome"));
  EXPECT_EQ(player.Find<NumberUI>("ScoreUI/away/runs")->strValue, "6");
  EXPECT_EQ(Lights("ScoreUI", "limitMark"), "00");
  EXPECT_THAT(heard, Contains("07_effect_score"));

  RunSeconds(1.2f);
  Game().AddScore(1);
  DefenceHud().ShowScore(6, 0, 1);
  EXPECT_EQ(Lights("ScoreUI", "runs"), "01");
  EXPECT_EQ(Lights("ScoreUI", "runsAtLimit"), "10");
  EXPECT_EQ(Lights("ScoreUI", "limitMark"), "10");
  RunSeconds(1.4f);
  EXPECT_TRUE(DefenceHud().IsScoreShown());
  RunSeconds(0.2f);
  EXPECT_FALSE(DefenceHud().IsScoreShown());
}

TEST_F(ScoreboardTest, BetweenTheHalvesThePopupIsQuiet) {
  Enter();
  Game().AddScore(2);
  DefenceHud().AttackRotationUI();
  EXPECT_TRUE(DefenceHud().IsScoreShown());
  EXPECT_FALSE(player.Find<Animator>("ScoreUI/away/scoreAnim")->IsIn("GetScoreHome"));
  EXPECT_THAT(heard, Not(Contains("07_effect_score")));
}

}  // namespace
