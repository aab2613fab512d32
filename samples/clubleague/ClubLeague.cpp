// The club league in each of its phases, and its popups.
#include "localserver/features/club/ClubLeague.h"

#include "app/lobby/Entries.h"
#include "core/settings/SaveData.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/scene/Sample.h"
#include "protocol/club/ConfrontationMessages.h"
#include "samples/Stage.h"
#include "samples/clubleague/SampleLeague.h"
#include "ui/clubleague/ConfrontationRankingUI.h"
#include "ui/clubleague/ConfrontationRecordPopupUI.h"
#include "ui/clubleague/ConfrontationRewardPopupUI.h"

namespace {

// At first the season is announced.
void ShowLeague(int day, int hour = 12, int minute = 0, bool isAnnounced = true) {
  // The clock is moved before the client starts, so that the whole session begins on the chosen
  // day.
  GoToLeagueDay(day, hour, minute);
  LocalServer::Server& server = Stage::StartInLobby();
  PlaySampleLeague(server);
  Stage::OnServer(server, [&](LocalServer::Call& call) {
    const int scheduleId = call.Ask<ZezGame::ConfrontationInfoReq>()->Info->ScheduleId;
    // A stored schedule id marks the season as already announced. When it is not stored, entering
    // the league shows the announcement first.
    if (isAnnounced) SaveData::Instance()->SetConfrontationScheduleId(scheduleId);
  });
  // The window is opened last, when the club, its games and the saved id are in place.
  Common::EnterClub(ClubEntry::Confrontation);
}

// What the server answers on the third day.
template <class Req>
Ref<typename Req::Answer> Hear() {
  GoToLeagueDay(3);
  LocalServer::Server& server = Stage::StartInLobby();
  PlaySampleLeague(server);
  Ref<typename Req::Answer> answer;
  // OnServer runs the function before it returns, so the answer can be filled through a reference
  // and handed back.
  Stage::OnServer(server, [&](LocalServer::Call& call) { answer = call.Ask<Req>(); });
  return answer;
}

}  // namespace

SAMPLE(ConfrontationUI) { ShowLeague(3); }
SAMPLE(ClubLeagueRoster) { ShowLeague(0); }
// A quarter of an hour before Thursday ends.
SAMPLE(ClubLeagueBreak) { ShowLeague(3, 23, 45); }
// The first minute of Sunday; ClubLeagueRest shows the same day at noon.
SAMPLE(ClubLeagueCount) { ShowLeague(6, 0); }
SAMPLE(ClubLeagueRest) { ShowLeague(6); }
// Opens the league page by itself, where the samples above come in through the club's window.
SAMPLE(ClubLeaguePrize) { OpenLeaguePage(6); }
// The only one that leaves the season unannounced.
SAMPLE(ClubBattleStartUI) { ShowLeague(1, 12, 0, false); }
SAMPLE(ConfrontationRankingUI) {
  // The page is kept, because the ranking takes its data from it.
  const auto page = OpenLeaguePage(6);
  Open<ConfrontationRankingUI>()->Setting(page);
}
SAMPLE(ConfrontationRecordPopupUI) {
  const auto answer = Hear<ZezGame::ConfrontationRecordReq>();
  Open<ConfrontationRecordPopupUI>()->Setting(*answer);
}
SAMPLE(ConfrontationRewardPopupUI) {
  const auto answer = Hear<ZezGame::ConfrontationRewardReq>();
  Open<ConfrontationRewardPopupUI>()->Setting(*answer);
}
SAMPLE(ClubLeagueSeasonRewards) {
  const auto answer = Hear<ZezGame::ConfrontationRewardReq>();
  const auto rewards = Open<ConfrontationRewardPopupUI>();
  rewards->Setting(*answer);
  // The tab is switched after Setting, so the second page has the answer to show.
  rewards->object->GetBelow<CustomToggleTap>()->SetTap(1);
}
