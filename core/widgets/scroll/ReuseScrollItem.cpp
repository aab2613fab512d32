/*
 * Remembers which item a cell shows and passes its number to the screen on a tap.
 */
#include "core/widgets/scroll/ReuseScrollItem.h"

#include "core/common/Click.h"

namespace CustomReuseScroll {

SCREEN(ReuseScrollItem, Screen, SETTINGS(isClkItem))

void ReuseScrollItem::OnCreate() {
  if (isClkItem) Common::ClickEvent(object, {this, &ReuseScrollItem::ItemClk});
}

void ReuseScrollItem::UpdateItem(int idx, const Ref<ScrollItemLink>& interaction) {
  ItemIdx = idx;
  itemLink = interaction;
}

void ReuseScrollItem::ItemClk() {
  // Without a link, as before the first UpdateItem or after Release, a tap does nothing.
  if (itemLink) itemLink->clkCall(ItemIdx);
}

}  // namespace CustomReuseScroll
