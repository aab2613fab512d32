// What the home page tells of the rankings: how a week or a season has ended, and a better place in the league. Each
// is a short show, and closes once that is over.
#pragma once

#include <array>

#include "engine/base/List.h"
#include "engine/scene/Screen.h"
#include "protocol/league/RankingRecords.h"

class Animator;
class Grid;
class Label;
class PhotoUI;
class Texture;

class SeasonResultUI : public Screen {
 protected:
  void Fill(Layout& layout) override;

  // False, and nothing is placed, without any.
  bool ShowRewards(const List<Ref<Zez::Item>>& rewards);
  void OnClickBack();

  Ref<Label> lb_currentRank;
  Ref<Animator> animator;
  Ref<Grid> grid;
};

class MyLeagueResultUI : public SeasonResultUI {
 public:
  void SetResult();

 private:
  ENUM_IN_CLASS(E_CHANGETYPE, int32_t, NONE, UP, DOWN, MAX)

  void Fill(Layout& layout) override;
  void RewardSet();

  std::array<Ref<SceneObject>, 3> changeObjs, changeNotices;  // By E_CHANGETYPE.
  Ref<Texture> tx_beforeLeague, tx_currentLeague;
  Ref<Label> lb_currentLeague;
  Ref<SceneObject> rewardObj;
};

// The music rests until it closes.
class GlobalRankResultUI : public SeasonResultUI {
 public:
  void SetResult();

 private:
  void Fill(Layout& layout) override;
  void OnDestroy() override;

  Ref<Texture> tx_RankIcon;
  Ref<SceneObject> rewardParent;
};

class NationRankResultUI : public SeasonResultUI {
 public:
  void SetResult();

 private:
  void Fill(Layout& layout) override;
  void OnDestroy() override;

  Ref<PhotoUI> photoUI;
  Ref<Label> lb_Nation;
  Ref<SceneObject> rewardParent;
};

class MyLeagueRankUp : public SeasonResultUI {
 public:
  void SetPop(const Ref<Zez::MyLeagueRankInfo>& before, const Ref<Zez::MyLeagueRankInfo>& current);

 private:
  void Fill(Layout& layout) override;
  void ChangeRankCall();

  Ref<Label> lb_Before, lb_Current, lb_Rank, lb_RankPoint, lb_Nick, leagueName;
  Ref<PhotoUI> photoUI;
  std::array<Ref<SceneObject>, 3> medalObjs;
  Ref<Texture> leagueIcon;

  Ref<Zez::MyLeagueRankInfo> currentRank;
};

// In turn, each once: a week's and a season's end, and the rise in the league.
namespace SeasonNews {
void TellWeek();
void TellSeason();
void TellNations();
void TellRankUp();
}  // namespace SeasonNews
