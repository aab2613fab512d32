/*
 * Sets the mark each time the button is shown; a league whose state changes meanwhile counts at
 * the next showing.
 */
#include "ui/lobby/LobbyChallangeBtn.h"

#include "model/account/UserData.h"
#include "model/team/WorldLeagueData.h"

SCREEN(LobbyChallangeBtn, Screen, WIDGETS(notice))

void LobbyChallangeBtn::OnShow() {
  auto rewardWaits = [](const auto& league) { return league->State() == Zez::WorldLeagueState::Rewardable; };
  notice->SetActive(std::ranges::any_of(UserData::Instance()->worldLeagueList, rewardWaits));
}
