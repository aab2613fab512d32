/*
 * Draws one entry of the list in XpChargePop, whose getter must supply the type that Data asks for
 * here, a Ref to ChargeSelectData. Cards in the current deck are marked as in use.
 */
#include "ui/charging/XpChargePlayerCard.h"

#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "ui/cards/CardUI.h"
#include "ui/charging/XpChargePop.h"

SCREEN(XpChargePlayerCard, ReuseScrollItem, WIDGETS(cardUI, selectObj))

void XpChargePlayerCard::UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto entry = Data<Ref<ChargeSelectData>>();
  const UserPlayerData& card = *entry->playerData;
  cardUI->Setting(entry->playerData);
  cardUI->UsingObjEnable(
      UserData::Instance()->team->GetCurrentDeck()->IsEquippedPlayer(card.basicId, card.GetPlayerType()));
  // One chosen copy is enough for the mark.
  selectObj->SetActive(entry->selectCount > 0);
}
