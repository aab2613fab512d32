// The season pass, played by touches against the local server.
#include "engine/base/Strings.h"
#include "engine/device/Display.h"
#include "localserver/rules/Calendar.h"
#include "localserver/rules/Deeds.h"
#include "model/account/MoneyManage.h"
#include "model/progress/UserMailData.h"
#include "model/progress/UserStorageData.h"
#include "model/progress/UserSuperPassData.h"
#include "tests/support/LobbyTest.h"

namespace {

using Page = LobbyController::Page;

// Wins are reported on the server's side, and the client learns of them by restarting. The numbers
// below follow from 3 points a win and 10 points a tier: 4 wins make 12 points, which is tier 1
// and 2/10.
class SuperPassTest : public RichLobbyTest {
 protected:
  // It begins on the first day of a season.
  SuperPassTest() {
    // An hour into the season keeps the start clear of the boundary. The restart makes the game
    // load its data under the new date.
    app.clock.utc = LocalServer::Period{LocalServer::Cycle::Season, 90}.Start() + TimeSpan::FromHours(1);
    RestartGame();
  }

  void WinGames(int wins) {
    OnServer([&](LocalServer::Call& call) { Report(call, LocalServer::AchievementType::CrestmarkWin, wins); });
    RestartGame();
  }
  void OpenPass() {
    Tap("btn_SuperPass");
    RunSeconds(1);
  }
  void ClosePopups() {
    UI().ClearPopup();
    RunSeconds(1);
  }

  // A path of names below that tier.
  Ref<SceneObject> At(int tier, std::string_view path) const {
    // Starts from the tier's own child of the grid, because the same names occur in the other
    // tiers. Tier 0 is the first child.
    Ref<SceneObject> found = player.Find("SuperPassUI/grid")->Child(tier);
    for (const std::string& name : Split(path, '/')) found = found->FindBelow(name);
    return found;
  }
  static int64_t Gems() { return User().money->GetTotalGem(); }
  static const UserSuperPassData& Pass() { return *User().superPassData; }
};

// Neither tier has a place on the ladder, one below it and one far above. The page must still
// open, and Back must lead to a usable lobby.
TEST_F(SuperPassTest, ATierThatCannotBeBreaksNothing) {
  for (int tier : {-1, 9999}) {
    User().superPassData->state->CurrentTier = tier;
    OpenPass();
    player.Back();
    Settle();
    EXPECT_TRUE(player.CanTap("btn_SuperPass"));
  }
}

TEST_F(SuperPassTest, GamesClimbItAndEachPrizeIsClaimedOnce) {
  WinGames(4);
  OpenPass();
  EXPECT_EQ(Pass().state->CurrentTier, 1);
  EXPECT_TRUE(player.Sees("2/10"));
  Tap("tierTipBtn");
  EXPECT_TRUE(player.Sees("Next: Tier 2"));

  const int64_t gold = User().money->GetTotalGold();
  Tap(At(0, "free/Plate"));
  ClosePopups();
  EXPECT_EQ(User().money->GetTotalGold(), gold + 1000);
  EXPECT_TRUE(At(0, "free/CheckObj")->IsShown());
  // One that is taken, one that is locked, and one that is still ahead.
  for (const auto& closed : {At(0, "free/Plate"), At(0, "special/Plate"), At(2, "free/Plate")}) Tap(closed);
  // A single request in all shows that the three closed plates were turned away before anything
  // was sent.
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::SuperPassRewardGet), 1);
  EXPECT_EQ(UI().GetPopupCount(), 0);

  // After a restart the state comes from the server, so the tick is more than a mark on the page.
  // Tier 1 was reached but not claimed and is still open.
  RestartGame();
  OpenPass();
  EXPECT_TRUE(At(0, "free/CheckObj")->IsShown());
  EXPECT_TRUE(At(1, "free/OnObj")->IsShown());
}

