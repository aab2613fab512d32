/*
 * Lists the account's leagues as scrolling items and lets the state of the tapped league choose
 * what follows. Each path asks the server first and goes on in the callback for its answer: to the
 * team page, to the running season, or through two requests in a row to the result. Finishing a
 * season changes the league's state, books the reward, counts achievements and redraws the
 * league's item.
 */
#include "ui/worldleague/WorldLeagueUI.h"

#include "app/global/WorldLeagueChoice.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/device/phone/Reports.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "model/account/UserData.h"
#include "model/progress/UserAchievementsData.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/modes/ClassTables.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/worldleague/Abroad.h"
#include "ui/worldleague/WorldLeagueCurrentSituation.h"
#include "ui/worldleague/WorldLeagueItemUI.h"
#include "ui/worldleague/WorldLeagueResultUI.h"

namespace {

// A reference to the account's own list, so the page works on the same league objects as the rest
// of the game.
std::vector<Ref<WorldLeagueData>>& Leagues() { return UserData::Instance()->worldLeagueList; }

// As the server counts them too.
void CountDeeds(const WorldLeagueData& league) {
  // Adds one step for the season and one for each sent card whose position has a deed of its own.
  // Three cards, two of them with such a position, make three steps in all. Each id in
  // DispatchPlayers must still belong to a card of the team, because the position is read from
  // there.
  UserData& user = *UserData::Instance();
  user.userAchievements->AddProgress(Zez::AchievementType::WorldLeagueDispatch, 1);
  for (const int basicId : league.info->DispatchPlayers) {
    const auto card = user.team->GetPlayerData(basicId);
    const auto deed = WorldLeagueEx::DeedOfSending(Zez::PositionType(+card->positionType));
    if (deed != Zez::AchievementType::None) user.userAchievements->AddProgress(deed, 1);
  }
}

// Sends the same three values to both services, differing only in the prefix of their keys, such
// as af_team and fi_team.
void ReportSeason(const WorldLeagueData& league, int teamId) {
  auto named = [&](const std::string& prefix) -> Phone::Reports::Parameters {
    return {{prefix + "_class", ToText(SysMessageType(UserData::Instance()->Class()->ClassNumberId))},
            {prefix + "_team", ToText(SysMessageType(Abroad::TeamRow(teamId)->TeamNameId))},
            {prefix + "_league", ToText(SysMessageType(Abroad::RowOf(league)->WorldLeagueNameId))}};
  };
  Phone::Reports::Attribution("af_challenge_world", named("af"));
  Phone::Reports::Analytics("fi_challenge_world", named("fi"));
}

}  // namespace

SCREEN(WorldLeagueUI, ModeScrollIPageUI, WIDGETS(leagueItem) EVENTS(OnClickBack))

void WorldLeagueUI::Setting() {
  // Items are added in the order of Leagues(), so one index serves both lists. IsLock and
  // WorldLeagueComplete rely on this.
  for (const Ref<WorldLeagueData>& league : Leagues()) {
    const auto item = Make<WorldLeagueItemUI>(leagueItem, grid->object);
    item->Setting(league);
    items.push_back(item);
  }
  InitScroll();
}

void WorldLeagueUI::OnShow() {
  ModeScrollIPageUI::OnShow();
  // Reading the wanted index also resets it to -1, so a request to scroll works for one show only.
  const int wanted = std::exchange(WorldLeagueChoice::Current().WorldLeagueAutoScrollIndex, -1);
  if (wanted != -1) SetAutoScrollIndex(wanted);
}

bool WorldLeagueUI::IsLock(int index) { return Leagues().at(index)->State() == Zez::WorldLeagueState::Locked; }

void WorldLeagueUI::OnClick(int index) {
  if (IsLock(index)) return;
  // Kept beyond this call: when a season is completed, WorldLeagueComplete finds the item to
  // redraw by this index.
  WorldLeagueChoice::Current().SelectWorldLeagueIndex = currentIndex;
  // A finished season fetches the same team details as the default case, but its callback goes on
  // to claim the reward instead of changing the page.
  switch (Abroad::League()->State()) {
    case Zez::WorldLeagueState::Dispatching:
      return Abroad::Ask<ZezGame::WorldLeagueProcessingReq>({this, &WorldLeagueUI::WorldLeagueProcessingInfo});
    case Zez::WorldLeagueState::Rewardable:
      return Abroad::Ask<ZezGame::WorldLeagueDetailInfoGetReq>({this, &WorldLeagueUI::WorldLeagueDetailInfoGetResult});
    default: return Abroad::Ask<ZezGame::WorldLeagueDetailInfoGetReq>({this, &WorldLeagueUI::WorldLeagueDetailInfoGet});
  }
}

void WorldLeagueUI::OnClickBack() {
  AudioManager::Instance()->PlayUINormalClk();
  LobbyController::Instance()->Back();
}

void WorldLeagueUI::WorldLeagueDetailInfoGet(Ref<ZezGame::WorldLeagueDetailInfoGetRes> answer) {
  Abroad::League()->SetWorldLeagueDetailData(answer->Teams);
  if (const auto lobby = LobbyController::Instance()) lobby->ChangePage(LobbyController::Page::WorldLeagueTeamSelect);
}

void WorldLeagueUI::WorldLeagueProcessingInfo(Ref<ZezGame::WorldLeagueProcessingRes> answer) {
  Open<WorldLeagueCurrentSituation>()->Setting(Abroad::League(), *answer->ProcessingInfo);
}

// The result shows the teams as well.
void WorldLeagueUI::WorldLeagueDetailInfoGetResult(Ref<ZezGame::WorldLeagueDetailInfoGetRes> answer) {
  Abroad::League()->SetWorldLeagueDetailData(answer->Teams);
  // Asked only once the teams are stored, so they are there when the result opens.
  Abroad::Ask<ZezGame::WorldLeagueCompleteReq>({this, &WorldLeagueUI::WorldLeagueComplete});
}

// The cards are free from here on, but the league names them until its reward has been shown.
void WorldLeagueUI::WorldLeagueComplete(Ref<ZezGame::WorldLeagueCompleteRes> answer) {
  const Ref<WorldLeagueData> league = Abroad::League();
  // Set before the item is filled again below, so that the item gets the league in its new state.
  league->info->State = Zez::WorldLeagueState::Ready;
  UserData::Instance()->RewardGet(answer->Reward, true);
  // Needs DispatchPlayers still filled, so it comes before the result opens, from where the player
  // moves on to the reward.
  CountDeeds(*league);
  Open<WorldLeagueResultUI>({.back = BackKeyAction::None})->Setting(answer);
  items.at(WorldLeagueChoice::Current().SelectWorldLeagueIndex).As<WorldLeagueItemUI>()->Setting(league);
  ReportSeason(*league, answer->WorldLeagueTeamId);
}
