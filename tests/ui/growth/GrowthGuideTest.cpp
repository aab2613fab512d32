#include "engine/device/Store.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPlayerData.h"
#include "samples/cards/SampleCard.h"
#include "tests/support/ClientTest.h"
#include "ui/growth/GrowthContentsOpenPop.h"
#include "ui/growth/SkillOpenFlow.h"

namespace {

class GrowthGuideTest : public ClientTest {
 protected:
  // For cards that have just reached those levels. An all-star's ability opens at 2, its first slot at 4.
  void Announce(std::vector<int> levels) {
    std::vector<Ref<UserPlayerData>> cards;
    for (const int level : levels) cards.push_back(SampleCard(100051, {.level = level}));
    UIManager::Instance()->Start(ContentsOpenChecker::Co_SkillOpenFlow(cards));
    RunSeconds(1.5f);
  }
  bool IsOpen() const { return player.Find("GrowthContentsOpenUI") != nullptr; }
};

TEST_F(GrowthGuideTest, EachPageHasItsTitleAndItsPoint) {
  Open<GrowthContentsOpenPop>()->SetPop();
  const char* titles[] = {"XP", "Level Up", "Level Up", "Upgrade", "Promote", "Reroll Stats"};
  const auto points = player.Find("points")->GetAllBelow<Sprite>();
  for (size_t page = 0; page < std::size(titles); ++page) {
    RunSeconds(1);
    EXPECT_EQ(player.Find<Label>("GrowthContentsOpenUI/Title")->text, titles[page]);
    EXPECT_EQ(std::ranges::count(points, true, [](const auto& point) { return point->IsEnabled(); }), 7);
    if (page == 1) EXPECT_TRUE(player.Sees("Lv.2"));
    if (page == 4) EXPECT_TRUE(player.Sees("Unlocks at upgrade 1"));
    if (page < 5) player.Tap("rightArrow");
  }
}

TEST_F(GrowthGuideTest, WhatACardHasOpenedIsAnnouncedOnceOnAPhone) {
  Announce({3});
  EXPECT_FALSE(IsOpen());

  Announce({4, 2});
  ASSERT_TRUE(IsOpen());
  player.Back();
  RunSeconds(1.5f);
  ASSERT_TRUE(IsOpen()) << "now for the skill slot";
  player.Back();
  RunSeconds(1.5f);
  EXPECT_FALSE(IsOpen());

  Announce({4, 2});
  EXPECT_FALSE(IsOpen());
}

}  // namespace
