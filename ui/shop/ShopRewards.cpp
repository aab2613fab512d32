#include "ui/shop/ShopRewards.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"

void ShopRewards::Receive(const Ref<Zez::RewardData>& reward) {
  Common::TakeReward(reward);
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) lobby->UpdateShopData();
}
