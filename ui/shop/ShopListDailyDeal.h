// One of the day's deals. It is bought right here.
#pragma once

#include <vector>

#include "ui/shop/ShopListCell.h"

class CommonItemUI;
class Sprite;
struct DailyDealGoodsData;

namespace ZezGame {
struct ShopDailyDealBuyReq;
struct ShopDailyDealBuyRes;
}  // namespace ZezGame

class ShopListDailyDeal : public ShopListCell {
 public:
  void SetGoods(const Ref<DailyDealGoodsData>& goods);

 private:
  void Fill(Layout& layout) override;
  void OpenGoods() override;

  void RequestShopDailyDealBuy(const Ref<ZezGame::ShopDailyDealBuyReq>& message);
  void RcvShopDailyDealBuy(Ref<ZezGame::ShopDailyDealBuyRes> answer);

  std::vector<Ref<Label>> lb_Names;  // Both for usual things, then for those above Major.
  std::vector<Ref<SceneObject>> gradeBacks;
  Ref<Sprite> sp_Back;
  Ref<SceneObject> itemParent;
  Ref<Label> lb_ItemCount;

  Ref<CommonItemUI> itemUI;
  Ref<DailyDealGoodsData> dailyGoods;
};
