/*
 * Leads the player through the title: the service gate, the version, the content, the terms and
 * the sign-in, the account's data, and then on to the lobby, the tutorial or a match to rejoin.
 * Each stage ends in a callback or a sequence that starts the next, and `step` records how far it
 * has come, so that RetryLogin can take up from there. An answer may come after the scene was left
 * or its stage has passed, so handlers test IsLive, and some of them `step`, before they act.
 * Other failures begin the whole title anew through RestartTitle.
 */
#include "app/title/TitleController.h"

#include "app/global/Global.h"
#include "app/lobby/EnterMatch.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/FailureBoxes.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "app/title/StartUpData.h"
#include "core/AudioManager.h"
#include "core/settings/GameConfig.h"
#include "core/text/TextManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PopupBase.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/device/LocalFiles.h"
#include "match/link/BattleSession.h"
#include "match/tutorial/TutorialRule.h"
#include "model/account/UserData.h"
#include "model/match/GameManager.h"
#include "net/account/Account.h"
#include "net/account/FoundGuest.h"
#include "net/native/AssetBundleUtility.h"
#include "net/native/URLScheme.h"
#include "net/web/WebClient.h"
#include "protocol/player/BattleConnectMessages.h"
#include "services/links/Coupon.h"
#include "services/phone/Notification.h"
#include "services/terms/ATT.h"
#include "services/terms/EULA.h"
#include "tables/SysMessageTable.h"
#include "ui/title/LoginPopupUI.h"
#include "ui/title/MaintenancePopupUI.h"
#include "ui/title/QuintaroDialogController.h"
#include "ui/title/TitleUI.h"
#include "ui/title/UpdatePopupUI.h"

using namespace Vastel;
using EULA::EULAResult;

namespace {

// The gate's names for the build types.
ENUM(BuildTypeServer, int32_t, DevForServer, DevForClient, DevForQA, Production)

constexpr char TitleMusic[] = "Sound/KX_BGM_01";
constexpr float LogoPauseSeconds = 0.5f;

// The gate is asked under this name. A production build of version 1.2.3, build 4, gives
// "Production.Android.1.2.3.4" where the platform's name is Android.
std::string ServerName() {
  const GameConfig& config = GameConfig::Current();
  auto [major, minor, patch, build] = config.clientVersion;
  return Format("{0}.{1}.{2}.{3}.{4}.{5}", ToText(BuildTypeServer(+config.buildType)),
                AssetBundleUtility::GetPlatformName(), major, minor, patch, build);
}

// For leaving after the sign-in, when a session exists whose alive messages must stop. Before the
// sign-in, RestartTitle alone is enough.
void EndSessionAndRestart() {
  ControllerManager::RestartTitle();
  WebClient::GetInstance()->PauseSendAlive();
}

void TellTermsFailed(Action<> closed) {
  Quintaro2WebClient::SetIndiCator(false);
  CreateDefaultPopup({.text = TextOf(SysMessageType::AgreePopup_AgeCertifi_CodeFail), .closed = std::move(closed)});
}

// Asked twice, before and after the sign-in. The flag says which round it is, and each round has
// its own handler.
void CheckTerms(bool isLoginFinished, EULA::OnFinishedEULADelegate finished) {
  EULA::CheckEULA({Global::Instance()->dialogController, &QuintaroDialogController::OpenEULADialog},
                  std::move(finished), isLoginFinished);
}

template <class Popup>
void Close() {
  for (const Ref<Popup>& popup : UIManager::Instance()->GetPopupComponents<Popup>()) popup->object->Destroy();
}

// These stay open after they have been answered, under the wait indicator.
void CloseQuestions() {
  Close<LoginPopupUI>();
  Global::Instance()->dialogController->DestoryEULAPopup();
  Quintaro2WebClient::SetIndiCator(false);
}

}  // namespace

KNOWN_TO_LAYOUTS(TitleController)

Ref<TitleController> TitleController::Instance() {
  return ControllerManager::Instance()->controller.As<TitleController>();
}

void TitleController::OnCreate() {
  BattleSession::DisconnectAll();
  Global::Instance()->isLoginProcess = false;  // A link whose request was given up never reports.
  ControllerManager::Instance()->reserveState = GameState::Title;
  ControllerBase::OnCreate();
  UserData::Instance()->OnDestroy();  // The old scene's popups report as they close, and still need it.
  Clock::Current().timeScale = 1;     // The player may come from a paused match.
  ScreenFadeManager::Instance()->stopWaitingForFadeIn = true;
  LoadingManager::Instance()->listLoadingBases.clear();
  ControlStart();
}

