// The seconds in which a pitch must be chosen.
#pragma once

#include "match/control/InGameMember.h"

class Animator;
class AudioSource;
class Label;

class PitcherCountdown : public InGameMember {
 public:
  void Init() override { Hide(); }
  void Show();
  void Hide() { object->Hide(); }
  void LoopSoundOff();

 private:
  void Fill(Layout& layout) override;
  void OnHide() override { LoopSoundOff(); }

  Sequence Timer();
  void AnimationEnd();

  Ref<Animator> anim;  // Its state "Countdown" is the time limit.
  Ref<Label> timerLabel;
  Ref<AudioSource> source;
};
