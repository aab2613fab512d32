// Two players in their lobbies, and the server that they share: three Apps, each with frames of its own length.
#pragma once

#include <array>
#include <memory>

#include "engine/transport/Network.h"
#include "localserver/Server.h"
#include "match/control/InGameController.h"
#include "samples/Stage.h"
#include "samples/match/Onlooker.h"
#include "samples/match/trials/SlowLine.h"

// An App with its own pace: at 50 frames a second, frame is 0.02 seconds. SharedServer moves due
// on by one frame each time the App has run.
struct LinkedApp {
  LinkedApp(uint64_t seed, float framesASecond) : app({.seed = seed}), frame(Clock::Span(1 / framesASecond)) {}

  // With it as the current App.
  auto Do(auto what) {
    // Entered until the return, so that everything in what, its result included, is worked out
    // inside this App.
    App::Enter in(app);
    return what();
  }

  App app;
  const TimeSpan frame;
  TimeSpan due;
};

struct LinkedPhone : LinkedApp {
  using LinkedApp::LinkedApp;

  std::shared_ptr<SlowLine> line;
};

// Another PhoneType needs a constructor from a seed and a frame rate, an app, Do, due and frame,
// and a line that can be set.
template <class PhoneType = LinkedPhone>
class SharedServer {
 public:
  using Phone = PhoneType;

  explicit SharedServer(uint64_t seed, Stage::Account account = Stage::Account::New,
                        std::array<float, 2> framesASecond = {30, 60})
      : lot(seed) {
    host.app.clock.localOffset = TimeSpan::FromHours(4);  // So that days begin at midnight UTC.
    // The server has to be up before the phones sign in, because each of them enters its lobby
    // through it.
    host.Do([&] {
      Stage::StartClient();
      Network::Current().Use(network);
      server = LocalServer::Server::Start(Port);
    });
    for (size_t i = 0; i < phones.size(); ++i) phones[i] = SignIn(framesASecond[i], account);
    // Signing in runs the host's frames too, so the clocks are set alike once more when both are
    // in.
    for (const auto& phone : phones) phone->app.clock.utc = host.app.clock.utc;
  }
  ~SharedServer() {
    // Let go inside the host's App, where it was started.
    host.Do([&] { server = nullptr; });
  }

  static bool IsAtTheResult() {
    const Ref<InGameController>& match = InGameController::Instance();
    return match && match->m_state == InGameController::State::GameResult;
  }

  bool Both(const std::function<bool()>& holds) { return phones[0]->Do(holds) && phones[1]->Do(holds); }

  // False if it has not come true within that time.
  [[nodiscard]] bool RunUntil(const std::function<bool()>& done, float seconds = 900) {
    // The condition is tested before the limit, so one that already holds runs no frame. The
    // seconds are those of now, not real ones. It is called outside Do and must enter the App that
    // it asks about.
    for (const TimeSpan limit = now + Clock::Span(seconds); !done(); NextFrame()) {
      if (now >= limit) return false;
    }
    return true;
  }
  void RunSeconds(float seconds) {
    (void)RunUntil([] { return false; }, seconds);
  }

  static constexpr int Port = 8400;
  // Must stay above host, whose seed is drawn from it; members are set up in the order in which
  // they stand.
  Random lot;
  const std::shared_ptr<MemoryCarrier> network = std::make_shared<MemoryCarrier>();
  LinkedApp host{lot.Next(), 50};
  Ref<LocalServer::Server> server;
  std::array<std::unique_ptr<Phone>, 2> phones;
  TimeSpan now;

 private:
  // The stage runs only the phone's frames, so the server's come with them meanwhile.
  std::unique_ptr<Phone> SignIn(float framesASecond, Stage::Account account) {
    auto phone = std::make_unique<Phone>(lot.Next(), framesASecond);
    phone->line = std::make_shared<SlowLine>(network, lot.Next());
    phone->app.clock.utc = host.app.clock.utc;
    // Shared, because the callback stays with the phone's App after this method has returned. Once
    // false, it leaves the host to NextFrame, which would otherwise not be alone in running it.
    const auto isEntering = std::make_shared<bool>(true);
    phone->app.During(Phase::Network, {Nobody, [this, isEntering] {
                                         if (*isEntering) host.app.Frame();
                                       }});
    phone->Do([&] {
      Stage::StartClient();
      Onlooker::Attend();
      Network::Current().Use(phone->line);
      Stage::EnterLobby(*server, account, Stage::Arrival::Quiet);
    });
    *isEntering = false;
    return phone;
  }

  // Of the device whose turn it is.
  void NextFrame() {
    // The earliest due goes first, and a tie goes to the host, then to the first phone. From equal
    // starts at 50, 30 and 60 frames a second, all three run once, then the second phone at 0.017,
    // the host at 0.02.
    LinkedApp* next = &host;
    for (const auto& phone : phones) {
      if (phone->due < next->due) next = phone.get();
    }
    now = next->due;
    // Both lines are brought up to now before the frame, so that it finds all that has arrived by
    // then.
    for (const auto& phone : phones) phone->line->Carry(now);
    next->app.Frame(next->frame);
    next->due += next->frame;
  }
};
