// Turns that end without a batted ball, and matches that play themselves by touches. Watch them, or take a --strip.
#include "engine/scene/Sample.h"
#include "match/Match.h"
#include "match/batting/SwingModel.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/hud/buttons/StolenBase.h"
#include "match/pitch/Pitcher.h"
#include "match/pitch/StrikeZone.h"
#include "match/play/DefenceManager.h"
#include "model/baseball/Bases.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "samples/match/trials/Person.h"

namespace {

void OpenTurn(const Stage::MatchSetUp& setUp) {
  Stage::StartClient();
  Stage::EnterMatch(setUp);
  (*Samples::startedUp)();
  Stage::RunToNextTurn();
}

// It opens at the last call.
void LetPitchesPass(const Stage::MatchSetUp& setUp, int pitches, bool areStrikes) {
  OpenTurn(setUp);
  for (int pitch = 0; pitch < pitches; ++pitch) Stage::TakePitch(areStrikes);
}

void WatchPerson(HomeAway side, const Person::Habits& habits) {
  OpenTurn({.mySide = side, .first = true});
  Person::Sit(habits, 1);
  Stage::RunUntil("the wind-up", [] { return InGame().pitcher->IsPitching; });
}

}  // namespace

SAMPLE(PlayWalk) { LetPitchesPass({.first = true}, 4, false); }
SAMPLE(PlayStrikeOut) { LetPitchesPass({}, 3, true); }
SAMPLE(PlayChangeOfSides) { LetPitchesPass({.second = true, .outs = 2}, 3, true); }

SAMPLE(PlaySteal) {
  OpenTurn({.first = true});
  Defence().StealRunner(FirstBase);
  Stage::TakePitch(false);
}

SAMPLE(PlayStealHome) {
  OpenTurn({.third = true});
  Defence().StealRunner(ThirdBase);
  Stage::TakePitch(true);
}

SAMPLE(PlayPickOff) {
  OpenTurn({.mySide = HomeAway::Home, .first = true});
  Stage::RunUntil("the buttons", [] { return Hud().stolenBase->IsLive(); });
  Defence().PickOff(FirstBase);
}

SAMPLE(PersonBatting) { WatchPerson(HomeAway::Away, Person::Practised); }
SAMPLE(PersonPitching) { WatchPerson(HomeAway::Home, Person::Practised); }

// The user pitches, and it opens as the computer's batter swings.
SAMPLE(SwingOfTheComputer) {
  WatchPerson(HomeAway::Home, Person::Practised);
  Stage::RunUntil("a swing", [] { return TheSwing().isSwing; });
}

SAMPLE(PersonBunting) {
  Person::Habits habits = Person::Practised;
  habits.bunts = 1;
  WatchPerson(HomeAway::Away, habits);
  ThePitch().pitchingArrive.arrivePos = InGame().strikeZone->strikeCenterPosition;
}
