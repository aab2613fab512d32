/*
 * Drives the opening of boxes and card packs with simulated input, from the unwrapping gesture to
 * the grid of results. Receive books the items for the user and then goes through the whole
 * opening, while Deal opens the result popup directly. Either way the tests act through the
 * player, which finds widgets by name, and then read popup counts, animator states and the sounds
 * collected in heard. Screens move on as RunSeconds and WaitFor let time pass, so those waits are
 * part of each scenario.
 */
#include "app/common/Rewards.h"
#include "core/AudioManager.h"
#include "engine/world/Animator.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tests/ui/boxes/BoxesTest.h"
#include "ui/boxes/BoxOpenResultUI.h"
#include "ui/cards/CardUI.h"

namespace {

using testing::ElementsAre;
using Things = List<Ref<Zez::Item>>;

class BoxOpeningTest : public BoxesTest {
 protected:
  // The account starts with one copy of Owned, so it gets no new-card show and three more copies
  // count from 1 to 4. The other three are new to the account and differ in rarity.
  static constexpr int Owned = 100001, Minor = 100022, AllStar = 100054, Legend = 100061;

  static Ref<Zez::Item> Cards(int basicId, int count = 1) {
    return New<Zez::Item>(Zez::ItemType::Batter, basicId, count);
  }
  static Ref<Zez::Item> Some(Zez::ItemType type, int count) { return New<Zez::Item>(type, 0, count); }
  static Ref<Zez::Item> Box(int basicId = 11) { return New<Zez::Item>(Zez::ItemType::RewardBox, basicId, 1); }
  static Ref<Zez::Item> Pack() { return New<Zez::Item>(Zez::ItemType::RewardCard, 10, 1); }

  // Grants the items before the screen opens, in the order the game needs for counts and new-card
  // shows. The callback adds to closings, which a test must reset itself when it calls this more
  // than once.
  void Receive(const Ref<Zez::Item>& root, const Things& items) {
    User().AddItemFromServer(items, true);
    Common::CreateGetItemUI({.rootItem = root, .items = items, .closed = {Nobody, [this] { ++closings; }}});
  }
  // Grants nothing. A test that depends on copy counts or on new-card shows has to call
  // AddItemFromServer first.
  void Deal(const Things& items, bool skip = true) {
    Open<BoxOpenResultUI>()->SetResultPop(Box(), items, {}, skip);
    ASSERT_TRUE(WaitFor("btn_Skip"));
  }
  Ref<Animator> Parcel() const { return player.Find<Animator>("Box_Class"); }

