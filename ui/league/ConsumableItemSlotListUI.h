// The slots of the match items, with the countdown of their sale. It fetches the sales anew when one begins or ends.
#pragma once

#include <vector>

#include "app/lobby/LobbyController.h"
#include "engine/scene/Screen.h"

class ConsumableItemSlotUI;
class Label;

namespace ZezGame {
struct ConsumableItemSaleInfoGetRes;
}

class ConsumableItemSlotListUI : public Screen {
 public:
  void Setting();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { Setting(); }

  void RequestConsumableItemSaleInfo();
  void RcvSaleInfo(Ref<ZezGame::ConsumableItemSaleInfoGetRes> answer);

  std::vector<Ref<ConsumableItemSlotUI>> slotUI;
  Ref<SceneObject> EventTimeObject;
  Ref<Label> EventTime;
  LobbyController::Page page = LobbyController::Page::Crestmark;  // On any other the countdown is the bare time.
  Running untilChange;
};
