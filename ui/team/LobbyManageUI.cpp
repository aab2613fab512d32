/*
 * Frames the team's page with its tabs, card count, trophies and alerts. The alerts come from the
 * user's lists of new players and uniforms, which stay filled while the page is open and are
 * emptied when it hides. The figures are written once in OnCreate.
 */
#include "ui/team/LobbyManageUI.h"

#include "app/lobby/NotifyLobby.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Format.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "ui/formations/ShiftSettingUI.h"
#include "ui/growth/GrowthContentsOpenPop.h"

namespace {

constexpr int CareerShown = 5;

}  // namespace

SCREEN(LobbyManageUI, Screen,
  WIDGETS(lb_CardNum, lb_LeaguePlay, lb_trophy, mainLeftTap, sp_PlayerAlert, sp_UniformAlert)
  EVENTS(OnClickShift, OnClickGuide, OnClickClose))
SCREEN_PATH(LobbyManageUI, "UI/Prefabs/team/TeamManage")

void LobbyManageUI::OnCreate() {
  const UserData& user = *UserData::Instance();
  // Owned cards come before the total, so 40 owned out of 200 end the text with 40/200.
  lb_CardNum->text = Format("{0} {1}/{2}", TextOf(SysMessageType::Management_NumberOfCard),
                            user.team->AllMyPlayerCardCnt(), user.team->AllPlayerCardCnt());
  lb_LeaguePlay->text = Format("{0} {1}", TextOf(SysMessageType::Card_Career), CareerShown);
  lb_trophy->text = ToText(user.CurrentTrophy);
  sp_PlayerAlert->SetActive(!user.newPlayerList.empty());
  sp_UniformAlert->SetActive(!user.getUniformList.empty());
  mainLeftTap->Init({this, &LobbyManageUI::OnClickTap});
  // The handler is set before the first tab is chosen, and the page starts with the hitters.
  mainLeftTap->SetTap(int(E_TAP::HITTER));
}

// What was new has been seen.
void LobbyManageUI::OnHide() {
  // Emptied before the notice below, so that whoever redraws on it finds nothing marked as new.
  UserData::Instance()->newPlayerList.Clear();
  UserData::Instance()->getUniformList.Clear();
  if (App::Current().IsClosing() || Scenes::Current().IsEnding()) return;  // The other screens' cards may be gone.
  NotifyLobby(&LobbyController::playerCardUpdate);
}

void LobbyManageUI::OnClickTap(int index) {
  // Only the alert goes away here. The list itself lasts until OnHide, so the tab can still tell
  // which cards are new.
  if (E_TAP(index) == E_TAP::ALLPLAYER) sp_PlayerAlert->Hide();
  if (E_TAP(index) == E_TAP::UNIFORM) sp_UniformAlert->Hide();
}

void LobbyManageUI::OnClickShift() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<ShiftSettingUI>();
}

void LobbyManageUI::OnClickGuide() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<GrowthContentsOpenPop>()->SetPop();
}

void LobbyManageUI::OnClickClose() {
  AudioManager::Instance()->PlayUINormalClk();
  object->Destroy();
}
