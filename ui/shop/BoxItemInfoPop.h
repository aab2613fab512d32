// What a box of the shop can hold. Opened for goods, it sells them too.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class CurrencyDcUI;
class DefaultPopupUI;
class Grid;
class Label;
class RewardBoxItemUI;
class StarGradeUI;
class Texture;
struct BoxGoodsData;

namespace Zez {
struct ShopBox;
struct ShopBoxBasic;
}  // namespace Zez

namespace ZezGame {
struct ShopBoxGoodsBuyRes;
}

class BoxItemInfoPop : public Screen {
 public:
  // For a box whose cards are all certain: Open<BoxItemInfoPop>({.path = BoxItemInfoPop::CertainBoxPath}).
  static constexpr char CertainBoxPath[] = "UI/Prefabs/shop/BoxPackageItemInfoPopUpUI";

  void SetPopup(const Ref<BoxGoodsData>& goods);
  void SetPopup(const Ref<Zez::ShopBoxBasic>& boxBasic);

 private:
  // Hidden with all that stands beside its stars.
  struct GradeSlot {
    void Fill(Layout& layout);

    Ref<SceneObject> slot;
    Ref<StarGradeUI> grade;
    Ref<Label> count;
  };

  void Fill(Layout& layout) override;

  void ShowBox(const Zez::ShopBoxBasic& boxBasic, const Zez::ShopBox& box);
  void ShowCards(const Zez::ShopBox& box);
  void ShowPieces(const Zez::ShopBox& box);

  void OnClickButton();
  void RequestShopBoxGoodsBuy();
  void RcvShopBoxGoodsBuy(Ref<ZezGame::ShopBoxGoodsBuyRes> answer);
  void OnClickNotice();
  void OnClickShow();

  Ref<Label> lb_Name, lb_Tip;
  Ref<Texture> tx_BoxIcon, tx_TipCard;
  Ref<SceneObject> normalBoxObj, pieceBoxObj;  // One of the two, by what is in the box.
  std::vector<Ref<SceneObject>> possibleObjs;  // In either: hidden when nothing is left to chance.

  Ref<Label> lb_playerCount, lb_goldCount;
  std::vector<Ref<RewardBoxItemUI>> containInfoList, fixedInfoList;  // What it may hold, and what it holds for certain.
  Ref<Grid> leftGrid, rightGrid;

  Ref<Label> lb_pieceCount;
  std::vector<GradeSlot> containInfoList_grade, fixedInfoList_grade;
  Ref<Grid> leftGrid_piece, rightGrid_piece;

  Ref<CurrencyDcUI> dcButton;
  Ref<SceneObject> eventObj, shopBoxDescObj;

  Ref<BoxGoodsData> boxGoods;
  Ref<DefaultPopupUI> notice;
};
