/*
 * Lets the player rearrange the nine batters and confirm the result. Taps change only
 * batOrderData, from which UpdateUI fills the rows, so nothing outside changes before the
 * confirmation. An own order then goes through the server, while a club's goes straight to
 * ConfrontationTeamManager. Init must run before any tap, as it chooses between the two.
 */
#include "ui/team/BatOrderLineUpPop.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "model/account/UserData.h"
#include "model/team/ConfrontationTeamManager.h"
#include "model/team/UserTeamData.h"
#include "ui/team/ChangeBatterItem.h"

SCREEN(BatOrderLineUpPop, Screen,
  WIDGETS(changeBatterItems)
  EVENTS(CardClk, ChangeOKClk))
SCREEN_PATH(BatOrderLineUpPop, "UI/Prefabs/team/LineUpChangePopUpUI")

void BatOrderLineUpPop::Init(bool confrontation, Action<> closeCallback) {
  isConfrontation = confrontation;
  this->closeCallback = std::move(closeCallback);
  // A club starts from 0 to 8, so an order beginning 3, 1 means that the batter now in place 3
  // leads off. An own order holds basic ids instead.
  batOrderData = BatOrderControl(confrontation ? BatOrderControl::Order{0, 1, 2, 3, 4, 5, 6, 7, 8}
                                               : UserData::Instance()->team->GetCurrentDeck()->battingOrder);
  UpdateUI();
}

void BatOrderLineUpPop::UpdateUI() {
  const UserTeamData& team = *UserData::Instance()->team;
  for (int row = 0; row < std::ssize(changeBatterItems); ++row) {
    // Either a place in the club's roster or a basic id, so it must be looked up by the matching
    // branch.
    const int who = batOrderData.At(row);
    if (isConfrontation) {
      const auto batter = New<UserBatterData>(*ConfrontationTeamManager::GetBatter(who));
      const PositionType place = ConfrontationTeamManager::GetDefencePosition(*batter);
      changeBatterItems[row]->Set(batter, DefencePosition(+place));
    } else {
      changeBatterItems[row]->Set(team.GetPlayerData(who), team.GetCurrentDeck()->GetDefenceFromHitterID(who));
    }
  }
}

void BatOrderLineUpPop::CardClk(int row) {
  AudioManager::Instance()->PlayUINormalClk();
  // The rows are refilled only when Pick returns true, but the marks are set after every tap,
  // since the selection can change without the order.
  if (batOrderData.Pick(row)) UpdateUI();
  ChangePlayerItem::ShowSelection(changeBatterItems, batOrderData.SelectedCardIndex());
}

void BatOrderLineUpPop::ChangeOKClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  // The popup stays open until BatterLineUpChangeEnd closes it. An own order that has not changed
  // skips the request and just closes.
  if (!isConfrontation && batOrderData.OrderChanged()) return RequestBatterLineUpChange();
  if (isConfrontation) {
    ConfrontationTeamManager::BatterLineUpChange(batOrderData.GetCurrentOrder());
    // Called once the roster has the new order, so the opener can read it. An own line-up never
    // calls it.
    closeCallback();
  }
  object->Destroy();
}

void BatOrderLineUpPop::RequestBatterLineUpChange() {
  // The request takes the fielding places along with the order, so the present ones are sent back.
  // The source must not hold more than nine.
  std::array<int, 9> defence;
  std::ranges::copy(UserData::Instance()->team->GetCurrentDeck()->DefencePosCopyToServer(), defence.begin());
  LobbyController::Instance()->RequestBatterLineUpChange(batOrderData.GetCurrentOrder(), defence,
                                                         {this, &BatOrderLineUpPop::BatterLineUpChangeEnd});
}
