/*
 * When shown, it moves to the arrival point of the current pitch and paints its rings by the grade
 * of the release.
 */
#include "match/pitch/BallPointZoom.h"

#include "engine/world/MeshRenderer.h"
#include "match/Match.h"
#include "match/control/InGameController.h"

SCREEN(BallPointZoom, InGameMember, WIDGETS(renderers) SETTINGS(plainColor, perfectColor, criticalColor))

void BallPointZoom::OnShow() {
  // Without a controller there is no pitch to read, and the last place and colours stay.
  if (!InGameController::Instance()) return;
  const CurrentPitch& pitch = ThePitch();
  object->position = pitch.pitchingArrive.arrivePos;
  const Color ofWellThrown = pitch.PitchTiming == PitchingTiming::Perfect ? perfectColor : criticalColor;
  for (const Ref<MeshRenderer>& ring : renderers)
    ring->SetColor("_Color", pitch.IsWellThrown() ? ofWellThrown : plainColor);
}
