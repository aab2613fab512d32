// The inventory of an account that has plenty of everything, and what opens from it.
#include "core/ui/Open.h"
#include "engine/scene/Sample.h"
#include "model/account/UserData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/progress/UserStorageData.h"
#include "samples/Stage.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/inventory/InventoryCardSelectPop.h"
#include "ui/inventory/InventoryPop.h"
#include "ui/inventory/ItemInfoPop.h"
#include "ui/inventory/PieceDualPop.h"
#include "ui/inventory/TicketUsePop.h"

namespace {

// Starts the lobby as a side effect, so a sample that uses it must not start the lobby itself. The
// reference belongs to the account which that start loaded, and should not be kept past another
// one.
const UserStorageData& SampleStorage() {
  Stage::StartInLobby();
  return *UserData::Instance()->userStorageData;
}

// Picks a mail that holds a card selection ticket, so the sample account must have one. It starts
// the lobby through SampleStorage.
InventoryData ChoiceTicket() {
  return {.mailItem = SampleStorage().MailItems.Find(
              [](const auto& mail) { return mail->Item->Type == Zez::ItemType::RewardCardSelection; })};
}

}  // namespace

SAMPLE(InventoryPop) {
  Stage::StartInLobby();
  Open<InventoryPop>();
}

SAMPLE(InventoryPieces) {
  Stage::StartInLobby();
  Open<InventoryPop>()->SetTap(InventoryPop::E_LEFT::PIECE);
}

SAMPLE(InventoryItems) {
  Stage::StartInLobby();
  Open<InventoryPop>()->SetTap(InventoryPop::E_LEFT::ETC);
}

SAMPLE(EmptyInventory) {
  // A new account is used here, as the usual sample account has plenty of everything.
  Stage::StartInLobby(Stage::Account::New);
  Open<InventoryPop>();
}

SAMPLE(ItemInfoPop) {
  // Must come before the popup opens, because fetching the storage is what starts the lobby. The
  // list of pieces must not be empty.
  const Ref<Zez::Item> piece = SampleStorage().GetPieceList().Last();
  Open<ItemInfoPop>()->SetItemPopup({.itemData = piece});
}

SAMPLE(InventoryCardSelectPop) {
  const InventoryData ticket = ChoiceTicket();
  Open<InventoryCardSelectPop>()->SetPop(ticket);
}

SAMPLE(PieceNeedPop) {
  Stage::StartInLobby();
  Open<PieceNeedPop>()->SetPopup(Tables().starPieceTable.GetStarPiece(PositionType::SS, 3), 0);
}

SAMPLE(PieceDualPop) {
  Stage::StartInLobby();
  Open<PieceDualPop>()->SetPopup(Tables().starPieceTable.GetStarPiece(PositionType::SP, 3), 8);
}

SAMPLE(PomTicketUsePopup) {
  Stage::StartInLobby();
  // Overrides the account's own count before the popup opens, so that it is shown with a single
  // ticket.
  UserData::Instance()->pieceOfMemoryData->ticketCount = 1;
  Open<PomTicketUsePopup>();
}

SAMPLE(SituationTicketUsePop) {
  Stage::StartInLobby();
  Open<SituationTicketUsePop>();
}
