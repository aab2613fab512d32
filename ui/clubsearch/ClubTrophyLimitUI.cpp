/*
 * Keeps a trophy number and, apart from it, whether it applies. Setting redraws everything from
 * the number, and both step buttons go through it.
 */
#include "ui/clubsearch/ClubTrophyLimitUI.h"

#include "core/AudioManager.h"
#include "engine/widgets/Button.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"

namespace {

constexpr int TrophiesAStep = 100;

}  // namespace

SCREEN(ClubTrophyLimitUI, Screen,
  WIDGETS(noTrophyLimitOff, trophyLimitOff, trophyLimitLabel, trophyLimitUpBtn, trophyLimitDownBtn)
  EVENTS(OnClickNoLimit, OnClickUp, OnClickDown))

void ClubTrophyLimitUI::Setting(int limit) {
  // Keeps the number from going below zero: a step down from 50 gives -50, which becomes 0 and so
  // no limit.
  trophyLimit = std::max(limit, 0);
  isLimited = trophyLimit > 0;
  trophyLimitLabel->text = ToText(trophyLimit);
  noTrophyLimitOff->SetActive(!isLimited);
  trophyLimitOff->SetActive(!isLimited);
  trophyLimitUpBtn->interactable = trophyLimit < UserData::Instance()->GetMaxAbleTrophy();
  trophyLimitDownBtn->interactable = trophyLimit > 0;
}

void ClubTrophyLimitUI::Step(int change) {
  AudioManager::Instance()->PlayUIConfirmClk();
  Setting(trophyLimit + change);
}

void ClubTrophyLimitUI::OnClickUp() { Step(TrophiesAStep); }
void ClubTrophyLimitUI::OnClickDown() { Step(-TrophiesAStep); }

void ClubTrophyLimitUI::OnClickNoLimit() {
  AudioManager::Instance()->PlayUIConfirmClk();
  // Only the flag changes. From 300, GetTrophyLimit now gives 0, and a step up gives 400.
  isLimited = false;
  noTrophyLimitOff->Show();
  trophyLimitOff->Show();
}
