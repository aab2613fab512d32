// One list of achievements, what can be claimed first.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

struct AchievementData;

namespace CustomReuseScroll {
class ReuseScrollView;
}

namespace ZezGame {
struct AchievementRewardGetRes;
}

class AchievementPopUIBasic : public Screen {
 public:
  // By the table's AchievementCategory1. The list is built by UpdateUI.
  virtual void Init(int category);
  void UpdateUI();
  virtual void NewUpdate();

 protected:
  void Fill(Layout& layout) override;

  bool HasReward(int category) const;

  Ref<SceneObject> newObj;  // Beside its tab.
  int mainCategory = 1, subCategory = 0;

 private:
  void RewardClk(int idx);
  void RcvAchievementRewardGet(Ref<ZezGame::AchievementRewardGetRes> answer);

  Ref<CustomReuseScroll::ReuseScrollView> reuseView;
  Vec2 firstRow, rowStep;
  std::vector<Ref<AchievementData>> achList;
};
