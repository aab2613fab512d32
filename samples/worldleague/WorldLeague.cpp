// The world league's screens, over an account that has played some seasons.
#include "app/global/WorldLeagueChoice.h"
#include "app/lobby/LobbyController.h"
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "localserver/rules/ComputerTeam.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/team/UserTeamData.h"
#include "model/team/WorldLeagueData.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "samples/Stage.h"
#include "samples/worldleague/Tours.h"
#include "ui/players/PlayerListUI.h"
#include "ui/worldleague/WorldLeageTeamlineup.h"
#include "ui/worldleague/WorldLeagueAwardEffectUI.h"
#include "ui/worldleague/WorldLeagueCurrentSituation.h"
#include "ui/worldleague/WorldLeagueInfoUI.h"
#include "ui/worldleague/WorldLeaguePlayerChangePopupUI.h"
#include "ui/worldleague/WorldLeagueResultUI.h"
#include "ui/worldleague/WorldLeagueRewardInfoPopupUI.h"
#include "ui/worldleague/WorldLeagueRewardUI.h"
#include "ui/worldleague/WorldLeagueTeambar.h"

namespace {

using Page = LobbyController::Page;

// One season is half over, one has ended, and one league is still locked.
void StartAbroad(const std::function<void(LocalServer::Call&)>& change = {}) {
  // Sets up the common start of these screens: players are sent to leagues 2 and 3, and both
  // seasons are moved back in time. The optional change runs at the end of the same server call,
  // for requests that a sample needs on top.
  LocalServer::Server& server = Stage::StartInLobby();
  // The client's wins are set to the 30 that OpenWorldLeagues gives the account on the server.
  UserData::Instance()->record->Data->Win = 30;
  Stage::OnServer(server, [&](LocalServer::Call& call) {
    // This first call gives the account the class and the wins before any players are sent.
    OpenWorldLeagues(call, 12);
    SendPlayersAbroad(call, 2);
    // League 2 is moved by 71 minutes and league 3 by four hours, which leaves one season running
    // and the other at its end.
    PlayAbroad(call, 2, TimeSpan::FromMinutes(71));
    SendPlayersAbroad(call, 3);
    PlayAbroad(call, 3, TimeSpan::FromHours(4));
    // Asked again because the client's list dates from before the journeys. Without it the screens
    // would show leagues with nobody abroad.
    OpenWorldLeagues(call, 12);
    // Runs after the list is rebuilt, so what it stores in a league is not thrown away. An empty
    // function is skipped.
    if (change) change(call);
  });
}

template <class Req>
Ref<typename Req::Answer> AskOf(LocalServer::Call& call, int league) {
  // Leagues count from 1 and the index from 0, so league 3 selects index 2. Every request made
  // through here therefore also changes the selected league.
  WorldLeagueChoice::Current().SelectWorldLeagueIndex = league - 1;
  Req request;
  request.WorldLeagueBasicId = league;
  return call.Ask(request);
}

// Relies on the list being in the order of the league numbers: league 4 is its element 3.
Ref<WorldLeagueData> Abroad(int league) { return UserData::Instance()->worldLeagueList.at(league - 1); }

// Stores a league's teams on the client. As it goes through AskOf, it leaves that league selected,
// which the team screens below depend on.
void ListTeams(LocalServer::Call& call, int league) {
  Abroad(league)->SetWorldLeagueDetailData(AskOf<ZezGame::WorldLeagueDetailInfoGetReq>(call, league)->Teams);
}

// Completes the season in league 3, the one moved back by four hours, and returns the server's
// answer for the screens that show the result.
Ref<ZezGame::WorldLeagueCompleteRes> EndOfSeason() {
  Ref<ZezGame::WorldLeagueCompleteRes> answer;
  StartAbroad([&](LocalServer::Call& call) {
    // The teams are stored before the season is completed, while the server still has it under
    // way.
    ListTeams(call, 3);
    answer = AskOf<ZezGame::WorldLeagueCompleteReq>(call, 3);
  });
  return answer;
}

// The first team that needs players, with its first slots filled.
void OpenTeam(int filled) {
  // League 4 is used because StartAbroad sends nobody there, so its places are still free.
  StartAbroad([](LocalServer::Call& call) { ListTeams(call, 4); });
  const auto team =
      *std::ranges::find_if(Abroad(4)->teams, [](const auto& one) { return !one->info->RequiredPositions.empty(); });
  const auto screen = Open<WorldLeagueInfoUI>();
  screen->Setting(team);
  const UserData& user = *UserData::Instance();
  // The count filled may not exceed the team's required positions, as it indexes them directly.
  for (int i = 0; i < filled; ++i) {
    const auto position = PositionType(+team->info->RequiredPositions[i]);
    for (const auto& card : user.team->AllPlayers()) {
      // A card is free when the player owns it, it is not already abroad and the current deck does
      // not use it.
      const bool isFree = card->IsOwn() && !card->IsDispatching() &&
                          !user.team->GetCurrentDeck()->IsEquippedPlayer(card->basicId, card->GetPlayerType());
      if (isFree && card->positionType == position) team->InsertDispatchPlayer(*card, position);
    }
  }
  // The screen was set up before the cards went in, so it has to be told of them. With no cards
  // nothing has changed.
  if (filled > 0) screen->OnSlotPlayerChange();
}

// Team 104 of the first league, with two of the player's cards.
Ref<WorldLeagueTeamData> TeamWithGuests() {
  // Makes the team from a record built here, so no season has to be started for it. Its own
  // players come from a computer team, turned into the world league's kind of player.
  const auto record = New<Zez::WorldLeagueTeam>();
  record->TeamId = 104;
  record->AllPlayers = LocalServer::RosterOf<Zez::WorldLeaguePlayer>(
      *LocalServer::ComputerTeam(58, LocalServer::Dice::For("Sample", 104)));
  const Ref<WorldLeagueTeamData> team = WorldLeagueTeamData::Of(record);
  const UserTeamData& mine = *UserData::Instance()->team;
  // The best card of the batting order goes in at shortstop, whatever its own position is, and the
  // first starter goes in as the pitcher.
  team->InsertDispatchPlayer(*mine.GetBestOvr(mine.GetCurrentDeck()->battingOrder), PositionType::SS);
  team->InsertDispatchPlayer(*mine.CurrentStartPitcherFromOrder(0), PositionType::SP);
  return team;
}

}  // namespace

