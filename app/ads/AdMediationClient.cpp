/*
 * Runs the cycle of one advert unit: load, show, reward, close, load again. Init subscribes to the
 * advert events before it initialises the service, and OnAdvertEvent drives the rest. ShowAds
 * stores the callback and pauses the music; the closing resumes it, and the callback waits for
 * both flags.
 */
#include "app/ads/AdMediationClient.h"

#include "app/global/GameMusic.h"
#include "core/settings/Settings.h"
#include "core/ui/UIManager.h"
#include "engine/device/Display.h"
#include "engine/device/phone/Adverts.h"
#include "model/account/UserData.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr int MostDoublings = 6;  // Of the wait before a failed load is tried again: 64 seconds.
constexpr float ToastSeconds = 1;

std::string AdUnit() { return Settings::Get("adUnitId"); }

}  // namespace

void AdMediationClient::Init() {
  if (initFlag) return;
  initFlag = true;
  Phone::Adverts::Current().happened.Add({this, &AdMediationClient::OnAdvertEvent});
  Phone::Adverts::Current().Initialise(Settings::Get("adSdkKey"), std::to_string(UserData::Instance()->Suid));
}

bool AdMediationClient::ShowAds(AdType type, Action<> endCallback) {
  if (!Phone::Adverts::Current().IsReady(AdUnit())) {
    UIManager::Instance()->ShowAlert(TextOf(SysMessageType::ErrorMessage_ADLoading), ToastSeconds, true);
    Load();
    return false;
  }
  // Cleared before Show, so flags left by the previous advert cannot count for this one.
  received = hidden = false;
  adShowing = true;
  EndCallback = std::move(endCallback);
  Phone::Adverts::Current().Show(AdUnit(), ToText(type));
  GameMusic::PauseBGM();
  Display::Current().keepsSide = true;
  return true;
}

void AdMediationClient::Load() { Phone::Adverts::Current().Load(AdUnit()); }

void AdMediationClient::OnAdvertEvent(Phone::AdvertEvent event) {
  using enum Phone::AdvertEvent;
  if (event == Initialised) Load();
  if (event == Loaded) retryAttempt = 0;
  if (event == LoadFailed) OnLoadFailed();
  // No Closed follows an advert that could not be shown.
  if (event == Closed || event == DisplayFailed) OnClosed();
  if (event == Rewarded) received = true;
  // Tested after each event, because the reward may arrive before or after the closing.
  if (received && hidden) EndCallback.Take()();
}

void AdMediationClient::OnLoadFailed() {
  // The first failure waits 2 seconds, the second 4, the sixth and later ones 64; a load that
  // succeeds resets the count.
  retryAttempt = std::min(retryAttempt + 1, MostDoublings);
  App::Current().After(TimeSpan::FromSeconds(1 << retryAttempt), {this, &AdMediationClient::Load});
}

void AdMediationClient::OnClosed() {
  Load();
  Display::Current().keepsSide = false;
  // Music resumes once, even if a second closing event comes.
  if (adShowing) {
    adShowing = false;
    GameMusic::ResumeBGM();
  }
  hidden = true;
}
