// A line of a ranking on the screen: the base of its cells, whatever is ranked.
#pragma once

#include "core/widgets/scroll/ReuseScrollItem.h"
#include "ui/ranking/RankLine.h"

class RankRow : public CustomReuseScroll::ReuseScrollItem {
 public:
  // The player's own line stands outside the list, and names the place beside its medal.
  virtual void SetInfo(const RankLine& shown, bool isOwnLine) = 0;

 private:
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override {
    ReuseScrollItem::UpdateItem(idx, link);
    SetInfo(Data<RankLine>(), false);
  }
};
