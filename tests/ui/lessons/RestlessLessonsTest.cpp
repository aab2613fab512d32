// The restless player seldom strays as far as the lessons, so here it is led to their door.
#include "app/lobby/LobbyController.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/ui/UIManager.h"
#include "localserver/features/league/LeagueStanding.h"
#include "tests/support/restless/RestlessPlayer.h"
#include "ui/lobby/ChallengeMode.h"

namespace {

using Page = LobbyController::Page;

TEST(RestlessInALesson, GetsHomeFromTheClassroom) {
  for (int seed : Runs(1, 60)) {
    int visits = 0;
    auto atEachTouch = [&] {
      const Ref<LobbyController> lobby = LobbyController::Instance();
      // Steps in only when the player stands at home with the fade over and no popup open, since a
      // change of page at another moment would cut into what the player is doing. After eight
      // visits the player is left alone.
      if (!lobby || lobby->currentPage != Page::Home || !ScreenFadeManager::Instance()->IsFadeEnd()) return;
      if (UIManager::Instance()->GetPopupCount() > 0 || visits == 8) return;
      ++visits;
      lobby->ChangePage(ChallengeMode::All().back().page);
    };
    auto lead = [&](Launch& game) {
      // These hooks belong to one launch of the game, so they are added again at each start.
      TouchRouter::Current().pressed.Add({Nobody, atEachTouch});
      // Sets the wins at every request of a known account. The value is assigned, not added, so
      // repeating it changes nothing.
      game.server->heard.Add({Nobody, [&server = *game.server](const ZezGame::ProtocolReq& request) {
                                const auto account = server.accounts.BySuid(request.Suid);
                                if (account) account->Kept<LocalServer::LeagueStanding>()->Record->Win = 12;
                              }});
    };
    RestlessPlayer player({.seed = seed, .account = Stage::Account::Rich, .calm = true, .atEachStart = lead});
    EXPECT_EQ(player.Play(150), "");
    // Without this a run that never came near a lesson would pass too.
    EXPECT_GT(visits, 0);
  }
}

}  // namespace
