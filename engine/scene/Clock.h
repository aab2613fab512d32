// The App's four kinds of time: game time (scaled, may stand still), real time, UTC and local time. All of them move
// only when the App runs a frame, so all are virtual in tests.
#pragma once

#include <cstdint>

#include "engine/base/Time.h"

class Clock {
 public:
  static constexpr float FixedStepSeconds = 0.02f;
  static constexpr TimeSpan FixedStep{20 * TimeSpan::TicksPerMillisecond};
  // After a stall the game goes on from where it was, instead of catching up.
  static constexpr TimeSpan LongestFrame{250 * TimeSpan::TicksPerMillisecond};

  // The current App's.
  static Clock& Current();

  // Seconds as a length of time, rounded so that 0.1f lasts exactly five fixed steps.
  static TimeSpan Span(float seconds);

  DateTime Local() const { return utc + localOffset; }
  // How far game time has come from the last fixed step to the next, 0 to 1: for drawing between two of them.
  float StepFraction() const { return float(notYetStepped.TotalSeconds()) / FixedStepSeconds; }

  // The App's side: starts a frame, then takes its fixed steps one by one.
  void Advance(TimeSpan elapsed);
  bool TakeFixedStep();

  float timeScale = 1;
  DateTime utc = {639'100'800'000'000'000};  // A spring day of 2026, until someone says otherwise.
  TimeSpan localOffset;

  // Written by the App alone.
  TimeSpan gameTime;
  TimeSpan realTime;
  float delta = 0;      // This frame's seconds of game time.
  float realDelta = 0;  // The same unscaled: capped as well, and never 0.
  int64_t frame = 0;
  int64_t fixedStep = 0;

 private:
  TimeSpan notYetStepped;
};
