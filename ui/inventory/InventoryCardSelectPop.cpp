/*
 * Lets the player pick a card from one of two pools in the shop data and trades the ticket for it.
 * SetPop chooses the pool by the ticket, fills the list and picks the first card, and each tap
 * moves the choice. OnClickSelect sends the choice, and the answer adds the received item, removes
 * the ticket from the mail storage, closes the popup and shows the reward.
 */
#include "ui/inventory/InventoryCardSelectPop.h"

#include "app/common/Items.h"
#include "app/common/Rewards.h"
#include "app/lobby/LobbyController.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/UserStorageData.h"
#include "model/shop/ShopData.h"
#include "model/team/UserTeamData.h"
#include "protocol/economy/ShopMessages.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/SysMessageTable.h"
#include "ui/cards/UIModelView.h"
#include "ui/players/PlayerListUI.h"

namespace {

// A card that this client does not know is left out.
List<Ref<UserPlayerData>> CardsOf(const List<int32_t>& pool) {
  // The list keeps the order of the pool, and an id adds every card that PlayersOf gives for it.
  auto cards = List<Ref<UserPlayerData>>::Empty();
  for (const int basicId : pool) {
    for (const auto& card : UserData::Instance()->team->PlayersOf(basicId)) cards.Add(card);
  }
  return cards;
}

}  // namespace

SCREEN(InventoryCardSelectPop, Screen,
  WIDGETS(lb_Title, lb_Name, tx_ItemIcon, playerListUI, modelView)
  EVENTS(OnClickSelect))
SCREEN_PATH(InventoryCardSelectPop, "UI/Prefabs/inventory/RewardCardSelectPopUpUI")

void InventoryCardSelectPop::SetPop(const InventoryData& cardSelectItem) {
  // Stored as a member because the request and the answer handler both need its mail item later.
  selectItem = cardSelectItem;
  const Zez::Item& ticket = selectItem.GetItemData();
  tx_ItemIcon->picture = Common::GetItemTexture(ticket);
  const auto catalogue = UserData::Instance()->shopData->ShopInfoData;
  // Without shop data, or with a ticket other than 1 or 2, only the icon is set. No card is picked
  // then, so the select button sends nothing.
  if (!catalogue || (ticket.BasicId != 1 && ticket.BasicId != 2)) return;
  // Past the check above the id is 1 or 2: 1 takes the all-star title and pool, 2 the legend ones.
  const bool isAllStar = ticket.BasicId == 1;
  lb_Title->text = TextOf(isAllStar ? SysMessageType::Reward_Select_Allstar : SysMessageType::Reward_Select_Legend);

  const auto cards = CardsOf(isAllStar ? catalogue->AllStarSelectPool : catalogue->LegendSelectPool);
  modelView->Init(UIModelView::E_DEPTH::DEPTH2);
  playerListUI->SetCloseBtn(false);
  // The click sound belongs to the list's callback and not to PickPlayer, so the first pick below
  // is silent.
  playerListUI->SetCallBack({this, [this](const Ref<UserPlayerData>& player) {
                               AudioManager::Instance()->PlayUINormalClk();
                               PickPlayer(player);
                             }});
  playerListUI->SetCardList(cards, true);
  // Picks the first card so that the model and name are not blank. With an empty list targetPlayer
  // stays as it was.
  if (!cards.empty()) PickPlayer(cards[0]);
}

void InventoryCardSelectPop::PickPlayer(Ref<UserPlayerData> player) {
  targetPlayer = player;
  lb_Name->text = player->tableName;
  modelView->ModelSet(player);
}

void InventoryCardSelectPop::OnClickSelect() {
  AudioManager::Instance()->PlayUINormalClk();
  // Guards against a click when no card could be offered.
  if (!targetPlayer) return;
  const auto message = New<ZezGame::PlayerChoiceTicketUseReq>();
  // Seq names the one mail item to be used up; the same value later removes it from storage.
  message->Seq = selectItem.mailItem->Seq;
  message->PlayerBasicId = targetPlayer->basicId;
  message->PlayerType = targetPlayer->GetPlayerType();
  Quintaro2WebClient::Request(message, true, {this, &InventoryCardSelectPop::RcvPlayerChoiceTicketUse});
}

void InventoryCardSelectPop::RcvPlayerChoiceTicketUse(Ref<ZezGame::PlayerChoiceTicketUseRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  const List<Ref<Zez::Item>> received{answer->Item};
  // The received item is booked and the ticket removed before the lobby is looked for, so the
  // account's data is right even if there is no lobby.
  user->AddItemFromServer(received, true);
  user->userStorageData->RemoveMailItem(selectItem.mailItem->Seq);

  object->Destroy();
  const Ref<LobbyController> lobby = LobbyController::Instance();
  // Without a lobby there is no inventory to refresh, and the reward popup is skipped as well.
  if (!lobby) return;
  lobby->inventoryUpdate.Notify();
  Common::CreateGetItemUI({.rootItem = selectItem.mailItem->Item, .items = received});
}
