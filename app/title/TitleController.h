// Not called by the game: Patch, LoadBundleData, DataLoad, MaintenanceErrorCallback, OnCheckEULA, LoadResourceData.
// The controller of the title scene: it leads the client from the gate to the lobby, anew on every visit.
#pragma once

#include <string>

#include "app/scenes/ControllerBase.h"
#include "engine/base/Time.h"
#include "net/web/ServiceMaintenance.h"
#include "net/web/WebCodes.h"

class MaintenancePopupUI;
class TitleUI;

namespace G::Network {
class PatcherAsyncBG;
}

namespace ZezGame {
struct GameReconnectRes;
}

namespace Vastel::EULA {
enum class EULAResult : int32_t;
}

class TitleController : public ControllerBase {
 public:
  ENUM_IN_CLASS(Step, int32_t,
                Gate,     // is the service open, and where?
                Version,  // may this version play?
                Content,  // packs, tables and effects
                SignIn,   // terms and account
                Data)     // signed in: the logo, a link that is waiting, and the account's data

  // Absent outside the title.
  static Ref<TitleController> Instance();

  // The way on after any failure: takes the road up again at the step where it stands, at the latest the sign-in.
  void RetryLogin();
  // The outcome of a sign-in, whoever has started it.
  void OnLoggedIn(bool result, Vastel::AuthCode code, TimeSpan rTime, int64_t blockSuid);
  // A player without a team is welcomed there, and founds one.
  void GoLobby();

  // Side roads, which no start takes today (TitleSideRoads.cpp).
  // In place of the step Content: brings the folder of bundles up to date from the file server, and loads from there.
  void Patch();
  // Holds only the folder's bundle of texts.
  void LoadBundleData();
  // Fills the bar, and enters the lobby.
  Sequence DataLoad();
  // Says that the connection has failed, and then asks the gate again.
  void MaintenanceErrorCallback();
  // For a terms dialog that was opened after the sign-in.
  void OnCheckEULA(bool agreed);

  Step step = Step::Gate;
  Ref<TitleUI> titleUI;
  int eulaCheckType = 0;  // How the terms were first accepted: 1 all at once, 2 with the confirm button.

 private:
  void OnCreate() override;
  void ControlStart() override;

  void CheckServiceStatus();
  void ShowServerMaintenanceWin(bool isError, std::string contents, std::string time,
                                Vastel::ServiceMaintenance::OnRetry onRetry);
  void OnServerMaintenanceAction(Vastel::ServiceMaintenance::Action op, std::string contents, std::string time);
  void OnServiceLive(std::string serverUrl, std::string patchUrl);

  void TitleSetting();
  void VersionCheck();
  void OnFinishedVersionUp();
  // RetryLogin, once the box that says why a request has failed is closed.
  Sequence Co_RetryAfterBox();
  void RetryWithNewKey();

  // TitleContent.cpp
  Sequence LoadResourceData_GooglePlayPAD();
  Sequence RetrievePacks();
  Sequence LoadAAB_Bundle(std::string assetBundleName, float dest);
  Sequence LoadTablesAndLogin();
  Sequence WarmEffectPools();
  bool LoadTables();
  static void OfferRetryOrQuit(std::string_view title, std::string_view text, Action<> retry);

  // TitleSideRoads.cpp
  void StartPatchPass();
  void OnPatchCompleted(int filesDownloaded);
  void OnPatchFailed();
  Sequence LoadResourceData();

  void Login();
  // True while it asks whether to go on with a guest whom this phone had lost.
  bool OfferFoundGuest();
  void OnTermsBeforeLogin(Vastel::EULA::EULAResult result);
  void OnTermsAfterLogin(Vastel::EULA::EULAResult result);
  void LoginSuccess();

  Sequence LoadData();
  void BattleServerConnect(const ZezGame::GameReconnectRes& battle);
  void CheckUrlScheme();

  Ref<MaintenancePopupUI> ServiceCheckDialogWin;
  Ref<G::Network::PatcherAsyncBG> patcher;
  bool maintenanceErrPop = false;  // The box about an unreachable gate is open.
  bool checkUrlScheme = false;     // The waiting link has been dealt with.
};
