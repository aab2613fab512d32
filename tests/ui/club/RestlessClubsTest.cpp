// Clubs ask for more trophies than a restless player wins. Here they are given, the lower bar leads to the clubs, and
// some are members already, on the days of the week on which a club has something to play.
#include "app/lobby/Entries.h"
#include "app/lobby/LobbyController.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/ui/Open.h"
#include "localserver/features/league/LeagueStanding.h"
#include "model/account/UserData.h"
#include "samples/clubleague/SampleLeague.h"
#include "tests/support/LongRun.h"
#include "tests/support/restless/RestlessPlayer.h"
#include "ui/coop/ClubCooperationUI.h"
#include "ui/lobby/BasicBottomUI.h"

namespace {

struct Arrival {
  std::optional<int> leagueDay;  // Of a member. The others have no club.
  int hour = 12;
};

// Picked by seed modulo five, so seed 5 starts without a club and seed 7 on league day 0 at noon.
// The last two arrive at the edges of a day, at hour 0 and hour 23.
constexpr Arrival Arrivals[] = {{}, {3}, {0}, {6, 0}, {1, 23}};

// Members go round three places: visit 0 leads to the front, 1 to the cooperation page, 2 to the
// club league, and 3 to the front again. Whoever has no club gets the front on all visits.
void EnterClubs(int visit) {
  const bool isMember = bool(UserData::Instance()->myClub);
  if (visit % 3 == 1 && isMember) return Open<ClubCooperationUI>()->ResetUI();
  Common::EnterClub(visit % 3 == 2 && isMember ? ClubEntry::Confrontation : ClubEntry::Front);
}

void UpsetClubs(LocalServer::Server& server, uint64_t seed) {
  using enum LocalServer::Trouble;
  server.faults.Plan({.seed = seed, .count = 4, .troubles = {Silence, ErrorAnswer, BadResult, LostAnswer, Slow}});
}

TEST(RestlessInTheClubs, FindsNothingWrong) {
  for (int seed : Runs(1, 200)) {
    const Arrival arrival = Arrivals[seed % std::size(Arrivals)];
    // For a player without a club this starts as true, so the sample league is never set up for
    // them.
    bool hasBegun = false, hasJoined = !arrival.leagueDay;
    int visits = 0;
    auto lead = [&](Launch& game) {
      LocalServer::Server& server = *game.server;
      // The lead runs at each start of the game, but the clock is moved to the league day at the
      // first one only. Otherwise a restart would throw the player back in time.
      if (!hasBegun && arrival.leagueDay) GoToLeagueDay(*arrival.leagueDay, arrival.hour);
      hasBegun = true;
      server.heard.Add({Nobody, [&server](const ZezGame::ProtocolReq& request) {
                          const auto account = server.accounts.BySuid(request.Suid);
                          if (!account) return;
                          const auto standing = account->Kept<LocalServer::LeagueStanding>();
                          // Raised on requests from a known account, and never lowered: a best of
                          // 300 becomes 650, a best of 700 stays.
                          standing->Trophies = standing->BestTrophies = std::max(standing->BestTrophies, 650);
                        }});
      auto touch = [&](const Gesture& gesture) {
        // A touch counts once the lobby is there and no fade is running, and then only on
        // something in the lower bar.
        if (!LobbyController::Instance() || !ScreenFadeManager::Instance()->IsFadeEnd()) return;
        if (!gesture.object || !gesture.object->GetAbove<BasicBottomUI>()) return;
        if (!hasJoined) {
          hasJoined = true;
          PlaySampleLeague(server);
        }
        // Even seeds play with faults. Adding the visit gives each one a plan of its own that the
        // same seed repeats.
        if (seed % 2 == 0) UpsetClubs(server, seed + visits);
        EnterClubs(visits++);
      };
      TouchRouter::Current().pressed.Add({Nobody, touch});
    };
    // Play answers with what went wrong, so an empty text means that nothing did.
    EXPECT_EQ(RestlessPlayer({.seed = seed, .account = Stage::Account::Rich, .atEachStart = lead})
                  .Play(LongRun() ? 300 : 120),
              "");
  }
}

}  // namespace
