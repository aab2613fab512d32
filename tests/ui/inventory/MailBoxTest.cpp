// The mailbox, played by touches against the local server.
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "localserver/rules/Grant.h"
#include "model/account/MoneyManage.h"
#include "model/progress/UserConsumableData.h"
#include "model/progress/UserMailData.h"
#include "protocol/economy/MailMessages.h"
#include "services/links/Coupon.h"
#include "tests/support/LobbyTest.h"
#include "ui/inventory/MailBoxItem.h"
#include "ui/inventory/MailBoxListPop.h"

using Zez::ItemType;
using Zez::MailTitle;

namespace {

// Sends mail on the server and claims it through the rows on the screen. The client learns of new
// mail when the mailbox is opened, so a test sends first and opens afterwards.
class MailBoxTest : public LobbyTest {
 protected:
  // As the top bar does.
  void OpenMailBox() {
    // The popup opens in the callback, when the list has arrived.
    Lobby().RequestMailBoxListGet({.call = {Nobody, [] { Open<MailBoxListPop>(); }}});
    Settle();
  }

  void Send(const List<LocalServer::Prize>& prizes, MailTitle title = MailTitle::Gift, Text body = {}) {
    OnServer([&](LocalServer::Call& call) { GrantByMail(call, title, prizes, body); });
  }

  // From the top, as far as they are on the screen.
  std::vector<Ref<MailBoxItem>> Rows() const {
    auto rows = Scenes::Current().FindAll<MailBoxItem>();
    // The search gives no order, so the rows are sorted by height: y grows upwards, and its
    // negative puts the top row first.
    std::ranges::sort(rows, {}, [](const auto& row) { return -row->object->position.y; });
    return rows;
  }
  // Collects one label from each row, from the top. Only direct children are searched, and a row
  // without that child leaves no gap in the result.
  std::vector<std::string> Column(std::string_view name) const {
    std::vector<std::string> texts;
    for (const auto& row : Rows()) {
      for (const auto& child : row->object->Children()) {
        if (child->name == name) texts.push_back(child->Get<Label>()->text);
      }
    }
    return texts;
  }

  void Claim(int row) { Tap(Rows().at(row)->object->FindBelow("btn_Recieve")); }

  static int64_t Gold() { return User().money->GetTotalGold(); }
  static int64_t Gems() { return User().money->GetTotalGem(); }
};

TEST_F(MailBoxTest, ACouponsMailPaysOnceAndForGood) {
  const int64_t gold = Gold(), gems = Gems();
  Vastel::Coupon::RedeemCoupon("PLAY-BALL", {Nobody, [] {}});
  Settle();
  OpenMailBox();
  ASSERT_THAT(Column("lb_Count"), ElementsAre("x100", "x5000"));

  // The second row holds the gold. The gems must stay as they are until their own mail is claimed.
  Claim(1);
  EXPECT_TRUE(player.Sees("Claimed!"));
  EXPECT_EQ(Gold(), gold + 5000);
  EXPECT_EQ(Gems(), gems);
  Tap("btn_OK");
  EXPECT_THAT(Column("lb_Count"), ElementsAre("x100"));

  Tap("btn_All");
  Tap("btn_OK");
  EXPECT_EQ(Gems(), gems + 100);
  EXPECT_TRUE(player.Sees("No mail right now."));

  // Both payments have to be on the server, and neither mail may come back.
  RestartGame();
  EXPECT_EQ(Gold(), gold + 5000);
  EXPECT_EQ(Gems(), gems + 100);
  OpenMailBox();
  EXPECT_THAT(Rows(), testing::IsEmpty());
  player.TapOver("btn_All");
  Settle();
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::MailBoxReceiveAll), 0);
}

TEST_F(MailBoxTest, ARefusalIsExplainedAndChangesNothing) {
  Send({LocalServer::Gold(70)});
  OpenMailBox();
  // The mailbox is already open, so the row stays on the screen while its mail runs out on the
  // server.
  LetPass(TimeSpan::FromDays(40));
  const int64_t gold = Gold();

  Claim(0);
  EXPECT_TRUE(player.Sees("That mail has expired."));
  Tap("OKBtn");
  EXPECT_EQ(Gold(), gold);
  EXPECT_THAT(Column("lb_Count"), ElementsAre("x70"));

  Tap("btn_All");  // Nothing is left to grant.
  EXPECT_TRUE(player.Sees("No mail right now."));
  // Only the mailbox itself is open: with nothing granted, no list of items appears.
  EXPECT_EQ(UI().GetPopupCount(), 1);
}