TEST_F(SuperPassTest, APrizeIsBookedAndTickedOffAlsoWhenItCannotBeShown) {
  OpenPass();
  // Adds a card with an id the tables do not know to the real answer. The gold in the same answer
  // must be booked and the tick set although showing the card fails.
  server->forge = [](const Ref<ZezGame::ProtocolRes>& answer) {
    if (const auto claim = answer.As<ZezGame::SuperPassRewardGetRes>()) {
      const auto unknown = New<Zez::Item>(Zez::ItemType::RewardCard, 9999, 1);
      claim->Reward->StorageItems = {New<Zez::MailItem>(Zez::MailItem{.Item = unknown})};
    }
    return answer;
  };
  const int64_t gold = User().money->GetTotalGold();
  // Announced before the tap, since the error is raised while the answer is being handled.
  ExpectError("RewardCardBasic was used");
  Tap(At(0, "free/Plate"));
  EXPECT_EQ(User().money->GetTotalGold(), gold + 1000);
  EXPECT_TRUE(At(0, "free/CheckObj")->IsShown());
}

TEST_F(SuperPassTest, AGenericStarPieceIsAPrizeLikeAnyOther) {
  // A reference into the loaded pass, so the change has to be made before the page is opened and
  // reads it.
  Zez::SuperPassFreeReward& prize = *Pass().GetFreeReward(1);
  prize.ItemType = Zez::ItemType::StarPiece;
  prize.BasicId = 0;
  OpenPass();
  EXPECT_THAT(player.Texts(At(1, "free")), testing::Contains("Star Piece"));
  EXPECT_THAT(player.Texts(At(2, "free")), testing::Contains("Minor Card"));
}

// The arrows stay hidden while the current tier is in view. Dragging from tier 0 by -1500 leaves
// it behind on the left, and dragging from 19 by 1500 leaves it on the right; the arrow points
// back to it.
TEST_F(SuperPassTest, AnArrowLeadsBackToTheCurrentTier) {
  const auto arrows = [&] {
    return std::pair{player.Find("btn_Left")->IsShown(), player.Find("btn_Right")->IsShown()};
  };
  for (const auto& [tier, pixels, isLeft] : {std::tuple{0, -1500, true}, {19, 1500, false}}) {
    SCOPED_TRACE(tier);
    User().superPassData->state->CurrentTier = tier;
    OpenPass();
    EXPECT_EQ(arrows(), std::pair(false, false));
    player.Drag(At(tier, "free/Plate"), {float(pixels), 0});
    RunSeconds(1);
    EXPECT_EQ(arrows(), std::pair(isLeft, !isLeft));
    Tap(isLeft ? "btn_Left" : "btn_Right");
    RunSeconds(1);
    EXPECT_EQ(arrows(), std::pair(false, false));
    player.Back();
    Settle();
  }
}

TEST_F(SuperPassTest, TheLadderBeginsAtTheSamePlaceWhenTheWindowHasChanged) {
  // Adding half the width turns a position measured from the middle of the screen into a distance
  // from the left edge, which stays comparable when the width changes.
  const auto left = [&] { return At(0, "free/Plate")->WorldPosition().x + Display::Current().nativeSize.x / 2; };
  OpenPass();
  const float place = left();
  Display::Current().nativeSize = {2400, 900};
  RunSeconds(1);
  EXPECT_NEAR(left(), place, 1);
  player.Back();
  Settle();
  // Opened anew, the page lays itself out for the new size from the start, a different path from
  // adapting while open.
  OpenPass();
  EXPECT_NEAR(left(), place, 1);
}

TEST_F(SuperPassTest, APackIsOpenedAndWhatIsNotOnRecordIsNotOffered) {
  WinGames(7);
  const int stored = std::ssize(User().userStorageData->MailItems);
  // Seven wins make 21 points and reach tier 2, but this record ends after tiers 0 and 1. A tier
  // with no entry must not be offered, and no request may go out for it.
  User().superPassData->state->IsRewardedFree = {true, false};
  OpenPass();
  player.TapOver(At(2, "free/Plate"));
  Settle();
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::SuperPassRewardGet), 0);

  // Fetches the pass from the server again, which brings back the full record and with it the
  // claim.
  Lobby().RequestSuperPass();
  Settle();
  Tap(At(2, "free/Plate"));
  EXPECT_TRUE(player.Find("UnBoxingCardPackUI"));
  ClosePopups();
  // The pack is opened on the spot, so the storage must not keep a copy.
  EXPECT_EQ(std::ssize(User().userStorageData->MailItems), stored);
}

