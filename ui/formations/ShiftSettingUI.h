// The formations that the player has at hand, by slot. The first slot keeps the standard one.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Label;
class ShiftPosUI;

// One slot.
class ShiftItemUI : public Screen {
 public:
  void Init(Action<> callback) { itemClk = std::move(callback); }
  void Set(int shiftBasicID);
  void SetEmpty();

 private:
  void Fill(Layout& layout) override;

  void ShiftItemClk() { itemClk(); }

  Ref<Label> lb_Explane, lb_Name;
  Ref<SceneObject> pluseBtn;
  Ref<ShiftPosUI> shiftPosUI;
  Action<> itemClk;
  int currentFormation = -1;
};

class ShiftSettingUI : public Screen {
 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
  void UpdateShiftUI(int slot);
  void ShiftItemClk(int slot);

  std::vector<Ref<ShiftItemUI>> equipShift;
};
