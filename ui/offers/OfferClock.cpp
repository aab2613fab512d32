/*
 * Shows a running countdown or a fixed text in the same label, so Say and Hide stop the sequence
 * first, or it would write over them.
 */
#include "ui/offers/OfferClock.h"

#include "core/common/Countdowns.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageType.h"

SCREEN(OfferClock, Screen, WIDGETS(lb_Time, tp_Time))

void OfferClock::CountDown(const Ref<RemainTime>& left, SysMessageType wording) {
  if (!left) return Hide();
  object->Show();
  // Say may have hidden this part earlier.
  tp_Time->object->Show();
  Restart(timeSequence, Common::Co_RemainTime(lb_Time, left, tp_Time, wording));
}

void OfferClock::Say(std::string text) {
  timeSequence.Stop();
  object->Show();
  tp_Time->object->Hide();
  lb_Time->text = std::move(text);
}

void OfferClock::Hide() {
  timeSequence.Stop();
  object->Hide();
}