  int closings = 0;
};

TEST_F(BoxOpeningTest, TheTapeFollowsTheFingerAndSnapsBackUnlessItIsTwoThirdsOff) {
  Receive(Box(), {Cards(Owned)});
  RunSeconds(0.2f);
  player.Drag("eventListener", {600, 0});
  // Back is tried in the same early phase. The box has to survive it as well, since Parcel() is
  // dereferenced right after.
  player.Back();
  RunSeconds(1);
  EXPECT_EQ(Parcel()->StateName(), "Tape_UnLock") << "a drag before it has landed does nothing";

  // The moves add up within one press. Going left stays clamped at 0, going right stops at 0.99,
  // 225 along positive y takes half of that back to 0.49, and 80 to the right brings 0.64. That is
  // still under two thirds, so the release drops it to 0.
  player.Press("eventListener");
  for (const auto& [move, peeled] :
       std::vector<std::pair<Vec2, float>>{{{-200, 0}, 0}, {{700, 0}, 0.99f}, {{0, 225}, 0.49f}, {{80, 0}, 0.64f}}) {
    player.MoveBy(move);
    EXPECT_NEAR(Parcel()->NormalizedTime(), peeled, 0.002f);
  }
  player.Release();
  EXPECT_EQ(Parcel()->NormalizedTime(), 0);

  // Travel along negative y peels just as travel to the right does, and 295 of it is enough to
  // open the box on release.
  player.Drag("eventListener", {0, -295});
  EXPECT_FALSE(IsShown("UnBoxingUI/btn_Skip"));
  ASSERT_TRUE(WaitFor("BoxOpenResultUI/btn_Skip"));
  EXPECT_FALSE(player.Find("Box_Class"));
  // The result takes the place of the unboxing screen; a count of 2 would mean that the old one is
  // still underneath.
  EXPECT_EQ(UI().GetPopupCount(), 1);
}

TEST_F(BoxOpeningTest, BoxAndPackOpenInTheLightOfTheBestThingInside) {
  const struct {
    int card;
    const char *box, *pack;
  } cases[] = {{Minor, "UnBoxing", "CardPackUnpack_Etc"},
               {AllStar, "UnBoxing_Allstar", "CardPackUnpack_Allstar"},
               {Legend, "UnBoxing_Legend", "CardPackUnpack_Legend"}};
  for (const auto& [card, box, pack] : cases) {
    // The best card stands between two stacks of Owned, the first with five copies, so neither the
    // first place, the last place nor the largest count would give the expected light.
    const Things items = {Cards(Owned, 5), Cards(card), Cards(Owned)};
    Receive(Box(), items);
    RunSeconds(1.5f);
    player.Drag("eventListener", {400, 0});
    EXPECT_EQ(Parcel()->StateName(), box);
    ClosePopups(0.1f);
    EXPECT_FALSE(player.Find("Box_Class")) << "it goes with its screen";

    Receive(Pack(), items);
    RunSeconds(1);
    // One round adds a short drag before the two taps. It must end in the same state and with the
    // same single sound as the rounds with taps alone.
    if (card == Minor) player.Drag("eventListener", {100, 0});
    player.Tap("eventListener");
    RunSeconds(0.5f);
    player.Tap("eventListener");
    EXPECT_EQ(player.Find<Animator>("UnBoxingCardPackUI/animator")->StateName(), pack);
    // The exchange empties heard, so the next round does not count this round's sound again.
    EXPECT_EQ(std::ranges::count(std::exchange(heard, {}), "Effect_CardOpen"), 1);
    EXPECT_TRUE(WaitFor("BoxOpenResultUI/btn_Skip"));
    ClosePopups(0.1f);
  }
}

TEST_F(BoxOpeningTest, SkippingTwiceGivesOneResultWhichAloneTellsTheCallerAndBringsTheMusicBack) {
  for (const Ref<Zez::Item>& root : {Box(), Pack()}) {
    closings = 0;
    Receive(root, {Some(Zez::ItemType::Gold, 5)});
    RunSeconds(0.5f);
    // The button is held by reference because the result popup has a btn_Skip too. A second lookup
    // by name could find that one instead of the button just tapped.
    const Ref<TouchArea> skip = player.Find<TouchArea>("btn_Skip");
    skip->Tap();
    skip->Tap();
    ASSERT_TRUE(WaitFor("BoxOpenResultUI/btn_Skip"));
    EXPECT_TRUE(AudioManager::Instance()->IsBGMPlaying("Sound/BGM/BGM_RewardOpen"));
    // Before the result has been skipped through, Back neither closes it nor reports to the
    // caller. After btn_Skip the same key closes it, and closings goes to 1.
    player.Back();
    EXPECT_EQ(UI().GetPopupCount(), 1);
    EXPECT_EQ(closings, 0);

    player.Tap("btn_Skip");
    player.Back();
    RunSeconds(3);
    EXPECT_EQ(UI().GetPopupCount(), 0);
    EXPECT_EQ(closings, 1);
    EXPECT_FALSE(AudioManager::Instance()->IsBGMPlaying("Sound/BGM/BGM_RewardOpen"));
  }
}

TEST_F(BoxOpeningTest, CurrenciesAreSortedApartAndCellsAreDealtWithTheirSoundsUnlessSkipped) {
  using enum Zez::ItemType;
  // Keeps the dealing sounds, hands them over in order and leaves heard empty for the next deal.
  auto dealingSounds = [&] {
    std::erase_if(heard, [](const std::string& name) { return !name.starts_with("Effect_RewardCard"); });
    return std::exchange(heard, {});
  };
  // The order is mixed on purpose: the currencies have to come out as gold, gem, clover whatever
  // their place here, while the two cards keep their order.
  const Things items = {Some(Clover, 3), Cards(Legend), Some(Gold, 1200), Cards(Owned), Some(Gem, 20)};
  Deal(items, false);
  EXPECT_THAT(player.Texts("currencyGrid"), ElementsAre("1200", "20", "3"));
  EXPECT_THAT(dealingSounds(), ElementsAre("Effect_RewardCardLegend", "Effect_RewardCardMinor"));
  ClosePopups(0.1f);
  Deal(items, true);
  // Skipping silences the ordinary card, but the Legend still makes its sound.
  EXPECT_THAT(dealingSounds(), ElementsAre("Effect_RewardCardLegend"));
}

TEST_F(BoxOpeningTest, AnyNumberOfCellsStandsInTheMiddleAndCanBeReached) {
  for (const int count : {1, 7, 8, 14, 19}) {
    Things items;
    for (int i = 0; i < count; ++i) items.Add(Cards(Owned));
    Deal(items);
    float lean = 0;
    for (const auto& cell : Cells()) {
      EXPECT_TRUE(player.CanTap(cell)) << count;
      // A centred layout has x positions that cancel out, such as -50 and 50, so the sum stays
      // near 0 for full and partly filled rows alike.
      lean += cell->object->position.x;
    }
    EXPECT_NEAR(lean, 0, 1) << count;
    player.Inspect();
    ClosePopups(0.1f);
  }
}

TEST_F(BoxOpeningTest, ACellCountsItsCopiesUpAndMeanwhileTheOthersAreDeaf) {
  const Things items = {Cards(Owned, 3), Cards(Minor), Cards(Owned + 1)};
  User().AddItemFromServer(items, true);
  Deal(items);
  const Ref<CardUI> card = Cells()[0]->object->FindBelow("cardUI")->Get<CardUI>();
  // The first tap starts the counting. The next two, on another cell and on btn_Skip, arrive while
  // it runs and must leave the second cell closed.
  player.Tap(Cells()[0]);
  player.Tap(Cells()[1]);
  player.Tap("btn_Skip");
  EXPECT_FALSE(Cells()[1]->isOpen);
  std::vector<int> counts;
  EXPECT_TRUE(RunUntil([&] {
    // Notes a count when it differs from the last one noted, so many frames at 2 give a single 2
    // in the list.
    if (counts.empty() || counts.back() != card->playerData->count) counts.push_back(card->playerData->count);
    return Cells()[0]->isOpenEnd;
  }));
  EXPECT_THAT(counts, ElementsAre(1, 2, 3, 4));
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Card_InUse)));
  RunFrames(2);
  player.Tap("btn_Skip");
  EXPECT_TRUE(Cells()[1]->isOpen && Cells()[2]->isOpen);
  EXPECT_EQ(WatchNewCards(), 1);
  EXPECT_TRUE(WaitFor("btn_Ok"));
}

