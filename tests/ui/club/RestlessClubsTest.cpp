// Clubs ask for more trophies than a restless player wins. Here they are given, and the lower bar leads to the clubs.
#include "app/lobby/Entries.h"
#include "localserver/features/league/LeagueStanding.h"
#include "tests/support/LongRun.h"
#include "tests/support/restless/RestlessPlayer.h"
#include "ui/lobby/BasicBottomUI.h"

namespace {

TEST(RestlessInTheClubs, FindsNothingWrong) {
  for (int seed : Runs(1, 200)) {
    auto lead = [](Launch& game) {
      game.server->heard.Add({Nobody, [&server = *game.server](const ZezGame::ProtocolReq& request) {
                                const auto account = server.accounts.BySuid(request.Suid);
                                if (!account) return;
                                const auto standing = account->Kept<LocalServer::LeagueStanding>();
                                standing->Trophies = standing->BestTrophies = std::max(standing->BestTrophies, 650);
                              }});
      TouchRouter::Current().pressed.Add({Nobody, [](const Gesture& gesture) {
                                            if (gesture.object && gesture.object->GetAbove<BasicBottomUI>())
                                              Common::EnterClub(ClubEntry::Front);
                                          }});
    };
    EXPECT_EQ(RestlessPlayer({.seed = seed, .account = Stage::Account::Rich, .atEachStart = lead})
                  .Play(LongRun() ? 300 : 120),
              "");
  }
}

}  // namespace
