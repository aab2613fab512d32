// What every screen stands in: message boxes, the toast, the notice, the loading screen, the fade, and what the phone
// shows over it.
#include "app/scenes/LoadingManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "core/ui/PhoneAdvert.h"
#include "core/ui/PhoneReminders.h"
#include "core/ui/PhoneToast.h"
#include "core/ui/UINotice.h"
#include "core/widgets/tooltips/SimpleTooltipUI.h"
#include "engine/device/phone/Notifications.h"
#include "engine/scene/Sample.h"
#include "samples/Stage.h"
#include "tables/SysMessageTable.h"

namespace {

// Builds the notice first and starts the stage last, because Start() gives back the UIManager
// whose uINotice takes it. A sample that calls this needs no stage of its own.
void ShowNotice(Zez::BannerType type, const char* title, const char* message) {
  auto notice = New<ZezGame::AliveRes>();
  notice->Seq = 1;
  notice->Type = type;
  notice->Title = title;
  notice->Message = message;
  // 14 minutes and 30 seconds, so the time left is not a whole number of minutes.
  notice->RemainedTime = TimeSpan::FromMinutes(14.5);
  Stage::Start().uINotice->SetNotice(notice);
}

// Takes a tenth of a second.
void LoadSomething() {
  // The flag goes up before this returns and comes down in a timer's callback 0.1 seconds later.
  // The callback belongs to Nobody and looks the manager up again instead of holding on to it.
  LoadingManager::Instance()->waitingStep = true;
  App::Current().After(Clock::Span(0.1f), {Nobody, [] { LoadingManager::Instance()->waitingStep = false; }});
}

}  // namespace

SAMPLE(DefaultPopupUI) {
  Stage::Start();
  CreateDefaultPopup({.title = TextOf(SysMessageType::Common_End),
                      .text = TextOf(SysMessageType::Common_EndInfo),
                      .buttons = ButtonType::YesNo});
}

SAMPLE(BoxBeforeALoss) {
  Stage::Start();
  // PhoneToast below opens a box with the same text and buttons but without warns, so the two
  // samples differ in that flag alone.
  CreateDefaultPopup(
      {.text = TextOf(SysMessageType::Club_Dissolution_Warning), .buttons = ButtonType::OKCancel, .warns = true});
}

SAMPLE(PopupStack) {
  Stage::Start();
  // CreateDefaultPopup gives back the popup, so the first box can be moved to y 70 before the
  // second opens. The second keeps the place it is made in.
  CreateDefaultPopup({.text = "Trade these three cards for one pack?", .buttons = ButtonType::OKCancel})
      ->object->position.y = 70;
  CreateDefaultPopup({.text = TextOf(SysMessageType::Network_FailGameLobby)});
}

SAMPLE(AlertUI) { Stage::Start().ShowAlert("Your line-up has been saved."); }

SAMPLE(UINotice) {
  ShowNotice(Zez::BannerType::Normal, "Double gold weekend", "Every league win pays twice until Sunday night.");
}

SAMPLE(UINoticeUrgent) {
  ShowNotice(Zez::BannerType::Urgent, "Maintenance ahead", "The ballpark closes soon. Please finish your match.");
}

SAMPLE(LoadingManager) {
  Stage::Start();
  auto step = New<ActionLoading>();
  // Twenty copies of one action. Run one after another at a tenth of a second each, they keep the
  // loading screen up for about two seconds.
  step->actions.assign(20, {Nobody, LoadSomething});
  // The step has its actions and is handed over before LoadingStart, so the loading has work from
  // its beginning.
  LoadingManager::Instance()->AddLoadinBase(step);
  LoadingManager::Instance()->LoadingStart();
}

SAMPLE(ScreenFadeManager) {
  Stage::Start();
  ScreenFadeManager::Instance()->SetFadeOutAndIn({}, {}, 1.5f, 1.5f);
}

SAMPLE(SimpleTooltipUI) {
  Stage::Start();
  SimpleTooltipUI::SetToolTip({}, SimpleTooltipUI::E_DIR::TOP, "Power decides how far a well-hit ball flies.", 300,
                              0.5f);
}

SAMPLE(PhoneToast) {
  Stage::Start();
  // The box opens before the toast, so that the toast has a popup to appear over.
  CreateDefaultPopup({.text = TextOf(SysMessageType::Club_Dissolution_Warning), .buttons = ButtonType::OKCancel});
  PhoneToast::Show("[VASTEL] 2026-03-21 광고성 정보 수신 동의가 처리되었습니다.");
}

SAMPLE(PhoneReminders) {
  // By its defaults this is a rich account with the day's news already dismissed, so no popup of
  // the lobby is open behind the reminders.
  Stage::StartInLobby();
  // Read once, so the three due times stay exactly an hour apart. At 12:00 UTC they are 10:00,
  // 11:00 and 12:00, shown from the oldest to the newest.
  const DateTime now = Clock::Current().utc;
  PhoneReminders::Show({.title = TextOf(SysMessageType::Option_Push_Delivery_Title),
                        .text = TextOf(SysMessageType::Option_Push_Delivery_Desc),
                        .due = now - TimeSpan::FromHours(2)});
  PhoneReminders::Show({.title = TextOf(SysMessageType::Option_Push_TimeGift_Title),
                        .text = TextOf(SysMessageType::Option_Push_TimeGift_Desc),
                        .due = now - TimeSpan::FromHours(1)});
  PhoneReminders::Show({.title = TextOf(SysMessageType::Option_Push_Worldleague_Title),
                        .text = TextOf(SysMessageType::Option_Push_Worldleague_Desc),
                        .due = now});
}

SAMPLE(PhoneAdvert) {
  Stage::Start();
  PhoneAdvert::Show(TimeSpan::FromSeconds(5));
}
