// All that a season abroad can bring, with the full counts.
#pragma once

#include "engine/base/Map.h"
#include "engine/scene/Screen.h"
#include "protocol/league/WorldLeagueRecords.h"

class CommonItemUI;

class WorldLeagueRewardInfoPopupUI : public Screen {
 public:
  void Setting(const Map<Zez::WorldLeagueRewardType, Ref<Zez::WorldLeagueReward>>& rewards);

 private:
  void Fill(Layout& layout) override;

  Ref<CommonItemUI> ovrReward1, ovrReward2, awardReward, champReward;
};
