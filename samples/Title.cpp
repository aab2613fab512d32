// The title screen, and the popups that stand between a player and their account.
#include "core/text/TextManager.h"
#include "core/ui/PhoneBanner.h"
#include "engine/base/Format.h"
#include "engine/scene/Sample.h"
#include "engine/widgets/TouchArea.h"
#include "protocol/records/Session.h"
#include "samples/Stage.h"
#include "tables/SysMessageTable.h"
#include "ui/title/AbusingPopupUI.h"
#include "ui/title/DownloadPopupUI.h"
#include "ui/title/LoginFromIOSSettingPopup.h"
#include "ui/title/LoginPopupUI.h"
#include "ui/title/LoginSelectUI.h"
#include "ui/title/MaintenancePopupUI.h"
#include "ui/title/TitleUI.h"
#include "ui/title/UpdatePopupUI.h"

namespace {

// Four notes in one string, with "|" between them.
constexpr char Notes[] =
    "Two new ballparks: the harbor and the desert.|Clubs can now play each other on weekends.|"
    "Curveballs break a little later.|Fixed a runner who would not leave second base.";

Ref<TitleUI> ShowTitle() {
  Stage::Start();
  // The title names its layer, while the popups that OverTitle opens leave theirs to the default.
  return Open<TitleUI>({.layer = UIPanelName::Default});
}

// Opens the title before the popup, so that the popup has it as its background, and hides the
// progress bar that would otherwise stay behind it. The caller gets the popup back still unfilled
// and calls Setting on it.
template <class Popup>
Ref<Popup> OverTitle() {
  ShowTitle()->HideProgress();
  return Open<Popup>();
}

// The two accounts differ in provider, name and every figure, so it is easy to tell which one
// appears on which side. The type alone decides what the popup asks.
Ref<LoginSelectUI> OfferAccounts(Vastel::Account::DialogType type) {
  auto here = New<Zez::AuthInfo>(Zez::AuthInfo{Zez::AccountType::Facebook, "Rookies", 1'200, 30, 45});
  auto saved = New<Zez::AuthInfo>(Zez::AuthInfo{Zez::AccountType::GooglePlay, "HarborHawks", 1'284'500, 2'310, 3'980});
  const auto popup = OverTitle<LoginSelectUI>();
  popup->Setting(type, here, saved, {}, {});
  return popup;
}

}  // namespace

SAMPLE(TitleUI) {
  Ref<TitleUI> title = ShowTitle();
  title->SetStateLabel("Loading...");
  // The share is worked out by hand and fits the text: 12.4 of 27.5 is about 0.45.
  title->SetProgress(0.45f, "12.4 / 27.5 MB");
}

SAMPLE(TitleLogoAni) {
  Ref<TitleUI> title = ShowTitle();
  // The progress goes before the logo's animation starts, so the two are not seen together.
  title->HideProgress();
  title->SetLogoAni(true);
}

SAMPLE(MaintenancePopupUI) {
  // The title comes from the SDK's texts and the message from the game's table, where it is picked
  // by a number cast to the enum.
  OverTitle<MaintenancePopupUI>()->Setting(Vastel::TextManager::GetString(Vastel::StringTag::ServerMaintenanceTitle),
                                           TextOf(SysMessageType(820001)), "3/1/2026 2:00 AM ~ 3/1/2026 4:00 AM", {});
}

// Passes true where UpdateRequired passes false. The notes are the same in both.
SAMPLE(UpdatePopupUI) { OverTitle<UpdatePopupUI>()->Setting({}, true, Notes); }
SAMPLE(UpdateRequired) { OverTitle<UpdatePopupUI>()->Setting({}, false, Notes); }
SAMPLE(DownloadPopupUI) { OverTitle<DownloadPopupUI>()->Setting(148'000'000, {}); }

SAMPLE(AbusingPopupUI) {
  OverTitle<AbusingPopupUI>()->Setting(Vastel::AuthCode::FAILED_Blocked_Abusing, TimeSpan::FromParts(2, 3, 0, 0),
                                       40'211'873);
}

SAMPLE(LoginPopupUI) {
  // The action does nothing, so a choice leads nowhere and the sample stays with the popup.
  OverTitle<LoginPopupUI>()->SetOnSelect({Nobody, [] {}});
}
SAMPLE(LoginFromIOSSettingPopup) { OverTitle<LoginFromIOSSettingPopup>(); }

SAMPLE(LoginSelectUI) { OfferAccounts(Vastel::Account::DialogType::Select); }
SAMPLE(AccountChosen) {
  const auto popup = OfferAccounts(Vastel::Account::DialogType::Logout);
  // Taps the button instead of calling its handler, so the popup reacts as it would to a player.
  // OfferAccounts has already filled it by then.
  popup->object->FindBelow("selectB")->Get<TouchArea>()->Tap();
}

SAMPLE(PhoneBannerWithoutCode) {
  ShowTitle()->HideProgress();
  // The 10 is put into the message's placeholder before the banner gets the text, and 600 seconds
  // are ten minutes.
  PhoneBanner::Show("player@example.org", Format(TextOf(SysMessageType(820009)), 10), "", TimeSpan::FromSeconds(600));
}

SAMPLE(PhoneBanner) {
  ShowTitle()->HideProgress();
  // This message is passed on without Format, and the code goes in as an argument of its own.
  PhoneBanner::Show("parent@example.org", TextOf(SysMessageType(820007)), "K7QM4XTB", TimeSpan::FromSeconds(600));
}
