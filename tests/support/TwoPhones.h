// Two players, whom a test can watch and lead by the hand, and the server that they share.
//
//   TwoPhones world(seed);
//   world.Search();
//   ASSERT_TRUE(world.RunUntil([&] { return world.Both(IsAtTheResult); }));
#pragma once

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
    for (const auto& phone : phones) {
      phone->Do([&] {
        Person::Sit(Person::Adventurous(lot), lot.Next());
        Open<BattleMatchUI>()->SetMatching();
      });
    }
  }
};
