#include "match/cameras/SkyRotation.h"

#include "engine/scene/Clock.h"

SCREEN(SkyRotation, Screen, SETTINGS(speed))

Sequence SkyRotation::Co_Turn() {
  constexpr float TickSeconds = 0.1f, FullTurn = 360;
  for (;;) {
    co_await Seconds(TickSeconds);
    angle -= speed * Clock::FixedStepSeconds;
    if (angle <= -FullTurn) angle = 0;
    object->rotation = Quat::Euler({0, angle, 0});
  }
}
