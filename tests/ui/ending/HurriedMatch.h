// A real-time match that is only played for what follows it.
#pragma once

#include "app/scenes/ControllerManager.h"
#include "app/scenes/LoadingManager.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"

inline bool HasEntered(GameState scene) {
  return ControllerManager::Instance()->currentState == scene && !LoadingManager::Instance()->IsLoading();
}

// The one that is about to begin, until it is over. The winner is given five runs, and each half ends with its first
// pop-up.
inline void HurryThroughMatch(bool isWon) {
  Onlooker::Attend()->excuses = true;
  const Ref<InGameController> before = InGameController::Instance();
  Stage::RunUntil("a match", [&] {
    const Ref<InGameController> match = InGameController::Instance();
    return match && match != before && HasEntered(GameState::InGame);
  });
  const auto isOver = [] { return InGame().m_state == InGameController::State::GameResult; };
  for (Stage::RunToNextTurn(); !isOver(); Stage::RunToNextTurn()) {
    PlayData& match = Game().m_data;
    match.m_outCount = 2;
    match.m_score[match.m_rotationCount] = Game().IsMyAttack() == isWon ? 5 : 0;
    Stage::BatBall(105, 62, 26);
  }
}