void TitleController::ControlStart() {
  titleUI = Open<TitleUI>({.layer = UIPanelName::Default});
  titleUI->HideProgress();
  const DataLoss loss = LocalFiles::Current().Loss();
  if (loss == DataLoss::None) return CheckServiceStatus();
  // The first line of the text is the title and the last is the message. A text without a line
  // break would serve as both.
  const std::vector<std::string> told = Split(
      TextManager::GetString(loss == DataLoss::All ? StringTag::SavedDataLost : StringTag::SavedDataRestored), '\n');
  auto read = [this] {
    // Acknowledged when the box is closed, not when it is shown. The gate waits until then too.
    LocalFiles::Current().TakeLoss();
    CheckServiceStatus();
  };
  CreateDefaultPopup({.title = told.front(), .text = told.back(), .closed = {this, read}});
}

// Answers outlive the visit that asked for them. Each step that one of them starts asks IsLive first.
void TitleController::RetryLogin() {
  if (!IsLive() || Scenes::Current().IsEnding()) return;
  // Whatever the failed try still has running must end first, or it would go on beside the new
  // one.
  StopAll();
  BattleSession::DisconnectAll();
  CloseQuestions();
  if (step == Step::Gate) return CheckServiceStatus();
  if (step == Step::Version) return VersionCheck();
  if (step == Step::Content) return void(Start(LoadResourceData_GooglePlayPAD()));
  // Reached from SignIn and from Data alike: a failure while the account's data loads goes back
  // through the sign-in, with the account read anew.
  Account::LoadAccountInfo();
  Login();
}

// A server that has started anew since the version was checked cannot read a sign-in under the old key, and may want
// another version.
void TitleController::RetryWithNewKey() {
  if (!IsLive() || Scenes::Current().IsEnding()) return;
  Global::Handshake({this, &TitleController::RetryLogin});
}

Sequence TitleController::Co_RetryAfterBox() {
  // The failure boxes were given no action, so the retry waits until no popup at all is open.
  co_await While([] { return UIManager::Instance()->GetPopupCount() > 0; });
  RetryLogin();
}

void TitleController::GoLobby() {
  // Set before the change of state, so that it is in place when the lobby opens.
  if (!UserData::Instance()->IsTeamCreated()) *LobbyController::startingPage = LobbyController::Page::TutorialStart;
  ControllerManager::Instance()->ChangeState(GameState::Lobby);
  LoadingManager::Instance()->LabelLocalized();
}

// The gate.

void TitleController::CheckServiceStatus() {
  Close<MaintenancePopupUI>();
  ServiceMaintenance::CheckStatus(
      Global::Instance()->maintenanceUrl, ServerName(), {this, &TitleController::ShowServerMaintenanceWin},
      {this, &TitleController::OnServerMaintenanceAction}, {this, &TitleController::OnServiceLive});
}

void TitleController::ShowServerMaintenanceWin(bool isError, std::string contents, std::string time,
                                               ServiceMaintenance::OnRetry onRetry) {
  // Once the gate is passed, a late notice or error from it is dropped.
  if (!IsLive() || step != Step::Gate) return;
  if (!isError) {
    ServiceCheckDialogWin = Open<MaintenancePopupUI>();
    ServiceCheckDialogWin->Setting(TextManager::GetString(StringTag::ServerMaintenanceTitle), contents, time, onRetry);
    return;
  }
  // An error box that has come before the notice lies below it, out of reach.
  if (ServiceCheckDialogWin) ServiceCheckDialogWin->SetOKButton(true);
  // One error box at a time. Errors that come while it is open are dropped, and its closing
  // retries for them.
  if (maintenanceErrPop) return;
  maintenanceErrPop = true;
  auto closed = [this, onRetry] {
    // Cleared before the retry, whose own error may need a new box.
    maintenanceErrPop = false;
    onRetry();
  };
  CreateDefaultPopup({.title = TextManager::GetString(StringTag::MaintenanceNetworkError),
                      .text = contents,
                      .closed = {this, closed}});
}

void TitleController::OnServerMaintenanceAction(ServiceMaintenance::Action op, std::string contents, std::string time) {
  // Changes apply to a notice that is open. Without one there is nothing to update.
  if (!ServiceCheckDialogWin) return;
  if (op == ServiceMaintenance::Action::DisableInput) return ServiceCheckDialogWin->SetOKButton(false);
  ServiceCheckDialogWin->Setting(contents, time);
}

void TitleController::OnServiceLive(std::string serverUrl, std::string patchUrl) {
  if (!IsLive()) return;
  Close<MaintenancePopupUI>();
  // Both addresses must be stored before TitleSetting, which hands the first to the web client.
  Global::Instance()->gameServerUrl = std::move(serverUrl);
  Global::Instance()->cdnUrl = std::move(patchUrl);
  TitleSetting();
}

