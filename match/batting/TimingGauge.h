// Shows after a swing how early or late it was.
#pragma once

#include <array>

#include "match/control/InGameMember.h"

class TimingGauge : public InGameMember {
 public:
  // Where the cursor stands for a swing's timing. Each band has a scale of its own.
  static int CursorX(int timing);

  void Init() override { Hide(); }
  void Show();
  void Hide() { object->Hide(); }

 private:
  void Fill(Layout& layout) override;

  Sequence ShowTimingGaugeSequence();

  Ref<SceneObject> cursorObj;
  std::array<Ref<SceneObject>, 5> effects;  // Of the bands, from far too early to far too late.
  std::array<Ref<SceneObject>, 2> words;    // "Early" and "Late", for a contact that better timing would have improved.
};
