/*
 * Fills one award's panel with its leader's team logo, count and card, and with a mark if the card
 * is the player's own.
 */
#include "ui/worldleague/AwardPlayerUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/SysMessageTable.h"
#include "ui/cards/CardUI.h"
#include "ui/worldleague/Abroad.h"

SCREEN(AwardPlayerUI, Screen, WIDGETS(card, teamLogo, label, me) SETTINGS(Type))

void AwardPlayerUI::Setting(const WorldLeagueData& league, const Zez::WorldLeagueAwardPlayer& award) {
  me->SetActive(Abroad::IsOwn(league, award));
  Abroad::ShowLogo(award.TeamId, teamLogo);
  label->text = Format(TextOf(+SysMessageType::WorldLeague_Status_Top1_Num - 1 + +award.Type), award.Count);
  // An id in neither card table has no holder, and the widget is then given no new card.
  if (const auto holder = Abroad::HolderOf(league, award)) card->Setting(holder);
  card->CardGaugeEnable(false);
  card->SetDispatchOff();
}
