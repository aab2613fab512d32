// Not called by the game: GetNetworkOper, RestoreResolution.
// What the title, the lobby, the match and their screens share for as long as the client runs. Each part of it has a
// header of its own: who needs one part includes that, and asks for its Current().
#pragma once

#include <string>

#include "app/global/AccountRegion.h"
#include "app/global/Addresses.h"
#include "app/global/FieldSpots.h"
#include "app/global/GameMusic.h"
#include "app/global/LiveBattle.h"
#include "app/global/LobbyHandover.h"
#include "app/global/PhoneDialogs.h"
#include "app/global/ProgressReports.h"
#include "app/global/Reminders.h"
#include "app/global/ScreenEffects.h"
#include "app/global/SigningIn.h"
#include "app/global/StoredSettings.h"
#include "app/global/WebPictures.h"
#include "app/global/WorldLeagueChoice.h"
#include "core/Singleton.h"

class Global : public ComponentSingleton<Global>,
               public Addresses,
               public PhoneDialogs,
               public SigningIn,
               public AccountRegion,
               public LobbyHandover,
               public LiveBattle,
               public WorldLeagueChoice,
               public Reminders,
               public ProgressReports,
               public GameMusic,
               public WebPictures,
               public ScreenEffects,
               public StoredSettings,
               public FieldSpots {
 public:
  // The ways back to the title, and out.
  void DynamicLinkCallback(const std::string& url, const Map<std::string, std::string>& parameters);
  void NetworkErrPopup(const std::string& errMsg = {});
  void NetworkErrGoTitle();
  void AppQuit();

  // The ninth inning with the bases loaded, against a copy of the player's team.
  static void TestSingleTeamSetting();

  static std::string GetNetworkOper();
  // Makes the screen take the chosen resolution anew, by way of the medium one.
  static Sequence RestoreResolution();

  // How far the client has come.
  bool userDataLoad = false;
  bool lobbyDataLoad = false;

  RemainTime pauseAbleRemainTime;
  int backgroundRestartTime = 300;  // Seconds in the background after which the client returns to the title.

 private:
  void Initialize() override;
  // Nothing below an open dialog hears the key.
  bool OnBackKey() override { return canvas && canvas->ChildCount() > 0; }
  void OnPause(bool paused) override;

  bool WasAwayTooLong() const;
  void AbandonScene();
};
