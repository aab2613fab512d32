/*
 * Puts the rewards of a season into four fixed places.
 */
#include "ui/worldleague/WorldLeagueRewardInfoPopupUI.h"

#include "core/ui/Open.h"
#include "ui/common/CommonItemUI.h"

SCREEN(WorldLeagueRewardInfoPopupUI, Screen, WIDGETS(ovrReward1, ovrReward2, awardReward, champReward))
SCREEN_PATH(WorldLeagueRewardInfoPopupUI, "UI/Prefabs/worldleague/WorldLeagueRewardInfoPopUp")

void WorldLeagueRewardInfoPopupUI::Setting(
    const Map<Zez::WorldLeagueRewardType, Ref<Zez::WorldLeagueReward>>& rewards) {
  using enum Zez::WorldLeagueRewardType;
  // The Ovr reward must be there with two items. Award and Championship may be absent, and their
  // places then stay as they were.
  ovrReward1->SetItem(*rewards[Ovr]->Item[0]);
  ovrReward2->SetItem(*rewards[Ovr]->Item[1]);
  if (const auto award = rewards.Find(Award)) awardReward->SetItem(*award->Item[0]);
  if (const auto title = rewards.Find(Championship)) champReward->SetItem(*title->Item[0]);
}
