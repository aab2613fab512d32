#include "engine/scene/Sample.h"
#include "match/modes/StagedMatch.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/team/BattleTeamData.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "tables/ConstantTable.h"

namespace {

// Only the lobby, to which a finished match leads, needs an account and a server.
enum class Length { SomePitches, WholeMatch };

void EnterLoadedMatch(Stage::MatchSetUp setUp, Length length = Length::SomePitches) {
  if (length == Length::WholeMatch) {
    Stage::StartInLobby(Stage::Account::New);
    // Games enough to be offered the power swing.
    UserData::Instance()->record->Data->Win = ConstantTable::Values().PowerBattingOpen;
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

// Batting practice: no fielders, no count that matters, and no end.
SAMPLE(HRMode) {
  Stage::StartClient();
  UserData& user = *UserData::Instance();
  user.LocalUserDataSet();
  Game().GameMode = GameMode::HRMode;
  SetStagedMatch({.stadium = 1, .mySide = HomeAway::Away}, BattleTeamData::Of(user));
  Stage::EnterPreparedMatch();
  (*Samples::startedUp)();
  Stage::RunToNextTurn();
}
