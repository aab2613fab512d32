// Packages, memberships and honour goods, asked for by a client that may lie.
#include "localserver/rules/Belongings.h"
#include "protocol/economy/HonorShopMessages.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

// It begins on a Monday with 1,000 gems.
class ServerOffersTest : public SettledPlayerTest {
 protected:
  // The base constructors have already loaded and settled the account, so this overwrites whatever
  // gems it had. The sums below count down from exactly 1000.
  ServerOffersTest() {
    app.clock.utc = DateTime::FromParts(2030, 1, 7, 12);
    MyAccount()->Wallet->FreeGem = 1000;
  }

  int Gems() { return MyAccount()->Wallet->FreeGem; }
  Ref<ShopGoodsListRes> Shelf() { return phone.Ask(ShopGoodsListReq()); }
  // Counts the whole box, not just what came since the last call, so each expected number includes
  // the earlier mails of its test.
  int Mails() { return phone.Ask(MailBoxListGetReq())->Mails.Count(); }

  Result BuyPackage(int id) { return phone.ResultOf(With(&ShopPackageGoodsBuyReq::ProductId, id)); }
  Result TakeStep(int id) { return phone.ResultOf(With(&ShopStepPackageBuyReq::ProductId, id)); }
  Result Join(int id) { return phone.ResultOf(With(&ShopMembershipBuyReq::MembershipBasicId, id)); }
  // With isBuyOpen a missed day is bought back for gems; without it the request is for today's
  // reward.
  Result Claim(int id, int day, bool isBuyOpen = false) {
    ShopMembershipRewardGetReq request;
    request.MembershipBasicId = id;
    request.Day = day;
    request.IsBuyOpen = isBuyOpen;
    return phone.ResultOf(request);
  }
  Result BuyHonor(int id) { return phone.ResultOf(With(&HonorGoodsBuyReq::HonorShopBasicId, id)); }
};

TEST_F(ServerOffersTest, PackagesArePaidComeByMailAndAreRestockedInTheirTime) {
  EXPECT_EQ(BuyPackage(3), Result::OK);
  EXPECT_EQ(Gems(), 1000 - 90);
  // The goods are seen only as mail here, so the count of letters stands for the delivery.
  EXPECT_EQ(Mails(), 4);
  EXPECT_EQ(BuyPackage(3), Result::OK);
  // Two of package 3 may be bought before it is sold out.
  EXPECT_EQ(BuyPackage(3), Result::PackageSoldOut);
  EXPECT_EQ(BuyPackage(1), Result::OK);
  EXPECT_EQ(BuyPackage(99), Result::ShopProductNotExists);
  // Too few gems for package 2. The check after it shows that a refused purchase takes nothing.
  MyAccount()->Wallet->FreeGem = 219;
  EXPECT_EQ(BuyPackage(2), Result::ShopBuyInsufficientPayment);
  EXPECT_EQ(Gems(), 219);

  Restart();
  DaysPass(7);
  const auto goods = Shelf()->PackageGoodsList;
  // A week clears the counts of the second and third entries, but the first keeps its one
  // purchase, which was also read back after the restart.
  EXPECT_EQ(goods[0]->BuyCount, 1);
  EXPECT_EQ(goods[1]->BuyCount, 0);
  EXPECT_EQ(goods[2]->BuyCount, 0);
}

TEST_F(ServerOffersTest, EachDayHasAPackageOfItsOwn) {
  EXPECT_EQ(Shelf()->DailyPackage->OpenWeek, 1);
  // On Monday only the package of day 1 can be bought, which is 11; that of another day is
  // answered as if it did not exist.
  EXPECT_EQ(BuyPackage(12), Result::ShopProductNotExists);
  EXPECT_EQ(BuyPackage(11), Result::OK);
  EXPECT_EQ(BuyPackage(11), Result::PackageSoldOut);
  // Six days after Monday the 7th is Sunday the 13th, so OpenWeek is 7 and the package is 17.
  DaysPass(6);
  EXPECT_EQ(Shelf()->DailyPackage->OpenWeek, 7);
  EXPECT_EQ(BuyPackage(17), Result::OK);
}

TEST_F(ServerOffersTest, TheLadderIsClimbedStepByStepOnceAWeek) {
  EXPECT_EQ(TakeStep(2), Result::StepPackagePreviousStepConditionError);
  // Step 11 is the bonus, and it stays shut until steps 1 to 3 have been taken.
  EXPECT_EQ(TakeStep(11), Result::StepPackageBonusStepConditionError);
  for (int step : {1, 2, 3, 11}) EXPECT_EQ(TakeStep(step), Result::OK) << step;
  EXPECT_EQ(Gems(), 1000 - 20);
  EXPECT_EQ(TakeStep(1), Result::StepPackageAlreadyOwn);
  EXPECT_EQ(TakeStep(0), Result::ShopProductNotExists);

  Restart();
  // Asks for the shelf anew at each call, so the same count serves before and after the week
  // turns.
  auto taken = [&] {
    return std::ranges::count(Shelf()->StepPackageInfo->Goods, true, [](auto& one) { return one->Purchased; });
  };
  EXPECT_EQ(taken(), 4);
  DaysPass(7);
  EXPECT_EQ(taken(), 0);
}

