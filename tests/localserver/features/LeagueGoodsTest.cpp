// What the league's page buys, uses and claims, asked for by a client that may lie.
#include "localserver/features/league/LeagueStanding.h"
#include "protocol/economy/ConsumableMessages.h"
#include "protocol/economy/RewardMessages.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

using ServerLeagueGoodsTest = SettledPlayerTest;

Ref<Item> MatchItem(int basicId, int count = 1) { return New<Item>(ItemType::Consumable, basicId, count); }
ConsumableItemUseReq UseOf(List<Ref<Item>> items) { return With(&ConsumableItemUseReq::UsedItems, items); }

TEST_F(ServerLeagueGoodsTest, APlayTakesOneOfEachItemOrNothingAndNoneWhileItIsUnlimited) {
  Give({{ItemType::Consumable, 1, 3}, {ItemType::Consumable, 12}});
  const std::pair<Ref<Item>, Result> wrong[] = {
      {nullptr, Result::UserConsumableNotExists},
      {New<Item>(ItemType::Gold, 1, 1), Result::UserConsumableNotExists},
      {MatchItem(99), Result::UserConsumableNotExists},
      {MatchItem(12), Result::UserConsumableNotExists},
      {MatchItem(3), Result::UserConsumableInsufficient},
  };
  // Each wrong item follows a good one in the same request. Item 1 must not be taken when its
  // companion is refused, which the count below confirms.
  for (const auto& [item, result] : wrong)
    EXPECT_EQ(phone.ResultOf(UseOf({MatchItem(1), item})), result) << Print(item);

  // The count in the request is ignored: -5 still takes one, and 3 become 2. Item 2 passes with an
  // empty stack while its unlimited time runs, and is refused again 31 minutes later.
  const auto stacks = phone.Ask(UseOf({MatchItem(1, -5), MatchItem(2)}))->Items;
  EXPECT_EQ(stacks[0]->Count, 2);
  EXPECT_EQ(stacks[1]->Count, 0);
  app.clock.utc += TimeSpan::FromMinutes(31);
  EXPECT_EQ(phone.ResultOf(UseOf({MatchItem(2)})), Result::UserConsumableInsufficient);
}

TEST_F(ServerLeagueGoodsTest, WhatIsUnknownUnearnedOrTooDearIsRefused) {
  // The balance and the games are set directly on the account, just too low for product 13 and for
  // the reward of stadium 1.
  MyAccount()->Wallet->FreeGem = 24;
  MyAccount()->Kept<LocalServer::LeagueStanding>()->GamesByStadium.Set(1, 9);
  const auto buy = [&](int goods) { return phone.ResultOf(With(&ConsumableItemBuyReq::GoodsId, goods)); };
  const auto claim = [&](int id) { return phone.ResultOf(With(&StadiumRewardGetReq::StadiumBasicId, id)); };
  const auto restore = [&](int card) { return phone.ResultOf(With(&PitcherBallRecoverReq::PlayerBasicId, card)); };
  EXPECT_EQ(buy(14), Result::ShopProductNotExists);
  EXPECT_EQ(buy(13), Result::ShopBuyInsufficientPayment);
  EXPECT_EQ(claim(99), Result::StadiumNotExists);
  EXPECT_EQ(claim(1), Result::StadiumRewardInsufficientPlayCount);
  // This card is in the collection but is a batter, so it gets the same refusal as a pitcher the
  // account lacks. The starter 200001 is found, but has nothing to recover.
  EXPECT_EQ(restore(100001), Result::PlayerNotOwned);
  EXPECT_EQ(restore(200034), Result::PlayerNotOwned);
  EXPECT_EQ(restore(200001), Result::PitchingCountRecoverAlreadyFull);
}

}  // namespace
