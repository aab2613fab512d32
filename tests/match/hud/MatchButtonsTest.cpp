#include "core/ui/DefaultPopupUI.h"
#include "match/batting/BtnHit.h"
#include "match/hud/buttons/StolenBase.h"
#include "match/pitch/BtnPitcher.h"
#include "match/play/DefenceManager.h"
#include "match/rules/SingleModeRule.h"
#include "model/baseball/Bases.h"
#include "tables/SysMessageTable.h"
#include "tests/match/hud/HudTest.h"

namespace {

using MatchButtonsTest = HudTest;

TEST_F(MatchButtonsTest, ATapSendsThatRunnerUnlessTheComputerPlays) {
  Enter({.second = true});
  EXPECT_EQ(Lights("StolenBases", "btn"), "010");
  InGame().UserAutoClk = Game().IsUserAutoPlay = true;
  player.Tap("StolenBases/btn");
  EXPECT_FALSE(Defence().CheckBaseSteal(SecondBase));

  player.Tap("autoBtn");
  player.Tap("StolenBases/btn");
  EXPECT_TRUE(Defence().CheckBaseSteal(SecondBase));
  EXPECT_EQ(Lights("StolenBases", "btnOn"), "010");
}

TEST_F(MatchButtonsTest, InTheFieldATapThrowsOver) {
  Enter({.mySide = HomeAway::Home, .first = true});
  Stage::RunUntil("the buttons", [] { return Hud().stolenBase->IsLive(); });
  player.Tap("StolenBases/btn");
  Stage::RunUntil("the throw", [] { return InGame().m_state == State::DefenseView; });
  EXPECT_EQ(Defence().m_status, DefenceManager::Status::PickOff);
  RunFrames(2);
  EXPECT_EQ(Lights("RunnerScreen", "runnerObj"), "1000");
}

TEST_F(MatchButtonsTest, ACoOpRuleLocksStealsInBothHalvesButBarsNoPickOff) {
  for (HomeAway mySide : BothSides) {
    Enter({.mySide = mySide, .first = true});
    Stage::RunUntil("the buttons", [] { return Hud().stolenBase->IsLive(); });
    EXPECT_FALSE(Shows("StolenBases/clubLock"));
    Game().GameMode = GameMode::ClubCooperation;
    Game().clubCooperationInGame.noRule = {ClubCooperationNoRule::StolenBase};
    Hud().stolenBase->SetInfo();
    EXPECT_TRUE(Shows("StolenBases/clubLock"));
    player.Tap("StolenBases/btn");
    EXPECT_FALSE(Defence().CheckBaseSteal(FirstBase));
    EXPECT_EQ(Defence().m_status == DefenceManager::Status::PickOff, mySide == HomeAway::Home);
  }
}

TEST_F(MatchButtonsTest, AutoPlayBeginsWithTheNextPitchAndTakesTheControlsAway) {
  Enter();
  player.Tap("autoBtn");
  EXPECT_TRUE(Shows("autoBtn/onObj"));
  EXPECT_FALSE(Shows("autoBtn/activeObj"));
  Stage::RunUntil("the pitch", [] { return bool(ThePitch().ballData); });
  EXPECT_TRUE(Shows("autoBtn/activeObj"));
  EXPECT_FALSE(Hud().btnHit->object->IsActive());
  Hud().BtnPitcherShow(true);
  EXPECT_FALSE(Hud().btnPitcher->object->IsActive());
}

struct PausedRule : SingleModeRule {
  void AskToGiveUp() override { ++timesAsked; }
  int timesAsked = 0;
};

TEST_F(MatchButtonsTest, TheModeIsAskedToPauseOnATapTheBackKeyAndAReturnButNotBehindAPopup) {
  const auto comeBack = [] {
    App::Current().SetPaused(true);
    App::Current().SetPaused(false);
  };
  const auto rule = New<PausedRule>();
  const auto offers = [this, rule](const std::function<void()>& act) {
    act();
    RunSeconds(0.3f);
    return std::exchange(rule->timesAsked, 0) == 1;
  };
  const auto back = [this] { player.Back(); };
  Enter();
  InGame().Rule = rule;
  EXPECT_FALSE(offers(back)) << "while the button is hidden";
  EXPECT_FALSE(offers(comeBack)) << "while the button is hidden";

  DefenceHud().SetPauseEnable(true);
  EXPECT_TRUE(offers([this] { player.Tap("pauseBtn"); }));
  EXPECT_TRUE(offers(back));
  EXPECT_TRUE(offers(comeBack));

  CreateDefaultPopup({.text = "Wait"});
  EXPECT_FALSE(offers(comeBack));
  EXPECT_FALSE(offers(back));
}

TEST_F(MatchButtonsTest, TheOpeningMissionsHaveNoScoreboardStealsCountOrAutoPlay) {
  Enter({.first = true});
  Hud().TootaHide();
  Game().GameMode = GameMode::Opening;
  Count().m_ballCount = 1;
  Hud().ScoreShow(true);
  Hud().StolenBaseShow(true);
  DefenceHud().SetAutoEnable(true);
  DefenceHud().ActiveBallCountBuffUI();
  for (const char* widget : {"GameInfo", "StolenBases", "autoBtn", "ballBuffUI"}) EXPECT_FALSE(Shows(widget)) << widget;
}

}  // namespace
