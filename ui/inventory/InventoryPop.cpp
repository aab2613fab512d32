/*
 * Shows the account's inventory under three tabs, with a sort key and a direction. A change of any
 * of these, or an inventoryUpdate notice while the popup is shown, goes through UpdateUI, which
 * rebuilds sortedItems and then refills either the scroll list or the piece categories. A tap on a
 * slot copies its entry to selectedItem and opens ItemInfoPop, whose OK button leads back to
 * UseItem. Most mails are opened by a request, and its answer changes the local storage before the
 * lobby is notified.
 */
#include "ui/inventory/InventoryPop.h"

#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/UIManager.h"
#include "core/widgets/CustomToggleTap.h"
#include "core/widgets/scroll/ReuseScrollView.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "model/account/UserData.h"
#include "model/progress/UserStorageData.h"
#include "protocol/economy/MailMessages.h"
#include "tables/CardEnums.h"
#include "tables/SysMessageTable.h"
#include "ui/inventory/InventoryCardSelectPop.h"
#include "ui/inventory/InventoryPieceCategory.h"
#include "ui/inventory/ItemInfoPop.h"
#include "ui/inventory/TicketUsePop.h"
#include "ui/lobby/LobbyHomeUI.h"
#include "ui/lobby/RewardBoxLobbyBtn.h"

using namespace CustomReuseScroll;

namespace {

// The categories are created in this order, and the place in it also decides which of them get
// backObj.
constexpr PositionType PiecePositions[] = {PositionType::C,  PositionType::B1, PositionType::B3, PositionType::B2,
                                           PositionType::SS, PositionType::LF, PositionType::CF, PositionType::RF,
                                           PositionType::SP, PositionType::RP};

// On another page than the home page nothing opens.
void GoToDeliveries() {
  // Popups are cleared before the page is checked, so they close on other pages too.
  UIManager::Instance()->ClearPopup();
  const Ref<LobbyController> lobby = LobbyController::Instance();
  if (lobby->currentPage != LobbyController::Page::Home) return;
  lobby->PageOf(LobbyController::Page::Home).As<LobbyHomeUI>()->rewardBoxBtn->OnClickBtn();
}

}  // namespace

SCREEN(InventoryPop, Screen,
  WIDGETS(leftTap, typeTap, lb_Order, lb_SlotCnt, sp_Order, sortControls, itemParent, pieceParent, emptyObj)
  WIDGETS(itemView, pieceCategoryObj, pieceGridTrans)
  SETTINGS(firstItem, itemStep, itemsPerRow)
  EVENTS(OrderClk))
SCREEN_PATH(InventoryPop, "UI/Prefabs/inventory/Inventory")

void InventoryPop::OnCreate() {
  WhileShown(&LobbyController::inventoryUpdate, &InventoryPop::UpdateUI);
  leftTap->Init({this, &InventoryPop::LeftTapClk});
  leftTap->SetTap(+leftType, false);
  typeTap->Init({this, &InventoryPop::TypeTapClk});
  typeTap->SetTap(+sortType, false);

  // The getter looks into sortedItems when it is asked, so it stays valid after a rebuild and
  // needs to be set only once.
  auto itemAt = [this](int index) { return sortedItems.at(index); };
  const Action<int> clicked{this, &InventoryPop::ItemClk};
  itemView->SetReuseDataGetter(0, New<ScrollItemLinkData<InventoryData>>(itemAt, clicked));

  for (const PositionType position : PiecePositions) {
    const auto category = Make<InventoryPieceCategory>(pieceCategoryObj, pieceGridTrans->object);
    // The size before the push is the index of the new category: the first gets false, the second
    // true, and so on in turn.
    category->Init(position, categoryList.size() % 2 == 1);
    categoryList.push_back(category);
  }
  pieceGridTrans->Reposition();
}

void InventoryPop::UpdateUI() {
  SetSortedData();
  const bool isPiece = leftType == E_LEFT::PIECE, descending = orderType == E_ORDER::DESC;
  itemParent->SetActive(!isPiece);
  pieceParent->SetActive(isPiece);
  sortControls->SetActive(!isPiece);
  // The PIECE tab leaves sortedItems empty, so without the isPiece test the empty notice would
  // show there as well.
  emptyObj->SetActive(!isPiece && sortedItems.empty());
  lb_SlotCnt->text = ToText(sortedItems.size());
  lb_Order->text = TextOf(descending ? SysMessageType::Management_Own_Sort_6 : SysMessageType::Management_Own_Sort_5);
  sp_Order->flipY = descending;
  if (isPiece) {
    for (const auto& category : categoryList) category->UpdateUI();
  } else {
    itemView->Initialize(
        ReuseDataGropVertical(firstItem, itemStep, itemsPerRow, std::ssize(sortedItems)).GetReuseDataList());
  }
}

