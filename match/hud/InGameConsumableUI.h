// The items that the user has ticked for this pitch. Only those of the side that he plays just now count.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "tables/economy/ConsumableTables.h"

namespace Zez {
struct Item;
}

class InGameConsumableUI : public Screen {
 public:
  // Only some modes offer items. Each showing begins with the unlimited ones ticked, and the ticks outlast it.
  void Show(bool show);

  // The value of the first item with that effect, or 0.
  int GetConsumEffect(ConsumableItemEffectType effect) const;
  bool CheckConsumeEffect(E_CONSUM_EFF look) const;
  void SetConsumeEffect(E_CONSUM_EFF look);

  // One of each, for the server.
  List<Ref<Zez::Item>> GetBatterConsumableItem() const;
  List<Ref<Zez::Item>> GetPitcherConsumableItem() const;

 private:
  using Ticks = std::vector<Row<QuintaroTable::ConsumableItemBasic>>;  // In the order of their slots.

  void OnShow() override;
  const Ticks& TicksInForce() const;

  Ticks batterItems, pitcherItems;
};

InGameConsumableUI& Consumables();
