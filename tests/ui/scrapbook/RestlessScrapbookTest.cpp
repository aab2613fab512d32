// The restless player seldom plays the three games that open the scrapbook, so here it is led into it.
#include "app/lobby/LobbyController.h"
#include "tests/support/restless/RestlessPlayer.h"

namespace {

TEST(RestlessInTheScrapbook, ReadsItAndComesHomeFromItsStages) {
  for (int seed : Runs(1, 100)) {
    int visits = 0;
    auto open = [&] {
      const Ref<LobbyController> lobby = LobbyController::Instance();
      if (!lobby || !ScreenFadeManager::Instance()->IsFadeEnd() || lobby->currentPage != LobbyController::Page::Home)
        return;
      if (++visits < 4) lobby->ChangePage(LobbyController::Page::PieceOfMemoryChapter);
    };
    auto lead = [&](Launch&) { TouchRouter::Current().pressed.Add({Nobody, open}); };
    RestlessPlayer player({.seed = seed, .account = Stage::Account::Rich, .atEachStart = lead});
    EXPECT_EQ(player.Play(LongRun() ? 400 : 120), "");
    EXPECT_GT(visits, 0);
  }
}

}  // namespace
