// What a package or a membership has granted.
#pragma once

#include "protocol/economy/RewardRecords.h"

// Gives it to the account, and shows what waits in the mailbox.
void TakeOfferReward(const Ref<Zez::RewardData>& reward);
