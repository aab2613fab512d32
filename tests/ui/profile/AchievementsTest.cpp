// The achievements, played by touches against the local server.
#include "core/ui/Open.h"
#include "localserver/rules/Deeds.h"
#include "model/account/MoneyManage.h"
#include "model/progress/UserAchievementsData.h"
#include "tests/support/LobbyTest.h"
#include "ui/profile/AchievementItemUI.h"
#include "ui/profile/AchievementPop.h"

using testing::ElementsAre;
using enum Zez::AchievementType;

namespace {

// Fixture for tests that let deeds happen on the local server and then read the rows of the
// achievement popup. The client learns of the deeds by asking, so what a row shows has gone
// through the server's count. Texts and buttons are found by row, counted from the top of what is
// shown.
class AchievementsTest : public LobbyTest {
 protected:
  // The report comes first and the request second, because the client's progress is whatever the
  // answer brings. Settle lets that answer arrive before the popup is opened.
  void Do(Zez::AchievementType deed, int times) {
    OnServer([&](LocalServer::Call& call) { Report(call, deed, times); });
    Lobby().RequestAchievement();
    Settle();
  }
  // From the top, as far as they are on the screen.
  std::vector<Ref<AchievementItemUI>> Rows() const {
    // The scene also holds hidden rows, and its order need not be that of the list. Dropping the
    // hidden ones and sorting by ItemIdx makes index 0 the top row.
    auto rows = Scenes::Current().FindAll<AchievementItemUI>();
    std::erase_if(rows, [](const auto& row) { return !row->object->IsShown(); });
    std::ranges::sort(rows, {}, &AchievementItemUI::ItemIdx);
    return rows;
  }
  // The bounds check of at() makes a row that is not shown fail with an exception instead of
  // reading past the end.
  std::string TextIn(int row, std::string_view name) const {
    return Rows().at(row)->object->FindBelow(name)->Get<Label>()->text;
  }
  static int64_t Gems() { return User().money->GetTotalGem(); }
};

TEST_F(AchievementsTest, AReachedLevelPaysOnceAndTheNextOneCountsOn) {
  // One win more than the first goal of 3, to see that the surplus is kept: 4/3 before the claim
  // and 4/15 after it.
  Do(CrestmarkWin, 4);
  Open<AchievementPop>();
  Settle();
  EXPECT_EQ(TextIn(0, "lb_Desc1"), "Winning Ways");
  EXPECT_EQ(TextIn(0, "lb_Progress"), "4/3");
  EXPECT_TRUE(player.Find("NewLeague")->IsShown());

  const int64_t gems = Gems();
  Tap(Rows()[0]->object->FindBelow("btn_Reward"));
  Tap("btn_OK");
  EXPECT_EQ(Gems(), gems + 10);
  // A claim raises the goal and leaves the progress alone. As 4 is below 15, nothing is left to
  // claim and the tab loses its mark.
  EXPECT_EQ(TextIn(0, "lb_Progress"), "4/15");
  EXPECT_FALSE(player.Find("NewLeague")->IsShown());

  // After a restart the payment and the next level must still be there, so they cannot have lived
  // in the client's session alone.
  RestartGame();
  EXPECT_EQ(Gems(), gems + 10);
  Open<AchievementPop>();
  Settle();
  EXPECT_EQ(TextIn(0, "lb_Progress"), "4/15");
}

TEST_F(AchievementsTest, TheServerPaysNothingForALevelThatIsNotReached) {
  Do(CrestmarkWin, 2);
  // The server has counted 2 and the client now 3, which is the first goal. The row therefore
  // looks claimable and the tap gets as far as the server.
  User().userAchievements->AddProgress(CrestmarkWin, 1);  // The client believes it.
  Open<AchievementPop>();
  Settle();
  const int64_t gems = Gems();
  Tap(Rows()[0]->object->FindBelow("btn_Reward"));
  EXPECT_EQ(Gems(), gems);
  // The achievement popup itself and the message on top of it.
  EXPECT_EQ(UI().GetPopupCount(), 2) << "the refusal";
}

TEST_F(AchievementsTest, ClaimableRowsComeFirstAndClearedOnesLast) {
  auto set = [](Zez::AchievementType kind, int level, int progress) {
    // Writes straight into the client's data; the server hears nothing of it. That is enough here,
    // as only the order of the rows is tested.
    User().userAchievements->SetAchievement(New<Zez::Achievement>(
        Zez::Achievement{.BasicId = +kind, .Level = static_cast<int8_t>(level), .Progress = progress}));
  };
  set(CrestmarkPlay, 99, 5000);
  set(CrestmarkSteal, 1, 2);
  set(CrestmarkHomerun, 1, 1);
  set(CrestmarkDraw, 1, 1);
  Open<AchievementPop>();
  Settle();
  // The steals have reached their goal and lead. Of the two unfinished rows, the draw stands above
  // the home run although it was set later, so the order does not follow that of insertion.
  EXPECT_EQ(TextIn(0, "lb_Desc1"), "Light Fingers");
  EXPECT_EQ(TextIn(1, "lb_Desc1"), "All Square");
  EXPECT_EQ(TextIn(2, "lb_Desc1"), "Going Yard");
  // The cleared row is at the bottom, beyond the first screen, and has to be dragged into view
  // before its text can be seen.
  for (int drags = 0; drags < 4; ++drags) player.Drag("League", {0, 250});
  EXPECT_TRUE(player.Sees("Clear"));
}

TEST_F(AchievementsTest, TheChallengesHaveTabsOfTheirOwn) {
  Do(WorldLeagueDispatch, 1);
  Open<AchievementPop>();
  Settle();
  EXPECT_TRUE(player.Find("NewChallenges")->IsShown());
  player.TapText("Challenges");
  EXPECT_TRUE(player.Sees("Practice Makes Perfect"));
  player.TapText("World League");
  // Row 0 now belongs to the inner tab, because Rows leaves out what the change of tabs has
  // hidden.
  EXPECT_EQ(TextIn(0, "lb_Desc1"), "Frequent Flyer");
}

}  // namespace
