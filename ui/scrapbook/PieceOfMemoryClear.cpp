/*
 * Plays the clear or the failed animation on its one animator, as the caller's flag says.
 */
#include "ui/scrapbook/PieceOfMemoryClear.h"

#include "core/ui/Open.h"
#include "engine/world/Animator.h"

SCREEN(PieceOfMemoryClear, Screen, WIDGETS(resultAni))
SCREEN_PATH(PieceOfMemoryClear, "UI/Prefabs/scrapbook/MemoryInGameResult")

void PieceOfMemoryClear::SetResult(bool isWin) {
  resultAni->Play(isWin ? "StageResultClearAni" : "StageResultFailedAni");
}
