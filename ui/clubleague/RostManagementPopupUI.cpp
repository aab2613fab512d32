/*
 * Edits the club team that ConfrontationTeamManager holds, and sends it when the player leaves.
 * Init hands over the league page, which every redraw reads from. The choosers for players,
 * batting order and uniform get ResetUI as their callback, so a change made there shows here.
 * Leaving sends the deck; an Ok answer redraws the league page and closes this one, while a
 * refusal goes through NetworkError.
 */
#include "ui/clubleague/RostManagementPopupUI.h"

#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/Open.h"
#include "core/ui/UIManager.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "protocol/club/ConfrontationMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/clubleague/ClubUniformPopupUI.h"
#include "ui/clubleague/ConfrontationLineUpUI.h"
#include "ui/clubleague/ConfrontationUI.h"
#include "ui/players/PlayerChangePop.h"
#include "ui/team/BatOrderLineUpPop.h"

using Zez::ConfrontationResult;

SCREEN(RostManagementPopupUI, Screen,
  WIDGETS(lineUp, ovr, lastNickname, ballCounts)
  ROWS(ballCounts, 7)
  EVENTS(OnBatterClick, OnSpClick, OnRpClick, OnClickLineUp, OnCkickUniform, OnClickExit))
SCREEN_PATH(RostManagementPopupUI, "UI/Prefabs/clubleague/RostManagementPopupUI")

Ref<ZezGame::ConfrontationLineUpChangeReq> RostManagementPopupUI::KeptLineUp() {
  const auto message = New<ZezGame::ConfrontationLineUpChangeReq>();
  // Taken from the manager and not from a page, so the uniform screen can send the same roster
  // before its shop opens. A team has to be there already.
  message->Deck = (*ConfrontationTeamManager::team)->Deck;
  return message;
}

void RostManagementPopupUI::Init(const Ref<ConfrontationUI>& league) {
  confrontationUI = league;
  ResetUI();
}

void RostManagementPopupUI::ResetUI() {
  const Zez::ConfrontationInfo& info = confrontationUI->Info();
  lineUp.Show();
  lastNickname->text =
      Format(TextOf(SysMessageType::Club_Confrontation_ReadyDay_Setup_LastEdit), info.LastEditorNickname);
  ovr->SetView(ConfrontationTeamManager::GetAllTeamOvr());
  // The type counts from 1 and the rows from 0: type 3 lights row 2 alone, and a type outside 1 to
  // 7 lights none.
  for (int i = 0; i < std::ssize(ballCounts); ++i) ballCounts[i]->SetActive(i + 1 == +info.ConfrontationType);
}

// Each change is told who stands in the other places, because no player can stand in two.

void RostManagementPopupUI::OnBatterClick(int order) {
  const auto batter = New<UserBatterData>(*ConfrontationTeamManager::GetBatter(order));
  // A batter is clicked by his place in the order, so his defence position has to be looked up
  // before the ids can be made for it.
  ConfrontationTeamManager::MakeBatterIds(ConfrontationTeamManager::GetDefencePosition(*batter));
  PlayerClk(batter);
}

void RostManagementPopupUI::OnSpClick() {
  // Empties the shared list, so that no ids from an earlier click are left in it for this choice.
  ConfrontationTeamManager::basicIds->Clear();
  PlayerClk(New<UserPitcherData>(*ConfrontationTeamManager::GetSP()));
}

void RostManagementPopupUI::OnRpClick(int index) {
  ConfrontationTeamManager::MakePitcherIds(index);
  PlayerClk(New<UserPitcherData>(*ConfrontationTeamManager::GetRP(index)));
}

void RostManagementPopupUI::PlayerClk(const Ref<UserPlayerData>& player) {
  AudioManager::Instance()->PlayUINormalClk();
  Open<PlayerChangePop>()->SetPopListConfrontation(player, {this, &RostManagementPopupUI::ResetUI});
}

void RostManagementPopupUI::OnClickLineUp() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<BatOrderLineUpPop>()->Init(true, {this, &RostManagementPopupUI::ResetUI});
}

void RostManagementPopupUI::OnCkickUniform() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ClubUniformPopupUI>()->Setting({this, &RostManagementPopupUI::ResetUI},
                                      {this, &RostManagementPopupUI::NetworkError});
}

// There must be a way out even if the server refuses every roster.
void RostManagementPopupUI::OnClickExit() {
  AudioManager::Instance()->PlayUINormalClk();
  // Set when the sending itself fails, not when an answer carries a refusal. From then on the exit
  // no longer sends the roster but fetches the league's info, and that answer closes the page.
  if (hasFailed) return ConfrontationInfoReq();
  Quintaro2WebClient::Request(KeptLineUp(), true, {this, &RostManagementPopupUI::ConfrontationLineUpChange},
                              {this, [this] { hasFailed = true; }});
}

void RostManagementPopupUI::ConfrontationLineUpChange(Ref<ZezGame::ConfrontationLineUpChangeRes> answer) {
  if (answer->ConfrontationResult != ConfrontationResult::Ok) return NetworkError(answer->ConfrontationResult);
  // The answer may come after either page has gone, so each is checked on its own. ResetUI shows
  // what the phone already holds, with no new fetch.
  if (confrontationUI) confrontationUI->ResetUI();
  if (object) object->Destroy();
}

void RostManagementPopupUI::NetworkError(ConfrontationResult result) {
  using enum SysMessageType;
  // These two refusals have texts of their own, and their ok button fetches the league anew, which
  // closes this page. Any other result shows the common error, and closing that clears the popups
  // altogether.
  if (result == ConfrontationResult::NotAllowed || result == ConfrontationResult::NotRosterBuildTime) {
    const bool isNotAllowed = result == ConfrontationResult::NotAllowed;
    CreateDefaultPopup(
        {.text = TextOf(isNotAllowed ? Club_Confrontation_NeedGrade : Club_Confrontation_Schedule_Changed),
         .ok = {this, &RostManagementPopupUI::ConfrontationInfoReq}});
  } else {
    CreateDefaultPopup(
        {.text = TextOf(Club_Error_Common), .closed = {Nobody, [] { UIManager::Instance()->ClearPopup(); }}});
  }
}

void RostManagementPopupUI::ConfrontationInfoReq() {
  // The namespace is needed: without it the name means this method and not the message.
  Quintaro2WebClient::Request(New<ZezGame::ConfrontationInfoReq>(), true,
                              {this, &RostManagementPopupUI::ConfrontationCallback});
  Quintaro2WebClient::StayDark();
}

void RostManagementPopupUI::ConfrontationCallback(Ref<ZezGame::ConfrontationInfoRes> answer) {
  if (confrontationUI) confrontationUI->Setting(answer);
  if (object) object->Destroy();
}
