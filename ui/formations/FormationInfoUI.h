// A panel that explains one formation, with the button for what can be done with it.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class ShiftPosUI;

class FormationInfoUI : public Screen {
 public:
  // In use already, to come in its place, or for an empty slot.
  ENUM_IN_CLASS(E_UITYPE, int32_t, LEFT, RIGHT, CENTER)

  void SetInfo(int shiftBasicID, E_UITYPE type, Action<> callback);
  // Without an action there is no close button.
  void SetCloseBtn(Action<> callback);

 private:
  void Fill(Layout& layout) override;

  void ActionClk() { clkCall(); }
  void CloseClk() { closeCall(); }

  Ref<SceneObject> btn_Close, btn_Use, btn_Using, btn_Change;
  Ref<Label> lb_Name, lb_Desc;
  Ref<ShiftPosUI> shiftPosUI;

  Action<> clkCall, closeCall;
  int currentFormation = -1;
};
