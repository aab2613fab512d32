// The black veil over everything. It moves in real time, whatever the time scale.
#pragma once

#include "core/Singleton.h"
#include "engine/scene/Held.h"

class Widget;

class ScreenFadeManager : public ComponentSingleton<ScreenFadeManager> {
 public:
  // Fades out and runs the first action; stays black until stopWaitingForFadeIn is set (without a first action, not at
  // all); fades in and runs the second. A fade that was running ends, and its actions never run.
  Running SetFadeOutAndIn(Action<> afterFadeOut, Action<> afterFadeIn, float fadeOutTime = 0.5f,
                          float fadeInTime = 0.5f);
  // An exclusive one also ends a running fade out and in.
  Running SetFadeOut(float time, bool bExclusive, float targetAlpha = 1);
  Running SetFadeIn(float time, bool bExclusive);
  void StopSequence(bool bMain, bool bSub);
  // Replaces the second action of the running fade.
  void SetAfterFadeInCallback(Action<> action) { afterFadeInCallback = std::move(action); }

  bool IsFadeEnd() const;

  bool stopWaitingForFadeIn = false;
  Ref<Widget> fadeImage;

 private:
  void Fill(Layout& layout) override;
  void Initialize() override;
  // As a touch: a pause that ended now would let the old match play on with the next one's score.
  bool OnBackKey() override { return !IsFadeEnd(); }

  Sequence DoFade(float fadeOutTime, float fadeInTime);
  Sequence DoFadeOut(float time, float targetAlpha);
  Sequence DoFadeIn(float time);

  Running mainRoutine, subRoutine;
  Held<> afterFadeOutCallback{this}, afterFadeInCallback{this};
};
