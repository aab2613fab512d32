/*
 * Takes the player from the version check through the login's failures, and shows what became of a
 * coupon. Handshake either goes on to its callback or opens a popup. LoginResultFail sorts the
 * failure codes: some lead to a new account, a consent code or a restoration, the others to
 * LoginFailProcess. Several of these ways end in a restart of the title, while a successful
 * restoration reports back through the login's own callback. Since the answers come later, the
 * lambdas hold their callbacks by value.
 */
#include "app/global/SigningIn.h"

#include "app/global/Global.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "core/settings/GameConfig.h"
#include "core/text/TextManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/device/Store.h"
#include "net/ThreadSafeDispatcher.h"
#include "net/account/ProjectSettings.h"
#include "net/web/WebClient.h"
#include "services/links/Coupon.h"
#include "services/terms/EULA.h"
#include "services/terms/ParentalConsentDialogs.h"
#include "tables/SysMessageTable.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/title/AbusingPopupUI.h"
#include "ui/title/LoginPopupUI.h"
#include "ui/title/QuintaroDialogController.h"
#include "ui/title/UpdatePopupUI.h"

using namespace Vastel;
using Coupon::RedeemResultCode;
using enum SysMessageType;

namespace {

struct CouponNotice {
  RedeemResultCode result;
  SysMessageType title, text;
};

// Results without a row here open no popup; OnRedeemResult then reports them straight away.
constexpr CouponNotice CouponNotices[] = {
    {RedeemResultCode::SuccessfullyRedeemed, Coupon_SendSuccess, Coupon_SendSuccessInfo},
    {RedeemResultCode::CouponNotExist, Common_Notice, Coupon_Error_WrongNumber},
    {RedeemResultCode::CouponExpired, Common_Notice, Coupon_Error_TimeOut},
    {RedeemResultCode::CouponNotAvailable, Common_Notice, Coupon_Error_EarlyTime},
    {RedeemResultCode::CouponMaxUsed, Common_Notice, Coupon_Error_AlreadyUsed},
    {RedeemResultCode::CouponUserUsed, Common_Notice, Coupon_Error_UsedNumber},
    {RedeemResultCode::NetworkErrorTryAgain, Common_Notice, Network_Fail},
};

// The player takes the offer, or quits with the back key.
void Offer(SysMessageType title, std::string text, SysMessageType button, Action<> taken) {
  CreateDefaultPopup({.title = TextOf(title),
                      .text = std::move(text),
                      .okText = TextOf(button),
                      .ok = std::move(taken),
                      .onBack = {Global::Instance(), &Global::AppQuit}});
}

// The guest id is set before the title restarts, so the next sign-in does not start from the
// account that was not found. Game service and Facebook are logged out only if a session is open.
void LogoutAndRestart() {
  Account::SetAccountId(ProjectSettings::accountIdToCreate(), Account::VastelAccountType::Guest);
  if (Account::IsLoggedInGameService()) Account::LogoutGameService();
  if (Account::IsLoggedInFacebook()) Account::LogoutFacebook();
  ControllerManager::RestartTitle();
}

void OfferNewAccount() {
  Offer(UserAccount_AccountNotFound, TextOf(UserAccount_AccountNotFoundInfo), UserAccount_MakeNewAccount,
        {Nobody, [] {
           ThreadSafeDispatcher::Invoke({Nobody, LogoutAndRestart});
         }});
}

// Both outcomes lead back to the title. A failed check first shows its message and restarts when
// that is closed.
void OnConsentVerified(bool verified) {
  if (verified) return ControllerManager::RestartTitle();
  CreateDefaultPopup(
      {.text = TextOf(AgreePopup_AgeCertifi_CodeFail), .closed = {Nobody, ControllerManager::RestartTitle}});
}

// Turns off the indicator that AskForConsentCode turned on. An empty code is treated as a failed
// check without asking the EULA service.
void OnConsentCodeEntered(const std::string& code) {
  Quintaro2WebClient::SetIndiCator(false);
  if (code.empty()) return OnConsentVerified(false);
  EULA::VerifyParentalConsentCode(code, {Nobody, OnConsentVerified});
}

// The dialog controller must be in place by now, since its email dialog is read here. The dialog
// has two ways out: a code goes on to OnConsentCodeEntered, the other callback restarts the title.
void AskForConsentCode() {
  WebClient::GetInstance()->PauseSendAlive();
  Quintaro2WebClient::SetIndiCator(true);
  const PhoneDialogs& dialogs = PhoneDialogs::Current();
  CanvasCommon::OpenParantalConsentVerifyDialog(dialogs.dialogController->vastelIdEmailDialog, dialogs.canvas,
                                                *EULA::ageYears, {Nobody, OnConsentCodeEntered},
                                                {Nobody, ControllerManager::RestartTitle});
}

void OfferRestoration(TimeSpan timeLeft, Pending<bool, AuthCode, TimeSpan, int64_t> onLoggedIn) {
  auto answered = [onLoggedIn](bool restored) {
    // A restored account is reported as an ordinary successful login, with no time left and no
    // block, so the caller goes on without a second attempt. If the restoration fails, onLoggedIn
    // is not called and the title restarts.
    if (restored) return onLoggedIn(true, AuthCode::SUCCESS, TimeSpan::Zero(), 0);
    CreateDefaultPopup({.title = TextOf(Service_MemberWithdrawal),
                        .text = TextManager::GetString(StringTag::FailedToRestoreAccount),
                        .closed = {Nobody, ControllerManager::RestartTitle}});
  };
  std::string left = Format(TextOf(Common_RemainTime), SysMessageTableHelper::GetRemainTimeStr(timeLeft));
  // The request to restore is sent only when the player takes the offer. The remaining time stands
  // on a line of its own below the text.
  Offer(Service_MemberWithdrawal, TextOf(Service_MemberWithdraw7day) + "\n" + left, Service_MemberRestoration,
        {Nobody, [answered] {
           Account::RestoreAccount({Nobody, answered});
         }});
}

}  // namespace

