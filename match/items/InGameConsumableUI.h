// The items that the user may tick before a pitch. Only those of the side that he plays just now count.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "tables/economy/ConsumableTables.h"

class InGameConsumableItemSlot;

namespace Zez {
struct Item;
}

class InGameConsumableUI : public Screen {
 public:
  // Only some modes offer items. Each showing begins with the unlimited ones ticked, and the ticks outlast it.
  void Show(bool show);
  // For counts that arrive while the next pitch's items are on offer already.
  void Recount();

  // The value of the first item with that effect, or 0.
  int GetConsumEffect(ConsumableItemEffectType effect) const;
  bool CheckConsumeEffect(E_CONSUM_EFF look) const;
  void SetConsumeEffect(E_CONSUM_EFF look);
  void SwitchOffEffects();  // After the play.

  // One of each, for the server.
  List<Ref<Zez::Item>> GetBatterConsumableItem() const;
  List<Ref<Zez::Item>> GetPitcherConsumableItem() const;

 private:
  using Slots = std::vector<Ref<InGameConsumableItemSlot>>;

  void Fill(Layout& layout) override;
  void OnShow() override;
  const Slots& SlotsInForce() const;

  Ref<SceneObject> batterItems, pitcherItems;
  Slots batterSlot, pitcherSlot;
};

InGameConsumableUI& Consumables();
