#include "tools/pelandrix/Autopilot.h"

#include <cstdio>
#include <filesystem>

#include "app/lobby/LobbyController.h"
#include "core/common/UserIds.h"
#include "core/ui/UIManager.h"
#include "engine/base/Files.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Strings.h"
#include "engine/device/Input.h"
#include "engine/render/Renderer.h"
#include "engine/scene/Scenes.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/TouchRouter.h"
#include "model/account/UserData.h"
#include "net/web/WebClient.h"
#include "samples/match/trials/Person.h"

struct Autopilot::Stop {
  const char* screen;
  std::vector<const char*> buttons;  // Those that are there are tapped, in this order.
  const char *picture, *what;
};

namespace {

constexpr float SecondsOfSplash = 1, SecondsToLook = 4;
constexpr float SecondsOfPatience = 900;
constexpr int UserIdGroup = 4;
constexpr char PictureFolder[] = "out/stages";

const Autopilot::Stop Stops[] = {
    {"UpdatePopupUI", {"btnNext"}, "update", "An update: not now"},
    {"EULAPopupUI", {"check_age", "ConfirmAllButton", "ConfirmButton"}, "terms", "The terms: agreeing"},
    {"LoginPopupUI", {"btnGuestLogin"}, "sign-in", "The ways to sign in: as a guest"},
    {"TutorialStartUI", {"btn_Skip"}, "welcome", "The welcome"},
    {"TeamSetting", {"btn_Select"}, "founding", "Founding the team, as it is offered"},
    {"TeamSettingResult", {"btn_Back"}, "team", "The team"},
    {"TutorialVideoPop", {"btn_Ok"}, "film", "The tutorial: a film"},
    {"TutorialRepresentativePickUI", {"btn_Select"}, "key-players", "The key players: the first"},
    {"CharGet", {"btn_Close"}, "new-card", "A new card"},
    {"TutorialRepresentativePickUI", {"tapBack"}, "captain", "The captain"},
    {"AttendancePopupUI", {"btn_Ok"}, "attendance", "The week's gifts"},
    {"AttendanceRewardPopupUI", {"btn_Ok"}, "gift", "A gift"},
    {"LongTimeAttendancePopupUI", {"Close"}, "calendar", "The calendar"},
    {"DailyPickPopupUI", {"Close"}, "daily-pick", "The daily pick: later"},
};

Ref<SceneObject> TopPopup() {
  return UIManager::IsValidInstance() ? UIManager::Instance()->GetCurrentPopup() : nullptr;
}

Vec2 PixelOf(const SceneObject& button) { return Canvas::Of(button)->ToPixel(button.WorldPosition()); }

// Absent unless a finger can reach it.
Ref<SceneObject> Offered(const char* screen, const char* name) {
  const Ref<SceneObject> shown = Scenes::Current().Find(screen);
  const Ref<SceneObject> button = shown ? shown->FindBelow(name) : nullptr;
  const Ref<TouchArea> taker = button && button->IsShown() ? TouchRouter::Pick(PixelOf(*button)) : nullptr;
  return taker && taker->object->IsWithin(*button) ? button : nullptr;
}

// Null between stops.
const Autopilot::Stop* CurrentStop() {
  for (const Autopilot::Stop& stop : Stops) {
    if (std::ranges::any_of(stop.buttons, [&](const char* name) { return bool(Offered(stop.screen, name)); }))
      return &stop;
  }
  return nullptr;
}

bool IsAtHome() {
  const Ref<LobbyController> lobby = LobbyController::Instance();
  return lobby && lobby->currentPage == LobbyController::Page::Home && !TopPopup() && !Autopilot::WaitsForServer();
}

std::string TextOf(const SceneObject& popup) {
  std::vector<std::string> texts;
  for (const Ref<Label>& label : popup.GetAllBelow<Label>(SceneObject::Hidden::Skip)) {
    texts.push_back(Replace(label->PrintedText(), "\n", " "));
  }
  return Join(texts, " / ");
}

}  // namespace

bool Autopilot::WaitsForServer() {
  return std::ranges::any_of(Scenes::Current().FindAll<Vastel::WebClient>(),
                             [](const auto& web) { return !web->client->IsIdle(); });
}

void Autopilot::OnCreate() {
  object->KeepAcrossScenes();
  std::filesystem::remove_all(PictureFolder);  // Those of an earlier run.
  std::puts("There is no display, so the game plays its way to the home page by itself.");
  auto stuck = [this] { GiveUp(TopPopup() ? "Stopped at \"" + TextOf(*TopPopup()) + "\"" : "Nothing more happens"); };
  App::Current().After(Clock::Span(SecondsOfPatience), {this, stuck});
  Person::Sit(Person::Practised, 1);  // For the tutorial match.
  Start(Co_Play());
}

void Autopilot::OnFrame() {
  if (Log::ErrorCount() > 0) GiveUp("An error was logged");
}

// What is still the same after a look has come to rest.
Sequence Autopilot::Co_Play() {
  co_await RealSeconds(SecondsOfSplash);
  Show("splash", "The splash");
  while (!arrived) {
    co_await While([] { return !CurrentStop() && !IsAtHome(); });
    const Stop* stop = CurrentStop();
    co_await RealSeconds(SecondsToLook);
    if (stop && stop == CurrentStop()) co_await Co_Pass(stop);
    arrived = !stop && IsAtHome();
  }
  const Ref<UserData> user = UserData::Instance();
  Show("home", Format("At home as {0}, {1}", user->NickName, Common::SuidToString(user->Suid, UserIdGroup)));
  App::Current().Quit();
}

Sequence Autopilot::Co_Pass(const Stop* stop) {
  Show(stop->picture, stop->what);
  for (const char* name : stop->buttons) {
    const Ref<SceneObject> button = Offered(stop->screen, name);
    if (!button) continue;
    const Vec2 pixel = PixelOf(*button);
    for (Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
      Input::Current().Report(Touch{0, stage, pixel});
      co_await Frames(2);
    }
  }
}

void Autopilot::Show(std::string_view picture, std::string_view what) {
  std::string file = Format("{0}/{1:D2}-{2}.png", PictureFolder, ++pictures, picture);
  Files::Write(file, Renderer::CaptureScreen().EncodePng());
  std::puts(Format("  {0} ({1})", what, file).c_str());
}

void Autopilot::GiveUp(std::string_view why) {
  Show("stopped", why);
  App::Current().Quit();
}
