/*
 * Shows the league's rewards from one answer. Win, draw, loss and roster each fill a fixed pair of
 * slots, one for an item and one for club points, while the rank rewards become rows made from a
 * template. Setting adds rows and removes none, so it should run once for each popup.
 */
#include "ui/clubleague/ConfrontationRewardPopupUI.h"

#include "core/ui/Open.h"
#include "core/widgets/CustomToggleTap.h"
#include "engine/base/Format.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/WidgetTable.h"
#include "protocol/club/ConfrontationMessages.h"
#include "ui/common/CommonItemUI.h"
#include "ui/ranking/RankingRewardListPopup.h"

SCREEN(ConfrontationRewardPopupUI, Screen,
  WIDGETS(tabs, winReward, drawReward, failReward, rostReward, scrollGrid, rewardObj))
SCREEN_PATH(ConfrontationRewardPopupUI, "UI/Prefabs/clubleague/ConfrontationRewardPopUpUI")

void ConfrontationRewardPopupUI::ConfrontationPlayRewardUI::Fill(Layout& layout) {
  WIDGETS(itemSlot, pointSlot, item, itemLb, cpLb, grid)
}

void ConfrontationRewardPopupUI::ConfrontationPlayRewardUI::Setting(const Zez::ConfrontationPlayReward& reward) {
  // A reward may have an item, points or both. Without an item its slot is hidden and the item is
  // not read.
  itemSlot->SetActive(bool(reward.Reward));
  if (reward.Reward) {
    item->SetItem(*reward.Reward);
    item->SetItemCountEnable(false);
    itemLb->text = "x" + ToText(reward.Reward->Count);
  }
  pointSlot->SetActive(reward.ClubPoint != 0);
  cpLb->text = "x" + ToText(reward.ClubPoint);
  // Comes last, when it is settled which slots show.
  grid->Reposition();
}

void ConfrontationRewardPopupUI::Setting(const ZezGame::ConfrontationRewardRes& answer) {
  // The answer has to carry all four of these, as each is dereferenced.
  winReward.Setting(*answer.WinReward);
  drawReward.Setting(*answer.DrawReward);
  failReward.Setting(*answer.LoseReward);
  rostReward.Setting(*answer.RosterReward);
  for (int place = 1; const auto& tier : answer.RankRewards) {
    // Tiers are counted from 1 in the order of the answer and compared with MyRewardId, so an id
    // of 3 marks the third row as the club's own and 0 marks none.
    Make<RankingRewardList>(rewardObj, scrollGrid->object)
        ->Set({.range = tier->Rank,
               .isPercent = tier->RangeType == Zez::RangeType::Percent,
               .items = tier->Rewards,
               .isOwn = place++ == answer.MyRewardId});
  }
  scrollGrid->Reposition();
  tabs->Init();
  tabs->SetTap(0);
}
