// Items in a league match, from the league's page on, with the real battle server.
#include "engine/base/Format.h"
#include "localserver/rules/Grant.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/items/InGameConsumableUI.h"
#include "model/progress/UserConsumableData.h"
#include "samples/match/MatchStage.h"
#include "tests/ui/league/LeagueTest.h"

namespace {

class LeagueItemsTest : public LeagueTest {
 protected:
  static constexpr int Wax = 0, Seams = 2;  // Their slots.

  void AwaitTheItems() {
    Stage::RunUntil("the items",
                    [] { return InGameController::Instance() && InGame().IsAtThePlate() && AreItemsOffered(); });
    RunSeconds(0.3f);
  }
  static bool AreItemsOffered() { return Consumables().object->IsShown(); }
  static bool IsOver() { return InGame().m_state == InGameController::State::GameResult; }
  static int SlotOfThisHalf() { return Game().IsMyAttack() ? Wax : Seams; }

  static void PlayTheTurn() {
    Stage::RunUntil("the pitch", [] { return !AreItemsOffered(); });
    Stage::RunUntil("the next turn", [] { return AreItemsOffered() || IsOver(); });
  }

  static int Held(int slot) { return User().consumableData->slots[slot]->Count(); }
  static int ItemIn(int slot) { return User().consumableData->slots[slot]->ConsumableItemBasicId; }
};

TEST_F(LeagueItemsTest, ABoughtItemCostsOneForThePitchThatItIsTickedForAndNoneForAPickOff) {
  OpenThePage();
  for (const char* button : {"Slot2", "Goods2/btnBuy", "goodsUI/btnBuy"}) Tap(button);
  RunSeconds(2);
  UI().ClearPopup();
  RunFrames();
  Tap("btnPlayball");
  AwaitTheItems();
  if (Game().IsMyAttack()) {
    InGame().UserAutoClk = true;
    Stage::RunUntil("the other half", [] { return Game().IsMyDefence(); });
    InGame().UserAutoClk = false;
    AwaitTheItems();
  }

  EXPECT_EQ(TextIn("Item2/ItemCount"), "12");
  player.Tap("Item2");
  player.Tap("StolenBases/btn");
  PlayTheTurn();
  EXPECT_EQ(TextIn("Item2/ItemCount"), "12");

  RunSeconds(0.3f);
  player.Tap("Item2");
  PlayTheTurn();
  EXPECT_EQ(Held(Seams), 11);
  if (IsOver() || Game().IsMyAttack()) return;  // That pitch has ended the half.
  EXPECT_EQ(TextIn("Item2/ItemCount"), "11");
  PlayTheTurn();
  EXPECT_EQ(Held(Seams), 11);
}

// Among them are the pitches that end in a play, a half and the match.
TEST_F(LeagueItemsTest, EveryTickOfAWholeMatchIsPaidOnce) {
  constexpr int Stock = 200;
  OpenThePageAfter([](LocalServer::Call& call) {
    for (int slot : {Wax, Seams}) Grant(call, {{Zez::ItemType::Consumable, ItemIn(slot), Stock}});
  });
  Tap("btnPlayball");
  AwaitTheItems();
  InGame().UserAutoClk = true;

  std::map<int, int> left{{Wax, Stock}, {Seams, Stock}};
  for (; !IsOver(); RunSeconds(0.3f)) {
    const int slot = SlotOfThisHalf();
    player.Tap(Format("Item{0}", slot));
    PlayTheTurn();
    ASSERT_EQ(Held(slot), --left[slot]);
  }
  RestartGame();
  for (const auto& [slot, count] : left) {
    EXPECT_LT(count, Stock);
    EXPECT_EQ(Held(slot), count);
  }
}

}  // namespace
