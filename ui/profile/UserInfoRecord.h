// What a manager has achieved: totals, the best rank in the world, and the best ones in the weekly league.
#pragma once

#include "engine/scene/Screen.h"

class Grid;
class Label;
class RankingUI;
class Template;
class Texture;
struct UserRecordData;

// The best rank in one grade of the league.
class UserInfoSuperRankingItem : public Screen {
 public:
  void Setting(int grade, int rank);

 private:
  void Fill(Layout& layout) override;

  Ref<Texture> leagueGradeIcon;
  Ref<RankingUI> rank;
};

class UserInfoRecord : public Screen {
 public:
  void Setting(const UserRecordData& info);

 private:
  void Fill(Layout& layout) override;

  Ref<Label> winLose, winRate, winStrike, score, homerun, strikeout, globalRank;
  Ref<Texture> globalRankIcon;
  Ref<Grid> superRanking;  // The highest grade first.
  Ref<Template> superRankListItem;
  Ref<SceneObject> noRanking;
};
