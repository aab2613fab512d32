// A match against a player who is there: its connection, and how it stands with both.
#pragma once

#include "engine/scene/Sequence.h"

class ITcpClient;

struct LiveBattle {
  static LiveBattle& Current();

  // The heartbeat: at once, and then every two seconds.
  void StartAlive(Action<> send);
  void StopAlive() { isAlive = false; }

  Ref<ITcpClient> tcpClient;
  bool AllUserLoading = false;  // Both players have finished loading.
  bool reconnectGameWait = false;
  bool battleExistOpponent = false;
  bool isAlive = false;  // The heartbeat runs.
  Running aliveCoroutine;
};
