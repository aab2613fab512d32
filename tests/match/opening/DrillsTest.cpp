/*
 * Plays the Spring Camp drills through their screens: whose cards are on the field, which pitches
 * come, what counts as a success, how the menu behaves and where a finished drill leads. A drill
 * is entered by its id or by setting its data, started with its button, and then judged ball by
 * ball, with a wait for each verdict. The tests of the ending all finish drill 1 and vary what
 * becomes of its report.
 */
#include "app/global/LobbyHandover.h"
#include "engine/device/phone/Service.h"
#include "match/actors/Batter.h"
#include "match/batting/SwingModel.h"
#include "match/pitch/Pitcher.h"
#include "model/team/BattleTeamData.h"
#include "tests/match/opening/CampTest.h"

namespace {

using DrillsTest = CampTest;
using testing::Contains;
using testing::ElementsAre;

constexpr Vec2 FarOutside{400, 0};

TEST_F(DrillsTest, TheDrillsOwnCardsMeetAndTheAccountsStayAsTheyAre) {
  // The account is made unlike the drill's cards: a raised level, a spent pitcher and another
  // pitcher's turn. If the drill used the account's own cards, the checks below would find level 5
  // or a pitcher who cannot start.
  User().team->batters[100009]->SetLevel(5);
  User().team->pitchers[200001]->pitchAbleCount = 0;
  User().team->GetCurrentDeck()->pitcherIndex = 2;
  const auto order = User().team->GetCurrentDeck()->battingOrder;
  EnterOpeningMission(1);
  AwaitButton("btn_Start");
  RunSeconds(10);
  EXPECT_THAT(player.Texts("OpeningMissionData"), Contains("Hit the Fastball"));
  EXPECT_FALSE(ThePitch().ballData) << "Nothing is thrown while the task is read";

  EXPECT_TRUE(Game().IsMyAttack());
  EXPECT_EQ(InGame().batter->batterData->basicId, 100009);
  EXPECT_EQ(InGame().batter->batterData->level, 1);
  EXPECT_EQ(InGame().pitcher->pitcherData->basicId, 200001);
  EXPECT_TRUE(InGame().pitcher->pitcherData->StartAbleFromBallCount());
  EXPECT_EQ(User().team->batters[100009]->level, 5);
  EXPECT_EQ(User().team->GetCurrentDeck()->battingOrder, order);
}

TEST_F(DrillsTest, TheListOfPitchesIsThrownOverAndOverAndNobodyStrikesOut) {
  BeginDrill(1);
  std::vector<std::pair<int, int>> thrown;
  for (int pitch = 0; pitch < 7; ++pitch) {
    Stage::RunToNextTurn();
    Await("the catcher", [] { return ThePitch().CatcherBall; });
    thrown.emplace_back(InGame().pitchingBall->BallMPH, InGame().pitcher->GetArriveStrikeZoneId());
  }
  using P = std::pair<int, int>;
  // Five pitches make up the list, so the sixth and seventh repeat the first two.
  EXPECT_THAT(thrown, ElementsAre(P(105, 5), P(105, 5), P(110, 4), P(110, 6), P(115, 2), P(105, 5), P(105, 5)));
  EXPECT_EQ(Game().m_data.m_strikeCount, 0);
  EXPECT_EQ(Game().m_data.m_outCount, 0);
  EXPECT_EQ(Successes(), 0);
}

TEST_F(DrillsTest, APitchCountsOnlyIfItIsWhatTheDrillAsksFor) {
  const auto plain = [] { return PlainRelease; };
  const auto missed = [] { return 1.0f; };
  struct Attempt {
    Vec2 aim;
    std::function<float()> release;
    bool counts;
  };
  // These are drills 4, 5 and 6. The first wants the middle, at a plain or the best release; the
  // second wants the ball outside; the third wants the best release at either aim. Letting go at
  // the very end of the gauge fails drills 4 and 5.
  const std::vector<Attempt> drills[] = {
      {{{}, plain, true}, {FarOutside, BestRelease, false}, {{}, missed, false}, {{}, BestRelease, true}},
      {{FarOutside, BestRelease, true}, {{}, BestRelease, false}, {FarOutside, missed, false}},
      {{{}, plain, false}, {{}, BestRelease, true}, {FarOutside, BestRelease, true}},
  };
  for (int id = 4; const auto& attempts : drills) {
    // The id counts up at once, so the trace below takes 1 off.
    OpeningRule::OpeningDataSetting(id++);
    Stage::EnterPreparedMatch();
    Tap("btn_Start");
    for (const Attempt& attempt : attempts) {
      SCOPED_TRACE(Format("drill {0}, attempt {1}", id - 1, int(&attempt - attempts.data())));
      const int before = Successes();
      Pitch(attempt.aim, attempt.release);
      EXPECT_EQ(Successes() - before, attempt.counts);
      EXPECT_TRUE(IsShown(attempt.counts ? "successObj" : "failObj"));
      EXPECT_FALSE(TheSwing().isSwing);
      EXPECT_EQ(Game().m_data.m_strikeCount + Game().m_data.m_ballCount, 0);
    }
  }
}

TEST_F(DrillsTest, TheBackKeyAndAReturnFromTheBackgroundOpenOneMenu) {
  EnterOpeningMission(4);
  AwaitButton("btn_Start");
  const auto comeBack = [&] {
    app.SetPaused(true);
    app.clock.utc += TimeSpan::FromSeconds(20);
    app.SetPaused(false);
    RunSeconds(0.5f);
  };
  comeBack();
  EXPECT_EQ(UI().GetPopupCount(), 1);
  player.Back();
  RunFrames(2);
  EXPECT_EQ(UI().GetPopupCount(), 0) << "That press was the task's";

  // The first return found the task's own popup and added none. Two in a row, with the task gone,
  // must still leave a single menu.
  comeBack();
  comeBack();
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_EQ(app.clock.timeScale, 0);
  EXPECT_FALSE(player.CanTap("btn_Batting"));
  Tap("btn_Pitching");
  Tap("TutorialVideoPop/btn_Ok");
  AwaitButton("btn_Continue");
  // Closing the video leads back to the menu, so time has to stand still until the menu itself is
  // gone.
  EXPECT_EQ(app.clock.timeScale, 0);
  player.Back();
  RunFrames(2);
  EXPECT_EQ(app.clock.timeScale, 1);

  player.Back();
  Tap("btn_Continue");
  RunFrames(2);
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_EQ(app.clock.timeScale, 1);
}

class DrillsEndTest : public CampTest {
 protected:
  // Three hits fulfil drill 1. Each waits for its verdict, so that the next ball is not batted
  // before the last one is judged.
  void Finish() {
    for (int hit = 0; hit < 3; ++hit) {
      Stage::BatBall(90, 15, 25);
      AwaitVerdict();
    }
  }
};

TEST_F(DrillsEndTest, AFinishedDrillCannotBeLeftBeforeItIsReported) {
  BeginDrill(1);
  Finish();
  player.Back();
  EXPECT_EQ(UI().GetPopupCount(), 0);
  AwaitList();
  EXPECT_TRUE(Camp().Missions[0]->Cleared);
  EXPECT_FALSE(Camp().Missions[1]->Cleared);
  EXPECT_THAT(Phone::Asked("Reports.Attribution"), Contains(Contains("af_training_1step")));
}

TEST_F(DrillsEndTest, ARefusedReportLeadsBackToTheListAfterItsBox) {
  // Drill 1 has no earlier drills to clear first, so the report at its end is the first request of
  // this kind.
  Refuse(Id::OpeningMissionClear);
  BeginDrill(1);
  Finish();
  AwaitButton("OKBtn");
  RunSeconds(3);
  Tap("OKBtn");
  AwaitList();
  EXPECT_FALSE(Camp().Missions[0]->Cleared);
}

TEST_F(DrillsEndTest, ALostConnectionLeadsToTheTitleAndNotToTheList) {
  server->faults.Add({.trouble = Trouble::Silence, .kind = Id::OpeningMissionClear});
  BeginDrill(1);
  Finish();
  Tap("OKBtn");
  RunFrames(3);
  EXPECT_EQ(ControllerManager::Instance()->reserveState, GameState::Title);
  EXPECT_EQ(LobbyHandover::Current().homeEnterPopup, HomeEnterPopup::None);
}

TEST_F(DrillsEndTest, ADrillWithoutAnIdIsReportedToNobody) {
  BeginDrill(1);
  // Taken away only once the drill has begun, since entering it goes by the id.
  Game().OpeningMissionId = 0;
  Finish();
  Await("the lobby", [] { return bool(LobbyController::Instance()); });
  EXPECT_FALSE(Camp().Missions[0]->Cleared);
  EXPECT_EQ(LobbyHandover::Current().homeEnterPopup, HomeEnterPopup::None);
}

}  // namespace
