// The title of a group of cards.
#pragma once

#include "core/widgets/scroll/ReuseScrollItem.h"

class Label;

class AllPlayerCategory : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  Ref<Label> lb_Category;
};
