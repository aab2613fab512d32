// Two players, whom a test can watch and lead by the hand, and the server that they share.
//
//   TwoPhones world(seed);
//   world.Search();
//   ASSERT_TRUE(world.RunUntil([&] { return world.Both(IsAtTheResult); }));
#pragma once

#include "engine/base/Format.h"
#include "samples/clubleague/SampleLeague.h"
#include "samples/match/trials/Person.h"
#include "samples/match/trials/SharedServer.h"
#include "tests/support/GameTest.h"
#include "tests/support/Player.h"
#include "ui/pairing/BattleMatchUI.h"

struct PhoneInHand : LinkedPhone {
  using LinkedPhone::LinkedPhone;

  Player player{app};
};

class TwoPhones : public SharedServer<PhoneInHand> {
 public:
  using SharedServer::SharedServer;

  // Both ask for a match, and play it as adventurous people do.
  void Search() {
    SitDownTo([] { Open<BattleMatchUI>()->SetMatching(); });
  }

  // The same for two clubs, so many weeks from now. Each week has a rule of its own.
  void SearchInTheClubLeague(int weeks) {
    host.Do([weeks] {
      constexpr int FirstMatchDay = 2;
      GoToLeagueDay(FirstMatchDay + 7 * weeks);
    });
    for (const auto& phone : phones) phone->app.clock.utc = host.app.clock.utc;
    int club = 0;
    SitDownTo([&] { SearchForANewClub(*server, Format("Owls{0}", ++club)); });
  }

 private:
  void SitDownTo(const std::function<void()>& search) {
    for (const auto& phone : phones) {
      phone->Do([&] {
        Person::Sit(Person::Adventurous(lot), lot.Next());
        search();
      });
    }
  }
};
