// A league on the page of the world league, with the cards that the player has sent there and what they will earn.
#pragma once

#include "ui/lobby/ModeScrollItem.h"

class CardUI;
class Grid;
class Label;
class ProgressBar;
class TextWidthPosition;
class Texture;
struct WorldLeagueData;

class WorldLeagueItemUI : public ModeScrollItem {
 public:
  void Setting(const Ref<WorldLeagueData>& league);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override;

  void SetPlayer();
  void SetOvrSlider();
  Sequence Proc();

  Ref<Label> leagueName, lockClass, time, ovr;
  Ref<Texture> leagueBack, country;
  Ref<SceneObject> disPatchObject, rewardAbleObject, playerObject, ovrMax;
  Ref<TextWidthPosition> timeIcon;
  std::vector<Ref<CardUI>> players;
  Ref<Grid> playerGrid;
  Ref<ProgressBar> ovrSlider;

  Ref<WorldLeagueData> data;
  Running proc;
};
