// One of the things that a place of a ranking earns.
#pragma once

#include <vector>

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "protocol/records/Item.h"

class CommonItemUI;
class Label;
class TooltipButton;

struct RewardCell {
  // Cells that are left over show nothing, and things that find none are left out.
  static void ShowAll(const std::vector<RewardCell>& cells, const List<Ref<Zez::Item>>& items);

  void Fill(Layout& layout);
  void Set(const Ref<Zez::Item>& item) const;

  Ref<CommonItemUI> rewardItems;
  Ref<Label> lb_RewardNum;
  Ref<TooltipButton> tooltip;  // Absent where a tap belongs to the line.
};
