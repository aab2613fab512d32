/*
 * Fills what batters' and pitchers' columns share: the card, the stat bars and the skill icons.
 */
#include "ui/team/ChangePlayerItem.h"

#include "app/common/Cards.h"
#include "model/cards/UserPlayerData.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/cards/StatBarUI.h"
#include "ui/players/SkillIConUI.h"

SCREEN(ChangePlayerItem, Screen,
  WIDGETS(cardParent, curEffectObj, changeEffectObj, skillIcons, statBarUIs)
  SETTINGS(horizentalRate))

void ChangePlayerItem::SetPlayer(const Ref<UserPlayerData>& player) {
  // The kind of card is fixed by the first player, so a column must not switch between own and
  // club players later.
  if (!cardUI) cardUI = player->isConfrontation ? CardUI::CreateConfrontation(cardParent) : CardUI::Create(cardParent);
  cardUI->Setting(player);
  // Bars are taken in the order of StatsOf, which must not give more stats than there are bars.
  for (auto bar = statBarUIs.begin(); const StatusType stat : CardUpStatListUI::StatsOf(*player)) {
    (*bar++)->SetValue(player->GetStat(stat, E_STATFLAG::NOSKILL), Common::GetStatusMaxForUI(stat, *player));
  }
  for (int slot = 0; slot < std::ssize(skillIcons); ++slot) {
    skillIcons[slot]->SetTooltipIcon(player, slot, horizentalRate);
  }
}
