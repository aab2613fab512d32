// A slot of the inventory's lists.
#pragma once

#include "core/widgets/scroll/ReuseScrollItem.h"

class CommonItemUI;

// Its rows read their data as InventoryData, so a list that uses it must supply entries of that
// type.
class InventoryItem : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  Ref<CommonItemUI> itemUI;
};
