// An offer for honour points: gold, a card, a uniform, a box or anything else.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class CommonItemUI;
class CurrencyDcUI;
class Label;
class OfferClock;
class Sprite;
class Texture;
class TweenPosition;
struct HonorGoodsData;

namespace Zez {
struct RewardData;
}

namespace ZezGame {
struct HonorGoodsBuyRes;
}

// On the popup.
class HonorShopGoods : public Screen {
 public:
  void SetGoods(const Ref<HonorGoodsData>& goods);

 protected:
  void Fill(Layout& layout) override;

  // Called once the answer's balance is in the account and before the list is asked for anew. It
  // does nothing here because HonorShopPopup writes the balance itself in UpdateUI.
  virtual void OnHonorPointsChanged() {}

 private:
  // How many cards of a rarity a box has for sure.
  struct BoxCards {
    void Fill(Layout& layout);

    Ref<SceneObject> holder;
    Ref<Label> cardType, cardCnt;
    Ref<Texture> cardIcon;
  };

  void SetTexture();
  void SetUniformUI();
  void SetFixGoldUI();
  void SetRandomGoldUI();
  void SetBoxUI();

  void UniformTooltipClk();
  void UniformTooltipBackClk();
  void BoxTooltipClk();
  void BoxTooltipBackClk();

  void OnClickUI();
  void BuyProcess();
  void RequestHonorGoodsBuy();
  // Parts the ways of paying out: a purse goes to ShowGoldDraw, which may put the gold off until
  // the draw has shown it, and anything else goes to ShowReward, which books it at once.
  void RcvHonorGoodsBuy(Ref<ZezGame::HonorGoodsBuyRes> answer);
  void ShowGoldDraw(int randomGoldId, const Ref<Zez::RewardData>& reward);
  void ShowReward(const Ref<Zez::RewardData>& reward);

  std::vector<Ref<SceneObject>> rarityBack_Arr;  // From Normal on.
  // SetGoods walks both arrays by the length of this one, so there must be at least as many backs
  // as titles.
  std::vector<Ref<Label>> title_Arr;
  Ref<Texture> tx_Icon;
  Ref<CommonItemUI> cardItem;
  Ref<CurrencyDcUI> dcButton;
  Ref<OfferClock> timeObj;
  Ref<SceneObject> limitObj, soldOutObj;
  Ref<Label> lb_Limit, lb_FixGoldNum, lb_RandomGold;
  Ref<SceneObject> randomGoldObj;

  Ref<SceneObject> uniformObj, tooltipObj;
  Ref<Texture> tx_logo;
  std::vector<Ref<Label>> stats_Arr;
  std::vector<Ref<Sprite>> statsIcon_Arr;
  Ref<TweenPosition> tweenPos;

  Ref<SceneObject> boxObj, boxtipObj;
  // The length set in the layout decides how many rarities can be shown.
  std::vector<BoxCards> boxCards;
  Ref<TweenPosition> boxTween;

  // The offer on show. The purchase and its answer read it when they run, not when the tap came.
  Ref<HonorGoodsData> honorGoods;
};

// On the shop's page.
class ShopListHonor : public HonorShopGoods {
  void OnHonorPointsChanged() override;
};
