/*
 * Lets one tap skip a running show towards its end, and the back key close it once the close
 * button is shown.
 */
#include "ui/cards/CardShow.h"

#include "engine/world/Animator.h"

namespace {

constexpr float ShowSkipsTo = 0.9f;

}  // namespace

void CardShow::Fill(Layout& layout) {
  Screen::Fill(layout);
  WIDGETS(animator, btn_Close)
  SETTINGS(skipsBefore)
  EVENTS(BackSkipClk)
}

void CardShow::BackSkipClk() {
  const bool hasBegun = !animator->StateName().empty();
  // By default, a skip to 0.9 is past 0.5, so a second tap does nothing.
  if (!hasBegun || animator->NormalizedTime() >= skipsBefore) return;
  Animate(ShowSkipsTo);
  DoSkipped();
}

bool CardShow::OnBackKey() {
  if (btn_Close->IsShown()) object->Destroy();
  return true;
}
