// One run of the whole game from its first scene, against the local server in memory, with somebody holding the phone.
//
//   Launch first;
//   ASSERT_TRUE(first.PlayIn());
//   Launch second(first.Quit());    the same phone, and the same accounts on the server
#pragma once

#include <functional>

#include "app/global/Addresses.h"
#include "app/scenes/ControllerManager.h"
#include "app/scenes/ScreenFadeManager.h"
#include "app/start/SceneOBBController.h"
#include "app/title/TitleController.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/Store.h"
#include "localserver/Server.h"
#include "samples/match/Onlooker.h"
#include "tests/support/Player.h"

class Launch {
 public:
  using Files = std::shared_ptr<LocalFiles::Memory>;

  explicit Launch(const Files& files = std::make_shared<LocalFiles::Memory>()) {
    LocalFiles::Current().memory = std::make_shared<LocalFiles::Memory>(*files);
    server = LocalServer::Server::Start();
    server->heard.Add({Nobody, [this](const ZezGame::ProtocolReq& request) { heard.push_back(request.Protocol); }});
    server->post.delivered.Add({Nobody, [this](const LocalServer::Mail& mail) { mailedCode = mail.code; }});
    Addresses::Current().maintenanceUrl = server->GateUrl();
    Onlooker::Attend();
    Scenes::Current().Load(SceneOBBController::SceneName);
  }

  ~Launch() { player.Inspect(); }

  // What is left on the phone and the server.
  Files Quit() {
    Store::Current().Save();
    server->archive->Save();
    return LocalFiles::Current().memory;
  }

  // False if it has not come true within that time.
  [[nodiscard]] bool RunUntil(const std::function<bool()>& done, float seconds = 120) {
    for (TimeSpan limit = app.clock.realTime + Clock::Span(seconds); !done(); app.Frame(Clock::Span(frameSeconds))) {
      if (app.clock.realTime >= limit) return false;
    }
    return true;
  }
  void Run(float seconds) {
    (void)RunUntil([] { return false; }, seconds);
  }

  // From the moment at which the title begins to fade.
  bool IsSignedIn() const { return ControllerManager::Instance()->reserveState != GameState::Title; }

  Ref<SceneObject> TopPopup() const {
    return UIManager::IsValidInstance() ? UIManager::Instance()->GetCurrentPopup() : nullptr;
  }
  // The top popup's button of that name, if a finger can reach it.
  Ref<SceneObject> Offered(std::string_view name) const {
    Ref<SceneObject> button = TopPopup() ? TopPopup()->FindBelow(name) : nullptr;
    return button && player.CanTap(button) ? button : nullptr;
  }
  bool TapIfOffered(std::string_view name) {
    Ref<SceneObject> button = Offered(name);
    if (!button) return false;
    app.Frame();  // A popup binds its buttons before its first frame.
    if (button && Offered(name) == button) player.TapOver(button);
    return true;
  }

  // Accepts the terms as a grown-up and chooses to be a guest, when asked.
  void AnswerAsNewPlayer() { TapIfOffered(TapIfOffered("check_age") ? "ConfirmButton" : "btnGuestLogin"); }
  // Both answer those two questions on the way. The first ends as a title begins to fade, before the lobby is made.
  [[nodiscard]] bool PlayIn() {
    return RunUntil([&] { return AnswerAsNewPlayer(), TitleController::Instance() && IsSignedIn(); });
  }
  [[nodiscard]] bool PlayUntilOffered(std::string_view button) {
    bool offered = RunUntil([&] { return Offered(button) || (AnswerAsNewPlayer(), false); });
    app.Frame();
    return offered;
  }

  // Waits for one of the SDK's dialogs that ask for a line of text, and answers it. The text is read only then.
  void Enter(const std::string& text) {
    ASSERT_TRUE(RunUntil([&] { return player.Find("InputField") && player.CanTap("InputField"); }));
    Run(0.5f);
    player.Type("InputField", text);
    player.Tap("ButtonLogin");
    Run(0.2f);
  }

  template <class Req>
  std::vector<Ref<Req>> Heard() const {
    std::vector<Ref<Req>> found;
    for (const Ref<ZezGame::Protocol>& request : heard) {
      if (Ref<Req> wanted = request.As<Req>()) found.push_back(wanted);
    }
    return found;
  }
  LocalServer::Account& NewestAccount() const { return *server->accounts.All().Last(); }

  float frameSeconds = 0.1f;  // Long, because most of a start is waiting.
  App app;
  App::Enter current{app};
  Player player{app};
  Ref<LocalServer::Server> server;
  std::vector<Ref<ZezGame::Protocol>> heard;  // By the server, resends too.
  std::string mailedCode;                     // Of the server's latest mail.
};
