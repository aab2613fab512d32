// The arithmetic of the pitcher's gauge: its bands, and the cursor that sweeps over them.
#pragma once

#include "match/control/CurrentPitch.h"

class UserPitcherData;

struct GaugeRelease {
  Zez::PitchingTiming grade;  // Miss at the two ends.
  int step;
  float rate;  // Where in the plain band, 0 to 1.
};

// In steps. From each end inward lie half of the bad range, half of the perfect one, the critical one, and the other
// half of the perfect one. The middle is a plain pitch.
struct GaugeBands {
  // The item widens the critical range by that many percent.
  static GaugeBands Of(const CurrentPitch& pitch, const UserPitcherData& card, int itemPercent);

  // At that share of the gauge's length.
  GaugeRelease ReleaseAt(float place) const;

  int basicStep = 0, badRange = 0, perfectRange = 0, criticalRange = 0;
};

// To and fro, faster each time.
struct GaugeSweep {
  static GaugeSweep Of(const CurrentPitch& pitch, const UserPitcherData& card);

  // Gives the cursor's place. Only on the way back can it overshoot.
  float Advance(float seconds);
  void TurnAtTheEnd();
  bool IsOver() const { return count < 1; }

  int count = 0;  // The passes that are left.
  float maxTime = 0, timeReduction = 0;
  float moveTime = 0;
  bool back = false;
};
