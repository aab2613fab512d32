#include "samples/ending/EndStage.h"

#include "app/global/Global.h"
#include "core/ui/UIManager.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"
#include "samples/pairing/SampleMatch.h"

void Stage::EndLeagueMatch(const ZezBattle::GameEndResult& result) {
  EnterMatch({.mySide = HomeAway::Home});
  RunToNextTurn();
  Onlooker::Attend()->excuses = true;
  InGame().SetState(InGameController::State::GameResult);
  SetSampleResult(result);
  Game().m_data.IsAllLose = result.IsAllLose;
  Global::Instance()->battleExistOpponent = true;
  RunUntil("the end screen", [] { return UIManager::Instance()->GetPopupCount() > 0; });
}
