/*
 * Begin draws the start value and hands a Count to StartCount, which keeps one counter for each
 * widget and starts Run. Run moves the current value towards the target frame by frame and draws
 * it through the count's own action, so labels and sprite numbers share one loop. Progress lives
 * in the Count and not in the sequence, which lets OnShow start Run again where it left off.
 */
#include "core/widgets/numbers/NumberCounter.h"

#include "core/settings/LanguageSettings.h"
#include "core/widgets/numbers/NumberUI.h"
#include "core/widgets/numbers/UINumber.h"
#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Label.h"

namespace {

// Grouped as the game's language writes numbers.
Action<double> WriterOf(const Ref<Label>& label, std::string form) {
  return {label, [label, form](double value) { label->text = Format(LanguageSettings::Numbers(), form, value); }};
}

// Both sprite numbers take a whole number, so the fraction is dropped before drawing.
template <class Number>
Action<double> DrawerOf(const Ref<Number>& number) {
  return {number, [number](double value) { number->SetView(Trunc(value)); }};
}

}  // namespace

Ref<NumberCounter> NumberCounter::Begin(const Ref<Label>& label, double prevValue, double nextValue, float time,
                                        std::string form, float delay, Action<> countCallback) {
  const Action<double> write = WriterOf(label, std::move(form));
  write(prevValue);
  return StartCount(label->object, {prevValue, nextValue, time, delay, write, countCallback});
}

Ref<NumberCounter> NumberCounter::Begin(const Ref<NumberUI>& number, double prevValue, double nextValue, float time,
                                        std::string form, float delay, Action<> countCallback) {
  number->SetFormat(std::move(form));
  number->SetView(ToText(prevValue));
  return StartCount(number->object, {prevValue, nextValue, time, delay, DrawerOf(number), countCallback});
}

Ref<NumberCounter> NumberCounter::Begin(const Ref<UINumber>& number, int prevValue, int nextValue, float time,
                                        float delay, Action<> countCallback) {
  number->SetView(prevValue);
  double from = prevValue, to = nextValue;
  return StartCount(number->object, {from, to, time, delay, DrawerOf(number), countCallback});
}

Ref<NumberCounter> NumberCounter::StopCount(const Ref<Label>& label) {
  label->text.clear();
  // This counts from 0 to 0, so Run skips its loop and only writes the final value. The time
  // merely has to be above 0, or StartCount would return before starting Run.
  return StartCount(label->object, {.time = 1, .show = WriterOf(label, "{0:F0}")});
}

Ref<NumberCounter> NumberCounter::StartCount(const Ref<SceneObject>& widget, Count wanted) {
  Ref<NumberCounter> counter = widget->GetOrAdd<NumberCounter>();
  // The old sequence must end first, even when the new time is 0, or it would go on drawing over
  // the start value.
  counter->sequence.Stop();
  counter->counting = wanted.time > 0;
  if (!counter->counting) return counter;
  // The speed has no sign, as Run finds the direction itself. From 100 to 250 in 0.5 seconds is
  // 300 a second.
  counter->speed = static_cast<float>(std::fabs(wanted.target - wanted.current) / wanted.time);
  counter->count = std::move(wanted);
  counter->Restart(counter->sequence, counter->Run());
  return counter;
}

void NumberCounter::OnShow() {
  if (counting) Restart(sequence, Run());
}

Sequence NumberCounter::Run() {
  while (count.delay > 0) {
    co_await NextFrame();
    // The wait is taken off the stored delay, so a widget hidden halfway waits only for the rest.
    count.delay -= Clock::Current().delta;
  }
  while (count.current != count.target) {
    double before = count.current, step = speed * Clock::Current().delta;
    // The target is clamped to one step around the current value, which works up and down and
    // lands on it exactly. At 95 with a step of 10, a target of 100 lies within 85 to 105 and is
    // taken, so the loop's exact comparison can end.
    count.current = Clamp(count.target, before - step, before + step);
    count.show(count.current);
    // From 3.9 to 4.1 this calls back, from 4.1 to 4.8 it doesn't. A step over several whole
    // numbers makes one call.
    if (Trunc64(count.current) != Trunc64(before)) count.callback();
    co_await NextFrame();
  }
  counting = false;
  count.show(count.target);
}
