// What a season abroad has brought. The account has it already. With this screen the league forgets whom it had.
#pragma once

#include "engine/scene/Screen.h"

class Animator;
class CommonItemUI;
class WorldLeagueResultAwardItem;
struct WorldLeagueData;

namespace ZezGame {
struct WorldLeagueCompleteRes;
}

class WorldLeagueRewardUI : public Screen {
 public:
  void Setting(const Ref<ZezGame::WorldLeagueCompleteRes>& res);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnDestroy() override;

  void ShowTitle(const ZezGame::WorldLeagueCompleteRes& res);
  void ShowAwards(const ZezGame::WorldLeagueCompleteRes& res);

  Ref<SceneObject> defaultObject, awardObject, champRewardFail;
  std::vector<Ref<CommonItemUI>> ovrRewardItems;
  Ref<CommonItemUI> champRewardItem;
  std::vector<Ref<WorldLeagueResultAwardItem>> WorldLeagueResultAwardItems;
  Ref<Animator> ani;

  Ref<WorldLeagueData> league;
};
