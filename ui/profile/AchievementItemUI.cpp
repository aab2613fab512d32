#include "ui/profile/AchievementItemUI.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/Tweens.h"
#include "model/progress/UserAchievementsData.h"
#include "tables/SysMessageTable.h"
#include "ui/common/CommonItemUI.h"

SCREEN(AchievementItemUI, ReuseScrollItem,
  WIDGETS(lb_Lv, lb_Desc1, lb_Desc2, lb_Progress, lb_RewardCount, gaugeSlider, maxBarObj, clearObj, getAbleObj)
  WIDGETS(itemUI, pulse)
  EVENTS(RewardClk))

void AchievementItemUI::UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto data = Data<Ref<AchievementData>>();
  lb_Desc1->text = TextOf(data->basic->AchievementName);
  lb_Desc2->text = TextOf(data->basic->AchievementDesc);
  itemUI->object->SetActive(bool(data->table));
  clearObj->SetActive(!data->table);
  if (data->table) {
    ShowLevel(*data);
  } else {
    ShowCleared();
  }
}

void AchievementItemUI::ShowLevel(const AchievementData& data) {
  const int progress = data.achievement->Progress, target = data.table->AchievementCount;
  lb_Lv->text = ToText(data.achievement->Level);
  lb_Progress->text = Format("{0}/{1}", progress, target);
  lb_RewardCount->text = Format("x{0}", data.table->RewardCount);
  gaugeSlider->SetValue(data.GetProgressPer());
  itemUI->SetItem(data.table->RewardItemType, 1, data.table->RewardCount);
  itemUI->SetItemCountEnable(false);
  SetClaimable(data.IsRewardGetAble());
  maxBarObj->SetActive(data.IsRewardGetAble());
}

void AchievementItemUI::ShowCleared() {
  lb_Lv->text = lb_RewardCount->text = "";
  lb_Progress->text = TextOf(SysMessageType::Achievement_Cleared);
  SetClaimable(false);
  maxBarObj->Show();
}

void AchievementItemUI::SetClaimable(bool claimable) {
  getAbleObj->SetActive(claimable);
  itemUI->SetBackObj(claimable ? CommonItemUI::E_BACKTYPE::NONE : CommonItemUI::E_BACKTYPE::ACHIEVE);
  pulse->SetEnabled(claimable);
  if (!claimable) pulse->object->scale = pulse->from;
}
