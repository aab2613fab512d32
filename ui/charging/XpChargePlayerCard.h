// A card in the list of those that can be fed.
#pragma once

#include "core/widgets/scroll/ReuseScrollItem.h"

class CardUI;

class XpChargePlayerCard : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  Ref<CardUI> cardUI;
  Ref<SceneObject> selectObj;
};
