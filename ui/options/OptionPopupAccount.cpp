// The options that change the account itself. Their answers need no screen: what succeeds leads to the title, which
// signs in anew.
#include "app/global/PhoneDialogs.h"
#include "app/global/SigningIn.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "net/account/Account.h"
#include "tables/SysMessageTable.h"
#include "ui/options/OptionPopup.h"
#include "ui/title/LoginPopupUI.h"
#include "ui/title/QuintaroDialogController.h"

namespace {

using LinkType = Vastel::Account::VastelAccountType;

// The game service's account may be of another type, so being signed in to one is not enough: it
// has to be Google's.
bool IsGoogleLinked() { return *Vastel::Account::GameServiceAccountType == LinkType::GooglePlayGameService; }

// Ends what StartLink() began. The indicator and the flag are cleared first, so that a failure,
// too, leaves the player able to try again. On a failure this function passes itself on as the
// callback, so that a login continued from there ends here as well.
void OnSocialLinkEnd(bool, Vastel::AuthCode code, TimeSpan rTime, int64_t blockSuid) {
  Quintaro2WebClient::SetIndiCator(false);
  SigningIn::Current().isLoginProcess = false;
  if (code != Vastel::AuthCode::SUCCESS) {
    return SigningIn::LoginResultFail(code, rTime, blockSuid, {Nobody, OnSocialLinkEnd}, {});
  }
  *QuintaroDialogController::IsSelectLinkedAccount = false;
  ControllerManager::Instance()->ChangeState(GameState::Title);
}

void StartLink(LinkType type) {
  if (!LoginPopupUI::CanUse(type)) return;
  // One login at a time: a second tap is dropped until OnSocialLinkEnd() clears the flag.
  if (SigningIn::Current().isLoginProcess) return;
  // Must be set before LoginAccount(). Were the answer to come at once, setting it afterwards
  // would leave it on, and every later tap would be dropped.
  SigningIn::Current().isLoginProcess = true;
  Quintaro2WebClient::SetIndiCator(true);
  Vastel::Account::LoginAccount(type,
                                {PhoneDialogs::Current().dialogController, &QuintaroDialogController::OpenSelectDialog},
                                {Nobody, OnSocialLinkEnd});
}

// Success goes to the title. A failure leaves the player in the options with a message.
void RcvDeleteAccount(bool deleted) {
  Quintaro2WebClient::SetIndiCator(false);
  if (deleted) return ControllerManager::Instance()->ChangeState(GameState::Title);
  CreateDefaultPopup(
      {.title = TextOf(SysMessageType::Service_MemberWithdrawal), .text = TextOf(SysMessageType::Network_Fail)});
}

// Runs only from the OK button of the question asked in DeleteAccountClk().
void RequestDeleteAccount() {
  Quintaro2WebClient::SetIndiCator(true);
  Vastel::Account::DeleteAccount({Nobody, RcvDeleteAccount});
  Quintaro2WebClient::StayDark();
}

}  // namespace

void OptionPopup::LinkUpdate() {
  ShowOnOff(faceBookLinked, Vastel::Account::IsLoggedInFacebook());
  ShowOnOff(googleLinked, IsGoogleLinked());
  ShowOnOff(appleLinked, Vastel::Account::IsLoggedInAppleId());
}

void OptionPopup::FaceBookClk() {
  // The button works both ways. Linking ends in the title and needs no redraw here, but unlinking
  // stays on this screen, so LinkUpdate() must follow.
  if (!Vastel::Account::IsLoggedInFacebook()) return StartLink(LinkType::Facebook);
  Vastel::Account::LogoutFacebook();
  LinkUpdate();
}

void OptionPopup::GoogleClk() {
  // Google can only be linked here: a tap on a linked account does nothing.
  if (!IsGoogleLinked()) StartLink(LinkType::GooglePlayGameService);
}

void OptionPopup::AppleClk() {
  // StartLink() checks this as well, but the check here also keeps a logout from running during a
  // login.
  if (SigningIn::Current().isLoginProcess) return;
  if (!Vastel::Account::IsLoggedInAppleId()) return StartLink(LinkType::AppleId);
  Vastel::Account::LogoutAppleId();
  LinkUpdate();
}

void OptionPopup::DeleteAccountClk() {
  // The tap itself deletes nothing. It only asks, and the request is tied to OK.
  CreateDefaultPopup({.title = TextOf(SysMessageType::Service_MemberWithdrawal),
                      .text = TextOf(SysMessageType::Service_MemberWithdrawalAsk),
                      .buttons = ButtonType::OKCancel,
                      .warns = true,
                      .ok = {Nobody, RequestDeleteAccount}});
}
