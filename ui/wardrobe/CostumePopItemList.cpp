/*
 * Draws one cell of a costume list and passes its taps on by index. SetCostume works out from the
 * costume, the card and the goods on offer which button or price to show, and SetEmpty blanks the
 * cell. The cell remembers only its index and its calls, so the list has to set it again after
 * each change.
 */
#include "ui/wardrobe/CostumePopItemList.h"

#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "model/shop/ShopData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/UniformTables.h"
#include "ui/common/CurrencyUI.h"

using QuintaroTable::CostumeBasic;

SCREEN(CostumePopItemList, Screen,
  WIDGETS(onObj, offObj, lb_Name, tx_Costume, btn_Equip, btn_Equipped, currencyDcUI, saleObj, lb_salePer, buyEffObj)
  EVENTS(ItemClk, EquipClk, BuyClk))

bool CostumePopItemList::IsUsable(const Row<CostumeBasic>& costume, const UserPlayerData& player) {
  // The test for an absent costume comes first, because the other two read its id.
  return !costume || costume->CostumeBasicId == player.GetBaseCostume() ||
         UserData::Instance()->costumeList.Contains(costume->CostumeBasicId);
}

void CostumePopItemList::SetCostume(int newIndex, bool selected, const Row<CostumeBasic>& costume,
                                    const UserPlayerData& player, const CostumeCalls& calls) {
  index = newIndex;
  callBacks = calls;
  onObj->SetActive(selected);
  offObj->SetActive(!selected);
  ShowPicture(costume);

  // 0 stands for the team's uniform, here and in equippedCostume.
  const int id = costume ? costume->CostumeBasicId : 0;
  const auto offer = UserData::Instance()->shopData->FindCostumeGoods(id);
  const bool isWorn = id == player.equippedCostume, isUsable = IsUsable(costume, player);
  // At most one of the three shows: the worn mark, the equip button or the price. A costume that
  // is neither usable nor on offer shows none of them, and neither does a card for which IsOwn is
  // false.
  const bool isForSale = player.IsOwn() && !isWorn && !isUsable && offer;
  btn_Equipped->SetActive(player.IsOwn() && isWorn);
  btn_Equip->SetActive(player.IsOwn() && !isWorn && isUsable);
  currencyDcUI->object->SetActive(isForSale);
  if (isForSale) {
    currencyDcUI->Setting(offer->goods->PriceBasicValue, offer->goods->PriceValue, offer->goods->PriceType);
  }
  saleObj->SetActive(offer && offer->goods->DiscountRatio > 0);
  if (offer) lb_salePer->text = Format("{0}%", offer->goods->DiscountRatio);
}

void CostumePopItemList::ShowPicture(const Row<CostumeBasic>& costume) {
  // SetEmpty hides the picture, so a cell that is filled again has to show it.
  tx_Costume->object->Show();
  if (costume) {
    lb_Name->text = TextOf(costume->CostumeNameId);
    tx_Costume->Load("Texture/Costume/" + costume->IconResource);
    return;
  }
  // The uniform's picture is the one the player has equipped now: a UniformResource of "X" loads
  // "Texture/Costume/Costume_X".
  const auto uniform = Tables().uniformTable.Get(UserData::Instance()->EquippedUniformID);
  lb_Name->text = TextOf(uniform->UniformNameId);
  tx_Costume->Load("Texture/Costume/Costume_" + uniform->UniformResource);
}

void CostumePopItemList::SetEmpty() {
  // Without its calls a blank cell ignores taps, since ItemClk tests for `select`.
  callBacks = {};
  lb_Name->text = "";
  for (const auto& hidden :
       {onObj, offObj, btn_Equip, btn_Equipped, saleObj, tx_Costume->object, currencyDcUI->object}) {
    hidden->Hide();
  }
}

void CostumePopItemList::ItemClk() {
  if (callBacks.select) callBacks.select(index);
}

void CostumePopItemList::BuyEffectOn() {
  // Hidden first, so that an effect still showing from an earlier purchase is activated anew.
  buyEffObj->Hide();
  buyEffObj->Show();
}
