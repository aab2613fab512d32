// What the title, the lobby, the match and their screens share for as long as the client runs.
#pragma once

#include <string>
#include <vector>

#include "core/RemainTime.h"
#include "core/Singleton.h"
#include "engine/base/Map.h"

class GlobalGoPool;
class ITcpClient;
class QuintaroDialogController;
class UserEventPopupData;
class WorldLeagueTeamData;

// What the home page opens when it is next entered.
ENUM(HomeEnterPopup, int32_t, None, OpeningMission, ClubBattle, Max)
ENUM(HomeEnterPage, int32_t, None, Shop_Gold, Shop_Gem, Shop_Box, Shop_Uniform, Shop_Pack, Shop_Default, Max)

class Global : public ComponentSingleton<Global> {
 public:
  struct NextPopup {
    std::string path;
    bool loadInternal = false;
    bool back = true;
  };

  static inline PerApp<std::string> version{"ver.180212.0"};

  // Addresses.
  std::string maintenanceUrl;
  std::string gameServerUrl, cdnUrl;  // From the gate's answer.
  std::string helpUrl;
  std::string noticeUrl;
  DateTime noticeTime;

  Ref<SceneObject> canvas;  // Its children are the open dialogs of the phone's services.
  Ref<QuintaroDialogController> dialogController;
  Ref<GlobalGoPool> globalGoPool;
  Ref<ITcpClient> tcpClient;  // The live battle connection.

  // How far the client has come.
  bool userDataLoad = false;
  bool lobbyDataLoad = false;
  bool isLoginProcess = false;  // An account is being linked.

  // A live match.
  bool AllUserLoading = false;  // Both players have finished loading.
  bool reconnectGameWait = false;
  bool battleExistOpponent = false;
  bool isAlive = false;  // The heartbeat runs.
  Running aliveCoroutine;

  // The region.
  bool isJapanIP = false;
  bool IsChineseIp = false;

  // Handed over to the lobby.
  std::vector<Ref<UserEventPopupData>> eventPopupDatas;
  HomeEnterPopup homeEnterPopup = HomeEnterPopup::None;
  HomeEnterPage homeEnterPage = HomeEnterPage::None;
  std::vector<NextPopup> nextPopups;  // Opened after the next change of page.
  std::string dynamicLinkUrl;         // A link that nobody has acted on yet.
  Map<std::string, std::string> dynamicLinkParameters;

  // Countdowns.
  Ref<RemainTime> ClubRosterBuildStart;
  std::vector<Ref<RemainTime>> ClubScheduleStart;
  RemainTime pauseAbleRemainTime;
  int backgroundRestartTime = 300;  // Seconds in the background after which the client returns to the title.

  // Where the world league's screens stood.
  int SelectWorldLeagueIndex = 0;
  int WorldLeagueAutoScrollIndex = 0;
  Ref<WorldLeagueTeamData> SelectWorldLeagueTeam;

 private:
  void Initialize() override;
  // Nothing below an open dialog hears the key.
  bool OnBackKey() override { return canvas && canvas->ChildCount() > 0; }
};
