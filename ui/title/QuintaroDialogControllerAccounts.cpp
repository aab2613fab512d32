// The questions of sign-in and linking, in the game's own boxes and popups.
#include "app/global/Global.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "protocol/records/Session.h"
#include "services/dialogs/VastelIdDialogs.h"
#include "tables/SysMessageTable.h"
#include "ui/title/LoginFromIOSSettingPopup.h"
#include "ui/title/LoginPopupUI.h"
#include "ui/title/LoginSelectUI.h"
#include "ui/title/QuintaroDialogController.h"

using namespace Vastel;
using Account::DialogType;
using Account::SelectButton;

namespace {

Action<> Answer(const Account::OnSelect& callback, SelectButton button) {
  return {Nobody, [callback = Pending(callback), button] { callback(button, {}); }};
}

void AnswerOnBack(const Ref<SceneObject>& popup, Action<> answer) {
  auto close = [popup, answer] {
    popup->Destroy();
    answer();
  };
  popup->Get<PopupBase>()->SetBackKeyAction(PopupBase::BackKeyAction::Callback, {Nobody, close});
}

// Without `no` it has one button, and the back key counts as that.
void AskInBox(const std::string& text, Action<> yes, Action<> no = {}) {
  auto buttons = no ? UIManager::ButtonType::YesNo : UIManager::ButtonType::OK;
  Ref<SceneObject> box =
      UIManager::Instance()->CreateDefaultPopup(TextOf(SysMessageType::Common_Notice), text, buttons, yes, no);
  box->Get<DefaultPopupUI>()->DisableClose();
  AnswerOnBack(box, no ? no : yes);
}

template <class Popup>
Ref<Popup> OpenWithoutBackKey(std::string_view path) {
  Ref<SceneObject> popup = UIManager::Instance()->Create(UIPanelName::Popup, path);
  popup->Get<PopupBase>()->SetBackKeyAction(PopupBase::BackKeyAction::None);
  return popup->Get<Popup>();
}

void AskWhichAccount(DialogType type, const List<uint8_t>& accountInfo, Action<> yes, Action<> no) {
  auto chooseRemote = [type, yes] {
    *QuintaroDialogController::IsSelectLinkedAccount = type == DialogType::Logout;
    yes();
  };
  // Without the two accounts there is nothing to choose between, and this phone's stays.
  Ref<Zez::AuthInfos> accounts;
  Guard([&] { accounts = Zez::AuthInfos::GetAuthInfos(accountInfo); });
  if (!accounts) return no();
  OpenWithoutBackKey<LoginSelectUI>("UI/Prefabs/LoginSelectPopupUI")
      ->Setting(type, accounts->Local, accounts->Remote, {Nobody, chooseRemote}, no);
}

void AskHowToSignIn(const Account::OnSelect& callback) {
  if (Account::IsLoggedInGameService()) Account::LogoutGameService();
  if (Account::IsLoggedInFacebook()) Account::LogoutFacebook();
  OpenWithoutBackKey<LoginPopupUI>("UI/Prefabs/LoginPopupUI")->SetOnSelect(callback);
}

void SendToPhoneSettings(Action<> yes) {
  auto popup = UIManager::Instance()->Create<LoginFromIOSSettingPopup>(UIPanelName::Popup, "UI/Prefabs/IosLoginPopup");
  popup->Setting(yes);
  AnswerOnBack(popup->object, yes);
}

}  // namespace

void QuintaroDialogController::OpenSelectDialog(DialogType type, Zez::AccountType, const std::string& localAccountName,
                                                const std::string& authAccountName, const List<uint8_t>& accountInfo,
                                                Account::OnSelect callback) {
  *IsSelectLinkedAccount = false;
  Global::Instance()->SetIndicator(false);
  const Action<> yes = Answer(callback, SelectButton::YES), no = Answer(callback, SelectButton::NO);

  switch (type) {
    case DialogType::Link:
    case DialogType::LinkOrNew:
      return AskInBox(Format(TextOf(SysMessageType::UserAccount_NewAccount), localAccountName, authAccountName), yes,
                      no);
    case DialogType::Select:
    case DialogType::Logout: return AskWhichAccount(type, accountInfo, yes, no);
    case DialogType::MustLogout: return AskInBox(TextOf(SysMessageType::UserAccount_AlreadyConnectedNew), yes);
    case DialogType::CannotLogin:
      UIManager::Instance()->CreateDefaultPopup(TextOf(SysMessageType::Common_Notice),
                                                TextOf(SysMessageType::UserAccount_AlreadyConnected),
                                                UIManager::ButtonType::OK, {}, {}, yes);
      return;
    case DialogType::LoginFromIOSSetting: return SendToPhoneSettings(yes);
    case DialogType::SelectSocialAccount: return AskHowToSignIn(callback);
    case DialogType::WarningRemovingFacebook: return no();
    case DialogType::VastelIdEmailInput: return VastelIdDialogs::AskForEmail(vastelIdEmailDialog, canvas, callback);
    case DialogType::VastelIdVerifyCodeInput:
      return VastelIdDialogs::AskForCode(vastelIdVerifyDialog, canvas, authAccountName, callback);
    case DialogType::VastelIdEmailList:
      return VastelIdDialogs::OfferStoredIds(vastelIdEmailListDialog, canvas, callback);
    case DialogType::RestartApp: return Scenes::Current().Load("First");
  }
}