// The version.

void TitleController::TitleSetting() {
  titleUI->HideProgress();
  titleUI->SetStateLabel("version check...");
  // The client needs its address and must be allowed to send before VersionCheck makes contact.
  Quintaro2WebClient::SetUrl(Global::Instance()->gameServerUrl);
  Quintaro2WebClient::InitOnProcess();
  Quintaro2WebClient::SetRequestAble(true);
  Global::Instance()->RequestKeyCount3("AppExecuted");
  VersionCheck();
}

void TitleController::VersionCheck() {
  step = Step::Version;
  Close<UpdatePopupUI>();
  Global::Handshake({this, &TitleController::OnFinishedVersionUp});
}

void TitleController::OnFinishedVersionUp() {
  // A retry can leave two handshakes under way. The first answer moves the step to Content, so the
  // second stops here and the content is not loaded twice.
  if (!IsLive() || step != Step::Version) return;
  step = Step::Content;
  if (Ref<SceneObject> popup = UIManager::Instance()->GetCurrentPopup()) popup->Destroy();
  Start(LoadResourceData_GooglePlayPAD());
  AudioManager::Instance()->PlayBGM(TitleMusic, 1, AudioManager::BGMType::Main, AudioManager::FadeType::MuteAndPlay,
                                    false);
}

// The terms and the account.

void TitleController::Login() {
  step = Step::SignIn;
  // The offer's two answers both call Login again, so the terms are reached on a later pass.
  if (OfferFoundGuest()) return;
  CheckTerms(false, {this, &TitleController::OnTermsBeforeLogin});
}

bool TitleController::OfferFoundGuest() {
  std::function<std::optional<Account::FoundGuest>()>& find = *Account::findGuest;
  // The search runs only if a finder is set and an account would have to be created; otherwise no
  // guest is offered.
  const auto guest = find && Account::IsAccountCreationRequired() ? find() : std::nullopt;
  if (!guest) return false;

  auto goOn = [this, guest] {
    Account::SetAccountId(guest->makeId(), Account::VastelAccountType::Guest);
    Login();
  };
  // Without a finder the next pass through OfferFoundGuest returns false, and Login goes on to the
  // terms.
  auto beginAnew = [this] {
    *Account::findGuest = {};
    Login();
  };
  // Can be left only by an answer. Login has already returned, so closing the box in another way
  // would leave the title with nothing to carry it on.
  CreateDefaultPopup({.text = Format(TextManager::GetString(StringTag::GuestFound), guest->nickname),
                      .buttons = ButtonType::YesNo,
                      .ok = {this, goOn},
                      .cancel = {this, beginAnew},
                      .back = BackKeyAction::None})
      ->DisableClose();
  return true;
}

void TitleController::OnTermsBeforeLogin(EULAResult result) {
  if (!IsLive()) return;
  if (result != EULAResult::OK) return TellTermsFailed({Nobody, ControllerManager::RestartTitle});
  Account::LoginAccount(*Account::GameServiceAccountType,
                        {Global::Instance()->dialogController, &QuintaroDialogController::OpenSelectDialog},
                        {this, &TitleController::OnLoggedIn});
}

void TitleController::OnLoggedIn(bool, AuthCode code, TimeSpan rTime, int64_t blockSuid) {
  if (!IsLive()) return;
  if (code != AuthCode::SUCCESS) {
    // An earlier session may have ended with this try. One for restoring the account has just begun.
    if (code != AuthCode::FAILED_Withdrawing) WebClient::GetInstance()->PauseSendAlive();
    // Passes itself on, so that the outcome of a further try is judged here too.
    return Global::Instance()->LoginResultFail(code, rTime, blockSuid, {this, &TitleController::OnLoggedIn},
                                               {this, &TitleController::RetryWithNewKey});
  }
  // Taken back before the restart, or the next sign-in would find it set and restart again.
  if (*QuintaroDialogController::IsSelectLinkedAccount) {
    *QuintaroDialogController::IsSelectLinkedAccount = false;
    return ControllerManager::RestartTitle();
  }
  titleUI->HideProgress();
  CheckTerms(true, {this, &TitleController::OnTermsAfterLogin});
}

