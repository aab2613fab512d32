/*
 * Runs the founding of a team: the player picks a uniform, a stadium and a name, and all three go
 * to the server in one request. OnCreate fills in a random uniform and stadium, so there is
 * something to send even if the player changes nothing. The popups report back to this screen, and
 * SelectClk reads what they left in uniformData, stadiumData and the name label. RcvTeamSetting
 * copies the answer into UserData, opens the result screen and reports the founding.
 */
#include "ui/founding/TeamSettingUI.h"

#include "app/common/Emblems.h"
#include "app/global/ProgressReports.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/common/Chance.h"
#include "core/ui/Open.h"
#include "engine/device/phone/Reports.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "protocol/player/TeamSettingMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"
#include "ui/founding/FittingModel.h"
#include "ui/founding/NicknamePopupUI.h"
#include "ui/founding/StadiumSelectPop.h"
#include "ui/founding/TeamSettingResultUI.h"
#include "ui/founding/UniformSelectPop.h"

namespace {

// The set lists the stadiums in the order in which they open.
int DrawOpenStadium() {
  const int classId = UserData::Instance()->Class()->ClassId;
  int open = 0;
  for (int idx = 0; idx < Tables().homeStadiumSetTable.Count(); ++idx) {
    // Adds 1 for each open stadium. As the open ones lead the set, the count also bounds the draw:
    // opening classes 1, 1, 3, 5 and a player in class 3 give 3, which stands for places 0 to 2.
    open += classId >= StadiumSelectPop::StadiumAt(idx)->ClassIdStadiumOpen;
  }
  // If none is open, the first place is taken without a draw.
  return open > 0 ? Common::Rand(0, open) : 0;
}

}  // namespace

SCREEN(TeamSettingUI, LobbyBaseUI,
  WIDGETS(charEvent, tx_Logo, tx_Uniform, tx_StadiumIcon, tx_StadiumBack, lb_TeamName, lb_Uniform, lb_Stadium)
  EVENTS(UniformClk, StadiumClk, TeamNameClk, SelectClk))
SCREEN_PATH(TeamSettingUI, "UI/Prefabs/founding/TeamSetting")

void TeamSettingUI::OnCreate() {
  // The first choices go through the same functions as the popups' answers, so the widgets and the
  // data to be sent are set together.
  StadiumSelectCall(DrawOpenStadium());
  UniformSetting(Common::Rand(0, UniformSelectPop::STARTCOUNT));
  lb_TeamName->text = UserData::Instance()->NickName;
}

void TeamSettingUI::UniformSetting(int idx) {
  UniformIdx = idx;
  // This row is what SelectClk sends; UniformIdx only tells the popup where to start.
  uniformData = StartingUniformAt(idx);
  tx_Logo->picture = Common::GetLogoTexture(uniformData);
  tx_Uniform->picture = Common::GetUniformTexture(uniformData);
  lb_Uniform->text = TextOf(uniformData->UniformNameId);
  charEvent->CharacterSet(*uniformData, Zez::HomeAway::Home);
}

void TeamSettingUI::StadiumSelectCall(int idx) {
  StadiumIdx = idx;
  stadiumData = StadiumSelectPop::StadiumAt(idx);
  tx_StadiumIcon->picture = Common::GetStadiumIcon(*stadiumData);
  tx_StadiumBack->picture = Common::GetStadiumBack(*stadiumData);
  lb_Stadium->text = TextOf(stadiumData->StaduimNameId);
}

void TeamSettingUI::TeamNameSet(std::string nickName) {
  lb_TeamName->text = std::move(nickName);
  // Serves the reports alone: it says that a name was entered here, not that it differs from the
  // old one.
  setNickname = true;
}

