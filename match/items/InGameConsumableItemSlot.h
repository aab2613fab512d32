// One of the user's item slots. A tap ticks its item for this pitch, or takes the tick back.
#pragma once

#include "engine/scene/Screen.h"
#include "tables/economy/ConsumableTables.h"

class Label;
class Texture;
struct UserConsumableItemSlot;

class InGameConsumableItemSlot : public Screen {
 public:
  // For a new pitch: only an unlimited item starts ticked. A slot that the account lacks looks empty.
  void Offer();
  // Shows the account's count, and drops the tick of an item that has run out.
  void Recount();
  // Absent without a tick.
  Row<QuintaroTable::ConsumableItemBasic> GetCheckItem() const;

 private:
  void Fill(Layout& layout) override;
  void OnClickSlot();
  bool HasItem() const;
  void SetCheck(bool check);

  Ref<SceneObject> Checked, NoItem, ExistItem, Unlimited;
  Ref<Texture> ItemTexture;
  Ref<Label> ItemCount;
  int Slot = 0;  // The index of the account's slot.

  Ref<UserConsumableItemSlot> data;
  bool Check = false;
  bool unlimited = false;  // As it was when the item was offered.
};
