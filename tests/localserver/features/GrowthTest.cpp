// What a client may not grow, and where bonus points fall.
#include <numeric>

#include "localserver/rules/Belongings.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerGrowthTest : public SettledPlayerTest {
 protected:
  // Edits a card on the server's side, without a request and its costs. The card must be in the
  // collection already, because the result of Find is dereferenced.
  void Change(int basicId, const std::function<void(Player&)>& change) {
    Behind([&](LocalServer::Call& call) { change(*call.account->Kept<LocalServer::Collection>()->Find(basicId)); });
  }
  // Sets all three values, so an upgrade or star grade left out goes back to 0.
  void Bring(int basicId, int level, int upgrade = 0, int star = 0) {
    Change(basicId, [=](Player& card) {
      card.Level = level;
      card.Upgrade = upgrade;
      card.StarGrade = int8_t(star);
    });
  }

  Result LevelUp(int card) { return phone.ResultOf(With(&PlayerLevelUpReq::PlayerBasicId, card)); }
  Result Promote(int card) { return phone.ResultOf(With(&StarPromoteReq::PlayerBasicId, card)); }
  Result Upgrade(int card, int clovers = 0) {
    auto request = With(&PlayerUpgradeReq::PlayerBasicId, card);
    request.ProbabilityItemCount = clovers;
    return phone.ResultOf(request);
  }
  Result Reset(int card, bool useTicket) {
    auto request = With(&StatResetReq::PlayerBasicId, card);
    request.UseTicket = useTicket;
    return phone.ResultOf(request);
  }
};

TEST_F(ServerGrowthTest, WhatIsNotOwnedDueOrPaidForIsRefused) {
  EXPECT_EQ(LevelUp(100020), Result::PlayerNotOwned);
  EXPECT_EQ(LevelUp(7), Result::PlayerNotOwned);
  EXPECT_EQ(LevelUp(100001), Result::PlayerLevelUpInsufficientCard);
  EXPECT_EQ(Upgrade(100001), Result::PlayerUpgradeInsufficientLevel);
  EXPECT_EQ(Promote(100001), Result::InvalidParameter);
  EXPECT_EQ(Reset(100001, false), Result::InvalidParameter);

  // Gold and copies are handed out first, so that the refusals below come from the card's state or
  // the clovers and not from the lack of cards seen above.
  Give({LocalServer::Gold(100'000), {ItemType::Batter, 100001, 500}});
  Bring(100001, 5);
  EXPECT_EQ(LevelUp(100001), Result::PlayerLevelUpMaxLevel) << "before its upgrade";
  EXPECT_EQ(Upgrade(100001, -1), Result::InvalidValue);
  // The limit lies between these two: 16 clovers are an invalid value, while 15 get past that
  // check and fail on the gold.
  EXPECT_EQ(Upgrade(100001, 16), Result::InvalidValue) << "more than can help";
  EXPECT_EQ(Upgrade(100001, 15), Result::PlayerUpgradeInsufficientGold) << "with 5 clovers";
  Bring(100001, 5, 3);
  EXPECT_EQ(Upgrade(100001), Result::PlayerUpgradeMax);
  EXPECT_EQ(Promote(100001), Result::StarPromoteInsufficientStar);
  EXPECT_EQ(Reset(100001, true), Result::StatusResetTicketNotExists);
  Bring(100001, 20, 3, 5);
  EXPECT_EQ(Promote(100001), Result::StarPromoteMax);
  EXPECT_EQ(LevelUp(100001), Result::PlayerLevelUpMaxLevel);
  // The 500 copies given and the one held before are still there, so no refused request took a
  // card.
  EXPECT_EQ(MyAccount()->Kept<LocalServer::Collection>()->Find(100001)->Count, 501);
}

TEST_F(ServerGrowthTest, TheCloversThatMakeATrySureCostLessThanTheySave) {
  constexpr float GoldForAClover = 10;  // In the daily deals.
  const auto check = [](const auto& row) {
    // A try that succeeds with probability p is needed 1/p times on average, so this is the gold
    // saved by going from the lowest chance to the highest. With a price of 1000 and chances of
    // 0.5 and 1 it is 2000 - 1000 = 1000, which would allow up to 100 clovers at 10 gold.
    const float spared = row->ItemCount / row->ProbabilityMin - row->ItemCount / row->ProbabilityMax;
    EXPECT_GE(spared, CloverChance(*row).MostClovers() * GoldForAClover) << testing::PrintToString(*row);
  };
  for (const auto& row : Tables().upgradeTable.All()) check(row);
  for (const auto& row : Tables().promoteTable.All()) check(row);
}

TEST_F(ServerGrowthTest, AnUpgradeNeverFailsWithAllItsCloversAndOftenWithout) {
  constexpr int Tries = 40;
  const int most = CloverChance(*Tables().upgradeTable.GetUpgradeStep(1, 3)).MostClovers();
  Give({LocalServer::Gold(1'000'000), LocalServer::Clovers(Tries * most)});
  const auto successes = [&](int clovers) {
    auto request = With(&PlayerUpgradeReq::PlayerBasicId, 100001);
    request.ProbabilityItemCount = clovers;
    int count = 0;
    for (int i = 0; i < Tries; ++i) {
      // A success raises the card, so it is put back before each try to keep the odds the same.
      Bring(100001, 15, 2);
      count += phone.Ask(request)->Success;
    }
    return count;
  };
  EXPECT_EQ(successes(most), Tries);
  // This rests on chance: at odds of one half, 40 successes in a row would come about once in
  // 10^12 runs.
  EXPECT_LT(successes(0), Tries);
}

TEST_F(ServerGrowthTest, AResetDealsTheSamePointsByTheCardsStyle) {
  Give({LocalServer::Gems(50'000)});
  Bring(200004, 20, 3);
  Change(200004, [](Player& card) { static_cast<Pitcher&>(card).Status->Control = 900; });
  const auto answer = phone.Ask(With(&StatResetReq::PlayerBasicId, 200004));
  const PitcherStatus& dealt = *answer->PitcherStatus;
  const std::array others{dealt.Control, dealt.BallPower, dealt.BallAngle, dealt.Defence};
  // Two fifths of 900 are 360. The other four share the remaining 540, about 135 each, which lies
  // well within 80 to 190.
  EXPECT_NEAR(dealt.BallVelocity, 360, 80) << "two in five, for a flamethrower";
  EXPECT_THAT(others, testing::Each(testing::AllOf(testing::Gt(80), testing::Lt(190))));
  // The velocity is the starting value of the sum, so all five stats are counted.
  EXPECT_EQ(std::accumulate(others.begin(), others.end(), dealt.BallVelocity), 900);
  EXPECT_FALSE(answer->BatterStatus);
}

}  // namespace
