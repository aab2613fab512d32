// What the long walks through the whole game share: a patient player, who waits for each thing before touching it.
#pragma once

#include <optional>

#include "app/lobby/LobbyController.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "tests/support/Launch.h"

// Base of the tests that walk through the game by its screen. Tap waits until its button can be
// tapped and ends the test if that takes too long, so a walk needs no waits of its own before a
// tap.
class Story : public testing::Test {
 protected:
  using Page = LobbyController::Page;

  // These end the test when it does not come.
  void Watch(const std::string& what, const std::function<bool()>& done, float seconds = 30) {
    // On a timeout the failure lists the texts on the screen, which tells where the walk got
    // stuck.
    if (!game->RunUntil(done, seconds)) Fail("No " + what + " among " + testing::PrintToString(Hand().Texts()));
  }
  void Await(const std::string& what, const std::function<bool()>& done) {
    Watch(what, done);
    game->Run(0.5f);
  }
  void AwaitButton(const std::string& path) {
    Await(path, [&] { return Offers(path); });
  }
  void Tap(const std::string& path) {
    AwaitButton(path);
    Hand().Tap(path);
    game->Run(0.5f);
  }
  void Back() {
    Hand().Back();
    game->Run(1);
  }

  void Restart() {
    // The time is read before the old launch goes and is set again on the new one, so days that a
    // walk has passed are not lost by a restart. Quit runs first, as the argument of emplace, and
    // its files go to the new launch.
    const DateTime now = game->app.clock.utc;
    game.emplace(game->Quit());
    game->app.clock.utc = now;
  }

  Player& Hand() { return game->player; }
  // Find comes first, so CanTap is not asked about a path that is not there.
  bool Offers(const std::string& path) { return Hand().Find(path) && Hand().CanTap(path); }
  static Page CurrentPage() { return LobbyController::Instance()->currentPage; }
  static int64_t Gold() { return UserData::Instance()->money->GetTotalGold(); }
  static int64_t Gems() { return UserData::Instance()->money->GetTotalGem(); }
  void ExpectWalletShown() {
    game->Run(3);
    EXPECT_THAT(Hand().Texts("TopUI"), IsSupersetOf({Format("{0:n0}", Gold()), Format("{0:n0}", Gems())}));
  }

  std::optional<Launch> game{std::in_place};
};