void InventoryPop::SetSortedData() {
  const UserStorageData& storage = *UserData::Instance()->userStorageData;
  sortedItems.clear();
  if (leftType == E_LEFT::BOX) {
    for (const auto& mail : storage.MailItems) {
      // GetItemData reads through the mail's item for a mail entry, so a mail without one must
      // stay out of the list.
      if (mail->Item) sortedItems.push_back({.mailItem = mail});
    }
  }
  if (leftType == E_LEFT::ETC) {
    for (const auto& item : storage.GetETCList()) sortedItems.push_back({.itemData = item});
  }

  // Under TYPE the first member is 0 for all entries and decides nothing. Take type 1 with count 5
  // and type 3 with count 2: ascending, TYPE puts type 1 first, while COUNT puts type 3 first.
  // Type, id and class settle equal counts.
  auto key = [byCount = sortType == E_SORT::COUNT](const InventoryData& entry) {
    const Zez::Item& item = entry.GetItemData();
    return std::tuple(byCount ? item.Count : 0, item.Type, item.BasicId, entry.GetClassID());
  };
  if (orderType == E_ORDER::ASC) {
    std::ranges::stable_sort(sortedItems, {}, key);
  } else {
    // Sorting with greater, rather than reversing, keeps entries with equal keys in storage order
    // in both directions.
    std::ranges::stable_sort(sortedItems, std::ranges::greater(), key);
  }
}

void InventoryPop::SetTap(E_LEFT tap) { leftTap->SetTap(+tap); }

void InventoryPop::LeftTapClk(int tap) {
  leftType = E_LEFT(tap);
  UpdateUI();
}

void InventoryPop::TypeTapClk(int tap) {
  sortType = E_SORT(tap);
  UpdateUI();
}

void InventoryPop::OrderClk() {
  AudioManager::Instance()->PlayUINormalClk();
  orderType = orderType == E_ORDER::ASC ? E_ORDER::DESC : E_ORDER::ASC;
  UpdateUI();
}

void InventoryPop::ItemClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  // This is a copy, because sortedItems can be rebuilt while the info popup is open, and the index
  // might then mean another entry.
  selectedItem = sortedItems.at(index);
  Open<ItemInfoPop>()->SetItemPopup(selectedItem, {this, &InventoryPop::UseItem});
}

void InventoryPop::UseItem() {
  AudioManager::Instance()->PlayUINormalClk();
  // A mail entry is opened whatever the type of its item, so the ticket cases below apply to
  // stacks alone.
  if (selectedItem.mailItem) return OpenMailItem(*selectedItem.mailItem);
  switch (selectedItem.GetItemData().Type) {
    case Zez::ItemType::POMTicket: Open<PomTicketUsePopup>(); break;
    case Zez::ItemType::SituationTrainingTicket: Open<SituationTicketUsePop>(); break;
    case Zez::ItemType::QuickDeliveryTicket: GoToDeliveries(); break;
    default: break;
  }
}

void InventoryPop::OpenMailItem(const Zez::MailItem& mail) {
  // This type sends no request from here; the selection popup takes over with the whole entry.
  if (mail.Item->Type == Zez::ItemType::RewardCardSelection) {
    return Open<InventoryCardSelectPop>()->SetPop(selectedItem);
  }
  const auto message = New<ZezGame::StorageUseMailItemReq>();
  message->Seq = mail.Seq;
  Quintaro2WebClient::Request(message, true, {this, &InventoryPop::RcvStorageUseMailItem});
  Quintaro2WebClient::StayDark();
}

void InventoryPop::RcvStorageUseMailItem(Ref<ZezGame::StorageUseMailItemReq> request,
                                         Ref<ZezGame::StorageUseMailItemRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  // Fetched before the removal, since the reward window below still needs the mail's item.
  const Ref<Zez::MailItem> opened = user->userStorageData->GetMailItem(request->Seq);
  user->userStorageData->RemoveMailItem(request->Seq);
  user->RewardGet(answer->Reward, true);

  const Ref<LobbyController> lobby = LobbyController::Instance();
  // Storage and reward are already up to date here, so without a lobby only the notice and the
  // window are left out.
  if (!lobby) return;
  lobby->inventoryUpdate.Notify();
  Common::ShowReward(answer->Reward,
                     {.rootItem = opened->Item, .boxBonus = BoxBonusData::Of(answer->BonusGold, answer->BonusCard)});
}
