// The ranking of the survival event: who has won the most games in a row.
#pragma once

#include "engine/scene/Screen.h"

class Label;
class RankListUI;

namespace ZezGame {
struct SuperSurvivalRankGetRes;
}

class SuperSurvivalRankPopupUI : public Screen {
 public:
  // Gives who has no rank a line without one.
  void Setting(Ref<ZezGame::SuperSurvivalRankGetRes> answer);

 private:
  void Fill(Layout& layout) override;

  void OnClickReward();

  Ref<RankListUI> list;
  Ref<SceneObject> Empty;
  Ref<Label> remainTime;
  Ref<ZezGame::SuperSurvivalRankGetRes> res;
};