// She cannot be in two places.
void TeamSettingUI::UniformClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  charEvent->object->Hide();
  auto closed = [this] {
    // SelectClk does nothing while the guard is up, so a tap that falls together with the closing
    // of a popup does not send the request. Showing the figure again hangs on the closing and not
    // on the choice, so it also returns when nothing was chosen.
    selectGuard.Raise();
    charEvent->object->Show();
  };
  Open<UniformSelectPop>({.closed = {this, closed}})->SetPop(UniformIdx, {this, &TeamSettingUI::UniformSetting});
}

void TeamSettingUI::StadiumClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  const auto popup = Open<StadiumSelectPop>({.closed = {this, [this] { selectGuard.Raise(); }}});
  popup->SetPop(StadiumIdx, {this, &TeamSettingUI::StadiumSelectCall});
}

void TeamSettingUI::TeamNameClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  NicknamePopupUI::CreateNickNameChangePopup()->SetConfirmCallBack({this, &TeamSettingUI::TeamNameSet});
}

void TeamSettingUI::SelectClk() {
  if (selectGuard.IsUp()) return;
  const auto message = New<ZezGame::TeamSettingReq>();
  message->UniformBasicId = uniformData->UniformBasicId;
  message->StadiumBasicId = stadiumData->StadiumBasicId;
  // The label is the only store of the chosen name. It starts with the user's present name, and
  // TeamNameSet replaces it.
  message->Nickname = lb_TeamName->text;
  Quintaro2WebClient::Request(message, true, {this, &TeamSettingUI::RcvTeamSetting});
  AudioManager::Instance()->PlayUIConfirmClk();
}

void TeamSettingUI::RcvTeamSetting(Ref<ZezGame::TeamSettingRes> answer) {
  // With one that this version does not know, no match would load. What was asked for is known.
  const bool knowsUniform = bool(Tables().uniformTable.Get(answer->UniformBasicId));
  const bool knowsStadium = bool(Tables().stadiumResourceTable.GetFromBasicID(answer->StadiumBasicId));
  // Uniform and stadium are decided separately, so a known stadium in the answer is kept even when
  // its uniform has to be replaced by the requested one.
  const int uniform = knowsUniform ? answer->UniformBasicId : uniformData->UniformBasicId;

  const Ref<UserData> user = UserData::Instance();
  // Puts the uniform among the player's own before it becomes the current one; the test keeps it
  // from being added twice.
  if (!user->IsExistUniform(uniform)) user->UniformList.Add(New<Zez::Uniform>(uniform));
  user->SetCurrentUniform(uniform);
  user->CurrentLogoID = uniform;
  user->HomeBasicStadiumID = knowsStadium ? answer->StadiumBasicId : stadiumData->StadiumBasicId;
  user->NickName = answer->Nickname;
  user->NicknameChangeCount = answer->NicknameChangeCount;

  // UserData has to be complete by here, because the result screen reads it as it is created, and
  // listeners may do so too. Without a lobby nothing is shown, but the data is stored and the
  // report still goes out.
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) {
    charEvent->object->Hide();
    lobby->uniformChange.Notify();
    lobby->profileUpdate.Notify();
    Open<TeamSettingResultUI>();
  }
  ReportFounding();
}

void TeamSettingUI::ReportFounding() const {
  // Both services get the same three values under different keys: home_stadium becomes
  // af_home_stadium for one and fi_home_stadium for the other. The values are the player's own
  // choices, even where the server's answer differed.
  auto choices = [this](const std::string& prefix) -> Phone::Reports::Parameters {
    return {{prefix + "uniform", ToText(SysMessageType(uniformData->UniformNameId))},
            {prefix + "home_stadium", ToText(SysMessageType(stadiumData->StaduimNameId))},
            {prefix + "nickname", setNickname ? "yes" : "no"}};
  };
  Phone::Reports::Attribution("af_team_foundation", choices("af_"));
  Phone::Reports::Analytics("fi_team_foundation", choices("fi_"));
  ProgressReports::RequestKeyCount("team_foundation");
  if (setNickname) ProgressReports::RequestKeyCount("team_namechange");
}
