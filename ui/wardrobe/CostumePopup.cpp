/*
 * Lets a card's costumes be tried on, worn and bought. SetPopup builds the list and its cells;
 * from then on selectCostumeIdx drives UpdateUI, which dresses a clone of the card and sets every
 * cell again. Wearing changes the real card only when the reply arrives. Buying runs through the
 * popup, a price check, the lobby's pre-check and the request, with buyCostumeGoods carrying the
 * offer along.
 */
#include "ui/wardrobe/CostumePopup.h"

#include "app/common/Grades.h"
#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/numbers/NumberUI.h"
#include "engine/scene/Template.h"
#include "engine/widgets/Grid.h"
#include "match/character/CharacterManager.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/shop/ShopData.h"
#include "protocol/economy/CostumeMessages.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/cards/UIModelView.h"
#include "ui/players/PlayerInfoStatUI.h"
#include "ui/wardrobe/CostumeBonusUI.h"
#include "ui/wardrobe/CostumeBuyPopup.h"
#include "ui/wardrobe/CostumePopItemList.h"

SCREEN(CostumePopup, Screen,
  WIDGETS(modelView, ovr, grid, custumeItemObj, playerStatUI, bonusUI)
  EVENTS(HelpClk))
SCREEN_PATH(CostumePopup, "UI/Prefabs/wardrobe/CostumePopUpUI")

void CostumePopup::SetPopup(const Ref<UserPlayerData>& card, Action<Ref<UserPlayerData>> changed) {
  player = card;
  updatePlayerCall = std::move(changed);
  modelView->Init(UIModelView::E_DEPTH::DEPTHM2);
  ListCostumes();
  // Short lists are padded: 2 costumes still make 4 cells, of which UpdateUI blanks the last two,
  // while 6 costumes make 6.
  for (int i = 0; i < std::max<int>(FewestCells, costumeList.size()); ++i) {
    costumeUIList.push_back(Make<CostumePopItemList>(custumeItemObj, grid->object));
  }
  grid->Reposition();
  // This is a position in the sorted list, so it can be found only after ListCostumes.
  selectCostumeIdx = IndexOf(player->equippedCostume);
  UpdateUI();
}

void CostumePopup::ListCostumes() {
  costumeList = Tables().costumeBasicTable.GetPlayerCostumeList(player->basicId).ToVector();
  // The null row is the team's uniform. It also gives IndexOf(0) something to find when the card
  // has no costumes.
  costumeList.insert(costumeList.begin(), nullptr);
  // Usable costumes come first, as false sorts before true, and UiPostion orders each group: a
  // usable one at 30 stands before one still to be bought at 10. The uniform counts as usable at 0
  // and wins a tie there, because it was put in front and the sort is stable. A purchase does not
  // sort again, so the cells keep their places.
  std::ranges::stable_sort(costumeList, {}, [this](const auto& costume) {
    return std::pair(!CostumePopItemList::IsUsable(costume, *player), costume ? costume->UiPostion : 0);
  });
}

int CostumePopup::IdAt(int index) const {
  const auto& costume = costumeList.at(index);
  return costume ? costume->CostumeBasicId : 0;
}

// The team's uniform for one that belongs to another card.
int CostumePopup::IndexOf(int costumeId) const {
  for (int i = 0; i < std::ssize(costumeList); ++i) {
    if (IdAt(i) == costumeId) return i;
  }
  // IdAt gives 0 for the null row that ListCostumes puts in, so this second search succeeds and
  // goes no deeper.
  return IndexOf(0);
}

