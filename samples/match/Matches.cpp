#include "engine/scene/Sample.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"

namespace {

// The samples of the match need no backdrop, and no server until a match has ended.
void EnterLoadedMatch(Stage::MatchSetUp setUp) {
  Stage::StartClient();
  setUp.first = setUp.second = setUp.third = true;
  Stage::EnterMatch(setUp);
  (*Samples::startedUp)();
}

}  // namespace

// To be played by hand.
SAMPLE(match) { EnterLoadedMatch({}); }

SAMPLE(MatchBatting) {
  EnterLoadedMatch({});
  Stage::RunToNextTurn();
}

SAMPLE(MatchPitching) {
  EnterLoadedMatch({.mySide = HomeAway::Home});
  Stage::RunToNextTurn();
}

SAMPLE(MatchAutoPlay) { EnterLoadedMatch({.autoPlay = true}); }
SAMPLE(MatchAutoPlayInTheField) { EnterLoadedMatch({.mySide = HomeAway::Home, .autoPlay = true}); }
