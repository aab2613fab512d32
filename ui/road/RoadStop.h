// What the free prize and the offer of a stop have in common.
#pragma once

#include "engine/scene/Screen.h"
#include "protocol/economy/TrophyRoadMessages.h"

namespace RoadStop {

// By the best count ever: trophies that were lost since close no stop.
bool IsReached(const ZezGame::TrophyRewardInfo& stop);

// Books what the server has given for `item`, and shows it. `closed` runs also if that was nothing.
void Receive(const Ref<Zez::Item>& item, const Ref<Zez::RewardData>& reward, const Action<>& closed);

}  // namespace RoadStop
