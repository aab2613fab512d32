/*
 * Shows a stat as a bar by sizing a mask to the unfilled share, with an image chosen by the value
 * itself.
 */
#include "ui/cards/StatBarUI.h"

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"

namespace {

constexpr float LooksFullAbove = 0.95f;

const char* GaugeOfStat(int value) {
  if (value >= 150) return "Stat04";
  if (value >= 130) return "Stat03";
  return value >= 100 ? "Stat02" : "Stat01";
}

}  // namespace

SCREEN(StatBarUI, Screen,
  WIDGETS(sp_Gauge, sp_GaugeMask)
  OPTIONAL(lb_StatValue, lb_StatName))

void StatBarUI::SetValue(int value, int max) {
  // A max of zero or less counts as full, which also avoids dividing by zero.
  const float rate = max > 0 ? Clamp01(static_cast<float>(value) / static_cast<float>(max)) : 1;
  if (lb_StatValue) lb_StatValue->text = ToText(value);
  sp_GaugeMask->SetEnabled(rate <= LooksFullAbove);
  // For 90 of 120 on a gauge 200 wide, the mask is 50.
  sp_GaugeMask->size.x = static_cast<float>(Trunc((1 - rate) * sp_Gauge->size.x));
  sp_Gauge->image = GaugeOfStat(value);
}

void StatBarUI::SetStatName(std::string name) {
  if (lb_StatName) lb_StatName->text = std::move(name);
}
