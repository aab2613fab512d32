/*
 * Turns a refusal, maintenance or a lost connection into a message box, and carries out what a
 * refusal means for the club and the scene. ShowRefusal sends a blocked or expired account to a
 * last box that can only quit the application, as ShowMaintenance does; other results get an
 * ordinary box whose buttons depend on the result. The last box is remembered with its text, so a
 * repeated message keeps it open. Texts come from the game's tables, with the SDK's strings as
 * fallback.
 */
#include "app/requests/FailureBoxes.h"

#include "app/common/Texts.h"
#include "app/global/Global.h"
#include "app/lobby/LobbyController.h"
#include "app/scenes/ControllerManager.h"
#include "core/text/TextManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "model/account/UserData.h"
#include "net/web/WebClient.h"
#include "protocol/club/ClubRecords.h"
#include "tables/SysMessageTable.h"
#include "ui/lobby/BasicTopUI.h"

namespace FailureBoxes {

using Vastel::StringTag;
using Vastel::TextManager::GetString;
using Zez::Result;

namespace {

// The handshake is over before the game's own texts are loaded. Until then the SDK's must do.
std::string TextOr(SysMessageType text, StringTag builtIn) {
  std::string found = TextOf(text);
  return found.empty() ? GetString(builtIn) : found;
}

// Sets the title itself, so a title given by the caller is overwritten.
Ref<SceneObject> Show(MessageBox box) {
  box.title = TextOr(SysMessageType::Common_Notice, StringTag::MaintenanceNetworkError);
  return CreateDefaultPopup(box)->object;
}

struct LastWord {
  std::string text;
  Ref<DefaultPopupUI> box;
};

PerApp<LastWord> lastWord;

// It takes the place of whatever asks for an answer, and quitting is the only way out. So what the open message boxes
// would lead to is left out: a new sign-in would take the account back from another device. Each keep-alive may bring
// it again, and then it stays as it is.
Ref<DefaultPopupUI> ShowLastWord(const std::string& title, const std::string& text) {
  // Only the text decides whether this is a repeat. If maintenance is on show and a session end
  // follows with another text, said is null, and the maintenance box is closed with the rest.
  const Ref<DefaultPopupUI> said = lastWord->text == text ? lastWord->box : nullptr;
  for (const Ref<DefaultPopupUI>& open : UIManager::Instance()->GetPopupComponents<DefaultPopupUI>()) {
    if (open == said) continue;
    // The callback must be emptied before Destroy, which would otherwise set off what the box
    // leads to.
    open->object->Get<PopupBase>()->SetDestroyCallback({});
    open->object->Destroy();
  }
  PhoneDialogs::Current().canvas->DestroyChildren();  // They would hear the back key first.
  if (said) return said;

  Action<> quit{Nobody, [] { Global::Instance()->AppQuit(); }};
  const Ref<DefaultPopupUI> box = CreateDefaultPopup({.title = title, .text = text, .ok = quit, .onBack = quit});
  box->DisableClose();
  UIManager::Instance()->GiveLastWord(box->object);
  *lastWord = {text, box};
  return box;
}

Ref<DefaultPopupUI> ShowSessionEnd(SysMessageType why, StringTag builtIn) {
  return ShowLastWord(TextOr(SysMessageType::Network_AccountEnd, StringTag::LoginErrorTitle), TextOr(why, builtIn));
}

std::string GetErrorMessage(Result result) {
  // Network_Fail stands unless a text is found under ErrorMessage_ and the result.
  SysMessageType text = SysMessageType::Network_Fail;
  FromText(Format("ErrorMessage_{0}", result), text);
  return NoConnectionText(text);
}

void ClearPopups() { UIManager::Instance()->ClearPopup(); }

// Leaves whatever shows the old club: a match gives way to the lobby, while elsewhere closing the
// popups is enough.
void InvalidClubInfo() {
  if (ControllerManager::Instance()->currentState != GameState::InGame) return ClearPopups();
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
}

void RestartAtTitle() {
  // Puts time back to its normal pace, so that a changed scale does not carry over to the title.
  Clock::Current().timeScale = 1;
  ControllerManager::RestartTitle();
}

void ErrorMessageCall(Result result) {
  const std::string text = GetErrorMessage(result);
  const std::string numbered =
      Format("{0}\n[c][{1}]Error {2}[-][/c]", text, Common::ColorToString(Common::WarningColor), +result);
  const Action<> leaveClubScreens{Nobody, InvalidClubInfo};
  // A reference, so the changes below reach the account itself.
  Ref<Zez::ClubInfoBasic>& club = UserData::Instance()->myClub;

  switch (result) {
    case Result::ClubMemberBanished:
    case Result::ClubNotExists:
      // The club is emptied before the lobby is told, so that its screens redraw without it.
      club = {};
      if (const Ref<LobbyController> lobby = LobbyController::Instance()) {
        lobby->topUI->UpdateUI();
        lobby->clubUpdate.Notify();
      }
      // This comes before Show, or it would sweep away the new box too.
      ClearPopups();
      Show({.text = text, .ok = leaveClubScreens, .onBack = leaveClubScreens});
      break;
    case Result::ClubJoinConditionError:
      // OK leaves the club screens, while the back key only closes the popups, even in a match.
      Show({.text = text, .ok = leaveClubScreens, .onBack = {Nobody, ClearPopups}});
      break;
    case Result::ClubMemberNotExists: Show({.text = text, .ok = leaveClubScreens, .onBack = leaveClubScreens}); break;
    case Result::SituationTrainingNeedToRefresh:
      Show({.text = numbered, .ok = {Nobody, RestartAtTitle}, .onBack = {Nobody, RestartAtTitle}});
      break;
    case Result::ClubMemberLimit:
      if (club) {
        // The server says the club is full, so the count known here catches up: 28 of 30 becomes
        // 30 of 30.
        club->MemberCount = club->MemberMaxCount;
        Show({.text = text});
        break;
      }
      // Without a known club there is no count to correct, and the numbered box is shown.
      [[fallthrough]];
    default: Show({.text = numbered});
  }
}

}  // namespace

void ShowRefusal(const ZezGame::ProtocolRes& answer) {
  // The two account results end the session only in a general error. In the answer to a particular
  // request they get an ordinary box.
  bool isGeneral = answer.ProtocolId == ZezGame::ProtocolId::Error;
  if (isGeneral && answer.Result == Result::UserBlocked) {
    ShowSessionEnd(SysMessageType::Opertation_ExitPopup, StringTag::RESTRICT_LoginRestricted)->SetNotDestroy();
  } else if (isGeneral && answer.Result == Result::AuthenticationExpired) {
    ShowSessionEnd(SysMessageType::Network_OverlapAccess, StringTag::LoginErrorMessage2);
  } else {
    ErrorMessageCall(answer.Result);
  }
}

Ref<SceneObject> ShowMaintenance() {
  const Ref<DefaultPopupUI> box =
      ShowLastWord(TextOr(SysMessageType::Common_Notice, StringTag::ServerMaintenanceTitle),
                   TextOr(SysMessageType::Network_ServerUpdateNotice, StringTag::ServerMaintenance));
  box->SetNotDestroy();
  return box->object;
}

Ref<SceneObject> ShowNoConnection(SysMessageType text, Action<> closed) {
  return Show({.text = NoConnectionText(text), .closed = std::move(closed)});
}

std::string NoConnectionText(SysMessageType text) {
  const Ref<Vastel::WebClient> web = Vastel::WebClient::GetInstance();
  // An untrusted server outranks the text asked for, also in the refusals that pass through
  // GetErrorMessage.
  if (web && web->client->isUntrusted) return GetString(StringTag::UntrustedServer);
  return TextOr(text, StringTag::MaintenanceNetworkErrorMessage);
}

}  // namespace FailureBoxes
