/*
 * Passes one share to the gauge and to a text, which may be a sprite number or a label.
 */
#include "core/widgets/numbers/UILoading.h"

#include "core/widgets/numbers/NumberUI.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"

SCREEN(UILoading, Screen, WIDGETS(uiGauge) OPTIONAL(percentUI))

void UILoading::LoadingPercent(float percent) {
  object->Show();
  uiGauge->SetValue(percent);
  if (!percentUI) return;
  // Only the text is capped: 1.2 reads 100%, while the gauge gets 1.2.
  std::string text = Format("{0}%", Trunc(std::min(percent, 1.0f) * 100));
  if (Ref<NumberUI> number = percentUI->Get<NumberUI>()) return number->SetView(text);
  percentUI->Get<Label>()->text = text;
}
