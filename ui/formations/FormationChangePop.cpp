/*
 * Puts a formation into one of the player's slots. Set shows the slot's present formation on the
 * left, if there is one, and a list on the right. A tap on an owned entry swaps the list for that
 * formation's details, and the change button there sends the request. UserData is written only
 * once the server has answered with success; the lobby is then notified, so that screens listening
 * to shiftUpdate redraw.
 */
#include "ui/formations/FormationChangePop.h"

#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/widgets/WidgetTable.h"
#include "model/account/UserData.h"
#include "model/team/UserShiftData.h"
#include "protocol/player/LineUpMessages.h"
#include "ui/formations/FormationInfoUI.h"
#include "ui/formations/FormationListUI.h"

SCREEN(FormationChangePop, Screen, WIDGETS(places, leftPlace, leftInfo, rightInfo, rightList))
SCREEN_PATH(FormationChangePop, "UI/Prefabs/formations/FormationChangePopUpUI")

void FormationChangePop::Set(int slot, int shiftBasicID) {
  currentSlot = slot;
  leftPlace->SetActive(shiftBasicID > 0);
  if (shiftBasicID > 0) {
    leftInfo->SetCloseBtn({});
    leftInfo->SetInfo(shiftBasicID, FormationInfoUI::E_UITYPE::LEFT, {this, &FormationChangePop::UsingClk});
  }
  // Has to follow the SetActive above, because the layout depends on whether the left side is
  // shown.
  places->Reposition();
  rightInfo->SetCloseBtn({this, &FormationChangePop::ReturnToListUI});
  rightList->Init({this, &FormationChangePop::ShiftItemClk}, {this, &FormationChangePop::ClosePop});
  ShowList();
}

void FormationChangePop::ShowList() {
  rightInfo->object->Hide();
  rightList->object->Show();
  rightList->Set();
}

void FormationChangePop::ShiftItemClk(int shiftBasicID) {
  AudioManager::Instance()->PlayUINormalClk();
  // The list also holds formations that the player does not own. A tap on one makes the sound and
  // stops here, so its id never reaches the request.
  if (!UserData::Instance()->ShiftList[shiftBasicID]->IsOwn()) return;
  selectedShiftBasicID = shiftBasicID;
  using enum FormationInfoUI::E_UITYPE;
  rightInfo->SetInfo(shiftBasicID, leftPlace->IsShown() ? RIGHT : CENTER, {this, &FormationChangePop::ChangeClk});
  rightInfo->object->Show();
  rightList->object->Hide();
}

void FormationChangePop::UsingClk() { AudioManager::Instance()->PlayUINormalClk(); }

void FormationChangePop::ReturnToListUI() {
  AudioManager::Instance()->PlayUINormalClk();
  ShowList();
}

void FormationChangePop::ClosePop() {
  AudioManager::Instance()->PlayUINormalClk();
  object->Destroy();
}

void FormationChangePop::ChangeClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  const auto message = New<ZezGame::EquipShiftReq>();
  message->ShiftId = selectedShiftBasicID;
  message->SlotIndex = currentSlot;
  Quintaro2WebClient::Request(message, true, {this, &FormationChangePop::RcvEquipShift});
}

void FormationChangePop::RcvEquipShift(Ref<ZezGame::EquipShiftReq> request, Ref<ZezGame::EquipShiftRes> answer) {
  if (!answer->Success) return;
  // Slot and formation are read from the answered request, so they match what the server accepted
  // whatever the fields hold by now.
  UserData::Instance()->equipShiftIds.at(request->SlotIndex) = request->ShiftId;
  NotifyLobby(&LobbyController::shiftUpdate);
  // The popup's object can be gone when the answer comes; the data and the lobby are updated all
  // the same.
  if (object) ClosePop();
}
