#include "ui/profile/AchievementPopUIChallenge.h"

#include "core/widgets/CustomToggleTap.h"

SCREEN(AchievementPopUIChallenge, AchievementPopUIBasic, WIDGETS(topTap, newObj_Arr))

void AchievementPopUIChallenge::Init(int category) {
  AchievementPopUIBasic::Init(category);
  subCategory = +E_CATEGORY::SITUATION + 1;
  topTap->Init({this, &AchievementPopUIChallenge::TopTapClk});
  topTap->SetTap(+E_CATEGORY::SITUATION, false);
}

void AchievementPopUIChallenge::TopTapClk(int idx) {
  subCategory = idx + 1;
  UpdateUI();
}

void AchievementPopUIChallenge::NewUpdate() {
  bool any = false;
  for (int i = 0; i < std::ssize(newObj_Arr); ++i) {
    const bool isNew = HasReward(i + 1);
    newObj_Arr[i]->SetActive(isNew);
    any |= isNew;
  }
  newObj->SetActive(any);
}
