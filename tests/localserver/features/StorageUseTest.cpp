/*
 * Checks what using a stored item does to the account, through requests that a phone sends to the
 * local server. The fixture's helpers put prizes into the storage and use them, while Behind
 * changes the account without a request. Later steps build on what earlier ones spent or left, so
 * their order matters.
 */
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/modes/PomMessages.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class StorageUseTest : public SettledPlayerTest {
 protected:
  int64_t Store(const LocalServer::Prize& prize) {
    Give({prize});
    // Takes the last entry of the list for the prize just given, so it must be a prize that stays
    // in storage.
    return phone.Ask(StorageListGetReq())->MailItems.Last()->Seq;
  }
  Result Choose(int64_t seq, int card) {
    PlayerChoiceTicketUseReq choice;
    choice.Seq = seq;
    choice.PlayerBasicId = card;
    return phone.Ask(choice)->Result;
  }
  Ref<StorageItemUseRes> Use(ItemType type) {
    return phone.Ask(With(&StorageItemUseReq::Item, New<Zez::Item>(type, 0, 1)));
  }
  int ScrapbookTickets() { return phone.Ask(PomTicketInfoGetReq())->TicketCount; }
};

TEST_F(StorageUseTest, AChoiceIsMadeAmongTheCardsOfTheTicket) {
  const auto catalogue = phone.Ask(ShopInfoGetReq());
  const int allStar = catalogue->AllStarSelectPool[0], legend = catalogue->LegendSelectPool[0];
  const int64_t pack = Store({ItemType::RewardCard, 1, 5}), ticket = Store({ItemType::RewardCardSelection, 1});
  EXPECT_EQ(Choose(pack, allStar), Result::InvalidItem);
  EXPECT_EQ(Choose(ticket, legend), Result::InvalidItem);
  EXPECT_EQ(Choose(ticket, allStar), Result::OK);
  EXPECT_EQ(Choose(ticket, allStar), Result::InvalidItem);
  // The pack was offered to Choose first and refused there; that it can still be opened shows the
  // refusal left it in place.
  EXPECT_EQ(phone.Ask(With(&StorageUseMailItemReq::Seq, pack))->Result, Result::OK) << "no refusal has used it up";
}

TEST_F(StorageUseTest, AScrapbookTicketReplacesOneThatHasNotReturnedYet) {
  Give({{ItemType::POMTicket, 0, 2}});
  const int all = ScrapbookTickets();
  // Refused while no ticket is missing, and the item is kept: of the two given, one is left after
  // the use that succeeds below.
  EXPECT_EQ(Use(ItemType::POMTicket)->Result, Result::PieceOfMemoryMaxTicket);

  Behind([](LocalServer::Call& call) {
    for (int i = 0; i < 3; ++i) call.account->Kept<LocalServer::ScrapbookTickets>()->Spend(call.now);
  });
  EXPECT_EQ(ScrapbookTickets(), all - 3);
  app.clock.utc += TimeSpan::FromMinutes(61);
  // A ticket returns after an hour: 61 minutes after three were spent, one is back and the next is
  // 59 minutes away.
  EXPECT_EQ(ScrapbookTickets(), all - 2);
  EXPECT_NEAR(phone.Ask(PomTicketInfoGetReq())->RemainTime.TotalMinutes(), 59, 0.5);

  EXPECT_EQ(Use(ItemType::POMTicket)->Item->Count, 1);
  EXPECT_EQ(ScrapbookTickets(), all - 1);
  // At 121 minutes two have returned by themselves, and the used item stands in for the third.
  app.clock.utc += TimeSpan::FromMinutes(60);
  EXPECT_EQ(ScrapbookTickets(), all);
  EXPECT_EQ(Use(ItemType::SkillChangeTicket)->Result, Result::InvalidItem);
}

}  // namespace
