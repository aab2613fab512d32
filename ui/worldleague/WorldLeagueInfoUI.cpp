/*
 * Lets the player fill the positions that a team abroad asks for and send those cards off for a
 * set time. The choice lives in the team's dispatchPlayers, which the slots change; a change comes
 * back through OnSlotPlayerChange, and the gauge, the team rating, the reward and both send
 * buttons are then worked out anew. Sending, with or without an ad, ends in one kind of request,
 * and its answer is written into the current league before the screen closes and the lobby turns
 * to the league page.
 */
#include "ui/worldleague/WorldLeagueInfoUI.h"

#include "app/common/Grades.h"
#include "app/common/Prices.h"
#include "app/global/Global.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Texture.h"
#include "match/character/CharacterManager.h"
#include "protocol/league/WorldLeagueMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/modes/WorldLeagueTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/common/CommonItemUI.h"
#include "ui/worldleague/Abroad.h"
#include "ui/worldleague/WorldLeageTeamlineup.h"
#include "ui/worldleague/WorldLeaguePlayerSlot.h"
#include "ui/worldleague/WorldLeagueRewardInfoPopupUI.h"

SCREEN(WorldLeagueInfoUI, Screen,
  WIDGETS(teamName, teamLogo, playerSlot, slotGrid, ovrSlider, ovr, ovrMax, defaultOvr, minusOvrObj, minusOvr)
  WIDGETS(plusOvrObj, plusOvr, btnDispatch, btnDispatchAd, dispatchTime, dispatchTimeAd, speech1, speech2)
  WIDGETS(ovrRewards, ovrRewardCounts, TabNowOnOff, TabMaxOnOff, modelView)
  EVENTS(OnClickTeamInfo, OnClickRewardInfo, OnClickNow, OnClickMax, OnClickDispatch, OnClickDispatchAd))
SCREEN_PATH(WorldLeagueInfoUI, "UI/Prefabs/worldleague/WorldLeagueInfo")

void WorldLeagueInfoUI::Setting(const Ref<WorldLeagueTeamData>& shown) {
  team = shown;
  Global::Instance()->SelectWorldLeagueTeam = team;
  const auto league = Abroad::RowOf(*Abroad::League());
  teamName->text = Abroad::TeamName(team->info->TeamId);
  Abroad::ShowLogo(team->info->TeamId, teamLogo);
  dispatchTime->text = SysMessageTableHelper::GetRemainTimeStr(TimeSpan::FromSeconds(league->CoolTime));
  dispatchTimeAd->text = SysMessageTableHelper::GetRemainTimeStr(TimeSpan::FromSeconds(league->CoolTimeAd));
  // The old choice must go before SetSlotList, which fills the slots, the gauge and the reward
  // from dispatchPlayers.
  team->ResetData();
  SetSlotList();
  SetCharacter();
  SetSpeech();
}

// Other lists of cards are not to be measured by this team.
void WorldLeagueInfoUI::OnDestroy() {
  if (const auto global = Global::Instance()) global->SelectWorldLeagueTeam = {};
}

// Slots past the needed positions are hidden: with 3 positions and 5 slots, slots 0 to 2 are set
// and 3 and 4 go. There must be at least as many slots as positions, because CheckDispatchable
// counts the positions. SetOvrSlider has to run before SetOvrReward, which reads the ratings that
// it adds up.
void WorldLeagueInfoUI::SetSlotList() {
  const List<Zez::PositionType>& needed = team->info->RequiredPositions;
  for (int i = 0; i < std::ssize(playerSlot); ++i) {
    playerSlot[i]->object->SetActive(i < needed.Count());
    if (i < needed.Count()) playerSlot[i]->Setting(team, object->Get<WorldLeagueInfoUI>(), PositionType(+needed[i]));
  }
  slotGrid->Reposition();
  btnDispatch->interactable = btnDispatchAd->interactable = CheckDispatchable();
  SetOvrSlider();
  SetTeamOvr();
  SetOvrReward();
}

// Compares the counts alone; whether a card suits its position is not looked at here.
bool WorldLeagueInfoUI::CheckDispatchable() const {
  return team->dispatchPlayers.size() >= team->info->RequiredPositions.size();
}

// Redraws the slots, then turns to the tab for the chosen cards, so that the player sees what the
// new card earns.
void WorldLeagueInfoUI::OnSlotPlayerChange() {
  SetSlotList();
  OnClickNow();
}

// Starts from zero on each call, so a replaced card leaves nothing behind. The gauge gets the sum
// and not the mean: cards of 70, 75 and 80 give 225.
void WorldLeagueInfoUI::SetOvrSlider() {
  ratings = 0;
  for (const int basicId : team->dispatchPlayers.Keys()) ratings += team->GetPlayerData(basicId)->OVR();
  Abroad::RatingGauge{ovrSlider, ovr, ovrMax}.Show(ratings, team->info->TeamId);
}