void SigningIn::Handshake(Action<> callback) {
  auto answered = [callback](Vastel::ErrorCode error, VersionCheckCode verdict, const std::string& notes) {
    // The caller may be gone by the time the answer arrives; then nothing opens, not even the
    // error popup.
    if (!callback.OwnerExists()) return;
    if (error != Vastel::ErrorCode::SUCCESS) {
      // The game's own texts are not loaded yet.
      CreateDefaultPopup({.title = TextManager::GetString(StringTag::NetworkError),
                          .text = TextManager::GetString(StringTag::NetworkErrorMessage),
                          .closed = {Global::Instance(), &Global::NetworkErrGoTitle}});
      return;
    }
    // Only the latest version goes on at once. Otherwise the update popup receives the callback,
    // with a flag that is true for UPDATE_IF_YOU_WANT and false for any other verdict.
    if (verdict == VersionCheckCode::LATEST) return callback();
    Open<UpdatePopupUI>()->Setting(callback, verdict == VersionCheckCode::UPDATE_IF_YOU_WANT, notes);
  };
  WebClient::GetInstance()->RequestHandshake2(GameConfig::Current().clientVersion, TextManager::GetLanguageSetting(),
                                              {Nobody, answered});
}

// The first three tests take the codes that have a way out of their own, and each returns.
// onLoggedIn is needed only for the restoration; retryLogin serves only the codes that fall
// through.
void SigningIn::LoginResultFail(AuthCode code, TimeSpan rTime, int64_t blockSuid, Account::OnLoggedIn onLoggedIn,
                                Action<> retryLogin) {
  Quintaro2WebClient::SetIndiCator(false);
  if (code == AuthCode::FAILED_NotExist || code == AuthCode::FAILED_NotExistWithdrawn) return OfferNewAccount();
  if (code == AuthCode::FAILED_WaitParentalConsent) return AskForConsentCode();
  if (code == AuthCode::FAILED_Withdrawing) return OfferRestoration(rTime, std::move(onLoggedIn));

  // Looked up before the failure popup opens, because its absence helps to decide on the silent
  // retry below. If it is there, it is removed after that popup has been opened.
  Ref<LoginPopupUI> choice = UIManager::Instance()->GetPopupComponent<LoginPopupUI>();
  bool usesGameCenter = *Account::GameServiceAccountType == Account::VastelAccountType::AppleGameCenter;
  // A cancelled Game Center login with no login popup open is tried again without a message.
  // DeleteAll empties the whole store first, which includes the flags of the key counts and the
  // emoticon settings.
  if (!choice && code == AuthCode::Cancel && usesGameCenter) {
    Store::Current().DeleteAll();
    return retryLogin();
  }
  LoginFailProcess(code, std::move(retryLogin), rTime, blockSuid);
  if (choice) choice->object->Destroy();
}

// Codes that AbusingPopupUI explains get that popup and no retry from here. For the others the
// code's number follows the text, so a code of 7 ends in "(7)", and closing the popup tries the
// login again.
void SigningIn::LoginFailProcess(AuthCode code, Action<> retryLogin, TimeSpan rTime, int64_t blockSuid) {
  if (AbusingPopupUI::Explains(code)) return Open<AbusingPopupUI>()->Setting(code, rTime, blockSuid);
  CreateDefaultPopup({.text = TextOf(Network_LoginFail) + Format("({0})", +code), .closed = std::move(retryLogin)});
}

void SigningIn::OnRedeemResult(RedeemResultCode redeemResult, Action<RedeemResultCode> popupDestoryCallback) {
  // Both ways out share this: the callback gets the original result, either at once when there is
  // no notice or when the notice is closed.
  auto done = [callback = Pending(std::move(popupDestoryCallback)), redeemResult] { callback(redeemResult); };
  auto notice = std::ranges::find(CouponNotices, redeemResult, &CouponNotice::result);
  if (notice == std::end(CouponNotices)) return done();
  CreateDefaultPopup({.title = TextOf(notice->title), .text = TextOf(notice->text), .closed = {Nobody, done}});
}
