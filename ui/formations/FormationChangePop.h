// The choice of a formation for a slot: the one that it holds, and beside it the others or one of them in detail.
#pragma once

#include "engine/scene/Screen.h"

class FormationInfoUI;
class FormationListUI;
class WidgetTable;

namespace ZezGame {
struct EquipShiftReq;
struct EquipShiftRes;
}  // namespace ZezGame

class FormationChangePop : public Screen {
 public:
  // For an empty slot, 0.
  void Set(int slot, int shiftBasicID);

 private:
  void Fill(Layout& layout) override;

  void ShiftItemClk(int shiftBasicID);
  void UsingClk();
  void ChangeClk();
  void ReturnToListUI();
  void ClosePop();
  void ShowList();
  void RcvEquipShift(Ref<ZezGame::EquipShiftReq> request, Ref<ZezGame::EquipShiftRes> answer);

  Ref<WidgetTable> places;  // What is alone stands in the middle.
  Ref<SceneObject> leftPlace;
  Ref<FormationInfoUI> leftInfo, rightInfo;
  Ref<FormationListUI> rightList;

  int currentSlot = -1, selectedShiftBasicID = -1;
};
