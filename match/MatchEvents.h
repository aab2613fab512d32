// What those who play the ball tell. Who shows it or makes it heard listens: they themselves know no screen.
#pragma once

#include "engine/base/Action.h"
#include "engine/base/Enum.h"

struct FieldPlayer;

ENUM(JUDGMENTTYPE, int32_t, TYPE_STRIKEOUT, TYPE_BASEONBALL, TYPE_FOUL, TYPE_OUT, TYPE_SAFE)

struct MatchEvents {
  // The duel.
  Event<> countdownOver;  // The user has let his time to choose a pitch run out.
  Event<> pitchChosen;
  Event<> ballCalled;
  Event<> contact;
  Event<bool> swingHintShown, swingHintTurns;  // The tutorial's: whether it shows, and whether it says to swing now.

  // The verdicts. A bunt that goes foul may be the third strike.
  Event<JUDGMENTTYPE, bool /*isThirdStrike*/> judged;

  // The fielders.
  Event<const FieldPlayer&> ballTaken, ballThrown, ballMissed;
  Event<> playIsDead;  // Nobody throws any more.
  Event<> halfIsOver;
};
