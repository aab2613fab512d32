// The arithmetic of a swing: how well it is timed, how squarely it meets the ball, and how the ball leaves the bat.
#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "protocol/core/PlayerEnums.h"

class UserBatterData;

ENUM(HittingType, int32_t, Contact, Power, Bunt, Super, End)

namespace Hitting {

// A contact swing is only timed.
constexpr bool IsAimed(HittingType type) { return type == HittingType::Power || type == HittingType::Super; }
constexpr bool Connects(Zez::SwingTiming timing) {
  return timing == Zez::SwingTiming::Slow || timing == Zez::SwingTiming::Good || timing == Zez::SwingTiming::Fast;
}

// The scale of the timing gauge. Early is negative.
inline constexpr int OnTimeWithin = 15, LatestContact = 75, NearestMiss = 80, WidestMiss = 90;

// Everything that a swing is judged by.
struct Attempt {
  const UserBatterData& batter;
  HittingType type = HittingType::Contact;

  float ballZ = 0;      // How far before the plate the pitch was when he swung.
  bool caught = false;  // The catcher had it already.
  Vec2 offAim;          // From the cursor to the ball, in metres,
  float aimRadius = 0;  // and the cursor's.

  int spotX = 50, spotY = 50;  // Where the pitch arrives, in percent from the top left.
  bool isStrike = true;
  int pitchType = 0;
  float stuff = 0;  // The pitcher's, with what a good release adds.
  int balls = 0;    // In the count.

  // What the items in use add: to Power, and in percent to the others.
  struct {
    int power = 0, criticalDiameter = 0, criticalRate = 0, chaseSpeed = 0;
  } items;
};

// How the ball leaves the bat. 90 degrees is to centre field, and the foul lines lie at 45 and 135.
struct Launch {
  int angleX = 0, angleY = 0;
  float speed = 0;
};

struct Outcome {
  Zez::SwingTiming timing = Zez::SwingTiming::Miss;
  int timingInt = 0;
  Zez::HitSpot hitSpot = Zez::HitSpot::Miss;
  Launch launch;  // Of one that connects.
};

// The user's swing (Contact.cpp), and the launch of one that has connected (Launch.cpp).
Outcome Judge(const Attempt& swing);
Launch LaunchOf(const Attempt& swing, const Outcome& contact);
// The bat is turned by `batAngle` toward first base.
Launch BuntLaunch(const Attempt& bunt, float batAngle);
// The speed of the computer's contact, with the batter's skills.
float SpeedWithSkills(const Attempt& swing, const Outcome& contact);

// What a card gives the cursor, in metres.
struct AimRadii {
  float withSkills, plain;
};
AimRadii AimRadiiOf(const UserBatterData& batter, int contactBonus);
Vec2 PowerZoneSizeOf(const UserBatterData& batter);

// Of degrees, and exact: the duel is judged on one phone, so it needs no half-degree table.
float Sine(float degrees);

}  // namespace Hitting
