// What the screens of the delivery trucks share. Every visit of the home page and every new day replace the records of
// all boxes, so a box is known by its Seq, and a screen that shows boxes observes LobbyController::deliveryUpdate.
#pragma once

#include "engine/base/Action.h"
#include "model/progress/UserRewardBoxesData.h"
#include "protocol/economy/RewardRecords.h"

ENUM(RewardBoxCoreType, int32_t, Normal, Attendance)

namespace Deliveries {

UserRewardBoxesData& Boxes();
// Without the empty slots.
std::vector<Ref<UserRewardBox>> BoxesOn(RewardBoxCoreType truck);
// A truck delivers one box at a time.
bool IsOnTheRoad(RewardBoxCoreType truck);

// Notifies deliveryUpdate, while there is a lobby.
void TellScreens();
// The server has opened the box: the account takes what was in it, its slot is free, and the opening is shown.
void Unpack(const Zez::RewardBox& box, const Ref<Zez::RewardData>& reward, int bonusGold, int bonusCard);
// For a box that has arrived. `opened` runs once it is unpacked.
void RequestOpen(const Ref<UserRewardBox>& box, Action<> opened = {});

}  // namespace Deliveries
