// Explains a thing of the inventory, and offers what can be done with it.
#pragma once

#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "ui/inventory/InventoryData.h"

class Label;
class StarGradeUI;
class Texture;

class ItemInfoPop : public Screen {
 public:
  // `call` runs on OK, before the popup closes.
  void SetItemPopup(const InventoryData& invenItem, const Action<>& call = {});

 private:
  void Fill(Layout& layout) override;

  void OnClickOk();

  Ref<Label> lb_Title, lb_Count, lb_Info1, lb_Info2, lb_Btn;
  Ref<Texture> tx_Icon;
  Ref<StarGradeUI> starUI;
  Held<> okCall{this};
};
