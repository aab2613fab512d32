// What the openings of a box and of a card pack share: the music, and the way to the result. Screens come here through
// Common::CreateGetItemUI (app/common/Rewards.h).
#pragma once

#include "app/common/Rewards.h"
#include "engine/scene/Held.h"
#include "engine/scene/Screen.h"
#include "tables/CardEnums.h"

// At least Normal.
Rarity BestRarityOf(const List<Ref<Zez::Item>>& items);

class OpeningUI : public Screen {
 protected:
  void Begin(const ReceivedItems& received);
  // Opens the result and goes. Only the first call counts.
  void FlowEnd(bool skip);
  void SkipBtnClk();

  Ref<Zez::Item> getRootItem;
  List<Ref<Zez::Item>> getItems;
  bool handedOver = false;

 private:
  Ref<BoxBonusData> boxBonus;
  Held<> destroyCallback{this};  // Runs when the result closes.
};
