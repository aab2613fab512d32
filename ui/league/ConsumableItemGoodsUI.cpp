/*
 * Shows one offer with its picture, amount, bonus and price, and opens the confirmation on a tap.
 * Setting keeps the sale and the place rather than the goods; OnClickGoods passes both on, and the
 * confirmation looks up the same entry again.
 */
#include "ui/league/ConsumableItemGoodsUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "protocol/economy/ConsumableRecords.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/economy/ConsumableTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/league/ConsumableItemBuyConfirmUI.h"

SCREEN(ConsumableItemGoodsUI, Screen,
  WIDGETS(itemBack, itemTexture, basicCount, bonus, bonusCount, btnBuy)
  EVENTS(OnClickGoods))

void ConsumableItemGoodsUI::Setting(Ref<Zez::ConsumableItemSaleInfo> sale, int place, bool isBuyable) {
  sales = sale;
  index = place;
  Buyable = isBuyable;
  // The place has to be a valid index into GoodsInfos; the shop window compares it with the count
  // before it calls.
  const Zez::ConsumableGoodsInfo& goods = *sale->GoodsInfos[place];
  itemBack->image = Format("BackShop{0}", place + 1);
  itemTexture->Load("Texture/CardThumbnail/" + Tables().consumableItemGoodsTable.Get(goods.GoodsId)->Resource);
  btnBuy->Setting(goods.PriceBasicValue, goods.PriceValue, goods.PriceType);

  const auto row = Tables().consumableItemBasicTable.Get(goods.BasicId);
  const bool counted = row->ConsumableType == ConsumableType::Counted;
  // With ItemValue 12, ItemBasicValue 10 and ItemAddValue 2 this reads x10 and the bonus +2. An
  // ItemValue of 5 would read x5. Items that are not counted show their DurationMin instead.
  basicCount->text = counted ? Format("x{0}", std::min(goods.ItemValue, goods.ItemBasicValue))
                             : Format(TextOf(SysMessageType::ConsumableItem_Infinite_ShopInfo), row->DurationMin);
  bonus->SetActive(counted && goods.ItemAddValue > 0);
  bonusCount->text = Format("+{0}", goods.ItemAddValue);
}

void ConsumableItemGoodsUI::OnClickGoods() {
  // Tested before the sound, so an offer that cannot be bought stays silent.
  if (!Buyable) return;
  AudioManager::Instance()->PlayUINormalClk();
  Open<ConsumableItemBuyConfirmUI>()->Setting(sales, index);
}
