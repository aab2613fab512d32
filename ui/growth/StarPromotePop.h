// Promotes a card to its next star, for pieces and money.
#pragma once

#include <vector>

#include "tables/Table.h"
#include "ui/growth/GrowthPage.h"

class CardUI;
class CloverSelector;
class CommonItemUI;
class CurrencyUI;
class GrowthGains;
class Label;
class StarGradeUI;

namespace QuintaroTable {
struct Promote;
struct StarPiece;
}  // namespace QuintaroTable

namespace ZezGame {
struct StarPromoteRes;
}

class StarPromotePop : public GrowthPage {
 protected:
  void Fill(Layout& layout) override;
  // Protected rather than private, because GrowthStar calls it each time it is shown with a card.
  void UpdateUI() override;

 private:
  void PieceClk();
  void MoveShopClk();
  void InfoClk();
  void UpgradeClk();
  // Reached through the confirmation of PromoteNoticePop, after UpgradeClk has checked price and
  // pieces.
  void RequestStarPromote();
  void RcvStarPromote(Ref<ZezGame::StarPromoteRes> answer);

  // This and playerCard may be null, as the layout need not have them.
  Ref<Label> lb_Name;
  Ref<CardUI> playerCard;
  Ref<SceneObject> defaultUIObj, maxUIObj, emptyStar, btnMaskObj;
  Ref<StarGradeUI> leftStar, rightStar, topStar;
  Ref<GrowthGains> descList;
  Ref<Label> lb_pieceCnt;
  Ref<CommonItemUI> pieceItem;
  Ref<CloverSelector> clovers;
  Ref<CurrencyUI> price;

  Row<QuintaroTable::Promote> promoteTable;  // Absent at the top grade.
  // The piece for the star in promoteTable. Refreshed with pieceCount by UpdateUI, and only while
  // there is a next star.
  Row<QuintaroTable::StarPiece> pieceData;
  int pieceCount = 0;
};