TEST_F(ServerOffersTest, AMembershipGivesEachDayOnceAndAMissedOneForGems) {
  using enum MembershipState;
  constexpr int Club = 901301;
  EXPECT_EQ(Join(1), Result::MembershipNotExists);
  EXPECT_EQ(Claim(Club, 1), Result::MembershipAbsent);
  EXPECT_EQ(Join(Club), Result::OK);
  EXPECT_EQ(Join(Club), Result::ShopBuyAlreadyOwn);
  EXPECT_EQ(Gems(), 1000 - 180);
  // Joining already pays the first day, which is why claiming day 1 is refused next. Each later
  // claim adds one mail, so two of them make 5.
  EXPECT_EQ(Mails(), 3);
  EXPECT_EQ(Claim(Club, 1), Result::MembershipAlreadyReward);

  Restart();
  DaysPass(2);
  const auto held = Shelf()->MembershipList[0];
  // The day of joining is day 1, so two days later it is day 3. Day 2 went by unclaimed.
  EXPECT_EQ(held->Day, 3);
  EXPECT_THAT(held->MembershipStates, testing::SizeIs(15));
  // The states are stored from 0, so day 3 is at place 2. Only the first pair names its type, from
  // which the list takes the type of the others.
  for (const auto& [day, state] : {std::pair{1, Rewarded}, {2, Absent}, {3, Attendance}, {4, None}}) {
    EXPECT_EQ(held->MembershipStates[day - 1], state) << day;
  }
  // Days 0 and 16 lie outside the 15, day 2 was missed and day 4 is still to come. Without the
  // flag only today can be claimed.
  for (int day : {0, 2, 4, 16}) EXPECT_EQ(Claim(Club, day), Result::MembershipRewardConditionError) << day;
  // Today's reward cannot be bought; the flag is for missed days only.
  EXPECT_EQ(Claim(Club, 3, true), Result::MembershipRewardConditionError);
  EXPECT_EQ(Claim(Club, 3), Result::OK);
  EXPECT_EQ(Claim(Club, 2, true), Result::OK);
  // The missed day cost 8 gems and today's nothing.
  EXPECT_EQ(Gems(), 1000 - 180 - 8);
  EXPECT_EQ(Mails(), 5);

  // Day 3 and 12 more is day 15, the last. One day later the membership is over, its missed days
  // can no longer be bought, and it can be joined again.
  DaysPass(12);
  EXPECT_EQ(Shelf()->MembershipList[0]->Day, 15);
  DaysPass(1);
  EXPECT_EQ(Shelf()->MembershipList[0]->Day, 0);
  EXPECT_EQ(Claim(Club, 15, true), Result::MembershipAbsent);
  EXPECT_EQ(Join(Club), Result::OK);
}

TEST_F(ServerOffersTest, HonorPointsBuyWhatTheShopSaysWithinItsLimits) {
  EXPECT_EQ(BuyHonor(6), Result::ShopBuyInsufficientPayment);
  // The uniform is given beforehand so that good 2 is refused for being owned and not for its
  // price.
  Give({{ItemType::HonorPoint, 0, 9000}, {ItemType::Uniform, 13}});
  EXPECT_EQ(BuyHonor(99), Result::ShopProductNotExists);
  EXPECT_EQ(BuyHonor(2), Result::ShopBuyCountLimit) << "It has that uniform.";

  const int gold = MyAccount()->Wallet->FreeGold;
  const auto purse = phone.Ask(With(&HonorGoodsBuyReq::HonorShopBasicId, 5));
  // The gold in the purse is drawn by chance, so the prize is looked up by the id in the answer
  // and compared with what the wallet gained.
  const auto won = phone.Ask(HonorShopInfoGetReq())->HonorShopRandomGolds.Find([&](const auto& one) {
    return one->HonorShopRandomGoldId == purse->RandomGoldId;
  });
  EXPECT_EQ(MyAccount()->Wallet->FreeGold, gold + won->RewardCount);
  EXPECT_EQ(purse->HonorPoint, 9000 - 120);

  // Places count from 0, so place 3 is good 4. The promise is read before the box is bought.
  const auto promised = phone.Ask(HonorShopGoodsListReq())->HonorGoodsList[3];
  const auto box = phone.Ask(With(&HonorGoodsBuyReq::HonorShopBasicId, 4));
  int cards = 0;
  for (const auto& item : box->Reward->Items) {
    if (item->Type == ItemType::Batter || item->Type == ItemType::Pitcher) cards += item->Count;
  }
  // The promised cards are a lower bound: the box may hold more.
  EXPECT_GE(cards, promised->FixGetNormal + promised->FixGetMinor + promised->FixGetMajor);
  EXPECT_EQ(BuyHonor(1), Result::OK);
  EXPECT_EQ(BuyHonor(1), Result::ShopBuyCountLimit);

  Restart();
  auto bought = [&](int place) { return phone.Ask(HonorShopGoodsListReq())->HonorGoodsList[place]->BuyCount; };
  EXPECT_EQ(bought(4), 1);
  // After 28 days good 5 can be bought afresh, while good 1 keeps its count.
  DaysPass(28);
  EXPECT_EQ(bought(4), 0);
  EXPECT_EQ(bought(0), 1);
}

}  // namespace
