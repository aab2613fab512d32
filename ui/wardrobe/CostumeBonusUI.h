// What a costume adds to its wearer's stats. Its style is CostumeBonus.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "tables/Table.h"

class Label;
class Sprite;
class WidgetTable;

namespace QuintaroTable {
struct CostumeBasic;
}

class CostumeBonusUI : public Screen {
 public:
  // Absent for the team's uniform.
  void SetCostume(const Row<QuintaroTable::CostumeBasic>& costume);

 private:
  void Fill(Layout& layout) override;

  Ref<WidgetTable> bonusStatObj;
  Ref<SceneObject> noBonusStatObj;
  std::vector<Ref<SceneObject>> statObjArr;
  std::vector<Ref<Sprite>> sp_statArr;
  std::vector<Ref<Label>> lb_statNameArr, lb_statValueArr;
};
