/*
 * Runs a context on one thread and, when stopped, gives pending work at most 300 ms to end.
 */
#include "engine/transport/IoLoop.h"

#include "engine/base/Log.h"

namespace {

constexpr std::chrono::milliseconds LastWords{300};

}  // namespace

IoLoop::IoLoop() {
  thread = std::async(std::launch::async, [this] {
    while (!context.stopped()) Guard([this] { context.run(); });
  });
}

void IoLoop::Stop() {
  // Without it, run returns by itself once nothing is pending.
  stay.reset();
  thread.wait_for(LastWords);
  context.stop();
  thread.wait();
}