TEST_F(BoxOpeningTest, EachNewCardHasOneShowAndOneThatTheAccountLacksHoldsNobodyUp) {
  Things items = {Cards(Minor), Cards(Owned), Cards(Legend), Cards(Minor)};
  User().AddItemFromServer(items, true);
  // Added after the grant, so the result shows a card that the account does not hold. It gets no
  // show: the two expected ones are for Minor, which comes twice, and Legend.
  items.Add(Cards(AllStar));
  Deal(items);
  player.Tap("btn_Skip");
  EXPECT_EQ(WatchNewCards(), 2);
  EXPECT_FALSE(IsShown("btn_OneMore"));
  player.Tap("BoxOpenResultUI/btn_Ok");
  EXPECT_EQ(UI().GetPopupCount(), 0);
}

TEST_F(BoxOpeningTest, AnItemThatNoTableHasLeavesAWayOut) {
  AllowError("");
  for (const bool skip : {true, false}) {
    // The highest id an int can hold has no row in the tables. The result must still reach btn_Ok,
    // whether the cells are dealt one by one or skipped.
    Deal({Cards(Minor), New<Zez::Item>(Zez::ItemType::Batter, INT32_MAX, 1)}, skip);
    player.Tap("btn_Skip");
    EXPECT_TRUE(WaitFor("btn_Ok"));
    player.Tap("BoxOpenResultUI/btn_Ok");
  }
}

TEST_F(BoxOpeningTest, OnlyTheTrucksBoxesShowTheLeaguesBonus) {
  for (const auto& [basicId, shown] : {std::pair{11, true}, {21, true}, {1, false}, {101, false}, {9999, false}}) {
    // Each box is given the same bonus of 40, so the id alone decides whether "+40" appears.
    Open<BoxOpenResultUI>()->SetResultPop(Box(basicId), {Cards(Owned)}, BoxBonusData::Of(40, 2), true);
    RunSeconds(0.5f);
    EXPECT_EQ(player.Sees("+40"), shown) << basicId;
    ClosePopups(0.1f);
  }
}

}  // namespace
