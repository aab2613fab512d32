// The drills lie behind five league games, so the restless player is led into one.
#include "app/lobby/LobbyController.h"
#include "app/scenes/ScreenFadeManager.h"
#include "localserver/features/league/LeagueStanding.h"
#include "match/control/InGameController.h"
#include "tests/support/LongRun.h"
#include "tests/support/restless/RestlessPlayer.h"
#include "ui/drills/Drills.h"

namespace {

// Leads the restless player into a drill once for each seed. At each start two listeners are
// added: one begins the drill at the first press in a lobby that has finished fading in, the other
// sets the account's league wins to five at each request that names a known account. Every seed
// must end without a complaint, but only the calm ones, those with odd numbers, must have reached
// a match.
TEST(RestlessInTheDrills, PlaysOneAndComesHome) {
  for (int seed : Runs(1, 100)) {
    bool hasBegun = false, hasPlayed = false;
    auto begin = [&] {
      // Noted before the early return, because the match is seen only by presses that come after
      // the drill has begun.
      hasPlayed |= bool(InGameController::Instance());
      if (hasBegun || !LobbyController::Instance() || !ScreenFadeManager::Instance()->IsFadeEnd()) return;
      hasBegun = true;
      Drills::Play();
    };
    auto lead = [&](Launch& game) {
      TouchRouter::Current().pressed.Add({Nobody, begin});
      game.server->heard.Add({Nobody, [&server = *game.server](const ZezGame::ProtocolReq& request) {
                                const auto account = server.accounts.BySuid(request.Suid);
                                if (account) account->Kept<LocalServer::LeagueStanding>()->Record->Win = 5;
                              }});
    };
    const bool calm = seed % 2 == 1;
    RestlessPlayer player({.seed = seed, .account = Stage::Account::Rich, .calm = calm, .atEachStart = lead});
    EXPECT_EQ(player.Play(60), "");
    if (calm) EXPECT_TRUE(hasPlayed) << "Only a fault may keep it from the drill";
  }
}

}  // namespace
