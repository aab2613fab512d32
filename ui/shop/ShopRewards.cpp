#include "ui/shop/ShopRewards.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "core/ui/DefaultPopupUI.h"
#include "model/account/UserData.h"
#include "model/shop/ShopEx.h"
#include "tables/SysMessageTable.h"

void ShopRewards::Receive(const Ref<Zez::RewardData>& reward) {
  UserData::Instance()->RewardGet(reward, true);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  Common::CreateGetItemUI({.items = ShopEx::GetRewardItems(*reward), .money = reward->Money});
  if (!reward->MailItems.empty()) CreateDefaultPopup({.text = TextOf(SysMessageType::Common_inputMailbox)});
  lobby->UpdateShopData();
}
