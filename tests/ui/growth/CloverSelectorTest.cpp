/*
 * Drives the clover selector with touches and checks the number it settles on, the percentage it
 * prints and which buttons can be pressed. Each test fills the wallet, shows the widget with a
 * chance of 50% to 62.5% and then taps, drags or holds its controls. Two limits meet in the
 * selected number: how many clovers still raise the chance, and how many the wallet has. The tests
 * take them one at a time, then replace the chance with one that is already certain.
 */
#include "engine/widgets/Button.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "tests/core/CommonWidgetTest.h"
#include "ui/growth/CloverSelector.h"

namespace {

class CloverSelectorTest : public CommonWidgetTest {
 protected:
  // From 50% to 62.5%, a percent for each clover.
  Ref<CloverSelector> Choose(int cloversInWallet) {
    // The wallet is filled before the widget appears, and the chance is set before the first
    // frames run, so a test starts from a selector that knows both limits.
    UserData::Instance()->money->currentMoney->Clover = cloversInWallet;
    const auto selector = Show<CloverSelector>("<CloverSelector style=\"Clovers\"/>");
    selector->SetChance(CloverChance(QuintaroTable::Upgrade{.ProbabilityMin = 0.5f, .ProbabilityMax = 0.625f}));
    RunFrames();
    return selector;
  }

  // The button has to exist, since the result of the search is used unchecked.
  bool IsLit(const char* button) const { return player.Find<Button>(button)->interactable; }
};

TEST_F(CloverSelectorTest, CloversRaiseTheChanceAsFarAsTheyHelp) {
  const auto selector = Choose(40);
  EXPECT_TRUE(player.Sees("50.0%"));
  EXPECT_FALSE(IsLit("btn_Min"));

  player.Tap("btn_Max");
  // The range is 12.5 points wide at one point a clover, so 12 whole clovers fit: 50% + 12% =
  // 62.0%.
  EXPECT_EQ(selector->useCloverNum, 12);
  EXPECT_TRUE(player.Sees("62.0%"));
  EXPECT_FALSE(IsLit("btn_Max"));
  player.Tap("btn_Plus");
  EXPECT_EQ(selector->useCloverNum, 12);
  player.Tap("btn_Minus");
  EXPECT_EQ(selector->useCloverNum, 11);

  // A tap on the bar picks its middle, and half of 12 is 6.
  player.Tap("barSlider");
  EXPECT_EQ(selector->useCloverNum, 6);
  player.Drag("barSlider", {600, 0});
  EXPECT_EQ(selector->useCloverNum, 12);
  player.Tap("btn_Min");
  EXPECT_EQ(selector->useCloverNum, 0);
}

TEST_F(CloverSelectorTest, TheWalletIsTheLimit) {
  // Four clovers are fewer than the 12 that would help, so here the wallet stops the bar at its
  // far end.
  const auto selector = Choose(4);
  player.Drag("barSlider", {600, 0});
  EXPECT_EQ(selector->useCloverNum, 4);
  player.Tap("btn_Min");
  // The button is held, not tapped: from 0 the number climbs by itself, and four seconds are long
  // enough to reach the wallet's 4 and to show that it goes no further.
  player.Press("btn_Plus");
  RunSeconds(4);
  player.Release();
  EXPECT_EQ(selector->useCloverNum, 4);
  EXPECT_TRUE(IsLit("btn_Max")) << "more would still help";
}

TEST_F(CloverSelectorTest, WhatIsCertainTakesNone) {
  const auto selector = Choose(40);
  // An empty chance replaces the one from Choose and reads as 100.0%, so no control may take a
  // clover although 40 are there.
  selector->SetChance({});
  EXPECT_TRUE(player.Sees("100.0%"));
  player.Tap("btn_Plus");
  player.Drag("barSlider", {600, 0});
  EXPECT_EQ(selector->useCloverNum, 0);
}

}  // namespace
