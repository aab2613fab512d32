// What is opened, traded or used up in the storage.
#include "localserver/features/modes/Tickets.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/ItemKinds.h"
#include "localserver/rules/Open.h"
#include "localserver/rules/Pay.h"
#include "protocol/economy/MailMessages.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/player/CardGrowthMessages.h"

namespace LocalServer {
namespace {

// The stored prize leaves the storage first, and what TakeFromStorage returns is what Open works
// on. The result comes back in three parts, since bonus gold and bonus cards are told apart from
// the reward itself.
void OpenStored(Call& call, const StorageUseMailItemReq& request, StorageUseMailItemRes& answer) {
  const Opened opened = Open(call, TakeFromStorage(call, request.Seq));
  answer.Reward = opened.reward;
  answer.BonusGold = opened.bonusGold;
  answer.BonusCard = opened.bonusCards;
}

// Any card that the catalogue offers for that ticket.
void ChooseCard(Call& call, const PlayerChoiceTicketUseReq& request, PlayerChoiceTicketUseRes& answer) {
  const Prize ticket = TakeFromStorage(call, request.Seq);
  if (ticket.Type != ItemType::RewardCardSelection) Refuse(Result::InvalidItem);
  // The pools come from the answer to ShopInfoGetReq, so a choice is checked against the same
  // lists that this request yields. Ticket id 1 draws on AllStarSelectPool, any other id on
  // LegendSelectPool.
  const auto catalogue = call.Ask<ShopInfoGetReq>();
  const List<int32_t>& offered = ticket.BasicId == 1 ? catalogue->AllStarSelectPool : catalogue->LegendSelectPool;
  if (!offered.Contains(request.PlayerBasicId)) Refuse(Result::InvalidItem);

  const Prize chosen = FactsOf(request.PlayerBasicId).Copies(1);
  Grant(call, {chosen});
  answer.Item = chosen.AsItem();
}

void UseStack(Call& call, const StorageItemUseReq& request, StorageItemUseRes& answer) {
  if (!request.Item) Refuse(Result::InvalidItem);
  Prize used = WithItsId({request.Item->Type, request.Item->BasicId});
  // Only these two kinds can be used from a stack. Any other type is refused here, before Pay is
  // reached.
  switch (used.Type) {
    case ItemType::POMTicket: call.account->Kept<ScrapbookTickets>()->Restore(call.now); break;
    case ItemType::SituationTrainingTicket: DrillTickets().TakeBack(call, Result::SituationTrainingMaxTicket); break;
    default: Refuse(Result::InvalidItem);
  }
  Pay(call, used, Result::InvalidItem);
  // From here on Count no longer means what was used but what the storage still holds, and that is
  // the number the answer carries.
  used.Count = call.account->Kept<Storage>()->CountOf(used.Type, used.BasicId);
  answer.Item = used.AsItem();
}

SERVE(OpenStored, ChooseCard, UseStack)

}  // namespace
}  // namespace LocalServer
