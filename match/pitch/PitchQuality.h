// What a pitcher's card and his release make of a pitch: how true, how fast, how sharp and how heavy it is.
#pragma once

#include "match/control/CurrentPitch.h"

class UserPitcherData;

namespace PitchQuality {

// The length of the aim ellipse, in metres.
float AimLength(const QuintaroTable::PitchingBall& ball, const UserPitcherData& card);
// In percent: that a plain release goes where it was aimed.
float SpotChance(const UserPitcherData& card);
// How much of its distance from the zone's centre a plain pitch keeps.
float SpotKept();

// The share of its speed that a pitch has by where the gauge stopped.
float SpeedByGauge(const CurrentPitch& pitch);
// The factors of a perfect or critical release; 1 for any other.
float SpeedByGrade(const CurrentPitch& pitch, Rarity rarity);
float BreakByGrade(const CurrentPitch& pitch, Rarity rarity);
float PowerByGrade(const CurrentPitch& pitch, Rarity rarity);

// The factors of the stats Velocity and Break.
float SpeedByStat(float velocity);
float BreakByStat(const CurrentPitch& pitch, float stat);
// km/h
int SpeedBySkills(const CurrentPitch& pitch, const UserPitcherData& card);

}  // namespace PitchQuality
