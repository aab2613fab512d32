#include "tools/pelandrix/Autopilot.h"

#include <cstdio>

#include "app/scenes/ControllerManager.h"
#include "core/common/UserIds.h"
#include "core/ui/UIManager.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/device/Input.h"
#include "engine/render/Renderer.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "ui/title/EULAPopupUI.h"
#include "ui/title/LoginPopupUI.h"
#include "ui/title/UpdatePopupUI.h"

namespace {

constexpr float SecondsToLook = 1;
constexpr float SecondsOfPatience = 90;
constexpr int UserIdGroup = 4;

bool IsSignedIn() { return ControllerManager::Instance()->reserveState != GameState::Title; }

Ref<SceneObject> TopPopup() {
  return UIManager::IsValidInstance() ? UIManager::Instance()->GetCurrentPopup() : nullptr;
}

std::string TextOf(const SceneObject& popup) {
  std::vector<std::string> texts;
  for (const Ref<Label>& label : popup.GetAllBelow<Label>(SceneObject::Hidden::Skip)) {
    texts.push_back(Replace(label->PrintedText(), "\n", " "));
  }
  return Join(texts, " / ");
}

}  // namespace

void Autopilot::OnCreate() {
  object->KeepAcrossScenes();
  std::puts("There is no display, so the game plays its way in by itself.");
  App::Current().After(Clock::Span(SecondsOfPatience), {this, [this] { GiveUp("Nothing more happens"); }});
  Start(Co_Play());
}

void Autopilot::OnFrame() {
  if (Log::ErrorCount() > 0) GiveUp("An error was logged");
}

Sequence Autopilot::Co_Play() {
  co_await RealSeconds(SecondsToLook);
  Show("splash", "The splash");
  for (Ref<SceneObject> answered;;) {
    co_await While([&] { return !IsSignedIn() && (!TopPopup() || TopPopup() == answered); });
    if (IsSignedIn()) break;
    answered = TopPopup();
    co_await RealSeconds(SecondsToLook);
    if (answered) co_await Co_Answer(answered);
  }
  Show("title", "Signed in as " + Common::SuidToString(UserData::Instance()->Suid, UserIdGroup));
  signedIn = true;
  App::Current().Quit();
}

Sequence Autopilot::Co_Answer(Ref<SceneObject> popup) {
  if (popup->Get<EULAPopupUI>()) {
    Show("terms", "The terms: agreeing");
    // Each language's form has some of these.
    for (const char* name : {"check_age", "ConfirmAllButton", "ConfirmButton"}) {
      if (popup && popup->FindBelow(name)->IsShown()) co_await Co_Tap(popup->FindBelow(name));
    }
  } else if (popup->Get<LoginPopupUI>()) {
    Show("sign-in", "The ways to sign in: as a guest");
    co_await Co_Tap(popup->FindBelow("btnGuestLogin"));
  } else if (popup->Get<UpdatePopupUI>() && popup->FindBelow("btnNext")->IsShown()) {
    Show("update", "An update: not now");
    co_await Co_Tap(popup->FindBelow("btnNext"));
  } else {
    GiveUp("Stopped at \"" + TextOf(*popup) + "\"");
  }
}

Sequence Autopilot::Co_Tap(Ref<SceneObject> button) {
  Vec2 pixel = Canvas::Of(*button)->ToPixel(button->WorldPosition());
  for (Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
    Input::Current().Report(Touch{0, stage, pixel});
    co_await Frames(2);
  }
}

void Autopilot::Show(std::string_view picture, std::string_view what) {
  std::string file = Format("out/{0}.png", picture);
  Files::Write(file, Renderer::CaptureScreen().EncodePng());
  std::puts(Format("  {0} ({1})", what, file).c_str());
}

void Autopilot::GiveUp(std::string_view why) {
  Show("stopped", why);
  App::Current().Quit();
}
