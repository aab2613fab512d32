// The trophy road: a stop for each milestone, side by side along a gauge of the player's trophies.
#pragma once

#include <vector>

#include "ui/lobby/LobbyBaseUI.h"

class Grid;
class Label;
class ScrollView;
class Sprite;
class Template;
class TrophyRewardItemUI;

class LobbyTrophyRewardUI : public LobbyBaseUI {
 public:
  // Shows each stop as it stands now, and scrolls to the next one. The gauge stays: only a match moves it.
  void ReSetting();

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { ReSetting(); }
  void OnFrame() override;

  void SettingGauge();
  int GaugeWidth(int trophies) const;
  void ScrollToNext();
  void OnClickNextReward() { ScrollToNext(); }
  void OnClickBack();

  Ref<ScrollView> scroll;
  Ref<SceneObject> track;  // The stops and the gauge. Its origin belongs at the left edge of the view.
  Ref<Grid> grid;
  Ref<Template> plainStop, classStop;
  Ref<Sprite> bgGauge, fgGauge, fgBestGauge;
  Ref<SceneObject> myTrophyObject, leftArrow, rightArrow;
  Ref<Label> currentTrophy;
  int startgauge = 300;  // From no trophy to the first stop.

  std::vector<Ref<TrophyRewardItemUI>> items;
  int nextScrollIndex = 0;
};