void CostumePopup::UpdateUI() {
  // Trying on must not change the card, so the preview is a clone. The cells below get the real
  // card, since their worn mark is about what is equipped.
  const Ref<UserPlayerData> preview = player->Clone();
  preview->equippedCostume = IdAt(selectCostumeIdx);
  modelView->ModelSet(preview);
  modelView->GetCharacterManager()->SetLobbyAni("Wait");
  Common::SetOvrNumberUI(ovr, preview->OVR());
  playerStatUI->SetInfo(preview, E_UIPOS::LEFT);
  bonusUI->SetCostume(costumeList.at(selectCostumeIdx));

  const CostumeCalls calls{
      {this, &CostumePopup::CostumeClk}, {this, &CostumePopup::EquipClk}, {this, &CostumePopup::BuyClk}};
  for (int i = 0; i < std::ssize(costumeUIList); ++i) {
    if (i < std::ssize(costumeList)) {
      costumeUIList[i]->SetCostume(i, i == selectCostumeIdx, costumeList[i], *player, calls);
    } else {
      costumeUIList[i]->SetEmpty();
    }
  }
}

void CostumePopup::CostumeClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  if (index == selectCostumeIdx) return;
  selectCostumeIdx = index;
  UpdateUI();
}

void CostumePopup::HelpClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open({.path = "UI/Prefabs/growth/GrowthInfoPopupUI"});
}

void CostumePopup::EquipClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  // Only the selection moves now. The screen follows in RcvEquipCostume.
  selectCostumeIdx = index;
  const auto message = New<ZezGame::EquipCostumeReq>();
  message->PlayerType = Zez::PlayerType(+player->GetPlayerType());
  message->PlayerBasicId = player->basicId;
  message->CostumeId = IdAt(index);
  Quintaro2WebClient::Request(message, true, {this, &CostumePopup::RcvEquipCostume});
}

void CostumePopup::RcvEquipCostume(Ref<ZezGame::EquipCostumeReq> request, Ref<ZezGame::EquipCostumeRes>) {
  // The id is taken from the request, so it does not depend on what is selected when the reply
  // arrives.
  player->equippedCostume = request->CostumeId;
  NotifyLobby(&LobbyController::playerCardUpdate);
  NotifyLobby(&LobbyController::uniformChange);
  updatePlayerCall(player);
  // The card, the lobby and the caller hear of the change even if the popup has gone by now. Only
  // the drawing needs its object.
  if (object) UpdateUI();
}

void CostumePopup::BuyClk(int index) {
  AudioManager::Instance()->PlayUINormalClk();
  // Kept in a member because the steps that follow take no arguments.
  buyCostumeGoods = UserData::Instance()->shopData->FindCostumeGoods(IdAt(index));
  Open<CostumeBuyPopup>()->SetPopup(buyCostumeGoods, {this, &CostumePopup::PurchaseCostume});
}

void CostumePopup::PurchaseCostume() {
  // If the price check fails, the purchase ends here and nothing is sent.
  if (!Common::CheckPrice(buyCostumeGoods->goods->PriceType, buyCostumeGoods->goods->PriceValue)) return;
  LobbyController::Instance()->ShopPreCheckReq(*buyCostumeGoods, {.call = {this, &CostumePopup::RequestBuyCostume}});
}

void CostumePopup::RequestBuyCostume() {
  const auto message = New<ZezGame::BuyCostumeReq>();
  message->CostumeId = buyCostumeGoods->GetProductID();
  Quintaro2WebClient::Request(message, true, {this, &CostumePopup::RcvBuyCostume});
}

void CostumePopup::RcvBuyCostume(Ref<ZezGame::BuyCostumeReq> request, Ref<ZezGame::BuyCostumeRes> answer) {
  const Ref<UserData> user = UserData::Instance();
  user->money->UpdateMoney(answer->Money);
  if (!user->costumeList.Contains(request->CostumeId)) user->costumeList.Add(request->CostumeId);
  // Money and ownership belong to the player, so they are recorded before this check.
  if (!object) return;
  UpdateUI();
  // The cell is set as usable first and then plays its effect. Cells and costumes share their
  // indices, so IndexOf finds the right one.
  costumeUIList.at(IndexOf(request->CostumeId))->BuyEffectOn();
}
