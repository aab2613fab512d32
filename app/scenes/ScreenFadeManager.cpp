#include "app/scenes/ScreenFadeManager.h"

#include "engine/base/Numbers.h"
#include "engine/widgets/Widget.h"

namespace {

constexpr float StepSeconds = 0.05f;
constexpr float FirstAlpha = 0.01f;

// The waits between a fade's steps. Each ends with a frame, a little late, and the next makes up for it, so that a fade
// takes its time at any frame rate. After a long frame it goes on from there, and does not hurry.
class Pace {
 public:
  Wait Next() {
    constexpr TimeSpan Leeway{2 * TimeSpan::TicksPerMillisecond};  // Regular frames come that early, or that late.
    const TimeSpan step = Clock::Span(StepSeconds), now = Clock::Current().realTime;
    due = (now < due + step ? due : now) + step;
    return RealSeconds(float((due - Leeway - now).TotalSeconds()));
  }

 private:
  TimeSpan due = Clock::Current().realTime;
};

}  // namespace

SCREEN(ScreenFadeManager, IComponentSingleton, WIDGETS(fadeImage))

void ScreenFadeManager::Initialize() {
  fadeImage->object->Hide();
  fadeImage->color = Color::Clear;
  HearBackKey(BackKeyLevel::Barrier);
}

Running ScreenFadeManager::SetFadeOutAndIn(Action<> afterFadeOut, Action<> afterFadeIn, float fadeOutTime,
                                           float fadeInTime) {
  afterFadeOutCallback = std::move(afterFadeOut);
  afterFadeInCallback = std::move(afterFadeIn);
  object->Show();
  StopSequence(true, true);
  Restart(mainRoutine, DoFade(fadeOutTime, fadeInTime));
  return mainRoutine;
}

Running ScreenFadeManager::SetFadeOut(float time, bool bExclusive, float targetAlpha) {
  StopSequence(bExclusive, true);
  fadeImage->color = Color::Black.WithAlpha(FirstAlpha);
  Restart(subRoutine, DoFadeOut(time, targetAlpha));
  return subRoutine;
}

Running ScreenFadeManager::SetFadeIn(float time, bool bExclusive) {
  StopSequence(bExclusive, true);
  Restart(subRoutine, DoFadeIn(time));
  return subRoutine;
}

void ScreenFadeManager::StopSequence(bool bMain, bool bSub) {
  if (bMain) mainRoutine.Stop();
  if (bSub) subRoutine.Stop();
  fadeImage->object->Hide();
}

bool ScreenFadeManager::IsFadeEnd() const { return !fadeImage->object->IsActive(); }

Sequence ScreenFadeManager::DoFade(float fadeOutTime, float fadeInTime) {
  stopWaitingForFadeIn = false;
  co_await SetFadeOut(fadeOutTime, false);
  Pending<> afterFadeOut = afterFadeOutCallback.Take();
  // One that fails would never release the hold.
  if (!afterFadeOut || !Guard(afterFadeOut)) stopWaitingForFadeIn = true;
  while (!stopWaitingForFadeIn) co_await RealSeconds(StepSeconds);

  co_await SetFadeIn(fadeInTime, false);
  afterFadeInCallback.Take()();
}

Sequence ScreenFadeManager::DoFadeOut(float time, float targetAlpha) {
  fadeImage->object->Show();
  float& alpha = fadeImage->color.a;
  if (time <= 0) alpha = targetAlpha;
  Pace pace;
  while (alpha < targetAlpha) {
    alpha = Clamp(alpha + targetAlpha / time * StepSeconds, 0.0f, targetAlpha);
    co_await pace.Next();
  }
}

Sequence ScreenFadeManager::DoFadeIn(float time) {
  fadeImage->object->Show();
  float& alpha = fadeImage->color.a;
  if (time <= 0) alpha = 0;
  Pace pace;
  while (alpha > 0) {
    alpha = Clamp01(alpha - 1 / time * StepSeconds);
    co_await pace.Next();
  }
  fadeImage->object->Hide();
}
