// Moves a bar to a value at an even pace, in game time. Hiding the bar ends that.
//
//   ProgressAnimation::Go(bar, 0.8f, 0.6f, {lb_Percent, &ProgressLabel::OnProgressValueToPercentage});
#pragma once

#include "core/BaseContainer.h"

class MultyLineProgressBar;
class ProgressBar;

template <class Bar>
class BarAnimation : public BaseContainer {
 public:
  // The listener hears the bar's value at every step. Gives the time; 0, doing nothing, for a bar that is not shown.
  static float Go(const Ref<Bar>& bar, float value, float time, Action<float> func = {});
  static float Go(const Ref<Bar>& bar, float start, float target, float duration, Action<float> func = {});
  static void Stop(const Ref<Bar>& bar);

 private:
  void Release() override { onValueChanged = {}; }

  Sequence Move(Ref<Bar> bar, float target, float time);

  Action<float> onValueChanged;
  Running sequence;
};

using ProgressAnimation = BarAnimation<ProgressBar>;
using MultyLineProgressAnimation = BarAnimation<MultyLineProgressBar>;
