/*
 * Fills a tip once, on creation, with the name of a class that a constant selects.
 */
#include "ui/league/BuffItemPopUpUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "tables/ConstantTable.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"

SCREEN(BuffItemPopUpUI, Screen, WIDGETS(tip))
SCREEN_PATH(BuffItemPopUpUI, "UI/Prefabs/league/BuffItemPopUpUI")

void BuffItemPopUpUI::OnCreate() {
  // The constant serves as the key into classTable, and the row's ClassNameId gives the word for
  // the message.
  const auto lastFree = Tables().classTable.Get(ConstantTable::Values().Contents_UnlimitHawkEye);
  tip->text = Format(TextOf(SysMessageType::ConsumableItem_Unlimit_Info), TextOf(lastFree->ClassNameId));
}
