/*
 * Lets the player choose how many clovers to spend. The slider, the steps up and down, and the Min
 * and Max buttons lead to Use, which clamps the number, stores it in useCloverNum and redraws the
 * rest from it. SetChance swaps the chance and begins again from 0.
 */
#include "ui/growth/CloverSelector.h"

#include <algorithm>

#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Slider.h"
#include "engine/widgets/Tween.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"

SCREEN(CloverSelector, Screen,
  WIDGETS(barSlider, lb_Rate, lb_CloverNum, maxTween, maxRateObj, btn_Min, btn_Max)
  EVENTS(AddClover, MinusClover, MinClk, MaxClk))

void CloverSelector::OnCreate() {
  barSlider->changed.Add({this, [this](float share) { Use(chance.CloversAt(share)); }});
  TouchArea::Of(barSlider->object)->pressed.Add({this, [](const Gesture&) {
                                                   AudioManager::Instance()->PlayUIConfirmClk();
                                                 }});
}

void CloverSelector::SetChance(CloverChance newChance) {
  chance = newChance;
  Use(0);
}

int CloverSelector::MostClovers() const {
  // A chance that can use 10 with 4 in the wallet gives 4.
  return std::min(chance.MostClovers(), UserData::Instance()->money->GetClover());
}

void CloverSelector::Use(int clovers) {
  useCloverNum = std::clamp(clovers, 0, MostClovers());
  // The slider is moved to the share of the clamped whole number, so it springs back when dragged
  // beyond what the wallet holds. It is set quietly because its changed event itself calls Use.
  barSlider->SetValueQuietly(chance.ShareOf(useCloverNum));
  lb_Rate->text = Format("{0:F1}%", chance.With(useCloverNum));
  lb_CloverNum->text = ToText(useCloverNum);
  maxTween->Replay();
  // Measured by what the chance can use, not by the wallet: 4 clovers out of a usable 10 do not
  // count as the most. A chance that takes none is at its most with 0.
  const bool isMost = useCloverNum == chance.MostClovers();
  maxRateObj->SetActive(isMost);
  btn_Max->interactable = !isMost;
  btn_Min->interactable = useCloverNum > 0;
}

void CloverSelector::AddClover() {
  if (useCloverNum < MostClovers()) Use(useCloverNum + 1);
}

// At 0 this asks for -1, which Use clamps back to 0.
void CloverSelector::MinusClover() { Use(useCloverNum - 1); }

void CloverSelector::MinClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Use(0);
}

void CloverSelector::MaxClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Use(MostClovers());
}
