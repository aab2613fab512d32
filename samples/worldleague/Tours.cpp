/*
 * Prepares seasons abroad by asking the local server as the client would and by editing the
 * account that it keeps. OpenWorldLeagues gives the account its class and wins and rebuilds the
 * client's list of leagues. SendPlayersAbroad then finds a team that the bench can serve, and
 * PlayAbroad moves that season back in time. The client's list is not touched by the last two, so
 * a caller opens the leagues again to see their effect.
 */
#include "samples/worldleague/Tours.h"

#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/modes/WorldLeagues.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "model/account/UserData.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/league/WorldLeagueMessages.h"

namespace LocalServer {
namespace {

// Absent when someone is missing.
List<int32_t> BenchFor(Call& call, const List<PositionType>& positions) {
  const auto lineUp = call.account->Kept<LineUp>();
  const auto travels = call.account->Kept<Travels>();
  // With no positions to fill, this empty list is what is returned.
  auto chosen = List<int32_t>::Empty();
  for (const PositionType position : positions) {
    Ref<Player> best;
    auto consider = [&](const auto& cards) {
      for (const auto& card : cards) {
        const CardFacts facts = FactsOf(card->BasicId);
        // A designated hitter may be any batter, whatever position the card has. Other positions
        // need an exact match.
        const bool fits =
            facts.position == position || (position == PositionType::DH && facts.type == ItemType::Batter);
        // The last test keeps one card from filling two positions of the same team.
        const bool isBusy = lineUp->Has(card->BasicId) || travels->Has(card->BasicId) || chosen.Contains(card->BasicId);
        // Only a higher level replaces the best so far, so of equal cards the first one stays.
        if (fits && !isBusy && (!best || card->Level > best->Level)) best = card;
      }
    };
    consider(call.account->Kept<Collection>()->Batters);
    consider(call.account->Kept<Collection>()->Pitchers);
    // One position without a card gives up the whole team, as a request has to fill them all.
    if (!best) return {};
    chosen.Add(best->BasicId);
  }
  return chosen;
}

}  // namespace
}  // namespace LocalServer

void SendPlayersAbroad(LocalServer::Call& call, int32_t leagueId) {
  ZezGame::WorldLeagueDetailInfoGetReq question;
  question.WorldLeagueBasicId = leagueId;
  const auto teams = call.Ask(question)->Teams;
  for (const auto& team : teams) {
    ZezGame::WorldLeagueDispatchReq request;
    request.WorldLeagueTeamId = team->TeamId;
    request.PlayerBasicIds = LocalServer::BenchFor(call, team->RequiredPositions);
    // Teams are tried in the server's order, and one that the bench cannot fill is passed over for
    // the next. After the first request the search ends.
    if (request.PlayerBasicIds.empty()) continue;
    call.Ask(request);
    return;
  }
  Fail("The bench has nobody for that league");
}

void PlayAbroad(LocalServer::Call& call, int32_t leagueId, TimeSpan time) {
  for (const auto& league : call.account->Kept<LocalServer::Travels>()->Leagues) {
    if (league->LeagueId != leagueId) continue;
    // Start and end move by the same time, so the season keeps its length: moved by 71 minutes, it
    // has 71 minutes less to run.
    league->Running->Start = league->Running->Start - time;
    league->Running->End = league->Running->End - time;
  }
}

void OpenWorldLeagues(LocalServer::Call& call, int classId) {
  UserData& user = *UserData::Instance();
  // The class is set on the client here and on the server in the next line, so that both agree on
  // what is open.
  user.ClassId = user.BestClassId = classId;
  call.account->Kept<LocalServer::Career>()->Class = Zez::UserClass(classId);
  call.account->Kept<LocalServer::LeagueStanding>()->Record->Win = 30;
  // Emptied first, so that a second call replaces the leagues and does not list them twice.
  user.worldLeagueList.clear();
  const auto leagues = call.Ask<ZezGame::WorldLeagueInfoGetReq>()->WorldLeagueInfos;
  for (const auto& league : leagues) user.worldLeagueList.push_back(New<WorldLeagueData>(league));
}
