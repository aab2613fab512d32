/*
 * Checks costumes, formation slots and the profiles that players see of themselves and of computer
 * rivals. Requests go through the phone, and Restart() before a second look shows that a change
 * was kept. What is worn is read from the public profile, so the tests cover what others see and
 * not just what the account holds.
 */
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "protocol/economy/CostumeMessages.h"
#include "protocol/player/LineUpMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "protocol/records/Team.h"
#include "tables/economy/UniformTables.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

// A costume's id is its card's id with one more digit, so 100051 has 1000511.
constexpr int Renzo = 100051, SchoolColors = 1000511, Josie = 100009;

class ServerCostumesTest : public SettledPlayerTest {
 protected:
  Result Buy(int costume) { return phone.ResultOf(With(&BuyCostumeReq::CostumeId, costume)); }
  Result Dress(int card, int costume) {
    EquipCostumeReq request;
    request.PlayerBasicId = card;
    request.CostumeId = costume;
    return phone.ResultOf(request);
  }
  Ref<UserSlimInfo> ProfileOf(int64_t suid) { return phone.Ask(With(&UserProfileInfoGetReq::Suid, suid))->UserInfo; }
  // Looks among the batters of the team only, so the card must bat in the line-up.
  int WornBy(int card) {
    return ProfileOf(phone.suid)
        ->BattleTeam->Batters.Find([=](const auto& batter) { return batter->BasicId == card; })
        ->EquippedCostume;
  }
};

TEST_F(ServerCostumesTest, ACostumeCostsWhatItsOfferSaysAndIsBoughtOnce) {
  const auto offer = phone.Ask(CostumeGoodsListReq())->CostumeGoodsList.Find([](const auto& goods) {
    return goods->CostumeBasicId == SchoolColors;
  });
  EXPECT_EQ(offer->PriceValue, 300);
  EXPECT_GT(offer->RemainTime, TimeSpan::Zero());

  // The account starts with too few gems for the price of 300.
  EXPECT_EQ(Buy(SchoolColors), Result::ShopBuyInsufficientPayment);
  Give({LocalServer::Gems(1000)});
  const int64_t before = MyAccount()->Wallet->AllGem();
  // A card's id is no costume on offer.
  EXPECT_EQ(Buy(Renzo), Result::ShopProductNotExists);
  // This costume belongs to card 100054, which the account lacks.
  EXPECT_EQ(Buy(1000541), Result::PlayerNotOwned);
  EXPECT_EQ(Buy(SchoolColors), Result::OK);
  EXPECT_EQ(Buy(SchoolColors), Result::CostumeAlreadyOwned);
  // Of the four attempts since the gems were counted only one went through, so the refused ones
  // must not have cost anything.
  EXPECT_EQ(MyAccount()->Wallet->AllGem(), before - 300);
}

TEST_F(ServerCostumesTest, ACardWearsItsOwnCostumesAloneAndOthersSeeThem) {
  EXPECT_EQ(Dress(Renzo, SchoolColors), Result::CostumeNotOwned);
  EXPECT_EQ(Dress(100054, 0), Result::PlayerNotOwned);
  Give({{ItemType::Costume, SchoolColors}});
  // The account owns the costume by now, but it was made for another card.
  EXPECT_EQ(Dress(Josie, SchoolColors), Result::CostumeNotOwned);
  // Costume 0 takes the costume off again.
  for (const int costume : {SchoolColors, 0}) {
    EXPECT_EQ(Dress(Renzo, costume), Result::OK) << costume;
    Restart();
    EXPECT_EQ(WornBy(Renzo), costume);
  }
}

TEST_F(ServerCostumesTest, AFormationGoesIntoOneSlotButNeverIntoTheFirst) {
  auto equip = [&](int shift, int slot) {
    EquipShiftReq request;
    request.ShiftId = shift;
    request.SlotIndex = slot;
    return phone.ResultOf(request);
  };
  // Slots run from 0 to 4. The first is fixed and 5 lies past the end.
  EXPECT_EQ(equip(20, 0), Result::ShiftSlotIndexWrong);
  EXPECT_EQ(equip(20, 5), Result::ShiftSlotIndexWrong);
  EXPECT_EQ(equip(4, 1), Result::ShiftNotOwned);
  // Formation 3 already sits in slot 2 and may not stand in two slots.
  EXPECT_EQ(equip(3, 1), Result::InvalidParameter);
  EXPECT_EQ(equip(20, 1), Result::OK);
  EXPECT_EQ(equip(2, 3), Result::OK);
  Restart();
  std::vector<int> slots;
  const auto account = Load();
  // An empty slot is null and counts as 0.
  for (const auto& slot : account->EquippedShiftIds) slots.push_back(slot ? slot->BasicId : 0);
  EXPECT_THAT(slots, testing::ElementsAre(1, 20, 3, 2, 0));
}

TEST_F(ServerCostumesTest, ARivalsProfileHasATeamAndNobodyElseHasOne) {
  // A small id gets a made-up rival with a full team, while one such as 999'999 is nobody.
  const auto rival = ProfileOf(42);
  EXPECT_THAT(std::string(rival->Nickname), testing::StartsWith("CPU "));
  EXPECT_EQ(rival->BattleTeam->Deck->BatterIds.Count(), 9);
  EXPECT_EQ(phone.ResultOf(With(&UserProfileInfoGetReq::Suid, 999'999)), Result::UserNotExist);
}

TEST_F(ServerCostumesTest, NoRivalWearsThePlayersColour) {
  for (const auto& worn : Tables().uniformTable.All()) {
    // Written straight into the profile, so the account need not own each uniform.
    MyAccount()->Kept<LocalServer::Profile>()->UniformId = worn->UniformBasicId;
    for (int64_t rival = 1; rival <= 20; ++rival) {
      const auto theirs = Tables().uniformTable.Get(ProfileOf(rival)->UniformId);
      // The colours are compared and not the ids, since two uniforms may share one.
      EXPECT_NE(theirs->BackNumberHome, worn->BackNumberHome) << worn->UniformResource;
    }
  }
  // With no uniform of the player's own to avoid, a rival must still get one.
  MyAccount()->Kept<LocalServer::Profile>()->UniformId = 0;
  EXPECT_GT(ProfileOf(1)->UniformId, 0) << "a new account has none";
}

}  // namespace
