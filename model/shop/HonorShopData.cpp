/*
 * Joins each offer of the honour shop to its definition and its item, both found by
 * HonorShopBasicId in ShopInfoData, and sorts the result for display. The search for a uniform
 * goes through that list, while the range of random gold is read from ShopInfoData directly.
 */
#include "model/shop/HonorShopData.h"

#include "engine/base/Format.h"
#include "protocol/economy/ShopMessages.h"

namespace {

std::vector<int> PurseAmounts(const ZezGame::HonorShopInfoGetRes& definitions) {
  std::vector<int> amounts;
  for (const auto& purse : definitions.HonorShopRandomGolds) amounts.push_back(purse->RewardCount);
  // The minimum and maximum of an empty range are undefined, so the callers rely on this stop.
  if (amounts.empty()) Fail("The honour shop has no random gold");
  return amounts;
}

}  // namespace

void HonorShopData::SetShopListData(const Ref<ZezGame::HonorShopGoodsListRes>& answer) {
  // Comes before the test, so that an absent answer drops the earlier goods too.
  HonorGoodsList.Clear();
  if (!answer) return;
  for (const Ref<Zez::HonorGoods>& offer : answer->HonorGoodsList) {
    auto isIts = [&](const auto& record) { return record->HonorShopBasicId == offer->HonorShopBasicId; };
    const HonorGoodsData goods{offer, ShopInfoData->HonorShopBasics.Find(isIts),
                               ShopInfoData->HonorShopItems.Find(isIts), RemainTime::IfAny(offer->RemainTime)};
    // Both halves are needed: the sort reads `basic` and SellsUniform reads `item`, each
    // unchecked.
    if (goods.basic && goods.item) {
      HonorGoodsList.Add(New<HonorGoodsData>(goods));
    } else {
      Log::Error(Format("The honour shop lists the goods {0} without defining it", offer->HonorShopBasicId));
    }
  }
  HonorGoodsList.Sort([](const auto& a, const auto& b) { return a->basic->UiPosition < b->basic->UiPosition; });
}

bool HonorShopData::SellsUniform(int uniformBasicId) const {
  return std::ranges::any_of(HonorGoodsList, [=](const Ref<HonorGoodsData>& goods) {
    // BasicId names a uniform only under ItemType::Uniform; another type may use the same number.
    const bool isIt = goods->item->ItemType == Zez::ItemType::Uniform && goods->item->BasicId == uniformBasicId;
    return isIt && !(goods->remainTime && goods->remainTime->NoTime());
  });
}

int HonorShopData::GetRandomGoldMin() const { return std::ranges::min(PurseAmounts(*ShopInfoData)); }
int HonorShopData::GetRandomGoldMax() const { return std::ranges::max(PurseAmounts(*ShopInfoData)); }
