#include "match/items/InGameConsumableUI.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"
#include "protocol/records/Item.h"
#include "tests/match/hud/HudTest.h"

namespace {

class ConsumablesTest : public HudTest {
 protected:
  using Effect = ConsumableItemEffectType;

  // The bat wax and the rosin are unlimited.
  ConsumablesTest() {
    Enter();
    owned = UserData::Instance()->consumableData = New<UserConsumableData>(nullptr);
    for (int slot : {0, 3}) owned->slots[slot]->unlimitedRemainTime->SetTime(TimeSpan::FromMinutes(5));
  }

  static void OfferItems(GameMode mode) {
    Game().GameMode = mode;
    Hud().StolenBaseShow(false);
    Hud().StolenBaseShow(true);
    Hud().StolenBaseShow(false);
  }

  static void Own(int basicId, int count) {
    UserData::Instance()->SetItemCount(New<Zez::Item>(Zez::ItemType::Consumable, basicId, count));
  }

  // They stay on offer, since the match stands still.
  void OfferItemsToTap() {
    app.clock.timeScale = 0;
    OfferItems(GameMode::Pom);
    Hud().StolenBaseShow(true);
    RunSeconds(0.5f);
  }

  Ref<UserConsumableData> owned;
};

TEST_F(ConsumablesTest, UnlimitedItemsStartTickedAndCountForTheSideThatIsPlayed) {
  OfferItems(GameMode::STMode);
  EXPECT_EQ(Consumables().GetConsumEffect(Effect::ConsumableItem_PowerStatusUp), 8);
  EXPECT_EQ(Consumables().GetConsumEffect(Effect::ConsumableItem_HitCriticalRateUp_Ratio), 0);
  EXPECT_FALSE(Consumables().CheckConsumeEffect(E_CONSUM_EFF::ROSIN));

  ++Count().m_rotationCount;
  OfferItems(GameMode::STMode);
  EXPECT_EQ(Consumables().GetConsumEffect(Effect::ConsumableItem_PowerStatusUp), 0);
  EXPECT_EQ(Consumables().GetConsumEffect(Effect::ConsumableItem_PitchingCriticalRangeUp_Ratio), 30);
  EXPECT_TRUE(Consumables().CheckConsumeEffect(E_CONSUM_EFF::ROSIN));

  // The last pitch of a half is reported after the sides have changed.
  const List<Ref<Zez::Item>> used = Consumables().GetBatterConsumableItem();
  ASSERT_EQ(used.Count(), 1);
  EXPECT_EQ(used[0]->BasicId, 1);
  EXPECT_EQ(used[0]->Count, 1);
}

TEST_F(ConsumablesTest, NoneIsTickedInAModeWithoutItemsOrOnceItsTimeIsUp) {
  OfferItems(GameMode::Single);
  EXPECT_EQ(Consumables().GetBatterConsumableItem().Count(), 0);

  OfferItems(GameMode::Pom);
  owned->slots[0]->unlimitedRemainTime->SetTime({});
  EXPECT_EQ(Consumables().GetBatterConsumableItem().Count(), 1);
  OfferItems(GameMode::Pom);
  EXPECT_EQ(Consumables().GetBatterConsumableItem().Count(), 0);
}

TEST_F(ConsumablesTest, ATapTicksWhatIsOwnedForOnePitch) {
  OfferItemsToTap();
  player.Tap("Item1");
  EXPECT_EQ(Lights("batterItems", "NoItem"), "01");
  EXPECT_EQ(Lights("batterItems", "Checked"), "10");
  EXPECT_FALSE(player.CanTap("Item2"));

  Own(2, 12);
  OfferItemsToTap();
  EXPECT_EQ(Reads("Item1/ItemCount"), "12");
  player.Tap("Item0");
  player.Tap("Item1");
  EXPECT_THAT(heard, testing::Contains("Item_Grip"));
  EXPECT_EQ(Lights("batterItems", "Checked"), "01");
  EXPECT_EQ(Consumables().GetConsumEffect(Effect::ConsumableItem_PowerStatusUp), 0);
  EXPECT_EQ(Consumables().GetConsumEffect(Effect::ConsumableItem_HitCriticalRateUp_Ratio), 15);

  OfferItemsToTap();
  EXPECT_EQ(Lights("batterItems", "Checked"), "10");
}

TEST_F(ConsumablesTest, ASlotThatTheAccountLacksOrHasJustEmptiedHoldsNoTick) {
  owned->slots.erase(owned->slots.begin());
  Own(2, 1);
  OfferItemsToTap();
  player.Tap("Item0");
  player.Tap("Item1");
  EXPECT_EQ(Lights("batterItems", "Checked"), "01");

  Own(2, 0);
  Consumables().Recount();
  EXPECT_EQ(Lights("batterItems", "NoItem"), "11");
  EXPECT_EQ(Consumables().GetBatterConsumableItem().Count(), 0);
}

}  // namespace
