// Skills and training, asked for by a client that may lie.
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Chance.h"
#include "protocol/player/CardGrowthMessages.h"
#include "protocol/player/SkillMessages.h"
#include "tables/cards/SkillPlaces.h"
#include "tests/localserver/features/PlayerTest.h"

namespace {

class ServerSkillsTest : public SettledPlayerTest {
 protected:
  static constexpr int Hitter = 100001, Stranger = 200034;

  // The gifts are large so that a refusal in these tests comes from the rule under test and not
  // from an empty wallet.
  ServerSkillsTest() {
    Give({LocalServer::Gold(1'000'000), LocalServer::Gems(10'000)});
    Card()->Level = 7;  // Its first slot is open.
  }

  // This is the server's own card and not a copy, so the tests can change its level or empty a
  // slot through it.
  Ref<Player> Card() { return MyAccount()->Kept<LocalServer::Collection>()->Find(Hitter); }

  // The skill requests share the card and the slot; whatever else one needs is set by the caller.
  template <class Req>
  static Req On(int card, int slot) {
    Req request;
    request.PlayerBasicId = card;
    request.SkillSlotIndex = slot;
    return request;
  }
};

TEST_F(ServerSkillsTest, WhatIsNotOpenNotOwnedOrNotThereIsRefused) {
  using Equip = PlayerSkillEquipReq;
  using Change = PlayerSkillChangeReq;
  EXPECT_EQ(phone.ResultOf(On<Equip>(Stranger, 0)), Result::PlayerNotOwned);
  // Slot -1 does not exist, and 1 and 2 are still closed at this level.
  for (const int slot : {-1, 1, 2}) EXPECT_EQ(phone.ResultOf(On<Equip>(Hitter, slot)), Result::SkillSlotNotOpened);
  // An empty slot has nothing to change or to restore. Once it is filled, it cannot be equipped a
  // second time, only changed.
  EXPECT_EQ(phone.ResultOf(On<Change>(Hitter, 0)), Result::InvalidParameter);
  EXPECT_EQ(phone.ResultOf(On<PlayerSkillRestoreReq>(Hitter, 0)), Result::SkillRestoreNotNeed);
  EXPECT_EQ(phone.ResultOf(On<Equip>(Hitter, 0)), Result::OK);
  EXPECT_EQ(phone.ResultOf(On<Equip>(Hitter, 0)), Result::InvalidParameter);

  auto withTicket = On<Change>(Hitter, 0);
  // There is gold and there are gems, but a change by ticket must not fall back on them.
  withTicket.UseTicket = true;
  EXPECT_EQ(phone.ResultOf(withTicket), Result::SkillChangeInsufficientTicket);

  const auto open = [&](int place) {
    auto request = On<PlayerSkillImmediateOpenReq>(Hitter, 0);
    request.SkillOpenCount = place;
    return phone.ResultOf(request);
  };
  // Places open one after another: 3 is open already, 5 is refused while 4 is closed, and 9 is
  // refused too. Then 4 can be opened, but only once.
  EXPECT_EQ(open(3), Result::ImmediateOpenSkillAlreadyOpen);
  EXPECT_EQ(open(5), Result::InvalidParameter);
  EXPECT_EQ(open(9), Result::InvalidParameter);
  EXPECT_EQ(open(4), Result::OK);
  EXPECT_EQ(open(4), Result::ImmediateOpenSkillAlreadyOpen);
}

TEST_F(ServerSkillsTest, OnlyTheLastChangeIsTakenBackAndOnlyOnce) {
  const int first = phone.Ask(On<PlayerSkillEquipReq>(Hitter, 0))->SkillId;
  const int second = phone.Ask(On<PlayerSkillChangeReq>(Hitter, 0))->SkillId;
  const int third = phone.Ask(On<PlayerSkillChangeReq>(Hitter, 0))->SkillId;
  EXPECT_NE(second, first);
  EXPECT_NE(third, second);
  // Taking back the third skill gives the second. The first is then out of reach, because only one
  // step is remembered.
  EXPECT_EQ(phone.Ask(On<PlayerSkillRestoreReq>(Hitter, 0))->SkillId, second);
  EXPECT_EQ(phone.ResultOf(On<PlayerSkillRestoreReq>(Hitter, 0)), Result::SkillRestoreNotNeed);
}

// By the chances that the screens show: of a Normal card without stars 50 to 30 for one star against two.
TEST_F(ServerSkillsTest, DrawsKeepToTheOpenSkillsAndTheChancesOfTheirStars) {
  // The skills that this card may draw, which the draws are compared with below.
  const auto places = SkillPlacesOf(Hitter, 0, 0, {});
  std::map<int, int> ofStars, ofKind;
  constexpr int Draws = 400;
  for (int i = 0; i < Draws; ++i) {
    // Equipping needs an empty slot, so it is emptied behind the server's back before each draw.
    Card()->PlayerSkillIds[0] = 0;
    const auto skill = Tables().skillTable[phone.Ask(On<PlayerSkillEquipReq>(Hitter, 0))->SkillId];
    ++ofStars[skill->StarGrade];
    ++ofKind[skill->SkillBasicId];
  }
  EXPECT_EQ(ofStars.size(), 2);
  // 400 * 50 / 80 = 250 draws with one star are expected. Multiplying first keeps the integer
  // division exact. The standard deviation is about 10, so a margin of 45 hardly ever fails by
  // chance.
  EXPECT_NEAR(ofStars[1], Draws * 50 / 80, 45);
  EXPECT_EQ(ofKind.size(), 3);
  // Each of the three kinds should come about 133 times, with nearly the same spread.
  for (int i = 0; i < 3; ++i) EXPECT_NEAR(ofKind[places[i].skillBasicId], Draws / 3, 45);
}

using ServerTrainingTest = ServerSkillsTest;

TEST_F(ServerTrainingTest, OnlyOwnSpareCardsAreFedAndTheBonusIsWhatItSays) {
  constexpr int Teammate = 100002;
  // The loop below feeds 2 cards 100 times, so 200 of these 500 are enough for it.
  Give({{ItemType::Batter, Teammate, 500}});
  const auto feed = [](List<Ref<Item>> cards) {
    PlayerXpFillReq request;
    request.PlayerBasicId = Hitter;
    request.ChargePlayerList = cards;
    return request;
  };
  const auto some = [](ItemType type, int card, int count) { return New<Item>(type, card, count); };
  // The exact stock is needed for the last wrong case, which asks for one card more than there is.
  const int owned = MyAccount()->Kept<LocalServer::Collection>()->Find(Teammate)->Count;
  // Refused are an empty list, a null entry, the trained card itself, a card not owned, an item
  // that is no card, and a negative count. In the last case neither entry exceeds the stock but
  // their sum does, so the counts must be added up per card.
  const std::pair<List<Ref<Item>>, Result> wrong[] = {
      {{}, Result::PlayerXpFillDataNotExists},
      {{nullptr}, Result::PlayerXpFillCardNotExists},
      {{some(ItemType::Batter, Hitter, 1)}, Result::PlayerXpFillCardNotExists},
      {{some(ItemType::Pitcher, Stranger, 1)}, Result::PlayerXpFillCardNotExists},
      {{some(ItemType::Gold, Teammate, 1)}, Result::PlayerXpFillCardNotExists},
      {{some(ItemType::Batter, Teammate, -3)}, Result::PlayerXpFillCardNotExists},
      {{some(ItemType::Batter, Teammate, owned), some(ItemType::Batter, Teammate, 1)},
       Result::PlayerXpFillCardNotExists},
  };
  for (const auto& [cards, result] : wrong) EXPECT_EQ(phone.ResultOf(feed(cards)), result);

  std::set<PlayerFillBonusType> seen;
  for (int i = 0; i < 100; ++i) {
    const auto answer = phone.Ask(feed({some(ItemType::Batter, Teammate, 2)}));
    seen.insert(answer->BonusType);
    // Two cards give 120 points. A great success doubles that, a success adds half, and otherwise
    // there is no bonus.
    const int bonus = answer->BonusType == PlayerFillBonusType::GreatSuccess ? 120
                      : answer->BonusType == PlayerFillBonusType::Success    ? 60
                                                                             : 0;
    ASSERT_EQ(answer->BonusXp, bonus);
    ASSERT_EQ(answer->PlayerXp->AddXp, 120 + bonus);
  }
  // A great success may not turn up in 100 tries, so it is allowed but not required.
  EXPECT_THAT(seen, testing::IsSupersetOf({PlayerFillBonusType::Complete, PlayerFillBonusType::Success}));
}

}  // namespace
