// Sells the check-ins that the second truck still waits for.
#pragma once

#include "engine/scene/Screen.h"

class CurrencyDcUI;

namespace ZezGame {
struct AttendanceBoxesSlotOpenRes;
}

class AttendanceCoreBuyPopupUI : public Screen {
 public:
  // `rewardExist`: there are boxes on it already.
  void Setting(bool rewardExist);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void ShowPrice();
  void OnClickBuy();
  void RcvBuy(Ref<ZezGame::AttendanceBoxesSlotOpenRes> answer);

  Ref<CurrencyDcUI> btnBuy;
  Ref<SceneObject> truck, slot;
};
