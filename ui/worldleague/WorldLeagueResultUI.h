// The end of a season abroad: the final table, and what the player's team has to say. A tap leads to the awards.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class UIModelView;
class WorldLeagueTeamResultItemUI;

namespace ZezGame {
struct WorldLeagueCompleteRes;
}

class WorldLeagueResultUI : public Screen {
 public:
  void Setting(const Ref<ZezGame::WorldLeagueCompleteRes>& answer);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;

  void SetCharacter(int teamId);
  void SetSpeech(int rank);
  void CountDeeds(int rank) const;
  void OnClickTab();

  std::vector<Ref<WorldLeagueTeamResultItemUI>> items;
  Ref<Label> speech;
  Ref<SceneObject> ChampEffect, ChampTrailEffect;
  Ref<UIModelView> modelView;

  Ref<ZezGame::WorldLeagueCompleteRes> res;
};
