// A club in a list.
#pragma once

#include <vector>

#include "core/widgets/scroll/ReuseScrollItem.h"

class Label;
class Texture;

class ClubListItemUI : public CustomReuseScroll::ReuseScrollItem {
 private:
  void Fill(Layout& layout) override;
  void UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) override;

  void SetRank(int rank, bool isOwn);

  std::vector<Ref<SceneObject>> rankMedals, backObjs;  // Of the first three; then of all others, and of the player's.
  Ref<SceneObject> meIcon, freeJoin, approvalJoin;
  Ref<Texture> clubContry;
  Ref<Label> clubRankLabel, clubNameLabel, clubTrophyLimitLabel, clubMemberLabel;
};