void TitleController::OnTermsAfterLogin(EULAResult result) {
  // Only the first answer counts: LoginSuccess moves the step to Data, and a second one is
  // dropped.
  if (!IsLive() || step != Step::SignIn) return;
  // This result restarts without a word. The other failures are told first, and restart when their
  // box is closed.
  if (result == EULAResult::ParentalConsent) return EndSessionAndRestart();
  if (result != EULAResult::OK) return TellTermsFailed({Nobody, EndSessionAndRestart});
  LoginSuccess();
  // Must come before the next call, which sends nothing while the messages are paused.
  WebClient::GetInstance()->ResumeSendAlive();
  Quintaro2WebClient::SetAliveConfig();  // Sends one at once, unless they are paused.
}

void TitleController::LoginSuccess() {
  step = Step::Data;
  UserData::Instance()->Suid = WebClient::GetInstance()->Suid();
  // An open login popup means that the player chose the account in this visit, and only then is
  // the choice logged. The test must come before CloseQuestions, which destroys the popup.
  if (UIManager::Instance()->GetPopupComponent<LoginPopupUI>()) {
    LoginPopupUI::LoginLog(Global::Instance()->loginAccountType);
  }
  CloseQuestions();
  // The data is asked for only when this step calls back. The first action shows nothing of its
  // own and goes straight on.
  ATT::RequestAppTrackingAuthorizationIfRequired({Nobody, [](Action<> goOn) { goOn(); }},
                                                 {this, [this] { Start(LoadData()); }});
}

// Signed in.

Sequence TitleController::LoadData() {
  titleUI->SetAttMessage(false);
  titleUI->SetLogoAni(true);
  Notification::RequestPermissions({Nobody, [] { Notification::RegisterPushNotificationDevice(); }});
  co_await Seconds(LogoPauseSeconds);

  CheckUrlScheme();
  // Holds the load until a coupon's result has been dealt with. Without a coupon the flag is
  // already true.
  co_await While([this] { return !checkUrlScheme; });

  const auto data = New<StartUpData>();
  co_await data->Load();
  if (!data->failed) {
    // A good load still waits for the logo to finish. A failed one skips that and goes on to the
    // retry.
    co_await While([this] { return !titleUI->AniEnd(); });
    co_await Seconds(LogoPauseSeconds);
    co_await data->CheckReconnect();
  }
  // Covers both Load and CheckReconnect, and comes before the test of `battle`, which can be set
  // although the second fetch failed.
  if (data->failed) co_return void(Start(Co_RetryAfterBox()));

  Global::Instance()->userDataLoad = true;
  if (data->battle) co_return BattleServerConnect(*data->battle);
  // Only a first match with a team goes straight into the tutorial. Without a team the lobby is
  // entered instead, where GoLobby has chosen the TutorialStart page.
  if (!TutorialRule::IsFirstMatch() || !UserData::Instance()->IsTeamCreated()) co_return GoLobby();
  // True if EnterTutorial went through without an exception.
  if (Guard(EnterTutorial)) co_return;
  // A team that cannot take the field has come damaged, and is fetched anew.
  FailureBoxes::ShowNoConnection(SysMessageType::Network_FailNRetry, {});
  // The step is Data by now, so this signs in and loads everything again.
  Start(Co_RetryAfterBox());
}

// The session leaves the title: for the match, or for the lobby if that is over.
void TitleController::BattleServerConnect(const ZezGame::GameReconnectRes& battle) {
  // CanBeRejoined lets only Club and Crestmark through, so whatever is not Club is Crestmark.
  const bool isClubs = battle.BattleMode == Zez::BattleMode::Club;
  BattleSession::Of(isClubs ? E_PVPMODE::CLUB : E_PVPMODE::CRESTMARK)->GameReconnect(battle);
}

// A coupon is the only thing that a link can bring; any other link has done its work by opening the game.
void TitleController::CheckUrlScheme() {
  Ref<Global> global = Global::Instance();
  // Taken out of Global, not copied: a retry runs LoadData again and must not redeem the same
  // coupon twice.
  const std::string url = std::exchange(global->dynamicLinkUrl, {});
  Map<std::string, std::string> parameters = std::exchange(global->dynamicLinkParameters, {});
  // True at first, so that each early return below lets LoadData go on.
  checkUrlScheme = true;
  if (url.empty()) return;
  URLScheme::ClearUrlScheme();
  if (!parameters.Contains("coupon_id") || parameters["coupon_id"].empty()) return;

  // Closed only for a coupon, and opened again by the action handed to OnRedeemResult, whatever
  // the result was.
  checkUrlScheme = false;
  auto redeemed = [this](Coupon::RedeemResultCode result, const List<uint8_t>&) {
    Global::Instance()->OnRedeemResult(result, {this, [this] { checkUrlScheme = true; }});
  };
  Coupon::RedeemCoupon(parameters["coupon_id"], {this, redeemed});
}
