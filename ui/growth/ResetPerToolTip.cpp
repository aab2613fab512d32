/*
 * Lists each stat of a card with its chance, and hides again on a click.
 */
#include "ui/growth/ResetPerToolTip.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTable.h"
#include "tables/cards/GrowthSteps.h"

SCREEN(ResetPerToolTip, Screen, WIDGETS(statRows) EVENTS(OnClickTip))

void ResetPerToolTip::StatRow::Fill(Layout& layout) {
  StatSign::Fill(layout);
  WIDGETS(Chance)
}

void ResetPerToolTip::SetTip(const UserPlayerData& player) {
  object->Show();
  // Rows are filled in the order of StatChancesOf, which may give no more than the five that
  // statRows holds.
  for (auto row = statRows.begin(); const auto& [stat, probability] : StatChancesOf(player.basicId)) {
    row->Set(stat, player);
    // The chance is a fraction: 0.125 is shown as 12.5, in the percent text.
    row++->Chance->text = Format(TextOf(SysMessageType::SkUnit_Percent), Format("{0:F1}", probability * 100));
  }
}
