/*
 * Draws one slot of the inventory by handing the item behind its bound entry to the common item
 * widget.
 */
#include "ui/inventory/InventoryItem.h"

#include "ui/common/CommonItemUI.h"
#include "ui/inventory/InventoryData.h"

SCREEN(InventoryItem, ReuseScrollItem, WIDGETS(itemUI))

void InventoryItem::UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  itemUI->SetItem(Data<InventoryData>().GetItemData());
}
