// The base of the cards of a ModeScrollIPageUI. A locked one shows a lock, which sways while the row moves.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Animator;
class UIColorChanger;

class ModeScrollItem : public Screen {
 public:
  void Setting(bool locked);
  void SetColor(float light);  // From 0, black, to 1. Nearly 1 counts as 1.
  void SetEff(bool shown);

  Ref<SceneObject> Root;  // What is scaled.
  Ref<UIColorChanger> infoColor;
  bool isLock = false;

 protected:
  void Fill(Layout& layout) override;
  void OnShow() override { WatchLock(); }

  // All optional.
  std::vector<Ref<SceneObject>> ActiveEff;  // For the selected card. The screen shows them; the row only hides them.
  Ref<SceneObject> lockObject, lockIcon;
  Ref<Animator> lockAni;  // With the states "Shake" and "Move", and the parameters "bRight" and "move".

 private:
  void WatchLock();
  Sequence LockWatch();
  void SetMove(float distance, bool bRight);
  Sequence Sway();

  bool setFlag = false;
  bool swaying = false;
  float targetMove = 0;
};
