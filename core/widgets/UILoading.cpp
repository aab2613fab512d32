/*
 * Shows loading progress, with 1 as the whole; the written number is cut, not rounded, and stops
 * at 100, so 0.999 reads 99%.
 */
#include "core/widgets/UILoading.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"

SCREEN(UILoading, Screen, WIDGETS(uiGauge) OPTIONAL(percentUI))

void UILoading::LoadingPercent(float percent) {
  object->Show();
  uiGauge->SetValue(percent);
  if (percentUI) percentUI->Get<Label>()->text = Format("{0}%", Trunc(std::min(percent, 1.0f) * 100));
}
