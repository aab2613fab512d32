/*
 * Holds the latest info of the club league and shares it with its three inner pages. An answer
 * goes through Setting, which stores the info, its countdowns and the data that other classes
 * keep, and then ResetUI hands this page to the inner ones. The lobby and the stay page show or
 * hide themselves by the state, and call ConfrontationInfoReq when their time is up, which starts
 * the round again.
 */
#include "ui/clubleague/ConfrontationUI.h"

#include "app/common/Rewards.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/RemainTime.h"
#include "core/ui/Open.h"
#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "protocol/club/ConfrontationMessages.h"
#include "ui/clubleague/ConfrontationLobbyUI.h"
#include "ui/clubleague/ConfrontationRecordPopupUI.h"
#include "ui/clubleague/ConfrontationStayUI.h"
#include "ui/clubleague/RostManagementUI.h"
#include "ui/common/CommonGetItemPop.h"

SCREEN(ConfrontationUI, Screen,
  WIDGETS(rostManagement, confrontationLobby, confrontationStay)
  EVENTS(OnClickRecordBtn))
SCREEN_PATH(ConfrontationUI, "UI/Prefabs/clubleague/ConfrontationUI")

void ConfrontationUI::OnCreate() {
  // All three stay hidden until ResetUI runs, since they read info that comes with the first
  // answer.
  rostManagement->object->Hide();
  confrontationLobby->object->Hide();
  confrontationStay->object->Hide();
}

void ConfrontationUI::Setting(Ref<ZezGame::ConfrontationInfoRes> answer) {
  info = answer->Info;
  remainTime = New<RemainTime>(info->RemainTime);
  times.clear();
  // One entry for each day, in the order of Schedules. The schedule page looks up both with the
  // same page number, so they have to be renewed together.
  for (const auto& day : info->Schedules) times.push_back(New<RemainTime>(day->RemainTime));
  UserData::Instance()->myClubPosition = info->PositionType;
  // Has to come before ResetUI, because the lobby reads the team and its rating from the manager.
  ConfrontationTeamManager::Init(*info);
  if (object && object->IsShown()) ResetUI();  // Who has left the tab asks anew when they come back.
  // Stands outside the check above, so a reward that comes with the answer is shown even if the
  // page is hidden.
  if (const auto reward = info->ConfrontationRankReward) {
    const auto popup = Common::CreateGetItemUI({.items = reward->Rewards}).As<CommonGetItemPop>();
    if (popup) popup->SetConfrontation(*reward);
  }
}

void ConfrontationUI::ConfrontationInfoReq() {
  Quintaro2WebClient::Request(New<ZezGame::ConfrontationInfoReq>(), true, {this, &ConfrontationUI::Setting});
}

void ConfrontationUI::ResetUI() {
  const Ref<ConfrontationUI> self = Self(this);
  rostManagement->Setting(self);
  confrontationLobby->Setting(self);
  confrontationStay->Setting(self);
}

void ConfrontationUI::OnClickRecordBtn() {
  AudioManager::Instance()->PlayUINormalClk();
  Quintaro2WebClient::Request(New<ZezGame::ConfrontationRecordReq>(), true,
                              {this, &ConfrontationUI::ConfrontationRecordCallback});
}

void ConfrontationUI::ConfrontationRecordCallback(Ref<ZezGame::ConfrontationRecordRes> answer) {
  Open<ConfrontationRecordPopupUI>()->Setting(*answer);
}
