// What the title, the lobby, the match and their screens share for as long as the client runs.
#pragma once

#include <string>
#include <vector>

#include "core/RemainTime.h"
#include "core/Singleton.h"
#include "engine/base/Map.h"
#include "net/account/Account.h"
#include "tables/CardEnums.h"

class GlobalGoPool;
class ITcpClient;
class Picture;
class QuintaroDialogController;
class Texture;
class UserEventPopupData;
class WorldLeagueTeamData;
struct LocalPushOnOff;

namespace QuintaroTable {
struct ShiftPosition;
struct ShiftStadium;
}  // namespace QuintaroTable

namespace Vastel::Coupon {
enum class RedeemResultCode : int32_t;
}

// What the home page opens when it is next entered.
ENUM(HomeEnterPopup, int32_t, None, OpeningMission, ClubBattle, Max, ClubCooperation)
ENUM(HomeEnterPage, int32_t, None, Shop_Gold, Shop_Gem, Shop_Box, Shop_Uniform, Shop_Pack, Shop_Default, Max)

class Global : public ComponentSingleton<Global> {
 public:
  struct NextPopup {
    std::string path;
    bool back = true;  // With a cover behind it.
  };

  // A reminder's kind is its switch in LocalPushOnOff; its number is how the phone knows it.
  ENUM_IN_CLASS(LocalNotificationType, int32_t, BoxDelivery, MyLeagueEnd, WorldLeagueDispatchEnd, BoxDeliveryForgot,
                TimeGift, Club, Max = 70)
  ENUM_IN_CLASS(LocalNotificationId, int32_t, BoxDelivery, MyLeagueEnd = 20, WorldLeagueDispatchEnd = 30,
                BoxDeliveryForgot = 50, TimeGift, Club = 60, Max)
  struct NotificationData {
    int id = 0;
    int sec = 0;
    std::string title, content;
  };

  // Signing in, and what may stand in its way (GlobalSignIn.cpp).
  // Calls back when this version may play: at once, or when the player has put an update off.
  static void Handshake(Action<> callback);
  // Tells the player. `onLoggedIn` hears of an account that they have restored. Both actions may be left out.
  void LoginResultFail(Vastel::AuthCode code, TimeSpan rTime, int64_t blockSuid, Vastel::Account::OnLoggedIn onLoggedIn,
                       Action<> retryLogin);
  void LoginFailProcess(Vastel::AuthCode code, Action<> retryLogin, TimeSpan rTime, int64_t blockSuid);
  // Always calls back: when its box has closed, or at once for a result that has none.
  void OnRedeemResult(Vastel::Coupon::RedeemResultCode redeemResult,
                      Action<Vastel::Coupon::RedeemResultCode> popupDestoryCallback);

  // The ways back to the title, and out (Global.cpp).
  void DynamicLinkCallback(const std::string& url, const Map<std::string, std::string>& parameters);
  void NetworkErrPopup(const std::string& errMsg = {});
  void NetworkErrGoTitle();
  void AppQuit();

  // In the place of any before. They fill over the next frames.
  void MakeEffectPools();

  void PauseBGM();
  void ResumeBGM();

  // Matches (GlobalMatch.cpp). The music is that of the way into one, and that of the play.
  void PlayMatchBgm();
  void PlayInGameBgm();
  // The ninth inning with the bases loaded, against a copy of the player's team.
  void TestSingleTeamSetting();

  // The phone's reminders: scheduled on going to the background, cancelled on coming back (GlobalReminders.cpp).
  void SettingNotification(bool paused);
  // An empty title or content is that of its kind, if the kind has one.
  void SetLocalNotification(LocalNotificationType type, int id, int sec, std::string title = {},
                            std::string content = {});

  // Small services (GlobalServices.cpp).
  // Tell the server that something has happened: once for an account, and once for an installation.
  void RequestKeyCount(const std::string& str);
  void RequestKeyCount3(const std::string& str);
  // The account takes the step that the answer names.
  void RequestTutorialStepChange(int8_t step);
  // A live match's heartbeat: at once, and then every two seconds.
  void StartAlive(Action<> send);
  void StopAlive() { isAlive = false; }
  // The picture is absent after any failure.
  void RequsetEventImage(const std::string& url, Action<Ref<Picture>> callback);
  // Shows `tex`, else the picture at `url`, else the default face; the callback hears what the widget then shows.
  void RequsetWebImage(Ref<Picture> tex, const std::string& url, Ref<Texture> ui, Action<Ref<Picture>> callback);
  static Vec3 GetFormationPos(DefencePosition def, const QuintaroTable::ShiftStadium& t);
  static Vec3 GetFormationPos(DefencePosition def, const QuintaroTable::ShiftPosition& t);
  // Whether there is a notice page that the player has not seen.
  bool CheckNoticeUpdated() const;
  void SaveNoticeTime();
  static std::string GetNetworkOper();
  // Makes the screen take the chosen resolution anew, by way of the medium one.
  static Sequence RestoreResolution();

  // Kept in the store.
  static bool EmoticonMute();
  static void SetEmoticonMute(bool mute);
  static bool EmoticonOpen();
  static void SetEmoticonOpen(bool open);
  static int FirstLogin();  // -1 until it is set.
  static void SetFirstLogin(int firstLogin);
  static int ReviewCount();
  static void SetReviewCount(int reviewCount);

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

  // The account and its region.
  Vastel::Account::VastelAccountType loginAccountType{};  // The way of signing in that the player chose last.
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

  // Reminders.
  std::vector<NotificationData> notifications;  // Those that are still to be scheduled.
  Ref<LocalPushOnOff> localPushOnOff;

  // Where the world league's screens stood.
  int SelectWorldLeagueIndex = 0;
  int WorldLeagueAutoScrollIndex = 0;
  Ref<WorldLeagueTeamData> SelectWorldLeagueTeam;

 private:
  void Initialize() override;
  // Nothing below an open dialog hears the key.
  bool OnBackKey() override { return canvas && canvas->ChildCount() > 0; }
  void OnPause(bool paused) override;

  bool WasAwayTooLong() const;
  void AbandonScene();
  void ScheduleReminders();
  Sequence Co_Alive(Action<> send);
};
