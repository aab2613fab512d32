// Keeps one rewarded advert loaded, shows it, and tells when the player has earned the reward.
#pragma once

#include "core/Singleton.h"
#include "engine/scene/Held.h"

namespace Phone {
enum class AdvertEvent : int8_t;
}

class AdMediationClient : public ComponentSingleton<AdMediationClient> {
 public:
  // A member's name is the placement that the advert service is told.
  ENUM_IN_CLASS(AdType, int32_t, mainlobby, dailybonusx2, wingoldx2, boxspeedup, worldleaguerefresh, shopadreward,
                shopdailyreset, worldleaguespeedup, dailypick, shopadmoneyreward, steppackage, max)

  // Once the account has loaded. Later calls do nothing.
  void Init();
  // False, with a toast, when no advert is ready. `endCallback` runs once the advert has both rewarded and closed.
  bool ShowAds(AdType type, Action<> endCallback);

  bool adShowing = false;

 private:
  void Load();
  void OnAdvertEvent(Phone::AdvertEvent event);
  void OnLoadFailed();
  void OnClosed();

  Held<> EndCallback{this};
  int retryAttempt = 0;  // Loads that have failed in a row.
  bool initFlag = false;
  bool received = false;  // The advert that was shown has rewarded,
  bool hidden = false;    // and has closed.
};
