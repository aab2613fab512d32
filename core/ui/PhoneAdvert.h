// The stand-in phone's advert: a sponsor fills the screen for a moment, and goes by itself.
#pragma once

#include <vector>

#include "engine/base/Time.h"
#include "engine/scene/Screen.h"

class Label;
class ProgressBar;

class PhoneAdvert : public Screen {
 public:
  // From now on this App's adverts take their time, and are seen. Until then they are over at once.
  static void Play();
  static void Show(TimeSpan length);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override { HearBackKey(BackKeyLevel::Dialog); }
  bool OnBackKey() override { return true; }
  Sequence Co_CountDown(float seconds);

  std::vector<Ref<SceneObject>> sponsors;  // They take turns.
  Ref<ProgressBar> elapsed;
  Ref<Label> lb_Seconds;
};
