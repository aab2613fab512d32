/*
 * Lists a costume's stat bonuses in a fixed set of rows, or shows noBonusStatObj when the costume
 * is absent or its status id yields no entries.
 */
#include "ui/wardrobe/CostumeBonusUI.h"

#include "app/common/Cards.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/WidgetTable.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"

SCREEN(CostumeBonusUI, Screen,
  WIDGETS(bonusStatObj, noBonusStatObj, statObjArr, sp_statArr, lb_statNameArr, lb_statValueArr))

void CostumeBonusUI::SetCostume(const Row<QuintaroTable::CostumeBasic>& costume) {
  List<Row<QuintaroTable::CostumeStatus>> bonuses;
  if (costume) bonuses = Tables().costumeStatusTable.GetData(costume->CostumeStatusId);
  bonusStatObj->object->SetActive(!bonuses.empty());
  noBonusStatObj->SetActive(bonuses.empty());
  // The rows are reused from costume to costume, so those left over must be switched off: with 2
  // bonuses and 4 rows, rows 2 and 3 are hidden. Bonuses beyond the last row are not shown.
  for (int i = 0; i < std::ssize(statObjArr); ++i) {
    statObjArr[i]->SetActive(i < bonuses.Count());
    if (i >= bonuses.Count()) continue;
    const auto stat = StatusType(bonuses[i]->StatusType);
    sp_statArr[i]->image = Common::GetStatIcon(stat);
    lb_statNameArr[i]->text = SysMessageTableHelper::GetStatName(stat);
    lb_statValueArr[i]->text = ToText(bonuses[i]->Value);
  }
  bonusStatObj->Reposition();
}
