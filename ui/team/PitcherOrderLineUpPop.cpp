/*
 * Lets the player swap places within the rotation and within the bullpen, working on a copy of the
 * deck's order. Init must run first, to fill that copy and draw it. The first tap picks a card and
 * the second swaps it; a swap redraws the cards, while a mere pick only moves the highlight.
 * Nothing is sent before OK.
 */
#include "ui/team/PitcherOrderLineUpPop.h"

#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/DefaultPopupUI.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "ui/team/ChangePitcherItem.h"

SCREEN(PitcherOrderLineUpPop, Screen,
  WIDGETS(startPitchers, relayPitchers, ballTypeInfo, statInfo)
  EVENTS(StartCardClk, RelayCardClk, InfoChangeClk, ChangeOKClk))
SCREEN_PATH(PitcherOrderLineUpPop, "UI/Prefabs/team/PitcherOrderChangePopUpUI")

void PitcherOrderLineUpPop::Init() {
  const UserDeckInfo& deck = *UserData::Instance()->team->GetCurrentDeck();
  pitcherOrder = {OrderControl<3>(deck.pitcherOrderID), OrderControl<3>(deck.pitcherRelayID)};
  UpdateUI();
  InfoUISet();
}

void PitcherOrderLineUpPop::UpdateUI() {
  const auto& pitchers = UserData::Instance()->team->pitchers;
  for (int i = 0; i < std::ssize(startPitchers); ++i) {
    startPitchers[i]->Set(pitchers.Find(pitcherOrder.start.At(i)));
    relayPitchers[i]->Set(pitchers.Find(pitcherOrder.relay.At(i)));
  }
}

void PitcherOrderLineUpPop::ShowSelections() {
  ChangePlayerItem::ShowSelection(startPitchers, pitcherOrder.start.SelectedCardIndex());
  ChangePlayerItem::ShowSelection(relayPitchers, pitcherOrder.relay.SelectedCardIndex());
}

void PitcherOrderLineUpPop::InfoUISet() {
  for (const Ref<SceneObject>& part : ballTypeInfo) part->SetActive(showsPitches);
  for (const Ref<SceneObject>& part : statInfo) part->SetActive(!showsPitches);
  for (const auto* items : {&startPitchers, &relayPitchers}) {
    for (const Ref<ChangePitcherItem>& item : *items) item->SetChangeInfo(showsPitches);
  }
}

void PitcherOrderLineUpPop::StartCardClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  // At most one of the two orders holds a pick, because each handler lets go of the other's first.
  pitcherOrder.relay.SelectCancle();
  OrderControl<3>& starters = pitcherOrder.start;
  // Asked before Pick, so a refused swap leaves the order and the first pick as they were, and the
  // highlights need no redraw.
  if (starters.CardSelected() && !StartingPitcherAbleCheck(starters.SelectedCardIndex(), index)) {
    CreateDefaultPopup({.title = TextOf(SysMessageType::Management_Pitcher_LimitedPop),
                        .text = TextOf(SysMessageType::Management_Pitcher_LimitedPopInfo2)});
    return;
  }
  if (starters.Pick(index)) UpdateUI();
  ShowSelections();
}

void PitcherOrderLineUpPop::RelayCardClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  pitcherOrder.start.SelectCancle();
  if (pitcherOrder.relay.Pick(index)) UpdateUI();
  ShowSelections();
}

// Only a rested pitcher may become the next starter.
bool PitcherOrderLineUpPop::StartingPitcherAbleCheck(int selected, int swap) const {
  const UserTeamData& team = *UserData::Instance()->team;
  const int next = team.GetCurrentDeck()->pitcherIndex;
  // Only a swap that touches the next starter's place is checked; letting go of a pick is not.
  if (selected == swap || (selected != next && swap != next)) return true;
  // Tests the one who would move into the next starter's place, whichever was tapped first: with
  // next at 0, picking 0 then 2 and picking 2 then 0 both test the pitcher at place 2.
  return team.pitchers.Find(pitcherOrder.start.At(selected == next ? swap : selected))->StartAbleFromBallCount();
}

void PitcherOrderLineUpPop::InfoChangeClk() {
  showsPitches = !showsPitches;
  InfoUISet();
}

void PitcherOrderLineUpPop::ChangeOKClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  // Compared with the order at Init, so a swap that was undone counts as no change and just closes
  // the popup.
  if (!pitcherOrder.OrderChanged()) return object->Destroy();
  LobbyController::Instance()->RequestPitcherLineUpChange(pitcherOrder.start.GetCurrentOrder(),
                                                          pitcherOrder.relay.GetCurrentOrder(),
                                                          {this, &PitcherOrderLineUpPop::PitcherLineUpChangeEnd});
}
