/*
 * Heads a group of star pieces with their position and total. Init must run before UpdateUI, since
 * it gives each button the piece whose count is summed.
 */
#include "ui/inventory/InventoryPieceCategory.h"

#include "engine/widgets/Label.h"
#include "tables/SysMessageTableHelper.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/inventory/InventoryPieceItem.h"

SCREEN(InventoryPieceCategory, Screen, WIDGETS(lb_Position, lb_Count, postionPiece_Arr, backObj))

void InventoryPieceCategory::Init(PositionType position, bool backOn) {
  lb_Position->text = SysMessageTableHelper::GetCardPositionPlayer(position);
  backObj->SetActive(backOn);
  // Stars count from one and the vector from zero, so star 3 goes to postionPiece_Arr[2].
  for (int star = 1; star <= std::ssize(postionPiece_Arr); ++star) {
    postionPiece_Arr[star - 1]->Init(Tables().starPieceTable.GetStarPiece(position, star));
  }
}

void InventoryPieceCategory::UpdateUI() {
  int total = 0;
  for (const auto& piece : postionPiece_Arr) total += piece->UpdateUI();
  lb_Count->text = ToText(total);
}
