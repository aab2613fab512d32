// What each place of a ranking earns, with the player's own place marked.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Screen.h"
#include "ui/ranking/RewardCell.h"

class Label;
class PhotoUI;
class Template;
class Texture;
class WidgetTable;

// A place, or the best so many percent, and what it earns.
struct RankReward {
  int range = 0;
  bool isPercent = false;
  List<Ref<Zez::Item>> items;  // Two are shown.
  bool isOwn = false;
  std::string emblem;   // A picture; none for a ranking of countries,
  std::string country;  // which shows who holds a place.
};

class RankingRewardList : public Screen {
 public:
  void Set(const RankReward& reward);

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> emblem;
  Ref<SceneObject> meObj, topRankObj, perRankObj;
  Ref<PhotoUI> flagUI, photoUI;
  Ref<Label> lb_topRank, lb_topNext, lb_perRank;
  std::vector<RewardCell> rewardObjs;
};

namespace Zez {
struct ClubCooperationRankRewardInfo;
}

namespace ZezGame {
struct SuperSurvivalRankGetRes;
}

class RankingRewardListPopup : public Screen {
 public:
  ENUM_IN_CLASS(E_REWARDTYPE, int32_t, MYLEAGUE, GLOBAL, CLUBCOOPERATIONRANK, NATIONRANK, MAX)

  void SetRewardPop(E_REWARDTYPE type);
  // Of clubs in the co-op event.
  void SetRewardPop(const List<Ref<Zez::ClubCooperationRankRewardInfo>>& places);
  void SetSurvivalRewards(const ZezGame::SuperSurvivalRankGetRes& runs);

 private:
  void Fill(Layout& layout) override;

  void Add(const RankReward& reward);
  void SetLeagueRewards();
  void SetGlobalRewards();
  void SetNationRewards();

  Ref<WidgetTable> scrollGrid;
  Ref<Template> rewardObj;
};
