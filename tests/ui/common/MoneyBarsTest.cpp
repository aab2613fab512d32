/*
 * Drives the money bars at the top of the screen by changing the account behind them, then reads
 * their labels and the sounds heard. Balances enter through SetMoney, which shows at once, or
 * through UpdateMoney with a source object, where a gain sends coins to one bar. The simulated
 * clock has to run before that bar shows the new amount. The fixture's gold and gem bars exist
 * before a test adds bars of its own, so the age of a bar matters.
 */
#include "app/common/Rewards.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "protocol/economy/RewardRecords.h"
#include "tests/ui/common/PiecesTest.h"
#include "ui/common/TopMoneyUI.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class MoneyBarsTest : public PiecesTest {
 protected:
  Ref<TopMoneyUI> Bar(std::string_view style) {
    return Put<TopMoneyUI>(Format("<TopMoneyUI style='{0}' at='400 {1}'/>", style, 400 - 70 * barCount++));
  }
  static std::string Shown(const Ref<TopMoneyUI>& bar) { return bar->GetMoneyLabel()->text; }

  // Stands above the bars because members are initialised in order of declaration and Bar reads
  // the count: gold lands at 400, gems at 330, a third bar at 260.
  int barCount = 0;
  Ref<TopMoneyUI> gold = Bar("GoldBar"), gems = Bar("GemBar");
  Ref<SceneObject> source = SceneObject::Make("source", UI().defaultTrans);
};

TEST_F(MoneyBarsTest, EachKindFollowsItsBalance) {
  const Ref<TopMoneyUI> clovers = Bar("CloverBar"), tickets = Bar("PomTicketBar"), honor = Bar("HonorBar");
  user->HonorPoint = 1200;
  user->pieceOfMemoryData->ticketCount = 3;
  user->pieceOfMemoryData->ticketMax = 5;
  // Gold is 5 + 9,999,999,999, yet the text stops at 9,999,999,999. Gems are 5 + 1230 and get a
  // separator, while 1500 clovers get none.
  user->money->SetMoney(New<Zez::Money>(5, 5, 9'999'999'999, 1230, 1500));
  EXPECT_THAT(player.Texts(), ElementsAre("9,999,999,999", "1,235", "1500", "3/5", "1200"));
  EXPECT_THAT(heard, IsEmpty());

  player.Tap(clovers);
  EXPECT_TRUE(player.Sees("Add clovers"));
}

TEST_F(MoneyBarsTest, AGainFliesToTheNewestShownBarWhichThenCountsUp) {
  const Ref<TopMoneyUI> newer = Bar("GoldBar"), hidden = Bar("GoldBar");
  // The hidden bar is the newest of the three, so the coins have to pass it over for the one
  // before it.
  hidden->object->Hide();
  user->money->UpdateMoney(Wallet(7000, 1500), source);
  EXPECT_THAT(heard, ElementsAre("Effect_Gold"));
  EXPECT_EQ(Shown(gold), "7,000");
  EXPECT_EQ(Shown(gems), "1,500") << "a loss shows at once";
  RunSeconds(0.5f);
  EXPECT_EQ(Shown(newer), "2,000") << "no coin has arrived";
  // The first coin to land changes the text, but to a number between 2,000 and 7,000, since the
  // count is spread over the arrivals.
  ASSERT_TRUE(RunUntil([&] { return Shown(newer) != "2,000"; }, 2));
  EXPECT_NE(Shown(newer), "7,000");
  RunSeconds(0.6f);
  EXPECT_EQ(Shown(newer), "7,000");

  newer->object->DestroyNow();
  EXPECT_EQ(TopMoneyUI::GetCurrentGoldUI(), gold);
}

TEST_F(MoneyBarsTest, ARewardFliesOnceWhoeverNamesItsSource) {
  for (const bool accountNamesIt : {false, true}) {
    const auto reward = New<Zez::RewardData>();
    reward->Money = Wallet(2000, user->money->GetTotalGem() + 100);
    // The same 100 gems stand in the wallet and in the item list, and both calls below receive
    // them, yet one flight may result. The balance goes 2,000, 2,100, 2,200 over the two rounds.
    reward->Items = {New<Zez::Item>(Zez::ItemType::Gem, 0, 100)};
    const std::string before = Shown(gems);
    heard.clear();
    user->RewardGet(reward, true, accountNamesIt ? source : nullptr);
    Common::CreateGetItemUI({.items = reward->Items, .money = reward->Money});
    EXPECT_EQ(Shown(gems), before);
    EXPECT_EQ(std::ranges::count(heard, "Effect_Jewel"), 1);
    // Lets the coins land, so the next round starts from a settled text.
    RunSeconds(3);
  }
  EXPECT_EQ(Shown(gems), "2,200");
}

TEST_F(MoneyBarsTest, WhateverInterruptsAFlightTheBarEndsOnTheBalance) {
  const std::function<void()> interruptions[] = {
      [&] { user->money->SetMoney(Wallet(50)); },
      [&] { user->money->UpdateMoney(Wallet(user->money->GetTotalGold() + 7), source); },
      [&] { gold->object->Reshow(); },
  };
  for (const auto& interrupt : interruptions) {
    user->money->UpdateMoney(Wallet(user->money->GetTotalGold() + 300), source);
    // Short enough that no coin has landed when the interruption comes. Gold runs 2,300 to 50,
    // then 350 to 357, then 657.
    RunSeconds(0.3f);
    interrupt();
    RunSeconds(3);
    EXPECT_EQ(Shown(gold), ToText(user->money->GetTotalGold()));
  }
}

}  // namespace
