/*
 * Plays the six drills of the spring camp by touches, from the league button to the final prize,
 * and also covers the prompt that leads there and a reward that the server refuses. The state of
 * the list is read as a short string of letters, which the tests compare as a whole after each
 * stage. Rewards are collected by touching a button and then closing the popups that cover the
 * list, since the stamp appears only after them. The drills themselves are played with timing
 * errors from a random source that starts the same way in each run.
 */
#include "engine/base/Random.h"
#include "localserver/rules/Grant.h"
#include "tests/match/opening/CampTest.h"

namespace {

class SpringCampTest : public CampTest {
 protected:
  static std::string Row(int drill, const char* part) { return Format("Drill{0}/{1}", drill, part); }

  // A letter for each row: locked, to be played, to be claimed, or stamped.
  std::string Rows() const {
    // The four checks are independent of each other. A healthy list gives one letter for each
    // drill, as in "spLLLL"; a row in two states at once adds a letter, and a row in none leaves
    // one out, so either spoils the comparison.
    std::string letters;
    for (int drill = 1; drill <= 6; ++drill) {
      if (IsShown(Row(drill, "mask"))) letters += 'L';
      if (player.CanTap(Row(drill, "btnPlay"))) letters += 'p';
      if (player.CanTap(Row(drill, "btnReward"))) letters += 'c';
      if (IsShown(Row(drill, "clear"))) letters += 's';
    }
    return letters;
  }

  void Claim(const std::string& button) {
    Tap(button);
    Settle();
    // A reward that shows no popup at all counts as a failure. The second after it gives the stamp
    // time to appear.
    EXPECT_THAT(ClosePopupsOverTheList(), testing::Not(testing::IsEmpty()));
    RunSeconds(1);
  }

  std::vector<std::string> ClosePopupsOverTheList() {
    std::vector<std::string> names;
    // Closes from the top down and stops at the list itself or when nothing is open. The half
    // second after each popup lets the next one in line come up, so the names are in the order of
    // their appearance.
    for (; UI().GetPopupCount() > 0 && UI().GetCurrentPopup()->name != "OpeningMission"; RunSeconds(0.5f)) {
      names.push_back(UI().GetCurrentPopup()->name);
      UI().GetCurrentPopup()->Destroy();
    }
    return names;
  }

  // With a timing that strays by 50 ms. Gives the attempts that it took.
  int PlayLikeAPerson(int drill) {
    // Ends the loop when a drill cannot be completed, so that the test fails by its count of
    // attempts instead of hanging.
    constexpr int TooMany = 30;
    int attempts = 0;
    for (; !OpeningRule::Current().IsGoalReached() && attempts < TooMany; ++attempts) {
      // With values spread evenly from 0 to 1, the sum of three has a mean of 1.5 and a deviation
      // of 0.5. Subtracting 1.5 and multiplying by 0.1 gives 0 and 0.05 seconds, and never more
      // than 0.15 either way.
      const float late = 0.1f * (chance.Value() + chance.Value() + chance.Value() - 1.5f);
      // Drills 1 to 3 are batted and 4 to 6 are pitched. Drill 4 uses a plain release, the last
      // two the best one, and drill 5 also aims to the side.
      if (drill <= 3) Swing(late);
      if (drill == 4)
        Pitch(
            {}, [] { return PlainRelease; }, late);
      if (drill >= 5) Pitch({drill == 5 ? 300.0f : 0, 0}, BestRelease, late);
      RunSeconds(1.1f);
    }
    return attempts;
  }

