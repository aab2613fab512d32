// A card in a PlayerListUI, with what calls for attention.
#pragma once

#include "core/widgets/scroll/ReuseScrollItem.h"

class CardUI;
class UserPlayerData;

class WorldLeaguePlayerCard : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  void SetMarks(const UserPlayerData& card);

  Ref<CardUI> cardUI;
};
