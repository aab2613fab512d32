/*
 * Shares a list's extra width between its two sides: a view of 1200 over a clip of 1000 gives 100.
 */
#include "ui/shop/ShopCategory.h"

#include "engine/widgets/ScrollView.h"

KNOWN_TO_LAYOUTS(ShopCategory)

Vec3 ShopCategory::Widening(const ScrollView& list) {
  const Panel& panel = *list.GetPanel();
  return {(panel.ViewSize().x - panel.clip.x) / 2, 0, 0};
}
