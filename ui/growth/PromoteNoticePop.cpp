/*
 * Fills a confirmation with the piece, the number needed, the price and the star grade of a
 * promotion. It sends no request itself: confirming runs the caller's callback, which does the
 * promoting.
 */
#include "ui/growth/PromoteNoticePop.h"

#include "app/common/Items.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "tables/cards/GrowthTables.h"
#include "ui/common/CurrencyUI.h"
#include "ui/common/StarGradeUI.h"

SCREEN(PromoteNoticePop, Screen,
  WIDGETS(tx_Piece, lb_PieceName, lb_PieceCount, price, gradeUI)
  EVENTS(PromoteClk))
SCREEN_PATH(PromoteNoticePop, "UI/Prefabs/growth/PromoteNoticePopupUI")

void PromoteNoticePop::SetPop(const QuintaroTable::Promote& promoteTable, const QuintaroTable::StarPiece& piece,
                              Action<> call) {
  tx_Piece->picture = Common::GetItemTexture(Zez::ItemType::StarPiece, piece.BasicId);
  lb_PieceName->text = Common::GetItemName(Zez::ItemType::StarPiece, piece.BasicId);
  lb_PieceCount->text = ToText(promoteTable.PieceCount);
  price->Setting(promoteTable.ItemCount, Zez::PriceType(promoteTable.ItemType));
  gradeUI->SetStar(piece.Rarity);
  promoteCall = std::move(call);
}

void PromoteNoticePop::PromoteClk() {
  // The callback is a member of this popup, so it runs before the popup is destroyed.
  promoteCall();
  object->Destroy();
}
