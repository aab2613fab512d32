/*
 * Books the reward on the account in any case; only with a lobby does it also notify the mail's
 * listeners and show the items.
 */
#include "ui/offers/OfferReward.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "model/account/UserData.h"

void TakeOfferReward(const Ref<Zez::RewardData>& reward) {
  UserData::Instance()->RewardGet(reward, true);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  lobby->mailUpdate.Notify();
  Common::CreateGetMailItemUI(reward);
}
