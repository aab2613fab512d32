// What a play is about at this moment, as somebody who watches it would ask: does he get the ball, and when, is the
// runner safe, who scores? It only looks, and decides nothing.
#pragma once

#include "engine/base/Enum.h"
#include "model/baseball/Bases.h"

struct PlayStory {
  // A run goes home, or to where his hit brings the batter.
  ENUM_IN_CLASS(Question, int32_t, Catch, Throw, Fly, PickUp, Race, Run)

  static constexpr int CallIsRead = 45;  // Steps.

  static PlayStory Now();
  // It has come down, and nobody will have it soon.
  static bool IsBallPast();
  // Whose run has ended the match, or the half. A home run is the batter's, whoever came home before him.
  static int LastScorer();
  bool operator==(const PlayStory&) const = default;

  bool IsDecided() const;           // He is safe, out or home, and that is being called.
  bool IsAboutToBeDecided() const;  // He takes his last strides.
  bool IsBallThere() const;         // In the hand of somebody at that base.
  bool EndsTheMatch() const;        // By that run. Nothing else matters then.

  Question question = Question::Catch;
  int base = NoBase;   // Where the throw and the runner are to meet.
  int runner = -1;     // His slot.
  bool isTag = false;  // There is no throw to wait for: who has the ball goes for him or for the bag.
};
