// The calendar of the events, and those that have no test of their own feature to stand in.
#include "localserver/features/economy/Events.h"
#include "protocol/economy/AdvertMessages.h"
#include "protocol/economy/ConsumableMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "protocol/modes/SuperSurvivalMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

using LocalServer::Cycle, LocalServer::Events, LocalServer::Period;

class ServerEventsTest : public SettledPlayerTest {
 protected:
  // Only builds the request. Adverts are numbered from 1, so advert 1 belongs to the first entry
  // of the offered rewards.
  AdRewardGetReq Claim(int advert, bool ofTheEvent) {
    AdRewardGetReq claim;
    claim.AdNumber = advert;
    claim.IsEvent = ofTheEvent;
    return claim;
  }
  Ref<ConsumableItemSaleInfoGetRes> MatchItems() { return phone.Ask(ConsumableItemSaleInfoGetReq()); }
};

TEST_F(ServerEventsTest, ASeasonHasEveryRewardEventAndNoneBesideTheSurvivalRun) {
  // Four hours into the next season, so each step of the loop looks at 04:00 of a new day.
  app.clock.utc = Period::At(Cycle::Season, app.clock.utc).End() + TimeSpan::FromHours(4);
  std::set<RewardEventType> seen;
  // The day is passed in the loop's own step, so a day without an event moves the clock too.
  for (int day = 0; day < 28; ++day, DaysPass(1)) {
    const auto event = phone.Ask(RewardBoxesInfoGetReq())->RewardBoxesInfo->RewardEventData;
    if (!event) continue;
    seen.insert(event->EventType);
    // An event that ends at midnight has 20 hours left at 04:00.
    EXPECT_NEAR(event->RemainTime->TotalHours(), 20, 0.1);
    EXPECT_FALSE(phone.Ask(SuperSurvivalInfoGetReq())->Info->EndRemainTime);
  }
  // The set sorts by the enum's value, so this shows which kinds occurred and not in what order.
  EXPECT_THAT(seen, testing::ElementsAre(RewardEventType::Box, RewardEventType::Gold, RewardEventType::Gem));
}

TEST_F(ServerEventsTest, AdvertsPayTheEventsPrizeToWhoHasBeenShownIt) {
  EXPECT_FALSE(phone.Ask(AdCheckReq())->IsEvent);
  Await(Events().Adverts);
  // The claim must name the kind of prize that is valid today. A phone that still shows the
  // ordinary one gets no match, and has to ask for the offer again.
  EXPECT_FALSE(phone.Ask(Claim(1, false))->IsMatched) << "it still shows yesterday's";
  const auto offer = phone.Ask(AdCheckReq());
  EXPECT_TRUE(offer->IsEvent);
  EXPECT_GT(offer->Rewards[0]->CountEvent, offer->Rewards[0]->Count);
  EXPECT_EQ(phone.Ask(Claim(1, true))->Reward->Items[0]->Count, offer->Rewards[0]->CountEvent);
  // The second advert differs by its item and not by its amount, and it pays into the storage.
  EXPECT_EQ(phone.Ask(Claim(2, true))->Reward->StorageItems[0]->Item->BasicId, offer->Rewards[1]->BasicIdEvent);
  DaysPass(1);
  EXPECT_EQ(phone.Ask(Claim(1, false))->Reward->Items[0]->Count, offer->Rewards[0]->Count);
}

TEST_F(ServerEventsTest, ASaleReducesMatchItemsUntilItIsOver) {
  constexpr int Pack = 12;
  // Enough gold for the four purchases below.
  MyAccount()->Wallet->FreeGold = 10'000;
  // Buys one pack and returns what it really cost, taken from the gold before and after. On the
  // way it checks that the badge shows exactly when the price is below the basic one, and that the
  // offered price is the one paid.
  const auto buy = [&] {
    const auto isPack = [](const auto& goods) { return goods->GoodsId == Pack; };
    const auto sale = MatchItems()->ConsumableItemSaleInfos[0];
    const auto offered = sale->GoodsInfos.Find(isPack);
    EXPECT_EQ(sale->EventBadge, offered->PriceValue < offered->PriceBasicValue);
    const int64_t gold = MyAccount()->Wallet->AllGold();
    const int64_t left = phone.Ask(With(&ConsumableItemBuyReq::GoodsId, Pack))->Money->AllGold();
    EXPECT_EQ(ToText(offered->PriceValue), ToText(gold - left));
    return int(gold - left);
  };
  const int usual = buy();
  const auto before = MatchItems();
  EXPECT_FALSE(before->CurrentEventRemainTime);
  // Jumps to the very moment the sale starts, which already has the lower price.
  app.clock.utc += *before->NextEventStartRemainTime;
  const int reduced = buy();
  EXPECT_LT(reduced, usual);
  Restart();
  const auto during = MatchItems();
  EXPECT_FALSE(during->NextEventStartRemainTime);
  // The last second still belongs to the sale and the moment of its end does not, so the price
  // changes back between the two purchases.
  app.clock.utc += *during->CurrentEventRemainTime - TimeSpan::FromSeconds(1);
  EXPECT_EQ(buy(), reduced);
  app.clock.utc += TimeSpan::FromSeconds(1);
  EXPECT_EQ(buy(), usual);
}

}  // namespace
