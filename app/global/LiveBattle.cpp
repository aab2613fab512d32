/*
 * Runs the send callback as a repeating sequence started through Global, until isAlive is found
 * false after a wait.
 */
#include "app/global/LiveBattle.h"

#include "app/global/Global.h"

namespace {

constexpr float HeartbeatSeconds = 2;

Sequence Beat(Action<> send) {
  while (LiveBattle::Current().isAlive) {
    send();
    co_await Seconds(HeartbeatSeconds);
  }
}

}  // namespace

void LiveBattle::StartAlive(Action<> send) {
  isAlive = true;
  Global::Instance()->Restart(aliveCoroutine, Beat(std::move(send)));
}
