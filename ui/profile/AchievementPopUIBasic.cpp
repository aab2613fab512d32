#include "ui/profile/AchievementPopUIBasic.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "model/account/UserData.h"
#include "model/progress/UserAchievementsData.h"
#include "protocol/economy/RewardMessages.h"

using namespace CustomReuseScroll;

SCREEN(AchievementPopUIBasic, Screen,
  WIDGETS(reuseView, newObj)
  SETTINGS(firstRow, rowStep))

void AchievementPopUIBasic::Init(int category) {
  mainCategory = category;
  auto achievementAt = [this](int idx) { return achList.at(idx); };
  const Action<int> claim{this, &AchievementPopUIBasic::RewardClk};
  reuseView->SetReuseDataGetter(0, New<ScrollItemLinkData<Ref<AchievementData>>>(achievementAt, claim));
}

void AchievementPopUIBasic::UpdateUI() {
  auto order = [](const Ref<AchievementData>& entry) {
    return std::tuple(!entry->table, -entry->GetProgressPer(), entry->basic->AchievementBasicId);
  };
  achList = UserData::Instance()->userAchievements->GetCategoryList(mainCategory, subCategory);
  std::ranges::stable_sort(achList, {}, order);
  reuseView->Initialize(ReuseDataGropVertical(firstRow, rowStep, 1, std::ssize(achList)).GetReuseDataList());
}

void AchievementPopUIBasic::NewUpdate() { newObj->SetActive(HasReward(subCategory)); }

bool AchievementPopUIBasic::HasReward(int category) const {
  const auto entries = UserData::Instance()->userAchievements->GetCategoryList(mainCategory, category);
  return std::ranges::any_of(entries, &AchievementData::IsRewardGetAble);
}

void AchievementPopUIBasic::RewardClk(int idx) {
  AudioManager::Instance()->PlayUINormalClk();
  if (!achList.at(idx)->IsRewardGetAble()) return;
  const auto message = New<ZezGame::AchievementRewardGetReq>();
  message->AchievementType = Zez::AchievementType(achList[idx]->basic->AchievementBasicId);
  Quintaro2WebClient::Request(message, true, {this, &AchievementPopUIBasic::RcvAchievementRewardGet});
}

void AchievementPopUIBasic::RcvAchievementRewardGet(Ref<ZezGame::AchievementRewardGetRes> answer) {
  UserData::Instance()->userAchievements->SetAchievement(answer->Achievement);
  Common::TakeReward(answer->RewardData, {}, object);
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (!lobby) return;
  UpdateUI();
  lobby->achievementUpdate.Notify();
}