void WorldLeagueInfoUI::SetTeamOvr() {
  Common::SetOvrNumberUI(defaultOvr, team->defaultOvr);
  // With a default of 80, a deck of 83 shows "+3" and one of 78 shows "-2", whose sign comes with
  // the number. At 0 both are hidden.
  const int change = team->CurrentDeckOvr() - team->defaultOvr;
  plusOvrObj->SetActive(change > 0);
  plusOvr->text = Format("+{0}", change);
  minusOvrObj->SetActive(change < 0);
  minusOvr->text = ToText(change);
}

// Both tabs use the same formula: one puts in the summed ratings, the other MaxRewardOvr. The Ovr
// reward must hold at least two items, one for each place in ovrRewards.
void WorldLeagueInfoUI::SetOvrReward() {
  TabNowOnOff[0]->SetActive(tabNow);
  TabNowOnOff[1]->SetActive(!tabNow);
  TabMaxOnOff[0]->SetActive(!tabNow);
  TabMaxOnOff[1]->SetActive(tabNow);

  const auto row = Abroad::TeamRow(team->info->TeamId);
  const auto& items = team->info->Rewards[Zez::WorldLeagueRewardType::Ovr]->Item;
  for (int i = 0; i < std::ssize(ovrRewards); ++i) {
    const Zez::Item& whole = *items[i];
    const int count = WorldLeagueEx::EarnedOf(whole.Count, tabNow ? ratings : row->MaxRewardOvr, *row);
    ovrRewards[i]->SetItem(whole.Type, whole.BasicId, count);
    ovrRewards[i]->SetItemCountEnable(false);
    ovrRewardCounts[i]->text = Format("x{0}", count);
  }
}

void WorldLeagueInfoUI::SetCharacter() {
  modelView->Init(UIModelView::E_DEPTH::DEPTH1);
  modelView->ModelSet(team->GetMainChar(), Abroad::TeamRow(team->info->TeamId)->UniformBasicId);
  modelView->GetCharacterManager()->SetAnimatorLayer("");
  modelView->GetCharacterManager()->SetLobbyAni("Wait");
}

void WorldLeagueInfoUI::SetSpeech() {
  const auto row = Abroad::TeamRow(team->info->TeamId);
  speech1->text = TextOf(row->ScriptReady1);
  speech2->text = TextOf(row->ScriptReady2);
}

void WorldLeagueInfoUI::OnClickTeamInfo() {
  Open<WorldLeageTeamlineup>()->Setting(*team);
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeagueInfoUI::OnClickRewardInfo() {
  Open<WorldLeagueRewardInfoPopupUI>()->Setting(team->info->Rewards);
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeagueInfoUI::OnClickNow() {
  tabNow = true;
  SetOvrReward();
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeagueInfoUI::OnClickMax() {
  tabNow = false;
  SetOvrReward();
  AudioManager::Instance()->PlayUINormalClk();
}

void WorldLeagueInfoUI::OnClickDispatch() {
  if (CheckDispatchable()) Dispatch<ZezGame::WorldLeagueDispatchReq>(Abroad::RowOf(*Abroad::League())->CoolTime);
}

// The team is checked before the ad, so nobody watches one for a line-up that cannot be sent.
void WorldLeagueInfoUI::OnClickDispatchAd() {
  if (!CheckDispatchable()) return;
  Common::ShowAd(AdMediationClient::AdType::worldleaguespeedup, {this, &WorldLeagueInfoUI::DispatchAd});
}

void WorldLeagueInfoUI::DispatchAd() {
  Dispatch<ZezGame::WorldLeagueDispatchAdReq>(Abroad::RowOf(*Abroad::League())->CoolTimeAd);
}

// Req can be either request type, as both have the two fields filled in here. The seconds are not
// sent; they wait in the callback to start the local countdown.
template <class Req>
void WorldLeagueInfoUI::Dispatch(int seconds) {
  const auto message = New<Req>();
  message->WorldLeagueTeamId = team->info->TeamId;
  message->PlayerBasicIds = team->dispatchPlayers.Keys();
  AudioManager::Instance()->PlayUIConfirmClk();
  const List<int> sent = message->PlayerBasicIds;
  Quintaro2WebClient::Request(message, true, {this, [this, sent, seconds] { RcvDispatch(sent, seconds); }});
}

// Brings the league up to date for the other screens: WorldLeagueItemUI reads the state, the
// cards, the team and the time, and WorldLeagueRewardUI the rewards. The countdown starts when the
// answer arrives.
void WorldLeagueInfoUI::RcvDispatch(const List<int>& sent, int seconds) {
  WorldLeagueData& league = *Abroad::League();
  league.info->State = Zez::WorldLeagueState::Dispatching;
  league.info->DispatchPlayers = sent;
  league.info->Rewards = team->info->Rewards;
  league.info->DispatchTeamId = team->info->TeamId;
  league.remainTime = New<RemainTime>(TimeSpan::FromSeconds(seconds));
  object->Destroy();
  if (const auto lobby = LobbyController::Instance()) lobby->ChangePage(LobbyController::Page::WorldLeague);
}
