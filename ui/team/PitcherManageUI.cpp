/*
 * Shows the current deck's pitchers on six cards and turns taps into a change popup, an order
 * popup or a request for the best line-up. UpdateUI reads the deck afresh from the user's team, so
 * no copy of it is kept here. A card's index and its pitcher's place in the deck's list are the
 * same number throughout.
 */
#include "ui/team/PitcherManageUI.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "ui/team/BestLineUp.h"
#include "ui/team/PitcherLineUpCard.h"
#include "ui/team/PitcherOrderLineUpPop.h"

SCREEN(PitcherManageUI, LineUpManageUI,
  WIDGETS(pitcherCards, captainIcons)
  EVENTS(PitcherClk, ChangeClk, OnclickAuto))

void PitcherManageUI::UpdateUI(bool effectSet) {
  const UserTeamData& team = *UserData::Instance()->team;
  const UserDeckInfo& deck = *team.GetCurrentDeck();
  lb_Ovr->text = Format("{0}  {1}", TextOf(SysMessageType::Management_PitcherOvr), team.GetPitcherTeamOvr(deck));
  const std::vector<int> pitchers = deck.Pitchers();
  for (int place = 0; place < std::ssize(pitcherCards); ++place) {
    pitcherCards[place]->SetData(team.GetPlayerData(pitchers.at(place)), effectSet);
    // pitcherIndex counts from zero within the rotation, so 1 marks the second card.
    pitcherCards[place]->SetRotateUI(place == deck.pitcherIndex);
    captainIcons[place]->SetActive(pitchers[place] == deck.CaptainPlayerBasicID);
  }
}

void PitcherManageUI::PitcherClk(int place) {
  const UserTeamData& team = *UserData::Instance()->team;
  OpenChangePop(team.GetPlayerData(team.GetCurrentDeck()->Pitchers().at(place)));
}

void PitcherManageUI::ChangeClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<PitcherOrderLineUpPop>()->Init();
}

void PitcherManageUI::OnclickAuto() {
  AudioManager::Instance()->PlayUIConfirmClk();
  const auto best = BestPitchers(*UserData::Instance()->team);
  // Without a best line-up no request is sent and the deck stays as it is.
  if (best) LobbyController::Instance()->RequestPitcherLineUpChange(best->start, best->relay);
}
