// The ranking of the club league, in its lobby and as a popup.
#pragma once

#include "engine/scene/Screen.h"

class ConfrontationUI;
class RankListUI;

class ConfrontationRankingUI : public Screen {
 public:
  void Setting(const Ref<ConfrontationUI>& league);

 private:
  void Fill(Layout& layout) override;

  Ref<RankListUI> list;
  Ref<SceneObject> noRank;
};