TEST_F(MailBoxTest, RowsAreSortedAndSayWhatEachMailIsFor) {
  // Replaces the server's answer, because the sorting needs exact ages and time limits.
  server->Instead<ZezGame::MailBoxListGetReq>([](auto& call, const auto&, ZezGame::MailBoxListGetRes& answer) {
    // The seq is also the amount of gold, so "x3" in a row stands for mail 3.
    auto add = [&](int seq, int daysAgo, std::optional<int> daysLeft, MailTitle title) {
      answer.Mails.Add(New<Zez::MailItem>(Zez::MailItem{.Seq = seq,
                                                        .MailTitle = title,
                                                        .Body = "Spring Pack",
                                                        .Item = New<Zez::Item>(ItemType::Gold, 0, seq),
                                                        .ReceivedTime = call.now - TimeSpan::FromDays(daysAgo)}));
      // Without a number of days the time stays unset, which the row shows as "Never expires".
      if (daysLeft) answer.Mails.Last()->RemainTime = TimeSpan::FromDays(*daysLeft);
    };
    add(3, 5, 9, MailTitle::Normal);
    add(1, 5, 9, MailTitle::UnPaidReward);
    add(4, 5, 2, MailTitle::PackageReward);
    add(2, 1, {}, MailTitle::Gift);
  });
  OpenMailBox();
  // Mail 2 is a day old and comes first. The other three are all five days old, in the order 3, 1,
  // 4, and the next tap reverses this order too.
  EXPECT_THAT(Column("lb_Count"), ElementsAre("x2", "x3", "x1", "x4"));
  // A normal mail has no category, and a package shows the text of its body.
  EXPECT_THAT(Column("lb_Category"), ElementsAre("A Gift for You", "", "A Reward You Missed", "Spring Pack"));
  EXPECT_EQ(Column("lb_RemainTime")[0], "Never expires");

  player.TapText("Descending");
  EXPECT_THAT(Column("lb_Count"), ElementsAre("x4", "x1", "x3", "x2"));
  player.TapText("Time Left");
  // Still ascending: the mail without a limit comes before the one with two days, and the two with
  // nine days follow.
  EXPECT_THAT(Column("lb_Count"), ElementsAre("x2", "x4", "x1", "x3"));
  player.TapText("Ascending");
  EXPECT_THAT(Column("lb_Count"), ElementsAre("x3", "x1", "x4", "x2"));
}

TEST_F(MailBoxTest, TicketsWithoutRoomSaySoAndStay) {
  const LocalServer::Prize tickets{ItemType::QuickDeliveryTicket, 0, 2};
  Send({tickets, tickets, tickets});
  OpenMailBox();
  Tap("btn_All");
  Tap("CommonGetItemUI/btn_OK");
  // Two of the three mails fitted, and the third stayed. Claiming it alone has to say why.
  Claim(0);
  EXPECT_TRUE(player.Sees("You can't hold any more Express Tickets."));
  EXPECT_EQ(Rows().size(), 1);
}

TEST_F(MailBoxTest, AMailWithoutAnItemHasItsRowToo) {
  Open<MailBoxListPop>();
  // Put into the client's data directly while the mailbox is open. It has no item, so its count
  // stays blank, but the row still has its title.
  User().userMailData->AddMailDatas({New<Zez::MailItem>(Zez::MailItem{.MailTitle = MailTitle::Event})});
  Settle();
  EXPECT_THAT(Column("lb_Count"), ElementsAre(""));
  EXPECT_TRUE(player.Sees("Event Reward"));
}

TEST_F(MailBoxTest, AFullMailboxSaysSoAndARowFarDownClaimsItsOwnMail) {
  List<LocalServer::Prize> prizes;
  // Each mail has a different amount, so the gold that arrives tells which mail was claimed.
  for (int count = 1; count <= 101; ++count) prizes.Add(LocalServer::Gold(count));
  Send(prizes);
  OpenMailBox();
  EXPECT_TRUE(player.Sees("More mail is waiting"));

  // After scrolling, the third row on the screen is no longer the third mail, so a claim that went
  // by the row's place would pay the wrong amount.
  for (int drags = 0; drags < 3; ++drags) player.Drag("reuseView", {0, 250});
  const int64_t gold = Gold();
  const std::string offered = Column("lb_Count").at(2);
  Claim(2);
  EXPECT_EQ(Format("x{0}", Gold() - gold), offered);
  // One claim leaves 100 of the 101 mails, and the notice goes.
  EXPECT_FALSE(player.Sees("More mail is waiting"));
}

TEST_F(MailBoxTest, AnUnlimitedItemStartsItsSlotsTimeAndASecondOneAddsToIt) {
  const LocalServer::Prize halfAnHourOfGrip{ItemType::Consumable, 12};
  Send({halfAnHourOfGrip, halfAnHourOfGrip});
  OpenMailBox();
  EXPECT_TRUE(player.Sees("Nonstop Tacky Grip"));
  // The second item adds its half hour to the running time and does not start it again: 30, then
  // 60. The tolerance of 0.2 minutes covers the time that passes meanwhile.
  for (int minutes : {30, 60}) {
    Claim(0);
    EXPECT_EQ(UI().GetPopupCount(), 2) << "no list of items";
    EXPECT_THAT(player.Texts(UI().GetCurrentPopup()), testing::Contains("Nonstop Tacky Grip"));
    EXPECT_NEAR(User().consumableData->slots.at(1)->unlimitedRemainTime->Time().TotalMinutes(), minutes, 0.2);
    Tap("btn_OK");
  }
  // The item belongs to slot 1, and the other slot's time must not start with it.
  EXPECT_FALSE(User().consumableData->slots.at(0)->Unilimited());

  player.Back();
  // A double and a single one are claimed together, so the times of several mails have to add up
  // in one answer.
  Send({halfAnHourOfGrip.Times(2), halfAnHourOfGrip});
  OpenMailBox();
  Tap("btn_All");
  // Read before the restart, as the client worked it out. The restart replaces it with the
  // server's time, and half a minute is allowed for the restart itself.
  const TimeSpan shown = User().consumableData->slots.at(1)->unlimitedRemainTime->Time();
  RestartGame();
  const TimeSpan kept = User().consumableData->slots.at(1)->unlimitedRemainTime->Time();
  EXPECT_NEAR(kept.TotalMinutes(), shown.TotalMinutes(), 0.5) << "the server's opinion";
}

}  // namespace
