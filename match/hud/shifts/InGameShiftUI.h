// The row of formations from which the fielding user picks between pitches. Each new batter meets the standard one.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;
class Sprite;

class InGameShiftIconUI : public Screen {
 public:
  void Setting(int id, Action<int> onChosen);
  void Select(bool isSelected);

 private:
  void Fill(Layout& layout) override;
  void OnClickShift() { callback(shiftBasicId); }

  Ref<Label> formationName;
  Ref<Sprite> On, Off;
  int shiftBasicId = 0;
  Action<int> callback;
};

class InGameShiftUI : public Screen {
 public:
  void Show(bool show);  // Never to the batting side, nor in an opening mission.
  void Setting();

  // In a real-time match the first only asks, and the server's relay calls the second on both phones.
  void SendChangeFormation(int id);
  void ChangeFormation(int id);

 private:
  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }

  std::vector<Ref<InGameShiftIconUI>> shiftList;
};
