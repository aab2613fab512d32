// Fetches what the client must know of a signed-in account before the lobby can open, one request after the other.
// An answer is applied by the sequence that waits for it, so one that comes after its sequence was stopped does
// nothing.
#pragma once

#include <vector>

#include "engine/base/Ref.h"
#include "engine/scene/Sequence.h"

namespace ZezGame {
struct GameReconnectRes;
}

class StartUpData : public Object {
 public:
  // The state of each feature, then the account itself.
  Sequence Load();
  // Asks whether a live match waits to be rejoined, which Global::reconnectGameWait then says. If so, it also fetches
  // what a match needs of the lobby's entry.
  Sequence CheckReconnect();

  // A request was refused or given up, and the player is being told. Nothing more is asked.
  bool failed = false;
  Ref<ZezGame::GameReconnectRes> battle;  // Where that match is. Absent if none waits.

  struct Step;

 private:
  Sequence Fetch(std::vector<Step> steps);
};