  Random chance{12};
};

TEST_F(SpringCampTest, FromTheLeagueButtonThroughAllSixDrillsToThePrize) {
  EXPECT_TRUE(IsShown("btn_Camp/effectTouch"));
  Tap("btn_Crestmark");
  Tap("btnTrainingCenter");
  AwaitButton("OpeningMission/Close");
  EXPECT_EQ(Rows(), "pLLLLL");
  EXPECT_FALSE(IsShown("btn_Camp/effectTouch"));
  // The second row is still locked, so the touch on its button must not lead away from the list.
  player.TapOver(Row(2, "btnPlay"));
  EXPECT_TRUE(ControllerManager::Instance()->IsSceneLoad());

  // A pause with the ball in the air, and the way out.
  Tap(Row(1, "btnPlay"));
  Tap("btn_Start");
  Await("a pitch", [] { return Defence().m_pitchingBallShow; });
  player.Tap("btn_Pause");
  const Vec3 ball = InGame().pitchingBall->BallPos();
  RunSeconds(3);
  // The ball must hang in the same place after three seconds of pause. Leaving from there counts
  // as no progress, so the rows stay as they were.
  EXPECT_EQ(InGame().pitchingBall->BallPos(), ball);
  Tap("btn_Exit");
  AwaitList();
  EXPECT_EQ(Rows(), "pLLLLL");

  // A foul fails, and three fair balls complete it.
  Tap(Row(1, "btnPlay"));
  Tap("btn_Start");
  Stage::BatBall(150, 20, 25);
  AwaitVerdict();
  RunSeconds(0.3f);
  EXPECT_TRUE(player.Sees("TRY AGAIN"));
  EXPECT_EQ(Successes(), 0);
  for (int hit = 1; hit <= 3; ++hit) {
    Swing(0);
    EXPECT_EQ(Successes(), hit);
  }
  Await("the banner", [&] { return player.Sees("DRILL COMPLETE!"); });
  AwaitList();
  // Completing a drill unlocks the next one at once, even before its reward is claimed.
  EXPECT_EQ(Rows(), "cpLLLL");
  Claim(Row(1, "btnReward"));
  EXPECT_EQ(Rows(), "spLLLL");
  EXPECT_EQ(TextIn("sliderLabel"), "1/6");

  for (int drill = 2; drill <= 6; ++drill) {
    Tap(Row(drill, "btnPlay"));
    Tap("btn_Start");
    // The goal is read before the drill is played, as the current rule belongs to the drill that
    // is running.
    const int goal = OpeningRule::Current().mission->GoalValue, attempts = PlayLikeAPerson(drill);
    // A goal of 3, for instance, allows 9 attempts. A person with ordinary timing should need no
    // more.
    ASSERT_LE(attempts, 3 * goal) << "in drill " << drill;
    AwaitList();
    // Checked before the claim, so in the last round all six drills are complete and one reward is
    // still open. Even then the final prize must be out of reach.
    EXPECT_FALSE(player.Find<TouchArea>("allclearRewardBtn")->interactable);
    Claim(Row(drill, "btnReward"));
  }
  EXPECT_EQ(TextIn("sliderLabel"), "6/6");
  EXPECT_TRUE(IsShown("maxGauge"));

  Claim("allclearRewardBtn");
  Settle();
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_FALSE(IsShown("btn_Camp"));
  EXPECT_TRUE(IsShown("tutorialEffObj"));
  EXPECT_EQ(User().TutorialStep, 4);
  EXPECT_TRUE(WalletIsTheServers());
  RestartGame();
  EXPECT_FALSE(IsShown("btn_Camp"));
}

TEST_F(SpringCampTest, ThePromptComesUntilTheListHasBeenSeen) {
  Tap("btn_Crestmark");
  Tap("btnCrestmark");
  RunSeconds(0.5f);
  Tap("CrestmarkHelp/btn_OK");
  EXPECT_EQ(UI().GetPopupCount(), 0);

  RestartGame();
  Tap("btn_Crestmark");
  AwaitButton("btnTrainingCenter");
  // Leaving the prompt is not the same as seeing the list. Only the visit through the camp button
  // puts an end to it.
  player.Back();
  Tap("btn_Camp");
  Tap("OpeningMission/Close");

  RestartGame();
  EXPECT_FALSE(IsShown("btn_Camp/effectTouch"));
  Tap("btn_Crestmark");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(SpringCampTest, ARefusedRewardStaysOnOfferAndTheStampWaitsForTheRewardsPopups) {
  ClearDrills(2);
  Tap("btn_Camp");
  Refuse(Id::OpeningMissionReward);
  Tap(Row(1, "btnReward"));
  Tap("OKBtn");
  RunSeconds(0.5f);
  // The first row still offers its reward, and the second is untouched by the refusal.
  EXPECT_EQ(Rows(), "ccpLLL");

  // The answer is made by hand so that it holds both gold and a mailed gem. Each brings a popup of
  // its own, and the stamp has to wait for the two of them.
  server->Instead<ZezGame::OpeningMissionRewardReq>([](auto& call, const auto&, auto& answer) {
    answer.Reward = Grant(call, {LocalServer::Gold(200)});
    answer.Reward->MailItems = GrantByMail(call, Zez::MailTitle::OpeningMission, {LocalServer::Gems(1)})->MailItems;
  });
  Tap(Row(1, "btnReward"));
  RunSeconds(3);
  // Three seconds would be ample for the stamp, but the popups are still open over the list.
  EXPECT_FALSE(IsShown(Row(1, "clear")));
  EXPECT_THAT(ClosePopupsOverTheList(), testing::ElementsAre("DefaultPopup", "CommonGetItemUI"));
  EXPECT_EQ(Rows(), "scpLLL");
}

}  // namespace
