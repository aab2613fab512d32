// Cards for samples and tests, without an account.
#pragma once

#include "model/cards/UserBatterData.h"
#include "model/cards/UserPitcherData.h"
#include "protocol/records/Player.h"

struct CardGrowth {
  int level = 1, count = 1, upgrade = 0, star = 0, xp = 0;
};

// In its own costume, with the first level of its ability.
Ref<UserPlayerData> SampleCard(int basicId, CardGrowth growth = {});
