/*
 * Shows a batter with the icon of the place passed in. SetPlayer goes first because it makes the
 * cardUI used afterwards.
 */
#include "ui/team/ChangeBatterItem.h"

#include "app/common/Cards.h"
#include "model/cards/UserPlayerData.h"
#include "ui/cards/CardUI.h"

KNOWN_TO_LAYOUTS(ChangeBatterItem)

void ChangeBatterItem::Set(const Ref<UserPlayerData>& batter, DefencePosition position) {
  SetPlayer(batter);
  cardUI->PositionIconSet(Common::GetPositionString(position));
  if (batter->isConfrontation) cardUI->SetConfrontation(true);
}
