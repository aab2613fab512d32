// Not called by the game: SetTap.
// The inventory: what waits to be opened, the star pieces by position, and all other things that the account has.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"
#include "ui/inventory/InventoryData.h"

class CustomToggleTap;
class Grid;
class InventoryPieceCategory;
class Label;
class Sprite;
class Template;

namespace CustomReuseScroll {
class ReuseScrollView;
}

namespace ZezGame {
struct StorageUseMailItemReq;
struct StorageUseMailItemRes;
}  // namespace ZezGame

class InventoryPop : public Screen {
 public:
  // In the order of the tabs.
  ENUM_IN_CLASS(E_LEFT, int32_t, BOX, PIECE, ETC, MAX)
  ENUM_IN_CLASS(E_SORT, int32_t, TYPE, COUNT, MAX)
  ENUM_IN_CLASS(E_ORDER, int32_t, ASC, DESC, MAX)

  void SetTap(E_LEFT tap);

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnShow() override { UpdateUI(); }

  void UpdateUI();
  void SetSortedData();
  void LeftTapClk(int tap);
  void TypeTapClk(int tap);
  void OrderClk();

  void ItemClk(int index);
  void UseItem();
  void OpenMailItem(const Zez::MailItem& mail);
  void RcvStorageUseMailItem(Ref<ZezGame::StorageUseMailItemReq> request, Ref<ZezGame::StorageUseMailItemRes> answer);

  Ref<CustomToggleTap> leftTap, typeTap;
  Ref<Label> lb_Order, lb_SlotCnt;
  Ref<Sprite> sp_Order;
  Ref<SceneObject> sortControls, itemParent, pieceParent, emptyObj;
  Ref<CustomReuseScroll::ReuseScrollView> itemView;
  Ref<Template> pieceCategoryObj;
  Ref<Grid> pieceGridTrans;
  Vec2 firstItem, itemStep;
  int itemsPerRow = 1;

  E_LEFT leftType = E_LEFT::BOX;
  E_SORT sortType = E_SORT::TYPE;
  E_ORDER orderType = E_ORDER::ASC;
  std::vector<InventoryData> sortedItems;
  InventoryData selectedItem;
  std::vector<Ref<InventoryPieceCategory>> categoryList;
};
