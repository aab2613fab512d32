/*
 * Lists the drills of the table, a place for each row, filled once in OnCreate and marked where
 * the row is the one on offer.
 */
#include "ui/drills/SituationDayPopupUI.h"

#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "model/team/ModeTeams.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/SituationTrainingTables.h"
#include "ui/drills/Drills.h"

SCREEN(SituationDayPopupUI, Screen, WIDGETS(days))
SCREEN_PATH(SituationDayPopupUI, "UI/Prefabs/drills/SituationDayPopUpUI")

void SituationDayPopupUI::SituationDayReward::Fill(Layout& layout) { WIDGETS(day, title, desc, currentDay, line) }

void SituationDayPopupUI::SituationDayReward::Setting(const QuintaroTable::SituationTrainingBasic& row) const {
  day->text = Drills::DayName(row.SituationTrainingBasicId);
  title->text = TextOf(SysMessageType(row.SituationTrainingName));
  desc->text = TextOf(SysMessageType(row.SituationTrainingDesc));
  // Ids are compared, not places in the list, so the mark does not depend on the table's order.
  currentDay->SetActive(row.SituationTrainingBasicId == Drills::Offer().SituationTrainingBasicId);
  line.Setting(row);
}

void SituationDayPopupUI::OnCreate() {
  // Rows take the places in table order. With more rows than places, at throws instead of writing
  // past the end.
  for (size_t i = 0; const auto& row : Tables().situationTrainingBasicTable.All()) days.at(i++).Setting(*row);
}
