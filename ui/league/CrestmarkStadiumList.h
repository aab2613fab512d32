// The row of the league's stadiums. It opens at the first whose prize waits, and an arrow points to that one while it
// is out of sight.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class CrestmarkStadiumItemUI;
class Grid;
class ScrollView;
class Template;

class CrestmarkStadiumList : public Screen {
  void Fill(Layout& layout) override;
  void OnStart() override;
  void OnLateFrame() override;

  int RewardScrollIndex() const;  // -1 if no prize waits.
  void SetScroll(int idx);
  void OnClickArrow();

  Ref<ScrollView> scroll;
  Ref<Grid> grid;
  Ref<Template> item;
  Ref<SceneObject> LeftArrow, RightArrow;
  std::vector<Ref<CrestmarkStadiumItemUI>> items;
};
