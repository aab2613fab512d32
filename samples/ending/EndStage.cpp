/*
 * Takes a new match straight to its end screen with a result that the caller supplies. The league
 * and club versions differ only in the step that stores the result. EndMatch runs that step after
 * switching to the GameResult state, then runs frames until a popup is open.
 */
#include "samples/ending/EndStage.h"

#include "app/global/LiveBattle.h"
#include "core/ui/UIManager.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"
#include "samples/pairing/SampleMatch.h"

namespace {

// `set` puts the result in its place.
void EndMatch(const std::function<void()>& set) {
  Stage::EnterMatch({.mySide = HomeAway::Home});
  Stage::RunToNextTurn();
  Onlooker::Attend()->excuses = true;
  InGame().SetState(InGameController::State::GameResult);
  set();
  LiveBattle::Current().battleExistOpponent = true;
  Stage::RunUntil("the end screen", [] { return UIManager::Instance()->GetPopupCount() > 0; });
}

}  // namespace

void Stage::EndLeagueMatch(const ZezBattle::GameEndResult& result) {
  EndMatch([&] {
    SetSampleResult(result);
    Game().m_data.IsAllLose = result.IsAllLose;
  });
}

void Stage::EndClubMatch(const ZezClubBattle::GameEndResult& result) {
  EndMatch([&] { SetSampleResult(result); });
}
