#include "engine/scene/Sample.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"

namespace {

// Only the lobby, to which a finished match leads, needs an account and a server.
enum class Length { SomePitches, WholeMatch };

void EnterLoadedMatch(Stage::MatchSetUp setUp, Length length = Length::SomePitches) {
  if (length == Length::WholeMatch) {
    Stage::StartInLobby(Stage::Account::New);
  } else {
    Stage::StartClient();
  }
  setUp.first = setUp.second = setUp.third = true;
  Stage::EnterMatch(setUp);
  (*Samples::startedUp)();
}

}  // namespace

// To be played by hand.
SAMPLE(match) { EnterLoadedMatch({}, Length::WholeMatch); }

SAMPLE(MatchBatting) {
  EnterLoadedMatch({});
  Stage::RunToNextTurn();
}

SAMPLE(MatchPitching) {
  EnterLoadedMatch({.mySide = HomeAway::Home});
  Stage::RunToNextTurn();
}

SAMPLE(MatchAutoPlay) { EnterLoadedMatch({.autoPlay = true}, Length::WholeMatch); }
SAMPLE(MatchAutoPlayInTheField) { EnterLoadedMatch({.mySide = HomeAway::Home, .autoPlay = true}, Length::WholeMatch); }
