/*
 * Leafs through the growth guide from its first page to its last and checks each page's title, its
 * row of points and, on two pages, a sample text.
 */
#include "engine/widgets/Sprite.h"
#include "tests/support/ClientTest.h"
#include "ui/growth/GrowthContentsOpenPop.h"

namespace {

using GrowthGuideTest = ClientTest;

TEST_F(GrowthGuideTest, EachPageHasItsTitleAndItsPoint) {
  Open<GrowthContentsOpenPop>()->SetPop();
  const char* titles[] = {"XP", "Level Up", "Level Up", "Upgrade", "Promote", "Reroll Stats"};
  const auto points = player.Find("points")->GetAllBelow<Sprite>();
  for (size_t page = 0; page < std::size(titles); ++page) {
    RunSeconds(1);
    EXPECT_EQ(player.Find<Label>("GrowthContentsOpenUI/Title")->text, titles[page]);
    // The sprites are collected once, but their state is read on each page, where the number
    // switched on stays at 7.
    EXPECT_EQ(std::ranges::count(points, true, [](const auto& point) { return point->IsEnabled(); }), 7);
    if (page == 1) EXPECT_TRUE(player.Sees("Lv.2"));
    if (page == 4) EXPECT_TRUE(player.Sees("Unlocks at upgrade 1"));
    // Six pages need five turns, so the last page is not left.
    if (page < 5) player.Tap("rightArrow");
  }
}

}  // namespace
