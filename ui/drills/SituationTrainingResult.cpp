/*
 * Plays one of two animations, by whether the drill was won, and keeps no result of its own.
 */
#include "ui/drills/SituationTrainingResult.h"

#include "core/ui/Open.h"
#include "engine/world/Animator.h"

SCREEN(SituationTrainingResult, Screen, WIDGETS(resultAni))
SCREEN_PATH(SituationTrainingResult, "UI/Prefabs/drills/SituationResult")

void SituationTrainingResult::SetResult(bool isWin) {
  resultAni->Play(isWin ? "SituationResult_Success" : "SituationResult_Fail");
}