// 64 wins make 192 points, enough for the last tier. Its prize is not opened at once but waits in
// the storage, one item more than before.
TEST_F(SuperPassTest, TheLadderEndsWithAPlayerOfOnesChoice) {
  WinGames(64);
  const int stored = std::ssize(User().userStorageData->MailItems);
  OpenPass();
  Tap(At(Pass().GetPassMaxTier(), "free/Plate"));
  ClosePopups();
  EXPECT_EQ(std::ssize(User().userStorageData->MailItems), stored + 1);
}

TEST_F(SuperPassTest, TheNextTierAndThePremiumHalfAreBoughtWithGems) {
  WinGames(1);
  OpenPass();
  const int64_t before = Gems();
  Tap(At(1, "btn_Skip"));
  Tap("BuyBtn");
  // One win gives 3 of the 10 points, and the 7 that are missing cost 4 gems each.
  EXPECT_EQ(before - Gems(), 7 * 4);
  EXPECT_EQ(Pass().state->CurrentTier, 1);
  EXPECT_TRUE(At(2, "btn_Skip")->IsShown());

  Tap("SuperPassUI/btn_Buy");
  for (const char* benefit : {"Second truck now, not at check-in 7", "Lesson ticket limit +2"}) {
    EXPECT_TRUE(player.Sees(benefit)) << benefit;
  }
  Tap("PassPopupUI/currency");
  EXPECT_EQ(before - Gems(), 28 + 500);
  EXPECT_FALSE(player.Find("SuperPassUI/btn_Buy")->IsShown());
  Tap(At(0, "special/Plate"));
  ClosePopups();
  // The premium prize of tier 0 pays 80 gems back, so 528 spent becomes 448. The same sum after
  // the restart shows that the server booked it alike.
  EXPECT_EQ(before - Gems(), 28 + 500 - 80);

  RestartGame();
  EXPECT_TRUE(Pass().IsSuperPassApply());
  EXPECT_EQ(before - Gems(), 28 + 500 - 80);
}

// The last days only pay out; then a new pass begins, and what was forgotten comes by mail.
TEST_F(SuperPassTest, TheSeasonEndsOnThePageAndAnotherBegins) {
  WinGames(4);
  OpenPass();
  LetPass(TimeSpan::FromDays(27));
  EXPECT_TRUE(player.Sees("Season over"));
  // These wins fall into the closing days and must earn nothing. Had they counted, 14 wins would
  // make 42 points and reach tier 4, with more than two prizes left to send.
  OnServer([](LocalServer::Call& call) { Report(call, LocalServer::AchievementType::CrestmarkWin, 10); });

  const auto mails = std::ssize(User().userMailData->mailDatas);
  LetPass(TimeSpan::FromDays(1));
  RunSeconds(2);
  EXPECT_EQ(Pass().state->CurrentPoint, 0);
  EXPECT_TRUE(player.Sees("0/10"));
  RestartGame();
  // Two letters, for the unclaimed free prizes of tiers 0 and 1.
  EXPECT_EQ(std::ssize(User().userMailData->mailDatas), mails + 2);
}

// At tier 0 a buyer is owed both the free and the premium prize, hence two letters. Thirty-five
// days lead into another season, where the purchase no longer applies.
TEST_F(SuperPassTest, WhoHasPaidAndNeverClimbedGetsTheFirstPrizesToo) {
  OpenPass();
  Tap("SuperPassUI/btn_Buy");
  Tap("PassPopupUI/currency");
  const auto mails = std::ssize(User().userMailData->mailDatas);
  app.clock.utc += TimeSpan::FromDays(35);
  RestartGame();
  EXPECT_EQ(std::ssize(User().userMailData->mailDatas), mails + 2);
  EXPECT_FALSE(Pass().IsSuperPassApply());
}

}  // namespace
