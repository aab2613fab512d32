/*
 * Checks the popup that lists what the player received, reached through the shared helpers for
 * rewards and mail or created directly. The helpers also pass on the new wallet and the closing
 * callback. Items appear one after another, so the tests let time run before they read the list or
 * close it. New cards and club boxes add a further screen on top of or after the list, which is
 * why the popup count is checked along the way.
 */
#include "app/common/Rewards.h"
#include "engine/widgets/ScrollView.h"
#include "model/team/UserTeamData.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/economy/RewardRecords.h"
#include "tests/ui/common/PiecesTest.h"
#include "ui/cards/CharGetFlow.h"
#include "ui/common/CommonGetItemPop.h"

using testing::ElementsAre;

namespace {

class ReceivedItemsTest : public PiecesTest {
 protected:
  // So many heaps: x1, x2...
  static List<Ref<Zez::Item>> Heaps(int count) {
    List<Ref<Zez::Item>> items;
    // The amount doubles as a label: x1 is the first heap and x9 the last of nine, which lets the
    // tests check order and scrolling by text.
    for (int i = 1; i <= count; ++i) items.Add(New<Zez::Item>(Zez::ItemType::Gold, 0, i));
    return items;
  }

  int closed = 0;
  // Counts into the fixture, so a test can tell a popup that closed once from one that closed
  // twice or not at all.
  Action<> countClosing{Nobody, [this] { ++closed; }};
};

TEST_F(ReceivedItemsTest, ListsTheItemsAndTakesTheWalletUnlessThereAreNone) {
  // With no items there is no popup, and the wallet of 9 gold is ignored as well: the balance is
  // still 2,000 below.
  EXPECT_FALSE(Common::CreateGetItemUI({.money = Wallet(9)}));
  EXPECT_FALSE(Common::CreateGetMailItemUI({}));
  EXPECT_EQ(user->money->GetTotalGold(), 2000);

  Common::CreateGetItemUI({.items = Heaps(2), .money = Wallet(2003), .closed = countClosing});
  EXPECT_EQ(user->money->GetTotalGold(), 2003);
  RunSeconds(1);
  EXPECT_THAT(player.Texts("scrollGrid"), ElementsAre("x1", "Gold", "x2", "Gold"));
  player.Tap("btn_OK");
  EXPECT_EQ(UI().GetPopupCount(), 0);
  EXPECT_EQ(closed, 1);
}

TEST_F(ReceivedItemsTest, MoreThanFiveScrollFromTheFirstToTheLast) {
  // Five heaps fit side by side, so scrolling is switched off; it takes more of them to need it.
  CommonGetItemPop::CreatePop(false, Heaps(5));
  EXPECT_FALSE(player.Find<ScrollView>("scrollView")->IsEnabled());

  CommonGetItemPop::CreatePop(false, Heaps(9));
  RunSeconds(1.5f);
  EXPECT_EQ(player.Texts("scrollGrid").front(), "x1");
  EXPECT_FALSE(player.Sees("x9"));
  // Drags by the fifth heap. The view began at x1 with x9 out of sight, and 900 to the left is
  // enough to reach the end.
  player.Drag(player.Find("scrollGrid")->Child(4), {-900, 0});
  EXPECT_TRUE(player.Sees("x9"));
}

TEST_F(ReceivedItemsTest, ADoubleTapOnWhatOpensThemClosesNothing) {
  const auto popup = CommonGetItemPop::CreatePop(false, Heaps(2), countClosing);
  // A few frames after opening, the tap on the background is ignored. Half a second later the same
  // tap closes the popup, while one on the box itself still does not.
  RunFrames(5);
  player.TapAt({100, 100});
  RunSeconds(0.5f);
  player.Tap("Box");
  EXPECT_TRUE(popup);
  player.TapAt({100, 100});
  EXPECT_EQ(closed, 1);
}

TEST_F(ReceivedItemsTest, WhatWentToTheMailboxSaysSo) {
  // The letter carries no item. It must be skipped without leaving an empty place, so the list
  // shows the gift alone.
  const auto gift = New<Zez::MailItem>(), letter = New<Zez::MailItem>();
  gift->Item = Heaps(1)[0];
  const auto reward = New<Zez::RewardData>();
  reward->MailItems = {letter, gift};
  Common::CreateGetMailItemUI(reward, countClosing);
  RunSeconds(1);
  EXPECT_TRUE(player.Sees("sent to your mailbox"));
  EXPECT_THAT(player.Texts("scrollGrid"), ElementsAre("x1", "Gold"));
  player.Back();
  EXPECT_EQ(closed, 1);
}

TEST_F(ReceivedItemsTest, EachNewCardIsPresentedOnceAndInOrderUnlessItWentToTheMailbox) {
  auto card = [](Zez::ItemType type, int basicId) { return New<Zez::Item>(type, basicId, 1); };
  const auto pitcher = card(Zez::ItemType::Pitcher, 200001), batter = card(Zez::ItemType::Batter, 100009);
  const List<Ref<Zez::Item>> items = {pitcher, card(Zez::ItemType::Batter, 100002), pitcher, Heaps(1)[0], batter};
  // Names the cards that count as new. It is in the opposite order to the items on purpose: the
  // presentation follows the items, so 200001 comes first, its second copy is skipped, and 100002
  // is not presented.
  user->getPlayerList = {100009, 200001};
  // True marks the items as sent to the mailbox, so the list stands alone with no card shown over
  // it.
  CommonGetItemPop::CreatePop(true, items);
  EXPECT_EQ(UI().GetPopupCount(), 1);
  player.Back();

  CommonGetItemPop::CreatePop(false, items);
  for (int basicId : {200001, 100009}) {
    RunFrames(2);
    // The list and one card. Destroying the card's screen brings up the next one a moment later,
    // so the cards do not pile up.
    ASSERT_EQ(UI().GetPopupCount(), 2);
    const auto show = UI().GetPopupComponent<CharGetFlow>();
    EXPECT_EQ(show->object->FindBelow("lb_Name")->Get<Label>()->text, user->team->GetPlayerData(basicId)->name());
    show->object->Destroy();
  }
  RunSeconds(0.5f);
  player.Tap("btn_OK");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(ReceivedItemsTest, AClubsBoxIsGrantedByOKAlone) {
  const auto reward = New<Zez::ClubReward>();
  reward->Type = Zez::ClubRewardType::Cooperation;
  reward->State = 4;
  reward->Reward = New<Zez::Item>(Zez::ItemType::RewardBox, 2, 1);
  reward->BoxItems = New<Zez::MoneyItems>();
  // What the box holds. It is known before the box is opened, but must not reach the inventory
  // until OK is tapped.
  reward->BoxItems->Items = {New<Zez::Item>(Zez::ItemType::StarPiece, 1103, 6)};
  reward->Money = Wallet(2500);
  CommonGetItemPop::CreatePop(false, {reward->Reward})->SetClubReward(reward);
  RunSeconds(1);
  // Back does not dismiss a club's reward, so it cannot be lost or granted by leaving: the title
  // stays and the inventory is still empty.
  player.Back();
  EXPECT_TRUE(player.Sees("No. 4 in Co-op"));
  EXPECT_EQ(user->GetInventoryItemCount(Zez::ItemType::StarPiece, 1103), 0);

  player.Tap("btn_OK");
  RunSeconds(1);
  EXPECT_EQ(user->GetInventoryItemCount(Zez::ItemType::StarPiece, 1103), 6);
  EXPECT_EQ(user->money->GetTotalGold(), 2500);
  // The list has given way to the screen that opens the box.
  EXPECT_EQ(UI().GetPopupCount(), 1);
  EXPECT_TRUE(player.Sees("Pull the tape!"));
}

}  // namespace