SAMPLE(WorldLeagueUI) {
  StartAbroad();
  // The index is set before the page is opened, so that the page can scroll to it.
  WorldLeagueChoice::Current().WorldLeagueAutoScrollIndex = 1;
  LobbyController::Instance()->ChangePage(Page::WorldLeague);
}
SAMPLE(LockedWorldLeague) {
  StartAbroad();
  WorldLeagueChoice::Current().WorldLeagueAutoScrollIndex = 3;
  LobbyController::Instance()->ChangePage(Page::WorldLeague);
}
SAMPLE(WorldLeagueTeamSelectUI) {
  // Besides storing the teams, this selects league 4, which is how the page knows whose teams to
  // show.
  StartAbroad([](LocalServer::Call& call) { ListTeams(call, 4); });
  LobbyController::Instance()->ChangePage(Page::WorldLeagueTeamSelect);
}
SAMPLE(WorldLeageTeamlineup) {
  Stage::StartInLobby();
  // The lobby is enough here, as TeamWithGuests needs only the player's cards and deck.
  Open<WorldLeageTeamlineup>()->Setting(*TeamWithGuests());
}
SAMPLE(WorldLeagueInfoUI) { OpenTeam(0); }
SAMPLE(FullTeamAbroad) { OpenTeam(4); }
SAMPLE(WorldLeaguePlayerChangePopupUI) {
  StartAbroad([](LocalServer::Call& call) { ListTeams(call, 4); });
  // The popup is not handed a team, so the chosen one is set before it is opened.
  WorldLeagueChoice::Current().SelectWorldLeagueTeam = Abroad(4)->teams[0];
  const UserData& user = *UserData::Instance();
  // Asks which cards could take the place of the first hitter in the current deck. The answer is
  // turned into a List for SetCardList.
  const auto cards = user.GetChangeAblePlayers(*user.team->GetHitterData(0), *user.team->GetCurrentDeck(), true);
  Open<WorldLeaguePlayerChangePopupUI>()->listUI->SetCardList(List<Ref<UserPlayerData>>::From(cards), true);
}
SAMPLE(WorldLeagueRewardInfoPopupUI) {
  StartAbroad();
  // The rewards come with the league's own info, so its teams need not be asked for.
  Open<WorldLeagueRewardInfoPopupUI>()->Setting(Abroad(2)->info->Rewards);
}
SAMPLE(WorldLeagueTeambar) {
  Stage::StartInLobby();
  Open<WorldLeagueTeambar>()->Setting(*TeamWithGuests());
}
SAMPLE(WorldLeagueCurrentSituation) {
  Ref<Zez::WorldLeagueProcessingInfo> info;
  // Asks about league 2, whose season is still running. The answer is kept outside the lambda,
  // because the popup is opened only after the server call.
  StartAbroad(
      [&](LocalServer::Call& call) { info = AskOf<ZezGame::WorldLeagueProcessingReq>(call, 2)->ProcessingInfo; });
  Open<WorldLeagueCurrentSituation>()->Setting(Abroad(2), *info);
}
SAMPLE(WorldLeagueLeadPopupUI) {
  Stage::StartInLobby();
  // Opened by its path with no screen class, so there is nothing to set on it.
  Open({.path = "UI/Prefabs/worldleague/WorldLeagueLeadPopupUI"});
}
SAMPLE(WorldLeagueResultUI) {
  // The season is completed before the popup opens, so the popup shows a real answer of the
  // server.
  const auto answer = EndOfSeason();
  Open<WorldLeagueResultUI>({.back = BackKeyAction::None})->Setting(answer);
}
SAMPLE(WorldLeagueAwardEffectUI) {
  const auto answer = EndOfSeason();
  Open<WorldLeagueAwardEffectUI>({.back = BackKeyAction::OnlyBackDestroy})->Setting(answer);
}
SAMPLE(WorldLeagueRewardUI) {
  const auto answer = EndOfSeason();
  Open<WorldLeagueRewardUI>({.back = BackKeyAction::OnlyBackDestroy})->Setting(answer);
}
