/*
 * Shows one item as an icon, a count and an optional tooltip; ShowAll pairs cells with items by
 * index and passes null past the end of the list.
 */
#include "ui/ranking/RewardCell.h"

#include "app/common/Items.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "ui/common/CommonItemUI.h"

void RewardCell::Fill(Layout& layout) {
  WIDGETS(rewardItems, lb_RewardNum)
  OPTIONAL(tooltip)
}

void RewardCell::ShowAll(const std::vector<RewardCell>& cells, const List<Ref<Zez::Item>>& items) {
  for (int i = 0; i < std::ssize(cells); ++i) cells[i].Set(i < items.Count() ? items[i] : nullptr);
}

void RewardCell::Set(const Ref<Zez::Item>& item) const {
  lb_RewardNum->object->Parent()->SetActive(bool(item));
  if (!item) return;
  lb_RewardNum->text = Format("x{0}", item->Count);
  rewardItems->SetItem(*item);
  rewardItems->SetBackObj(CommonItemUI::E_BACKTYPE::NONE);
  // The icon's own count is off because lb_RewardNum already carries it, as x5 for a Count of 5.
  rewardItems->SetItemCountEnable(false);
  if (tooltip) tooltip->SetText(Common::GetItemName(*item));
}
