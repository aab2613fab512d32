// How long an offer still lasts, with a clock before it. Its style is OfferClock.
#pragma once

#include <string>

#include "engine/scene/Screen.h"

class Label;
class RemainTime;
class TextWidthPosition;
enum class SysMessageType : int32_t;

class OfferClock : public Screen {
 public:
  // Hides itself for an offer without an end.
  void CountDown(const Ref<RemainTime>& left, SysMessageType wording);
  // A text in place of the time, without the clock.
  void Say(std::string text);
  void Hide();

 private:
  void Fill(Layout& layout) override;

  Ref<Label> lb_Time;
  Ref<TextWidthPosition> tp_Time;
  Running timeSequence;
};
