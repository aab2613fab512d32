// What the shop gives away, or sells without a popup of its own.
#pragma once

#include "protocol/economy/RewardRecords.h"

namespace ShopRewards {

// Books it, shows it, says what went to the mailbox, and fetches the goods anew.
void Receive(const Ref<Zez::RewardData>& reward);

}  // namespace ShopRewards
