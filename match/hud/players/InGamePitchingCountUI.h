// Over the head of the user's pitcher: how few pitches he has left, if somebody can take over.
#pragma once

#include "match/hud/FieldTag.h"

class Label;

class InGamePitchingCountUI : public FieldTag {
 public:
  static constexpr int PITCHINGNOTICE = 3;

  void Show(bool flag);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> count;
};
