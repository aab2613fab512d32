/*
 * Posts mails to a settled account, takes them singly or all at once, and checks where the
 * contents end up. A mail leaves the list only when its contents could be handed over, so taking
 * all may leave some behind. Sequence numbers identify a mail across restarts.
 */
#include "protocol/economy/ConsumableMessages.h"
#include "protocol/economy/MailMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerMailTest : public SettledPlayerTest {
 protected:
  List<Ref<MailItem>> Mails() { return phone.Ask(MailBoxListGetReq())->Mails; }
  Ref<MailBoxReceiveRes> Receive(int64_t seq) { return phone.Ask(With(&MailBoxReceiveReq::Seq, seq)); }
  Ref<RewardData> ReceiveAll() { return phone.Ask(MailBoxReceiveAllReq())->Reward; }
};

TEST_F(ServerMailTest, AMailIsTakenOnceAndWhileItLasts) {
  Post({LocalServer::Gold(500), LocalServer::Gems(7)});
  Restart();
  const auto waiting = Mails();
  EXPECT_EQ(Receive(waiting[0]->Seq)->Reward->Money->AllGold(), 1500);
  EXPECT_EQ(Receive(waiting[0]->Seq)->Result, Result::MailNotExists);
  Restart();
  EXPECT_EQ(Mails().size(), 1);
  DaysPass(30);
  // The second mail was never taken and has run out by now, so neither way of receiving it pays
  // and the 7 gems do not arrive.
  EXPECT_EQ(Receive(waiting[1]->Seq)->Result, Result::MailExpired);
  EXPECT_FALSE(ReceiveAll());
  EXPECT_EQ(Load()->Money->AllGem(), 50);
}

TEST_F(ServerMailTest, TakingAllPutsEachThingWhereItBelongs) {
  Post(
      {{ItemType::RewardBox, 11}, {ItemType::POMTicket, 0, 2}, {ItemType::Consumable, 12}, {ItemType::Batter, 100060}});
  const auto reward = ReceiveAll();
  // Of the four things posted, the box is reported under StorageItems and not here.
  EXPECT_EQ(reward->Items.size(), 3);
  EXPECT_TRUE(Mails().empty());

  const auto storage = phone.Ask(StorageListGetReq());
  EXPECT_THAT(storage->MailItems, SameAs(reward->StorageItems));
  EXPECT_EQ(storage->Items.size(), 1);
  EXPECT_EQ(Load()->Team->Batters.Last()->BasicId, 100060);
  const auto slots = phone.Ask(ConsumableItemSaleInfoGetReq())->ConsumableItemSlots;
  EXPECT_EQ(slots[0]->RemainTime, TimeSpan());
  EXPECT_NEAR(slots[1]->RemainTime.TotalSeconds(), 30 * 60, 5);
}

TEST_F(ServerMailTest, ExpressTicketsWithoutRoomStayInTheirMail) {
  const LocalServer::Prize two{ItemType::QuickDeliveryTicket, 0, 2};
  Post({two, two, two, LocalServer::Gold(1)});
  const int64_t third = Mails()[2]->Seq;
  EXPECT_TRUE(ReceiveAll()->MailItems.empty());
  // The third pair finds no room and stays whole, while the gold behind it is still taken. ASSERT
  // is needed because the last line reads the first mail.
  ASSERT_EQ(Mails().size(), 1);
  EXPECT_FALSE(Receive(third)->Reward);
  EXPECT_EQ(Mails()[0]->Seq, third);
}

}  // namespace
