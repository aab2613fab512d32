/*
 * Puts the title of a group, which the list supplies as a string, into its label.
 */
#include "ui/team/AllPlayerCategory.h"

#include "engine/widgets/Label.h"

SCREEN(AllPlayerCategory, ReuseScrollItem, WIDGETS(lb_Category))

void AllPlayerCategory::UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  lb_Category->text = Data<std::string>();
}
