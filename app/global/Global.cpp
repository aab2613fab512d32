/*
 * Holds the state that outlives a single scene and reacts to events of the whole app: going to the
 * background, opened links and lost connections. One Global object stands behind all the Current()
 * accessors, so what one screen writes through them another can read. Initialize fills in the
 * addresses and hooks up the link callback. A long absence and a link both leave the scene through
 * AbandonScene, while a lost connection first asks the player to close a popup.
 */
#include "app/global/Global.h"

#include "app/ads/AdMediationClient.h"
#include "app/common/Graphics.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "app/title/TitleController.h"
#include "core/settings/GameConfig.h"
#include "core/settings/SaveData.h"
#include "core/settings/Settings.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/base/Strings.h"
#include "engine/device/Device.h"
#include "engine/device/phone/System.h"
#include "model/account/LocalPushOnOff.h"
#include "net/native/URLScheme.h"
#include "services/help/Help.h"
#include "services/phone/Notification.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr float ResolutionStepSeconds = 0.1f;

// The build number is left out, so all builds of 1.2.3 share the folder that ends in v1_2_3.
std::string HelpUrl(const GameConfig& config) {
  auto [major, minor, patch, build] = config.clientVersion;
  const char* folder = config.buildType == BuildType::QA ? "/HelpTemp/Quintaro/" : "/Help/Quintaro/";
  return Settings::Get("helpHost") + folder + Format("v{0}_{1}_{2}", major, minor, patch);
}

// Version 1.2.3 with build 4 reads "version.1.2.3.4" in a Real build. Others also name their type
// and end with buildNum, as in "version.qa.1.2.3.4.7".
std::string VersionText(const GameConfig& config) {
  auto [major, minor, patch, build] = config.clientVersion;
  std::string numbers = Format("{0}.{1}.{2}.{3}", major, minor, patch, build);
  if (config.buildType == BuildType::Real) return Format("version.{0}", numbers);
  return Format("version.{0}.{1}.{2}", ToLower(ToText(config.buildType)), numbers, config.buildNum);
}

}  // namespace

// Each accessor returns the same Global seen as one of its parts, so a caller needs to include
// only the part it uses.
Addresses& Addresses::Current() { return *Global::Instance(); }
PhoneDialogs& PhoneDialogs::Current() { return *Global::Instance(); }
SigningIn& SigningIn::Current() { return *Global::Instance(); }
AccountRegion& AccountRegion::Current() { return *Global::Instance(); }
LobbyHandover& LobbyHandover::Current() { return *Global::Instance(); }
LiveBattle& LiveBattle::Current() { return *Global::Instance(); }
WorldLeagueChoice& WorldLeagueChoice::Current() { return *Global::Instance(); }
Reminders& Reminders::Current() { return *Global::Instance(); }
ScreenEffects& ScreenEffects::Current() { return *Global::Instance(); }

void Global::Initialize() {
  HearBackKey(BackKeyLevel::Barrier);
  maintenanceUrl = Settings::Get("maintenanceUrl");
  helpUrl = HelpUrl(GameConfig::Current());
  *version = VersionText(GameConfig::Current());
  Vastel::URLScheme::Instance()->OnOpenWithURLScheme.Add({this, &Global::DynamicLinkCallback});
  localPushOnOff = New<LocalPushOnOff>();
  localPushOnOff->Load();
}

// The background.

void Global::OnPause(bool paused) {
  // Every pause sets the full time again, so short absences do not add up. Before the user data is
  // loaded there is nothing to time.
  if (paused && userDataLoad) pauseAbleRemainTime.SetTime(TimeSpan::FromSeconds(backgroundRestartTime));
  if (!paused && userDataLoad && WasAwayTooLong()) {
    // Requests are switched off before the scene is left, and the client is reset only after that.
    Quintaro2WebClient::SetRequestAble(false);
    AbandonScene();
    Quintaro2WebClient::InitOnProcess();
  }
  if (!paused) Vastel::Notification::SetAppIconBadgeCount(0);
  // Runs both on leaving and on returning, whichever way the checks above went.
  SettingNotification(paused);
}

bool Global::WasAwayTooLong() const {
  // Must come first: the checks below use objects that may not be there yet while the title is
  // showing.
  if (ControllerManager::IsOnTitle() || !Quintaro2WebClient::Exists()) return false;
  // What the player left in the middle of is theirs to finish.
  if (isLoginProcess || Quintaro2WebClient::IsIndicator() || LoadingManager::Instance()->IsLoading()) return false;
  if (AdMediationClient::Instance()->adShowing) return false;

  // More time is left than was given when the phone's clock has been put back.
  double left = pauseAbleRemainTime.Time().TotalSeconds();
  // If 600 seconds were given, 300 left is a short absence, 0 is too long, and 900 can only come
  // from a changed clock.
  return left <= 0 || left > backgroundRestartTime;
}

void Global::AbandonScene() {
  // The scene may have slowed or stopped time, and the title must not inherit that.
  Clock::Current().timeScale = 1;
  LoadingManager::Instance()->Clear();
  ControllerManager::Instance()->ChangeState(GameState::Title);
  Vastel::Help::CloseWebView();
}

// Links.

void Global::DynamicLinkCallback(const std::string& url, const Map<std::string, std::string>& parameters) {
  if (url.empty()) return;
  // A loading screen cannot be left half-way: the link then waits for the scene that is being entered.
  if (!ControllerManager::IsOnTitle() && !LoadingManager::Instance()->IsLoading()) AbandonScene();
  // Stored after the scene is left, and on the title or during loading without leaving anything. A
  // later link replaces one that is still waiting.
  dynamicLinkUrl = url;
  dynamicLinkParameters = parameters;
}

// A lost connection.

void Global::NetworkErrPopup(const std::string& errMsg) {
  std::string text = errMsg.empty() ? TextOf(SysMessageType::Network_FailGameLobby) : errMsg;
  Ref<UIManager> ui = UIManager::Instance();
  // The way back to the title hangs on the closing of this box, so the player can read the message
  // first.
  CreateDefaultPopup({.text = text, .closed = {this, &Global::NetworkErrGoTitle}});
  ui->HideAlert();
}

void Global::NetworkErrGoTitle() {
  if (Scenes::Current().IsEnding()) return;  // Its box has gone with the scene, unanswered.
  if (UIManager::IsValidInstance()) UIManager::Instance()->ClearPopup();
  // On the title there is no scene to leave, so the login is tried again in place. Elsewhere the
  // way leads back to the title.
  if (Ref<TitleController> title = TitleController::Instance()) return title->RetryLogin();
  ControllerManager::Instance()->ReturnToTitle();
}

void Global::AppQuit() { Phone::System::Current().Quit(); }

// The phone.

std::string Global::GetNetworkOper() {
  // The first two names must match exactly, while LG may stand anywhere in the name: "LG U+"
  // becomes "LG". Any other name is returned as the phone gives it.
  const std::string& name = Device::Current().operatorName;
  if (name == "SKTelecom") return "SK";
  if (name == "olleh") return "KT";
  return Contains(name, "LG") ? "LG" : name;
}

// Goes by way of Medium and sets the player's saved choice one step later, 0.2 seconds after the
// start. The choice is read only then, so a change made in between counts.
Sequence Global::RestoreResolution() {
  co_await Seconds(ResolutionStepSeconds);
  Common::SetResolution(GraphicsOption::Medium);
  co_await Seconds(ResolutionStepSeconds);
  Common::SetResolution(SaveData::Instance()->Graphic());
}
