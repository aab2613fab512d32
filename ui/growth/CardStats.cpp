/*
 * Fills the title and icon that begin a stat's row, and adds up a card's bonus points.
 */
#include "ui/growth/CardStats.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPlayerData.h"
#include "tables/SysMessageTableHelper.h"
#include "ui/cards/CardUpStatListUI.h"

void StatSign::Fill(Layout& layout) {
  WIDGETS(Title)
  OPTIONAL(Icon)
}

void StatSign::Set(StatusType stat, const UserPlayerData& card) const {
  Title->text = SysMessageTableHelper::GetStatName(stat);
  // A layout may go without the icon, which is then null.
  if (Icon) CardUpStatListUI::ShowIcon(Icon, stat, card);
}

int BonusPointsIn(const UserPlayerData& card) {
  int points = 0;
  // Only the BONUS share is counted: 3, 0, 2, 0 and 1 in the five stats give 6.
  for (const StatusType stat : CardUpStatListUI::StatsOf(card)) points += card.GetStat(stat, E_STATFLAG::BONUS);
  return points;
}
