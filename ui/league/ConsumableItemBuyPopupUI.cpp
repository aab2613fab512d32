/*
 * Fills the shop window of one item slot. Setting writes the texts and effects, and ShowOffers
 * does the offers and the count, again on each slot list notice while the window is shown. Two
 * countdowns, one to the next change of the sales and one to the end of unlimited time, both lead
 * to Close. Every refresh reads the slot kept in data, so Setting has to come first.
 */
#include "ui/league/ConsumableItemBuyPopupUI.h"

#include "app/common/Texts.h"
#include "app/lobby/LobbyController.h"
#include "core/common/Countdowns.h"
#include "core/ui/UIManager.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/progress/UserConsumableData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "ui/league/ConsumableItemExplanationUI.h"
#include "ui/league/ConsumableItemGoodsUI.h"

SCREEN(ConsumableItemBuyPopupUI, Screen,
  WIDGETS(Title, ItemTexture, itemInfo, itemDesc, itemEffectGrid, itemEffect, goodsUI, eventBadge, eventRemainTime)
  WIDGETS(ItemNumInfoObject, TotalCount, UnlimitedInfoObject, UnlimitedTime, UnlimitedMaskObject))
SCREEN_PATH(ConsumableItemBuyPopupUI, "UI/Prefabs/league/ConsumableItemBuyPopupUI")

void ConsumableItemBuyPopupUI::OnCreate() {
  WhileShown(&LobbyController::consumableItemSlotListUpdate, &ConsumableItemBuyPopupUI::ShowOffers);
}

void ConsumableItemBuyPopupUI::Setting(Ref<UserConsumableItemSlot> slot) {
  // Stored before the helpers run, since SetItemEffectLabel and ShowOffers read data and not the
  // parameter.
  data = slot;
  const auto row = slot->GetData();
  Title->text = TextOf(row->NameId);
  ItemTexture->Load("Texture/CardThumbnail/" + row->ResourceBasic);
  itemInfo->text = TextOf(row->InfoId);
  itemDesc->text = TextOf(row->Desc);
  SetItemEffectLabel();
  ShowOffers();

  if (const Ref<RemainTime> left = UserData::Instance()->consumableData->UntilChange()) {
    // Started whether or not an event is on; ShowOffers alone decides if the label is seen.
    Restart(untilChange, Common::Co_RemainTime(eventRemainTime, left, SysMessageType::Common_RemainTime,
                                               {this, &ConsumableItemBuyPopupUI::Close}));
  }
}

void ConsumableItemBuyPopupUI::SetItemEffectLabel() {
  const auto effects = Tables().consumableItemEffectTable.GetConsumeEffects(data->ConsumableItemBasicId);
  for (int i = 0; i < std::ssize(itemEffect); ++i) {
    // A label needs both an effect at its place and a text id above 0. With 2 effects and 3
    // labels, the third is hidden without effects[2] being read.
    const bool hasWords = i < effects.Count() && effects[i]->InfoIdEffect > 0;
    itemEffect[i]->object->SetActive(hasWords);
    if (hasWords) itemEffect[i]->text = Format(TextOf(effects[i]->InfoIdEffect), effects[i]->EffectValue);
  }
  // Laid out last, once it is settled which labels are active.
  itemEffectGrid->Reposition();
}

void ConsumableItemBuyPopupUI::ShowOffers() {
  const UserConsumableData& consumables = *UserData::Instance()->consumableData;
  const Ref<Zez::ConsumableItemSaleInfo> sale = consumables.SaleOf(data->ConsumableItemBasicId);
  const bool unlimited = data->Unilimited();
  for (int i = 0; i < std::ssize(goodsUI); ++i) {
    // Without a sale for the item every offer is hidden; a sale of 2 goods fills places 0 and 1
    // and hides the rest.
    const bool isOffered = sale && i < sale->GoodsInfos.Count();
    goodsUI[i]->object->SetActive(isOffered);
    // During unlimited time the offers stay visible, but a tap on them does nothing.
    if (isOffered) goodsUI[i]->Setting(sale, i, !unlimited);
  }
  eventBadge->SetActive(sale && sale->EventBadge);
  eventRemainTime->object->SetActive(consumables.IsEvent() && !unlimited);

  TotalCount->text = Format(TextOf(SysMessageType::ConsumableItem_TotalGet), Common::GetNumberFormat(data->Count()));
  ItemNumInfoObject->SetActive(!unlimited);
  UnlimitedInfoObject->SetActive(unlimited);
  UnlimitedMaskObject->SetActive(unlimited);
  if (!unlimited) return;
  // ShowOffers can run again while this countdown is on, so it is restarted on its one handle
  // instead of being started a second time beside the first.
  Restart(unlimitedTime, Common::Co_RemainTime(UnlimitedTime, data->unlimitedRemainTime,
                                               SysMessageType::ConsumableItem_Infinite_ExpireTime,
                                               {this, &ConsumableItemBuyPopupUI::Close}));
}

// The explanation is a popup of its own and would be left standing without its shop, so it is
// destroyed along with it.
void ConsumableItemBuyPopupUI::Close() {
  if (const auto explanation = UIManager::Instance()->GetPopupComponent<ConsumableItemExplanationUI>())
    explanation->object->Destroy();
  object->Destroy();
}
