// Lets a held button step, ever faster. Its own click does nothing more:
//
//   <button name="btn_Plus" style="…"><with is="StepWhileHeld" step="AddClover"/></button>
#pragma once

#include "engine/scene/App.h"
#include "engine/scene/Screen.h"

struct Gesture;

class StepWhileHeld : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnHide() override { LetGo(); }

  void Press(const Gesture& gesture);
  void LetGo();
  Sequence Co_Step();

  // With two fingers on two such buttons, the first holds.
  static inline PerApp<Ref<StepWhileHeld>> held;

  Action<> step;
  Running stepping;
};
