// What a play is about at this moment, as somebody who watches it would ask: does he get the ball, and when, is the
// runner safe, who scores? And who and what has to be in the picture for that. It only looks, and decides nothing.
#pragma once

#include <vector>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "model/baseball/Bases.h"

struct PlayStory {
  // A run goes home, or to where his hit brings the batter.
  ENUM_IN_CLASS(Question, int32_t, Catch, Throw, Fly, PickUp, Race, Run)

  static constexpr int CallIsRead = 45;  // Steps.

  static PlayStory Now();
  // On the ground: where a fly comes down, meets the fence or leaves the park.
  static Vec3 Landing();
  static int StepsOfTheFly();  // Until then.
  // It has come down, and nobody will have it soon.
  static bool IsBallPast();
  // Whose run has ended the match, or the half. A home run is the batter's, whoever came home before him.
  static int LastScorer();
  bool operator==(const PlayStory&) const = default;

  // Everything that the picture holds; the first is where it is decided. Below that many metres from top to bottom
  // there it shows nothing more.
  struct Subject {
    std::vector<Vec3> points;
    float leastHeight;
    float headroom = 0;  // The share of what is then to spare by which it all stands lower, for the people behind it.
    bool holdsTheBall = true;  // Its last two are the ball, soon and now. It stays, whatever does not fit.
  };
  Subject InThePicture() const;
  bool IsDecided() const;           // He is safe, out or home, and that is being called.
  bool IsAboutToBeDecided() const;  // He takes his last strides.
  bool IsBallThere() const;         // In the hand of somebody at that base.
  bool EndsTheMatch() const;        // By that run. Nothing else matters then.

  Question question = Question::Catch;
  int base = NoBase;   // Where the throw and the runner are to meet.
  int runner = -1;     // His slot.
  bool isTag = false;  // There is no throw to wait for: who has the ball goes for him or for the bag.
};

// Also in the hand of whoever holds it.
Vec3 SeenBall();
