// One match item, with its count or its unlimited time. A tap opens its shop. Its style is ConsumableSlot.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class Texture;
struct UserConsumableItemSlot;

class ConsumableItemSlotUI : public Screen {
 public:
  void Setting(Ref<UserConsumableItemSlot> slot);

  int Slot = 0;  // The number of the one that it is for.

 private:
  void Fill(Layout& layout) override;

  void OnClickSlot();

  Ref<Texture> ItemIcon;
  Ref<Label> ItemCount, UnlimitedLabel;
  Ref<SceneObject> EventBadge, UnlimitedObject, NoItem, ExistItem;

  Ref<UserConsumableItemSlot> data;
  Running unlimitedTime;
};
