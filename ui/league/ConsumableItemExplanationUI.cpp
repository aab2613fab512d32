/*
 * Fills a small note from one table row and makes its popup's cover almost fully transparent at
 * the start.
 */
#include "ui/league/ConsumableItemExplanationUI.h"

#include "core/ui/PopupBase.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "tables/economy/ConsumableTables.h"

SCREEN(ConsumableItemExplanationUI, Screen, WIDGETS(Title, Explain))
SCREEN_PATH(ConsumableItemExplanationUI, "UI/Prefabs/league/ConsumableItemExplanationUI")

void ConsumableItemExplanationUI::OnStart() { object->Get<PopupBase>()->SetPopupBackAlpha(0.001f); }

// Reads the row during the call and keeps no reference to it, so it need not live longer.
void ConsumableItemExplanationUI::Setting(const QuintaroTable::ConsumableItemBasic& row) {
  Title->text = TextOf(row.NameId);
  Explain->text = TextOf(row.InfoId);
}
