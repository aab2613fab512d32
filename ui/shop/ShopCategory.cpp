#include "ui/shop/ShopCategory.h"

#include "engine/widgets/ScrollView.h"
#include "engine/widgets/Spring.h"

KNOWN_TO_LAYOUTS(ShopCategory)
SCREEN(ShopListCategory, ShopCategory, WIDGETS(scView, grid, listItem) OPTIONAL(soldOutObj) SETTINGS(mostAtRest))

void ShopListCategory::OnCreate() { scrollPos = scView->object->position; }

void ShopListCategory::Settle(int count, bool initPos) {
  if (soldOutObj) soldOutObj->SetActive(count == 0);
  scView->SetEnabled(count > mostAtRest);
  if (initPos || count <= mostAtRest) Spring::Begin(scView->object, scrollPos, Spring::AtOnce);
}
