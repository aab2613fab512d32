// The shop of one match item: what it does, how many the player has, and its goods. It closes when its offers change:
// with a sale's start or end, and with the end of the item's unlimited time.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class ConsumableItemGoodsUI;
class Grid;
class Label;
class Texture;
struct UserConsumableItemSlot;

class ConsumableItemBuyPopupUI : public Screen {
 public:
  void Setting(Ref<UserConsumableItemSlot> slot);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void SetItemEffectLabel();
  void ShowOffers();
  void Close();

  Ref<Label> Title, itemInfo, itemDesc, TotalCount, UnlimitedTime, eventRemainTime;
  Ref<Texture> ItemTexture;
  Ref<Grid> itemEffectGrid;
  std::vector<Ref<Label>> itemEffect;
  std::vector<Ref<ConsumableItemGoodsUI>> goodsUI;
  Ref<SceneObject> eventBadge, UnlimitedMaskObject, UnlimitedInfoObject, ItemNumInfoObject;

  Ref<UserConsumableItemSlot> data;
  Running untilChange, unlimitedTime;
};
