/*
 * Loads a card's thumbnail from a fixed folder by the name in its playerTexture.
 */
#include "ui/team/BatterBottomSlot.h"

#include "engine/widgets/Texture.h"
#include "model/cards/UserPlayerData.h"

SCREEN(BatterBottomSlot, Screen, WIDGETS(tx_Char))

void BatterBottomSlot::SetSlot(const UserPlayerData& card) {
  tx_Char->Load("Texture/CardThumbnail/" + card.playerTexture);
}
