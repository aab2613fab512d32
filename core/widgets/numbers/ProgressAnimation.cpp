/*
 * Go stores the listener on an animation kept on the bar's object and starts Move, which replaces
 * a move still under way. The same code serves both kinds of bar, and for one with laps the value
 * spans all of them.
 */
#include "core/widgets/numbers/ProgressAnimation.h"

#include "core/widgets/numbers/MultyLineProgressBar.h"
#include "engine/scene/Clock.h"

template <class Bar>
float BarAnimation<Bar>::Go(const Ref<Bar>& bar, float value, float time, Action<float> func) {
  if (!bar->object->IsShown()) return 0;
  Ref<BarAnimation> animation = bar->object->template GetOrAdd<BarAnimation>();
  animation->onValueChanged = std::move(func);
  animation->Restart(animation->sequence, animation->Move(bar, value, time));
  return time;
}

template <class Bar>
float BarAnimation<Bar>::Go(const Ref<Bar>& bar, float start, float target, float duration, Action<float> func) {
  // A hidden bar must not jump to the start, since the call below won't move it.
  if (bar->object->IsShown()) bar->SetValue(start);
  return Go(bar, target, duration, std::move(func));
}

template <class Bar>
void BarAnimation<Bar>::Stop(const Ref<Bar>& bar) {
  if (Ref<BarAnimation> animation = bar->object->template Get<BarAnimation>()) animation->sequence.Stop();
}

// It keeps its own count: a bar that clamps or rounds its value might never reach the target.
template <class Bar>
Sequence BarAnimation<Bar>::Move(Ref<Bar> bar, float target, float time) {
  float value = bar->Value();
  const float way = target - value;
  onValueChanged(value);
  // The product stays positive until the value reaches or passes the target, whichever way it
  // goes. A time of 0 skips the loop, and with it the division.
  while (time > 0 && (target - value) * way > 0) {
    value += way / time * Clock::Current().delta;
    bar->SetValue(value);
    onValueChanged(bar->Value());
    co_await NextFrame();
  }
  // Steps seldom hit the target exactly, so it is set here.
  bar->SetValue(target);
  onValueChanged(bar->Value());
}

// The templates are defined in this file, so a further kind of bar needs its own line here.
template class BarAnimation<ProgressBar>;
template class BarAnimation<MultyLineProgressBar>;
