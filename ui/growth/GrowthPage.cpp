/*
 * Holds the card and its opener's callback for the derived pages, and gives them the steps they
 * share once a server answer arrives.
 */
#include "ui/growth/GrowthPage.h"

#include "app/lobby/NotifyLobby.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/UserAchievementsData.h"
#include "protocol/records/PlayerStatus.h"

void GrowthPage::Init(const Ref<UserPlayerData>& playerData, Action<> call) {
  // Both members are set before UpdateUI, because the derived pages draw from player as soon as it
  // runs.
  player = playerData;
  updatePopCall = std::move(call);
  UpdateUI();
}

void GrowthPage::TakeBonus(const Ref<Zez::BatterStatus>& batterStatus, const Ref<Zez::PitcherStatus>& pitcherStatus) {
  if (player->IsPitcher()) {
    player->SetBonusStatus(pitcherStatus);
  } else {
    player->SetBonusStatus(batterStatus);
  }
}

void GrowthPage::TellOfGrowth() {
  NotifyLobby(&LobbyController::playerCardUpdate);
  updatePopCall();
}

void GrowthPage::AddProgress(Zez::AchievementType type) {
  UserData::Instance()->userAchievements->AddProgress(type, 1);
}
