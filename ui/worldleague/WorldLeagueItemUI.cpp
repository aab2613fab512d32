/*
 * Shows one league as an item of the mode list: locked, open, playing with a countdown, or
 * finished with a reward to fetch. Setting draws it from the league's state and starts Proc while
 * cards are away; when the time is up, Proc calls Setting again to draw the next state. OnShow
 * takes the same path, so an item that returns to view is up to date.
 */
#include "ui/worldleague/WorldLeagueItemUI.h"

#include "app/common/Flags.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/CardUI.h"
#include "ui/worldleague/Abroad.h"

SCREEN(WorldLeagueItemUI, ModeScrollItem,
  WIDGETS(leagueName, leagueBack, country, disPatchObject, rewardAbleObject, time, timeIcon, lockClass)
  WIDGETS(players, playerGrid, playerObject, ovrSlider, ovr, ovrMax))

void WorldLeagueItemUI::OnCreate() {
  for (const Ref<CardUI>& card : players) card->CardGaugeEnable(false);
}

// Other screens have sent cards, or called them back.
void WorldLeagueItemUI::OnShow() {
  ModeScrollItem::OnShow();
  if (data) Setting(data);
}

void WorldLeagueItemUI::Setting(const Ref<WorldLeagueData>& league) {
  using enum Zez::WorldLeagueState;
  // An earlier countdown reads data too, so it must end before data changes to another league.
  proc.Stop();
  const Zez::WorldLeagueState state = league->State();
  const auto row = Abroad::RowOf(*league);
  ModeScrollItem::Setting(state == Locked);
  data = league;
  // The class that opens the league is named only while the league is locked.
  lockClass->text = state == Locked ? SysMessageTableHelper::GetClass(row->OpenClassId) : "";
  leagueBack->Load("Texture/WorldLeague/" + row->WorldLeagueResource);
  leagueName->text = TextOf(row->WorldLeagueNameId);
  country->picture = CountriesFlags::LoadFlagTexture(row->Nation);

  const bool isPlaying = state == Dispatching, isOver = state == Rewardable;
  disPatchObject->SetActive(isPlaying);
  rewardAbleObject->SetActive(isOver);
  playerObject->SetActive(isPlaying || isOver);
  if (isPlaying || isOver) SetPlayer();
  if (isPlaying) Restart(proc, Proc());
}

void WorldLeagueItemUI::SetPlayer() {
  const List<int>& sent = data->info->DispatchPlayers;
  for (int i = 0; i < std::ssize(players); ++i) {
    players[i]->object->SetActive(i < sent.Count());
    // UserData may have no card for an id; such a slot is not filled, and SetOvrSlider leaves the
    // id out of the sum.
    const auto card = i < sent.Count() ? UserData::Instance()->team->GetPlayerData(sent[i]) : nullptr;
    if (!card) continue;
    players[i]->Setting(card);
    players[i]->SetDispatchOff();
  }
  playerGrid->Reposition();
  SetOvrSlider();
}

void WorldLeagueItemUI::SetOvrSlider() {
  int sum = 0;
  for (const int basicId : data->info->DispatchPlayers) {
    if (const auto card = UserData::Instance()->team->GetPlayerData(basicId)) sum += card->OVR();
  }
  Abroad::RatingGauge{ovrSlider, ovr, ovrMax}.Show(sum, data->info->DispatchTeamId);
}

Sequence WorldLeagueItemUI::Proc() {
  while (data->State() == Zez::WorldLeagueState::Dispatching) {
    time->text = SysMessageTableHelper::GetRemainTimeStr(data->remainTime);
    timeIcon->Set();
    co_await Seconds(1);
  }
  // Setting restarts Proc only in the Dispatching state, so a finished season ends the countdown.
  Setting(data);
}
