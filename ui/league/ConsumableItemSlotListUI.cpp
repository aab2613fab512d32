/*
 * Hands each slot widget its record and renews the sales in a loop. Setting starts a countdown,
 * its end sends a request, and RcvSaleInfo replaces the account's consumableData and notifies the
 * lobby, which runs Setting again while the list is shown.
 */
#include "ui/league/ConsumableItemSlotListUI.h"

#include "app/common/Waits.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"
#include "tables/SysMessageTable.h"
#include "ui/league/ConsumableItemSlotUI.h"

SCREEN(ConsumableItemSlotListUI, Screen, WIDGETS(slotUI, EventTimeObject, EventTime) SETTINGS(page))

void ConsumableItemSlotListUI::OnCreate() {
  WhileShown(&LobbyController::consumableItemSlotListUpdate, &ConsumableItemSlotListUI::Setting);
}

void ConsumableItemSlotListUI::Setting() {
  const UserConsumableData& consumables = *UserData::Instance()->consumableData;
  for (const Ref<ConsumableItemSlotUI>& widget : slotUI) {
    // Widgets are matched by their Slot number against Index, not by position, and one without a
    // match is hidden.
    const auto slot = std::ranges::find(consumables.slots, widget->Slot, &UserConsumableItemSlot::Index);
    widget->object->SetActive(slot != consumables.slots.end());
    if (slot != consumables.slots.end()) widget->Setting(*slot);
  }

  EventTimeObject->SetActive(consumables.IsEvent());
  // Stopped before the early return, or an old countdown would run on when the new data has no
  // change ahead.
  untilChange.Stop();
  if (!consumables.UntilChange()) return;
  const auto wording = page == LobbyController::Page::Crestmark ? SysMessageType::Common_RemainTime : SysMessageType{};
  Restart(untilChange, Common::Co_RenewAfter(EventTime, consumables.UntilChange(), wording,
                                             {this, &ConsumableItemSlotListUI::RequestConsumableItemSaleInfo}));
}

void ConsumableItemSlotListUI::RequestConsumableItemSaleInfo() {
  Quintaro2WebClient::Request(New<ZezGame::ConsumableItemSaleInfoGetReq>(), true,
                              {this, &ConsumableItemSlotListUI::RcvSaleInfo});
}

void ConsumableItemSlotListUI::RcvSaleInfo(Ref<ZezGame::ConsumableItemSaleInfoGetRes> answer) {
  // Replaced before the notice, because the listeners read it from UserData. A list that is hidden
  // at this moment catches up in OnShow.
  UserData::Instance()->consumableData = New<UserConsumableData>(answer);
  NotifyLobby(&LobbyController::consumableItemSlotListUpdate);
}
