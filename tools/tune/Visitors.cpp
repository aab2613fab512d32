/*
 * Turns the co-op event of a club's week into matches that can be played later. The account is
 * loaded, settled and given a club first, then the call's clock moves into the wanted week, and
 * the server is asked for the event and for an entry against each team. The answers stay in the
 * closures, so a Visit outlives the call.
 */
#include "tools/tune/Visitors.h"

#include "localserver/Feature.h"
#include "localserver/Server.h"
#include "localserver/features/club/Club.h"
#include "localserver/rules/Calendar.h"
#include "match/Match.h"
#include "match/modes/ClubCooperationModeRule.h"
#include "model/account/UserData.h"
#include "protocol/club/CooperationMessages.h"
#include "protocol/player/UserDataMessages.h"
#include "samples/Accounts.h"

std::vector<Visit> AllVisits(LocalServer::Call& call, int weeksAhead) {
  using namespace LocalServer;
  (void)call.Ask<ZezGame::UserDataLoadReq>();
  SettleAccount(call.server, call.account->Suid);
  UserData::Instance()->Suid = call.account->Suid;
  if (!ClubOf(call)) FoundClub(call, "Tune");
  // A day after the week starts; the loop adds another before each entry, so the first team is met
  // two days after the start.
  call.now = Period{Cycle::Week, Current(call, Cycle::Week).number + weeksAhead}.Start() + TimeSpan::FromDays(1);
  const auto event = call.Ask<ZezGame::ClubCooperationInfoReq>()->ClubCooperationInfo;
  std::vector<Visit> visits;
  for (const auto& team : event->Teams) {
    call.now = call.now + TimeSpan::FromDays(1);
    ZezGame::ClubCooperationEnterReq request;
    request.TeamId = team->TeamId;
    const auto answer = call.Ask(request);
    visits.push_back({.team = team->TeamId, .rating = event->Teams[0]->Ovr, .prepare = [team, event, answer] {
                        ClubCooperationInGame& coop = Game().clubCooperationInGame;
                        coop.Init();
                        coop.SetRule(*event);
                        coop.teamId = team->TeamId;
                        ClubCooperationModeRule::ClubCooperationDataSetting(*answer);
                      }});
  }
  return visits;
}
