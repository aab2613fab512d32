/*
 * Shows or hides the sign, and replays its slide only when the visibility really changes.
 */
#include "app/scenes/LoadingDisconnect.h"

#include "engine/widgets/Tweens.h"

SCREEN(LoadingDisconnect, Screen, WIDGETS(tweenPosition))

void LoadingDisconnect::Disconnect(bool show) {
  if (object->IsActive() == show) return;
  object->SetActive(show);
  if (show) {
    tweenPosition->Replay();
  } else {
    tweenPosition->Stop();
  }
}
