#include "match/modes/StagedMatch.h"

#include "match/control/InGameController.h"
#include "match/hud/DefenceUI.h"
#include "match/hud/UIInGame.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"

Ref<BattleTeamData> TeamWithFreshStarter() {
  const Ref<BattleTeamData> mine = BattleTeamData::Of(*UserData::Instance());
  mine->GetCurrentDeck()->pitcherIndex = 0;
  const Ref<UserPitcherData> starter = mine->GetCurrentStartPitcher();
  mine->currentPitcherId = starter->basicId;
  starter->pitchAbleCount = starter->GetBallCountMax();
  return mine;
}

void SetStagedMatch(const StagedMoment& moment, const Ref<BattleTeamData>& opponent) {
  SetStagedMatch(moment, TeamWithFreshStarter(), opponent);
}

void SetStagedMatch(const StagedMoment& moment, const Ref<BattleTeamData>& mine, const Ref<BattleTeamData>& opponent) {
  GameManager& game = Game();
  PlayData& board = game.m_data;
  board.m_currentStadium = Tables().stadiumResourceTable.Get(moment.stadium);
  game.SetLastInning(moment.mySide, mine, opponent);
  board.m_rotationCount += moment.isBottom;
  board.m_currentBatterIndex = {{moment.batter, moment.batter}};
  game.SetRunners(moment.first, moment.second, moment.third);
  board.m_score[+HomeAway::Away] = moment.scoreAway;
  board.m_score[+HomeAway::Home] = moment.scoreHome;
  board.m_outCount = moment.outs;
}

void ReportedResultView::Start() {
  DefenceHud().SetPauseEnable(false);
  InGame().EmptyTheField();
  InGame().TootaHide();
  Hud().TootaHide();
  InGame().PlayResultBgm();
  Report({this, &ReportedResultView::ShowResult});
}

// A lost connection may have led to the title meanwhile.
void ReportedResultView::ShowResult() {
  if (InGameController::Instance()) ResultView::Start();
}
