/*
 * Writes each row of the club point table into the labels of the same index. All three label lists
 * need at least as many entries as the table has rows, or at throws.
 */
#include "ui/club/ClubCPInfoPopupUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClubTables.h"

SCREEN(ClubCPInfoPopupUI, Screen, WIDGETS(infoLabel, getLabel, weekLabel))
SCREEN_PATH(ClubCPInfoPopupUI, "UI/Prefabs/club/ClubCPInfoPopupUI")

void ClubCPInfoPopupUI::OnCreate() {
  for (size_t i = 0; const auto& way : Tables().clubCpGetTable.All()) {
    infoLabel.at(i)->text = TextOf(way->ClubCpGetTypeDescId);
    getLabel.at(i)->text = Format("+{0}", way->Cp);
    weekLabel.at(i++)->text = Format("+{0}", way->DailyLimit);
  }
}
