/*
 * Puts a card into one cell, with an order number and a flag where the layout has them, and passes
 * the card to the stored callback on a tap.
 */
#include "ui/rewards/DailyPickLineup.h"

#include "app/common/Flags.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/cards/UserPlayerData.h"
#include "ui/cards/CardUI.h"

SCREEN(DailyPickLineup, Screen,
  WIDGETS(cardUI)
  OPTIONAL(lb_Order, tx_Nation)
  EVENTS(OnClickCard))

void DailyPickLineup::SetPlayer(const Ref<UserPlayerData>& card, Action<Ref<UserPlayerData>> call,
                                std::string_view nation, int order) {
  // Stored before the null check, so a reused cell lets go of its former card.
  playerData = card;
  clkEvnet = std::move(call);
  object->SetActive(bool(card));
  if (!card) return;
  cardUI->Setting(card);
  cardUI->SetDispatchOff();  // Being away is no obstacle here.
  if (lb_Order) lb_Order->text = ToText(order + 1);
  if (tx_Nation) tx_Nation->picture = CountriesFlags::LoadFlagTexture(nation);
}
