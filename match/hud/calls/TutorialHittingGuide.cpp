/*
 * Swaps two hint objects so that exactly one is active.
 */
#include "match/hud/calls/TutorialHittingGuide.h"

SCREEN(TutorialHittingGuide, Screen, WIDGETS(holdObj, releaseObj))

void TutorialHittingGuide::SetHitting(bool hit) {
  holdObj->SetActive(!hit);
  releaseObj->SetActive(hit);
}
