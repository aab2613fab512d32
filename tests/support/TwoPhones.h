// Two players in their lobbies, and the server that they share: three Apps, each with frames of its own length.
//
//   TwoPhones world(seed);
//   world.Search();
//   ASSERT_TRUE(world.RunUntil([&] { return world.Both(IsAtTheResult); }));
#pragma once

#include <memory>

#include "app/start/AppStarter.h"
#include "core/text/TextManager.h"
#include "engine/transport/Network.h"
#include "localserver/Server.h"
#include "match/control/InGameController.h"
#include "samples/Stage.h"
#include "samples/match/Onlooker.h"
#include "samples/match/trials/Person.h"
#include "tests/support/GameTest.h"
#include "tests/support/Player.h"
#include "tests/support/SlowLine.h"
#include "ui/pairing/BattleMatchUI.h"

class TwoPhones {
 public:
  struct Device {
    Device(uint64_t seed, float framesASecond) : app({.seed = seed}), frame(Clock::Span(1 / framesASecond)) {}

    // With it as the current App.
    auto Do(auto what) {
      App::Enter in(app);
      return what();
    }

    App app;
    const TimeSpan frame;
    TimeSpan due;
  };

  struct Phone : Device {
    using Device::Device;

    Player player{app};
    std::shared_ptr<SlowLine> line;
  };

  explicit TwoPhones(uint64_t seed, Stage::Account account = Stage::Account::New) : lot(seed) {
    host.Do([&] {
      LoadShippedTables();
      Network::Current().Use(network);
      server = LocalServer::Server::Start(Port);
    });
    phones[0] = SignIn(30, account);
    phones[1] = SignIn(60, account);
    for (const auto& phone : phones) phone->app.clock.utc = host.app.clock.utc;
  }
  ~TwoPhones() {
    host.Do([&] { server = nullptr; });
  }

  static bool IsAtTheResult() {
    const Ref<InGameController>& match = InGameController::Instance();
    return match && match->m_state == InGameController::State::GameResult;
  }

  // Both ask for a match, and play it as adventurous people do.
  void Search() {
    for (const auto& phone : phones) {
      phone->Do([&] {
        Person::Sit(Person::Adventurous(lot), lot.Next());
        Open<BattleMatchUI>()->SetMatching();
      });
    }
  }

  bool Both(const std::function<bool()>& holds) { return phones[0]->Do(holds) && phones[1]->Do(holds); }

  // False if it has not come true within that time.
  [[nodiscard]] bool RunUntil(const std::function<bool()>& done, float seconds = 900) {
    for (const TimeSpan limit = now + Clock::Span(seconds); !done(); NextFrame()) {
      if (now >= limit) return false;
    }
    return true;
  }
  void RunSeconds(float seconds) {
    (void)RunUntil([] { return false; }, seconds);
  }

  static constexpr int Port = 8400;
  Random lot;
  const std::shared_ptr<MemoryCarrier> network = std::make_shared<MemoryCarrier>();
  Device host{lot.Next(), 50};
  Ref<LocalServer::Server> server;
  std::array<std::unique_ptr<Phone>, 2> phones;
  TimeSpan now;

 private:
  // The stage runs only the phone's frames, so the server's come with them meanwhile.
  std::unique_ptr<Phone> SignIn(float framesASecond, Stage::Account account) {
    auto phone = std::make_unique<Phone>(lot.Next(), framesASecond);
    phone->line = std::make_shared<SlowLine>(network, lot.Next());
    phone->app.clock.utc = host.app.clock.utc;
    const auto isEntering = std::make_shared<bool>(true);
    phone->app.During(Phase::Network, {Nobody, [this, isEntering] {
                                         if (*isEntering) host.app.Frame();
                                       }});
    phone->Do([&] {
      LoadShippedTables();
      Vastel::TextManager::Initialize("English");
      AppStarter::AppStart();
      Onlooker::Attend();
      Network::Current().Use(phone->line);
      Stage::EnterLobby(*server, account, Stage::Arrival::Quiet);
    });
    *isEntering = false;
    return phone;
  }

  // Of the device whose turn it is.
  void NextFrame() {
    Device* next = &host;
    for (const auto& phone : phones) {
      if (phone->due < next->due) next = phone.get();
    }
    now = next->due;
    for (const auto& phone : phones) phone->line->Carry(now);
    next->app.Frame(next->frame);
    next->due += next->frame;
  }
};
