#include "ui/cards/CardShow.h"

#include "engine/scene/Clock.h"
#include "engine/widgets/TouchArea.h"
#include "engine/world/Animator.h"

namespace {

constexpr float ShowSkipsTo = 0.9f;
// The second of two quick taps would close what the first has brought.
constexpr float SecondsToLook = 0.5f;

}  // namespace

void CardShow::Fill(Layout& layout) {
  Screen::Fill(layout);
  WIDGETS(animator, btn_Close)
  SETTINGS(skipsBefore, endsWithATap)
  EVENTS(BackSkipClk)
}

void CardShow::BackSkipClk() {
  const TimeSpan now = Clock::Current().realTime;
  const bool hasLooked = (now - skippedAt).TotalSeconds() > SecondsToLook;
  if (endsWithATap && btn_Close->IsShown() && hasLooked) return TouchArea::Of(btn_Close)->Tap();
  const bool hasBegun = !animator->StateName().empty();
  if (!hasBegun || animator->NormalizedTime() >= skipsBefore) return;
  skippedAt = now;
  Animate(ShowSkipsTo);
  DoSkipped();
}

bool CardShow::OnBackKey() {
  if (btn_Close->IsShown()) object->Destroy();
  return true;
}
