// A club's line in a ranking of clubs. A tap shows the club.
#pragma once

#include <array>

#include "ui/ranking/RankRow.h"
#include "ui/ranking/RewardCell.h"

class Label;
class Texture;

class ClubRankItemUI : public RankRow {
 public:
  void SetInfo(const RankLine& shown, bool isOwnLine) override;

 protected:
  void Fill(Layout& layout) override;

 private:
  void RequestClubInfo();

  Ref<Label> clubName, rank, rankPoint;
  Ref<Texture> flag;
  std::array<Ref<SceneObject>, 3> medals;
  std::vector<Ref<SceneObject>> backObjs;  // Behind a medal; the player's club has meObjs instead.
  std::vector<Ref<SceneObject>> meObjs;
  std::vector<RewardCell> rewards;

  RankLine line;
};
