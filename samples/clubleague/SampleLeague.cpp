/*
 * Brings the local server and the client to a chosen moment of a league week. The clock has to be
 * moved first, then the client started, and then the club given its games, because members'
 * joining dates and counted games depend on the current time. OpenLeaguePage does all of this in
 * order, while the other functions leave the start to their caller.
 */
#include "samples/clubleague/SampleLeague.h"

#include "core/ui/Open.h"
#include "engine/scene/App.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/rules/Calendar.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/club/ClubSettingMessages.h"
#include "protocol/club/ConfrontationMessages.h"
#include "samples/Stage.h"
#include "samples/club/SampleClub.h"
#include "ui/clubleague/ConfrontationUI.h"
#include "ui/pairing/BattleMatchClubUI.h"

void GoToLeagueDay(int day, int hour, int minute) {
  using namespace LocalServer;
  DateTime& now = App::Current().clock.utc;
  // Counted from the end of the current week, so day 3 at 23:45 is next Monday plus 3 days and
  // 1425 minutes. A second call moves on by another week.
  now = Period::At(Cycle::Week, now).End() + TimeSpan::FromDays(day) + TimeSpan::FromMinutes(60 * hour + minute);
}

void PlaySampleLeague(LocalServer::Server& server) {
  using namespace LocalServer;
  JoinSampleClub(server);
  Stage::OnServer(server, [](Call& call) {
    call.Ask<ZezGame::ClubGradeUpCheckReq>();  // Or its rise would be told first.
    const LeagueWeek week = LeagueWeek::Of(call);
    // The members have just joined, so their date is moved back to the start of the week, as if
    // they had been there for all of it.
    for (const Ref<ClubMate>& mate : ClubOf(call)->Mates) mate->Joined = week.week.Start();
    // Before the first round there is nothing to count; on day 0 the club has no wins. Later it
    // has three.
    if (call.now < week.RoundBegins(0)) return;
    for (int game = 0; game < 3; ++game) CountLeagueGame(call, week, ClubOf(call)->Seq, WinLoseType::Win);
  });
}

void SearchForANewClub(LocalServer::Server& server, const std::string& name) {
  Ref<ZezGame::ConfrontationInfoRes> league;
  Stage::OnServer(server, [&](LocalServer::Call& call) {
    FoundClub(call, name);
    league = call.Ask<ZezGame::ConfrontationInfoReq>();
  });
  // The team manager takes its state from the league's answer before the matching window opens.
  ConfrontationTeamManager::Init(*league->Info);
  Open<BattleMatchClubUI>()->SetMatching(0);
}

Ref<ConfrontationUI> OpenLeaguePage(int day) {
  GoToLeagueDay(day);
  LocalServer::Server& server = Stage::StartInLobby();
  PlaySampleLeague(server);
  const auto page = Open<ConfrontationUI>();
  // The page is opened first and filled from within the server call, with the answer passed
  // straight to it.
  const auto tell = [&](LocalServer::Call& call) { page->Setting(call.Ask<ZezGame::ConfrontationInfoReq>()); };
  Stage::OnServer(server, tell);
  return page;
}
