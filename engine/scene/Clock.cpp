/*
 * Moves the App's time forward one frame at a time and hands out the game time in fixed steps.
 */
#include "engine/scene/Clock.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/App.h"

Clock& Clock::Current() { return App::Current().clock; }

TimeSpan Clock::Span(float seconds) {
  constexpr int64_t Grain = 100;  // ticks: coarser than the error of a float, finer than any frame
  return TimeSpan{Trunc64(double{seconds} * TimeSpan::TicksPerSecond / Grain + 0.5)} * Grain;
}

void Clock::Advance(TimeSpan elapsed) {
  constexpr float FastestScale = 100;
  elapsed = std::max(elapsed, TimeSpan{1});
  // A stall of 2 s moves realTime and utc by 2 s, but game time by only 0.25 s at normal speed.
  TimeSpan capped = std::min(elapsed, LongestFrame);
  TimeSpan scaled{Trunc64(static_cast<double>(capped.ticks) * Clamp(timeScale, 0.0f, FastestScale) + 0.5)};

  ++frame;
  utc += elapsed;
  realTime += elapsed;
  gameTime += scaled;
  notYetStepped += scaled;
  realDelta = static_cast<float>(capped.TotalSeconds());
  delta = static_cast<float>(scaled.TotalSeconds());
}

bool Clock::TakeFixedStep() {
  if (notYetStepped < FixedStep) return false;
  // What is left over stays for the next frame, so no game time is lost.
  notYetStepped -= FixedStep;
  ++fixedStep;
  return true;
}
