#include "match/pitch/PitcherCountdown.h"

#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/control/InGameController.h"

SCREEN(PitcherCountdown, InGameMember, WIDGETS(anim, timerLabel) EVENTS(AnimationEnd))

void PitcherCountdown::Show() {
  object->Reshow();
  anim->Play("Countdown");
  source = AudioManager::Instance()->PlayLoop("Sound/FX/07_effect_timer");
  Start(Timer());
}

void PitcherCountdown::LoopSoundOff() {
  if (source) AudioManager::Instance()->StopNDestroyLoop(std::exchange(source, nullptr));
}

Sequence PitcherCountdown::Timer() {
  constexpr int FirstNumber = 3;
  for (int number = FirstNumber; number >= 0; --number) {
    timerLabel->text = ToText(number);
    co_await Seconds(1);
  }
  // Hiding it first would swallow the animation's event.
  co_await While([this] { return !anim->HasEnded(); });
  Hide();
}

void PitcherCountdown::AnimationEnd() {
  LoopSoundOff();
  Game().IsUserAutoPlay = InGame().UserAutoClk;
  Events().countdownOver();
  if (!Game().IsUserAutoPlay) InGame().SetMissBall();
}
