#include "ui/profile/AchievementPop.h"

#include "app/lobby/LobbyController.h"
#include "core/widgets/CustomToggleTap.h"
#include "ui/profile/AchievementPopUIBasic.h"

SCREEN(AchievementPop, Screen, WIDGETS(leftTap, UILists))
SCREEN_PATH(AchievementPop, "UI/Prefabs/profile/AchievementPopUpUI")

void AchievementPop::OnCreate() {
  WhileShown(&LobbyController::achievementUpdate, &AchievementPop::NewUpdate);
  for (int i = 0; i < std::ssize(UILists); ++i) UILists[i]->Init(i + 1);
  leftTap->Init({this, &AchievementPop::LeftTapClk});
  SetTap(E_LEFT_TAP::CRESTMARK);
  NewUpdate();
}

void AchievementPop::SetTap(E_LEFT_TAP tap) { leftTap->SetTap(+tap); }

void AchievementPop::LeftTapClk(int idx) { UILists.at(idx)->UpdateUI(); }

void AchievementPop::NewUpdate() {
  for (const auto& list : UILists) list->NewUpdate();
}
