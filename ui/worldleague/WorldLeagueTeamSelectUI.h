// The teams of a league on its map. An advert brings other vacancies.
#pragma once

#include "ui/lobby/LobbyBaseUI.h"

class Label;
class Template;
class Texture;
class WorldLeagueTeamItemUI;

namespace ZezGame {
struct WorldLeagueRefreshGetRes;
}

class WorldLeagueTeamSelectUI : public LobbyBaseUI {
 private:
  // The places of so many teams.
  struct WorldLeagueTeamPos {
    void Fill(Layout& layout);

    std::vector<Ref<SceneObject>> anchors;
  };

  void Fill(Layout& layout) override;
  void OnShow() override { Setting(); }
  void OnHide() override;

  void Setting();
  void OnClickBack();
  void OnClickRefresh();
  void AdReward();
  void RcvRefresh(Ref<ZezGame::WorldLeagueRefreshGetRes> answer);

  Ref<Label> LeagueName, TotalPlayCount, Time;
  Ref<Texture> LeagueTexture, Country;
  std::vector<WorldLeagueTeamPos> list;  // From four teams up.
  Ref<Template> teamItem;

  std::vector<Ref<WorldLeagueTeamItemUI>> items;
};
