// What the tests of the trucks and of the openings share.
#pragma once

#include "tests/ui/lobby/HomeTest.h"
#include "ui/boxes/BoxOpenResultItem.h"

class BoxesTest : public HomeTest {
 protected:
  using HomeTest::HomeTest;

  std::vector<Ref<BoxOpenResultItem>> Cells() const {
    std::vector<Ref<BoxOpenResultItem>> cells;
    for (const auto& cell : player.Find("BoxOpenResultUI/grid")->Children()) {
      cells.push_back(cell->Get<BoxOpenResultItem>());
    }
    return cells;
  }

  bool Offers(const std::string& path) const { return player.Find(path) && player.CanTap(path); }
  bool WaitFor(const std::string& path) {
    const bool came = RunUntil([&] { return Offers(path); }, 15);
    RunSeconds(0.3f);
    return came;
  }

  // From the box's landing to its dealt cells.
  void PullTheTape() {
    RunSeconds(1.5f);
    player.Drag("eventListener", {400, 0});
    ASSERT_TRUE(WaitFor("BoxOpenResultUI/btn_Skip"));
  }

  // Closes each show of a new card that comes within a few seconds, and counts them.
  int WatchNewCards() {
    int shows = 0;
    for (; RunUntil([&] { return bool(player.Find("CharGet")); }, 2.5f); ++shows) {
      EXPECT_FALSE(IsShown("BoxOpenResultUI/btn_Ok"));
      if (!WaitFor("CharGet/btn_Close")) break;
      player.Tap("CharGet/btn_Close");
    }
    return shows;
  }

  void SkipToTheEnd(const std::string& opening = "UnBoxingUI") {
    for (const std::string& show : {opening, std::string("BoxOpenResultUI")}) {
      ASSERT_TRUE(WaitFor(show + "/btn_Skip"));
      player.Tap(show + "/btn_Skip");
    }
    WatchNewCards();
    player.Tap("BoxOpenResultUI/btn_Ok");
    Settle();
  }
};
