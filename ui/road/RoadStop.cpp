/*
 * Tests a stop against the account's best trophy count, and books and shows what the server gave
 * for it.
 */
#include "ui/road/RoadStop.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "model/account/UserData.h"

bool RoadStop::IsReached(const ZezGame::TrophyRewardInfo& stop) {
  return UserData::Instance()->CurrentBestTrophy >= stop.TrophyCount;
}

void RoadStop::Receive(const Ref<Zez::Item>& item, const Ref<Zez::RewardData>& reward, const Action<>& closed) {
  UserData::Instance()->RewardGet(reward, true);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // Booking is already done, so the prize counts without a lobby, but then neither `closed` nor
  // the notice runs.
  if (!lobby) return;
  if (!Common::ShowReward(reward, {.rootItem = item, .closed = closed})) closed();
  lobby->trophyUpdate.Notify();
}
