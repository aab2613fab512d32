// The trophy road: rewards along the player's best count of trophies.
#pragma once

#include "protocol/economy/TrophyRoadMessages.h"

struct TrophyRewardData {
  // Also tells the account its best count.
  explicit TrophyRewardData(const ZezGame::TrophyRewardInfosGetRes& answer);

  // The first reward that waits, else the first that is not taken, else the last; -1 on an empty road.
  int NextTrophyRewardIndex() const;
  bool IsTrophyRewardAble() const;

  List<Ref<ZezGame::TrophyRewardInfo>> trophyRewardInfos;
};
