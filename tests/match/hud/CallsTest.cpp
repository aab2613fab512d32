#include "core/settings/LanguageSettings.h"
#include "core/ui/Open.h"
#include "match/batting/SwingModel.h"
#include "match/field/Ball.h"
#include "match/hud/calls/InGameAlertUI.h"
#include "match/pitch/PitchingBallControl.h"
#include "match/play/DefenceManager.h"
#include "model/cards/UserBatterData.h"
#include "tests/match/hud/HudTest.h"

namespace {

using CallsTest = HudTest;

TEST_F(CallsTest, APitchIsCalledAndTheThirdStrikeHasItsOwnVoice) {
  Enter();
  struct Case {
    PitchingResultType result;
    int strikes;
    const char *shown, *voice;
  };
  for (const Case& call : {Case{PitchingResultType::Strike, 2, "strike", "07_SFX_Strike"},
                           Case{PitchingResultType::Strike, 3, "strike", "07_SFX_StrikeOut"},
                           Case{PitchingResultType::Ball, 2, "ball", "07_SFX_Ball"}}) {
    Count().m_strikeCount = call.strikes;
    Hud().PlayResultShow(call.result);
    Hud().PlayResultShow(PitchingResultType::Foul);
    EXPECT_TRUE(Shows(std::string("PitchingResult/") + call.shown));
    EXPECT_NE(Shows("PitchingResult/strike"), Shows("PitchingResult/ball"));
    EXPECT_EQ(heard.back(), call.voice);
  }
  RunSeconds(2.1f);
  EXPECT_FALSE(Shows("PitchingResult/ball"));
}

TEST_F(CallsTest, EachVerdictShowsItsOwnWordAlone) {
  Enter();
  const std::pair<JUDGMENTTYPE, const char*> verdicts[] = {{JUDGMENTTYPE::TYPE_SAFE, "SAFE!"},
                                                           {JUDGMENTTYPE::TYPE_STRIKEOUT, "STRIKEOUT!"},
                                                           {JUDGMENTTYPE::TYPE_BASEONBALL, "BALL FOUR"},
                                                           {JUDGMENTTYPE::TYPE_FOUL, "FOUL"},
                                                           {JUDGMENTTYPE::TYPE_OUT, "OUT!"}};
  for (const auto& [verdict, word] : verdicts) {
    Hud().SetJudgment(verdict);
    RunSeconds(0.2f);
    EXPECT_THAT(player.Texts("Judgment"), ElementsAre(word));
  }
  EXPECT_THAT(heard, IsSupersetOf({"07_SFX_Safe", "07_SFX_Foul", "07_SFX_Out"}));

  Hud().SetJudgment(JUDGMENTTYPE::TYPE_OUT, true);
  RunSeconds(0.2f);
  EXPECT_THAT(player.Texts("Judgment"), ElementsAre("OUT!", "Foul Bunt Strikeout"));
  RunSeconds(1.5f);
  EXPECT_THAT(player.Texts("Judgment"), IsEmpty());
}

TEST_F(CallsTest, APitchsCallGivesWayToAVerdictAndKeepsOffASteal) {
  Enter({.first = true});
  Defence().StealRunner(FirstBase);
  Stage::TakePitch(false);
  ASSERT_EQ(Defence().m_status, DefenceManager::Status::Steal);
  EXPECT_FALSE(Shows("ballBuffUI"));
  ASSERT_TRUE(Shows("PitchingResult/ball"));
  EXPECT_LT(Hud().object->FindBelow("ball")->WorldPosition().y, -250);

  Hud().SetJudgment(JUDGMENTTYPE::TYPE_SAFE);
  EXPECT_FALSE(Shows("PitchingResult/ball"));
}

TEST_F(CallsTest, OnlyTheTwoBestContactsAreHailedAndNoFoul) {
  Enter();
  auto hailed = [&](HitSpot grade, bool foul) {
    TheSwing().hitSpot = grade;
    TheFlight().m_bFoulAngle = foul;
    Hud().ShowHitJudgment();
    return Lights("HitJudgment", "Word");
  };
  EXPECT_EQ(hailed(HitSpot::Critical, true), "00");
  EXPECT_EQ(hailed(HitSpot::Critical, false), "10");
  EXPECT_EQ(hailed(HitSpot::Perfect, false), "01");
  EXPECT_EQ(hailed(HitSpot::Great, false), "00");
}

TEST_F(CallsTest, ThePitchsSpeedIsCutToWholeMilesBeforeItBecomesKilometres) {
  Enter();
  Stage::RunUntil("the pitch's banner", [&] { return Shows("BallSpec"); });
  InGame().pitchingBall->BallMPH = 146;
  Hud().BallSpecShow(true);
  EXPECT_EQ(Reads("BallSpec/speedLb"), "90MPH");
  LanguageSettings::SetCurrent(Zez::Language::Korean);
  Hud().BallSpecShow(true);
  EXPECT_EQ(Reads("BallSpec/speedLb"), "144KPH");
}

// Below a low one the timing gauge says how the swing was.
TEST_F(CallsTest, APitchsBannerHangsBelowItsMarkAndStandsAboveALowOne) {
  Enter();
  Stage::RunUntil("the pitch's banner", [&] { return Shows("BallSpec"); });
  const auto isAbove = [](float height) {
    ThePitch().pitchingArrive.arrivePos.y = height;
    Hud().BallSpecShow(true);
    const Ref<SceneObject> mark = Hud().object->FindBelow("BallSpec");
    return mark->FindBelow("back")->WorldPosition().y > mark->WorldPosition().y;
  };
  EXPECT_TRUE(isAbove(0.42f));
  EXPECT_FALSE(isAbove(0.75f));
}

TEST_F(CallsTest, TheBannerOfTheCountComesWithOneToThreeBalls) {
  Enter();
  for (int balls : {0, 4}) {
    Count().m_ballCount = balls;
    DefenceHud().ActiveBallCountBuffUI();
    EXPECT_FALSE(Shows("ballBuffUI"));
  }
  Count().m_ballCount = 2;
  DefenceHud().ActiveBallCountBuffUI();
  EXPECT_EQ(Reads("ballBuffUI/lb_Desc"), "Exit speed +10%");
  EXPECT_TRUE(Shows("ballBuffUI/Ball2"));
  EXPECT_FALSE(Shows("ballBuffUI/Ball3"));
}

TEST_F(CallsTest, AHomeRunTellsItsFeetAndThenItsBatter) {
  Enter();
  TheFlight().m_distance = 125.3f;
  const BattleTeamData& team = *Game().GetAttackTeam();
  while (team.CurrentDefencePosFromBatOrder(Game().GetNowHitterIndex()) != DefencePosition::B1)
    ++Count().m_currentBatterIndex[HomeAway::Away];
  const std::string batter = Game().GetNowHitter()->name();
  DefenceHud().HomerunUI->Show();
  EXPECT_EQ(Reads("HomerunUI/distance"), "411.08");
  RunSeconds(0.9f);
  EXPECT_THAT(player.Texts("HomerunUI"), Not(Contains(batter)));
  RunSeconds(0.6f);
  EXPECT_THAT(player.Texts("HomerunUI"), IsSupersetOf({batter, std::string("B1")}));
}

TEST_F(CallsTest, AnAlertStaysForItsOwnSecondsOrUntilItIsHidden) {
  Enter();
  const auto alert = Open<InGameAlertUI>({.layer = UIPanelName::Default});
  EXPECT_FALSE(alert->IsLive());
  alert->Setting("Brief", 1);
  RunSeconds(0.9f);
  EXPECT_TRUE(player.Sees("Brief"));
  alert->Setting("Lasting");
  RunSeconds(1.5f);
  EXPECT_TRUE(player.Sees("Lasting")) << "the first one's timer must not take it";
  alert->Hide(0.5f);
  RunSeconds(0.4f);
  EXPECT_TRUE(alert->IsLive());
  RunSeconds(0.2f);
  EXPECT_FALSE(alert->IsLive());
}

TEST_F(CallsTest, TheRunLimitIsAnnouncedForTwoSecondsWhenItEndsTheVisitorsHalf) {
  Enter({.third = true});
  Game().MAX_SCORE = 1;
  EXPECT_FALSE(Shows("maxChange/ani"));
  Stage::BatBall(72, 15, 33);
  Stage::RunUntil("the run", [] { return Runs() == 1; });
  RunSeconds(1.9f);
  EXPECT_TRUE(Shows("maxChange/ani"));
  RunSeconds(0.2f);
  EXPECT_FALSE(Shows("maxChange/ani"));
}

}  // namespace
