// The questions of sign-in and linking, in the game's own boxes and popups.
#include "app/requests/Quintaro2WebClient.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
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

// Binds one button to the SDK's callback, with an empty second argument, so that boxes and popups
// can take a plain action without knowing about SelectButton.
Action<> Answer(const Account::OnSelect& callback, SelectButton button) {
  return {Nobody, [callback = Pending(callback), button] { callback(button, {}); }};
}

// For the back key, which only the top popup hears.
Action<> CloseAnd(Action<> answer) {
  // The popup goes before the answer is given. The other way round, an answer that opened a popup
  // of its own would make that one the current popup, and it would be destroyed instead.
  return {Nobody, [answer] {
            UIManager::Instance()->GetCurrentPopup()->Destroy();
            answer();
          }};
}

// Without `no` it has one button, and the back key counts as that.
void AskInBox(std::string text, Action<> yes, Action<> no = {}) {
  // With two buttons the back key answers `no`, so backing out of a Link question declines it.
  CreateDefaultPopup({.text = std::move(text),
                      .buttons = no ? ButtonType::YesNo : ButtonType::OK,
                      .ok = yes,
                      .cancel = no,
                      .onBack = CloseAnd(no ? no : yes)})
      ->DisableClose();
}

void AskWhichAccount(DialogType type, const List<uint8_t>& accountInfo, Action<> yes, Action<> no) {
  // The flag is written before `yes` runs, so that whatever the answer sets off can already read
  // it. Logout makes it true, Select leaves it false.
  auto chooseRemote = [type, yes] {
    *QuintaroDialogController::IsSelectLinkedAccount = type == DialogType::Logout;
    yes();
  };
  // Without the two accounts there is nothing to choose between, and this phone's stays.
  Ref<Zez::AuthInfos> accounts;
  // `accounts` is declared outside the guarded call, so it is still null if GetAuthInfos does not
  // get as far as returning, and the next line then answers `no`.
  Guard([&] { accounts = Zez::AuthInfos::GetAuthInfos(accountInfo); });
  if (!accounts) return no();
  Open<LoginSelectUI>()->Setting(type, accounts->Local, accounts->Remote, {Nobody, chooseRemote}, no);
}

void AskHowToSignIn(const Account::OnSelect& callback) {
  if (Account::IsLoggedInGameService()) Account::LogoutGameService();
  if (Account::IsLoggedInFacebook()) Account::LogoutFacebook();
  // The back key does nothing here, so the question has to be answered in the popup. It gets the
  // callback itself, not a YES or NO action, because it does the answering.
  Open<LoginPopupUI>({.back = BackKeyAction::None})->SetOnSelect(callback);
}

}  // namespace

void QuintaroDialogController::OpenSelectDialog(DialogType type, Zez::AccountType, const std::string& localAccountName,
                                                const std::string& authAccountName, const List<uint8_t>& accountInfo,
                                                Account::OnSelect callback) {
  *IsSelectLinkedAccount = false;
  Quintaro2WebClient::SetIndiCator(false);
  // These serve the cases that need a plain YES or NO. The sign-in choice and the Vastel ID
  // dialogs are given the callback itself.
  const Action<> yes = Answer(callback, SelectButton::YES), no = Answer(callback, SelectButton::NO);

  switch (type) {
    case DialogType::Link:
    case DialogType::LinkOrNew:
      return AskInBox(Format(TextOf(SysMessageType::UserAccount_NewAccount), localAccountName, Trim(authAccountName)),
                      yes, no);
    case DialogType::Select:
    case DialogType::Logout: return AskWhichAccount(type, accountInfo, yes, no);
    case DialogType::MustLogout: return AskInBox(TextOf(SysMessageType::UserAccount_AlreadyConnectedNew), yes);
    case DialogType::CannotLogin:
      // There is nothing to decide, so closing the box is the answer, and it counts as YES.
      CreateDefaultPopup({.text = TextOf(SysMessageType::UserAccount_AlreadyConnected), .closed = yes});
      return;
    case DialogType::LoginFromIOSSetting:
      return Open<LoginFromIOSSettingPopup>({.onBack = CloseAnd(yes)})->Setting(yes);
    case DialogType::SelectSocialAccount: return AskHowToSignIn(callback);
    // Shows nothing and answers NO at once.
    case DialogType::WarningRemovingFacebook: return no();
    case DialogType::VastelIdEmailInput: return VastelIdDialogs::AskForEmail(vastelIdEmailDialog, canvas, callback);
    case DialogType::VastelIdVerifyCodeInput:
      return VastelIdDialogs::AskForCode(vastelIdVerifyDialog, canvas, authAccountName, callback);
    case DialogType::VastelIdEmailList:
      return VastelIdDialogs::OfferStoredIds(vastelIdEmailListDialog, canvas, callback);
    case DialogType::RestartApp: return Scenes::Current().Load("First");
  }
}
