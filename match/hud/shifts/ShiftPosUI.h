// One of the user's formations, as the lobby's lists show it.
#pragma once

#include "engine/scene/Screen.h"

class Label;

class ShiftPosUI : public Screen {
 public:
  void Setting(int id, Action<int> onChosen = {});

 private:
  void Fill(Layout& layout) override;
  void OnClickShift();

  Ref<Label> formationName;
  int shiftBasicId = 0;
  Action<int> callback;
};
