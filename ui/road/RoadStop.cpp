#include "ui/road/RoadStop.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "model/account/UserData.h"
#include "model/shop/ShopEx.h"

bool RoadStop::IsReached(const ZezGame::TrophyRewardInfo& stop) {
  return UserData::Instance()->CurrentBestTrophy >= stop.TrophyCount;
}

void RoadStop::Receive(const Ref<Zez::Item>& item, const Ref<Zez::RewardData>& reward, Action<> closed) {
  UserData::Instance()->RewardGet(reward, true);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  Common::CreateGetItemUI({.rootItem = item,
                           .items = ShopEx::GetRewardItems(*reward),
                           .money = reward->Money,
                           .closed = std::move(closed)});
  lobby->trophyUpdate.Notify();
}
