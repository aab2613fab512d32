// The day's deals, which an advert, and then gems, renew.
#pragma once

#include "ui/offers/OfferShelf.h"

class Label;
class ShopListDailyDeal;
class TextWidthPosition;

namespace ZezGame {
struct ShopDailyDealResetRes;
}

class ShopCategoryDailyDeal : public OfferShelf {
 public:
  void UpdateUI(bool initPos) override;

 private:
  void Fill(Layout& layout) override;

  void ShowResetButton();
  void OnClickReset();
  void ResetCall() { RequestShopDailyDealReset(); }
  void RequestShopDailyDealReset();
  void RcvShopDailyDealReset(Ref<ZezGame::ShopDailyDealResetRes> answer);

  Ref<Label> lb_Time, lb_Reset, lb_ResetCost;
  Ref<TextWidthPosition> tp_Time, tp_ResetCost;
  Ref<SceneObject> adReset, costReset, adResetDim;  // The button's two forms, and its cover when no reset is left.
  Ref<SceneObject> soldOutObj;                      // In place of deals.
  std::vector<Ref<ShopListDailyDeal>> dailyList;
  Running countdown;
};
