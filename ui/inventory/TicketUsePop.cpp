/*
 * Sends a request to use one ticket and, on the answer, raises a count in the account and
 * refreshes the lobby. The subclasses supply the ticket type and, through Left(), the record that
 * is counted; the base handles the button, the request and the answer.
 */
#include "ui/inventory/TicketUsePop.h"

#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/widgets/Button.h"
#include "model/account/UserData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserStorageData.h"
#include "model/team/ModeTeams.h"
#include "protocol/economy/MailMessages.h"
#include "ui/lobby/BasicTopUI.h"

SCREEN(TicketUsePop, Screen,
  WIDGETS(btn)
  EVENTS(OnClickUse))
KNOWN_TO_LAYOUTS(PomTicketUsePopup)
KNOWN_TO_LAYOUTS(SituationTicketUsePop)
SCREEN_PATH(PomTicketUsePopup, "UI/Prefabs/inventory/PomTicketUsePopupUI")
SCREEN_PATH(SituationTicketUsePop, "UI/Prefabs/inventory/SituationTicketUsePopupUI")

void TicketUsePop::OnStart() { btn->interactable = Left().count < Left().max; }

void TicketUsePop::OnClickUse() {
  AudioManager::Instance()->PlayUINormalClk();
  const Ref<Zez::Item> held = UserData::Instance()->userStorageData->GetItem(Ticket());
  // Without such an item in the storage nothing is sent, and the window stays open.
  if (!held) return;
  const auto message = New<ZezGame::StorageItemUseReq>();
  // Asks for one unit, however many are held.
  message->Item = New<Zez::Item>(held->Type, held->BasicId, 1);
  Quintaro2WebClient::Request(message, true, {this, &TicketUsePop::RcvStorageItemUse});
}

void TicketUsePop::RcvStorageItemUse(Ref<ZezGame::StorageItemUseRes> answer) {
  // Left() returns a temporary, but its count is a reference into the account record, so the
  // stored number rises. This comes before the notices below, so listeners read the new values.
  ++Left().count;
  UserData::Instance()->SetItemCount(answer->Item);
  if (const Ref<LobbyController> lobby = LobbyController::Instance()) {
    lobby->inventoryUpdate.Notify();
    lobby->topUI->UpdateUI();
  }
  // The callback is a member, so it runs before the object is destroyed.
  okcallback();
  object->Destroy();
}

TicketUsePop::Entries PomTicketUsePopup::Left() const {
  UserPieceOfMemoryData& scrapbook = *UserData::Instance()->pieceOfMemoryData;
  return {scrapbook.ticketCount, scrapbook.ticketMax};
}

TicketUsePop::Entries SituationTicketUsePop::Left() const {
  SituationTrainingData& drills = *UserData::Instance()->situationTrainingData;
  return {drills.TicketCount, drills.TicketMaxCount};
}
