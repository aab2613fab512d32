/*
 * Builds one item for each stadium reward of the user, lays them out in the grid and scrolls to
 * the place that matters. RewardScrollIndex finds that place for the opening scroll, for the
 * arrows in OnLateFrame and for a click on either arrow. The index refers to items, which keeps
 * the order of the user's rewards.
 */
#include "ui/league/CrestmarkStadiumList.h"

#include "core/ui/UIManager.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/ScrollView.h"
#include "model/account/UserData.h"
#include "protocol/economy/RewardRecords.h"
#include "tables/match/StadiumTables.h"
#include "ui/league/CrestmarkStadiumItemUI.h"

SCREEN(CrestmarkStadiumList, Screen, WIDGETS(scroll, grid, item, LeftArrow, RightArrow) EVENTS(OnClickArrow))

void CrestmarkStadiumList::OnStart() {
  const UserData& user = *UserData::Instance();
  int passed = 0;
  for (const Ref<Zez::StadiumReward>& reward : user.userStadiumRewards) {
    items.push_back(Make<CrestmarkStadiumItemUI>(item, grid->object));
    items.back()->Setting(reward);
    if (items.back()->Stadium()->ClassIdStadiumOpen < user.BestClassId) ++passed;
  }
  grid->Reposition();
  scroll->ResetPosition();
  // Without a waiting prize, the number of stadiums below the user's best class serves as the
  // index.
  SetScroll(RewardScrollIndex() < 0 ? passed : RewardScrollIndex());
}

int CrestmarkStadiumList::RewardScrollIndex() const {
  const auto full = std::ranges::find_if(items, [](const auto& one) { return one->IsRewardable(); });
  return full == items.end() ? -1 : full - items.begin();
}

void CrestmarkStadiumList::SetScroll(int idx) {
  // With a view 1000 wide and cells of 200, beside is 400, and AutoScroll gets 2 + 1 = 3.
  const float beside = (scroll->GetPanel()->ViewSize().x - grid->cell.x) / 2;
  UIManager::Instance()->AutoScroll(idx, std::ssize(items), Trunc(beside / grid->cell.x) + 1, grid, scroll);
}

void CrestmarkStadiumList::OnLateFrame() {
  const int idx = RewardScrollIndex();
  // With no prize waiting, x is 0, which lies between the edges, so both arrows go out.
  const float x = idx < 0 ? 0 : scroll->object->position.x + items[idx]->object->position.x;
  const float edge = scroll->GetPanel()->ViewSize().x / 2;
  LeftArrow->SetActive(x < -edge);
  RightArrow->SetActive(x > edge);
}

void CrestmarkStadiumList::OnClickArrow() { SetScroll(RewardScrollIndex()); }
