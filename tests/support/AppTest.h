// A test with an App of its own, under the virtual clock: a frame lasts one fixed step, 0.02 s.
#pragma once

#include <functional>

#include "engine/scene/App.h"
#include "engine/scene/SceneObject.h"
#include "tests/support/Test.h"

class AppTest : public testing::Test {
 protected:
  void RunFrames(int count = 1) {
    for (int i = 0; i < count; ++i) app.Frame();
  }
  // Of real time.
  void RunSeconds(float seconds) { RunFrames(RoundHalfAway(seconds / Clock::FixedStepSeconds)); }

  // False if it has not come true within that much real time.
  [[nodiscard]] bool RunUntil(const std::function<bool()>& done, float seconds = 60) {
    for (TimeSpan limit = app.clock.realTime + Clock::Span(seconds); !done(); app.Frame()) {
      if (app.clock.realTime >= limit) return false;
    }
    return true;
  }

  App app;
  App::Enter current{app};
};
