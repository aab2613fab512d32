/*
 * Walks the trophy road, where a stop has a reward to claim and may also have something to buy.
 * Reach writes the player's best trophies straight into the account, and Claim and Buy then ask
 * for a stop by its trophy count. Claiming and buying are recorded apart, so both can be done once
 * at the same stop.
 */
#include "localserver/features/league/LeagueStanding.h"
#include "protocol/economy/TrophyRoadMessages.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerRoadTest : public SettledPlayerTest {
 protected:
  void Reach(int best) { MyAccount()->Kept<LocalServer::LeagueStanding>()->BestTrophies = best; }
  List<Ref<TrophyRewardInfo>> Stops() { return phone.Ask(TrophyRewardInfosGetReq())->TrophyRewardInfos; }

  Ref<TrophyRewardGetRes> Claim(int trophies) {
    TrophyRewardGetReq request;
    request.Trophy = trophies;
    return phone.Ask(request);
  }
  Ref<TrophyRewardBuyRes> Buy(int trophies) {
    TrophyRewardBuyReq request;
    request.TrophyCount = trophies;
    return phone.Ask(request);
  }
};

TEST_F(ServerRoadTest, EveryStopGivesWhatItShowsWithItsBoxesAndPacksOpened) {
  Reach(100'000);
  Give({LocalServer::Gems(100'000)});
  int classes = 1;
  for (const auto& stop : Stops()) {
    SCOPED_TRACE(stop->TrophyCount);
    // Stops that open a class must do so in order without a gap: counting starts at 1 and has to
    // arrive at 21.
    if (stop->ClassId != UserClass::None) EXPECT_EQ(+stop->ClassId, ++classes);
    const Ref<RewardData> reward = Claim(stop->TrophyCount)->Reward;
    const ItemType type = stop->Item->Type;
    EXPECT_EQ(reward->StorageItems.Count(), type == ItemType::RewardCardSelection ? 1 : 0);
    // A selection ticket goes to storage and counts as one; other rewards are summed from their
    // items. A box is left out of the comparison because its contents are given in its place.
    int count = reward->StorageItems.Count();
    for (const auto& item : reward->Items) count += item->Count;
    if (type == ItemType::RewardBox) {
      EXPECT_GT(reward->Items.Count(), 1);
    } else {
      EXPECT_EQ(count, stop->Item->Count);
    }
    if (stop->SalesItem) EXPECT_GT(Buy(stop->TrophyCount)->Reward->Items.Count(), 1);
  }
  EXPECT_EQ(classes, 21);
}

TEST_F(ServerRoadTest, NothingIsGivenTooEarlyUnpaidOrTwice) {
  Reach(100);
  // Both counts lie below the 100 trophies reached, so the refusal is about the stop itself and
  // not about missing trophies.
  EXPECT_EQ(Claim(31)->Result, Result::TrophyRewardWrongTrophy);
  EXPECT_EQ(Buy(30)->Result, Result::TrophyRewardWrongTrophy);
  EXPECT_EQ(Claim(101)->Result, Result::TrophyRewardInsufficientTrophy);
  EXPECT_EQ(Buy(101)->Result, Result::TrophyRewardInsufficientTrophy);
  Reach(101);
  // The same purchase at 100 trophies was refused for the trophies, so these are checked before
  // the payment.
  EXPECT_EQ(Buy(101)->Result, Result::TrophyRewardInsufficientPayment);
  Give({LocalServer::Gems(500)});
  EXPECT_EQ(Buy(101)->Result, Result::OK);
  EXPECT_EQ(Claim(101)->Result, Result::OK);
  Restart();
  EXPECT_EQ(Buy(101)->Result, Result::TrophyRewardAlreadyBought);
  EXPECT_EQ(Claim(101)->Result, Result::TrophyRewardAlreadyGet);
}

}  // namespace
