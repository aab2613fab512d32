/*
 * Keeps the card it is given and switches off the name and icon of each of the six awards,
 * whatever the card.
 */
#include "ui/players/PlayerInfoLeagueUI.h"

#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/cards/UserPlayerData.h"

SCREEN(PlayerInfoLeagueUI, Screen, WIDGETS(League))

void PlayerInfoLeagueUI::Award::Fill(Layout& layout) { WIDGETS(Name, Icon) }

void PlayerInfoLeagueUI::SetInfo(const Ref<UserPlayerData>& card) {
  playerData = card;
  for (const Award& award : League) {
    award.Name->SetEnabled(false);
    award.Icon->SetEnabled(false);
  }
}
