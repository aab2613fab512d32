/*
 * Shows one star piece as a button. Init fixes the piece, UpdateUI refreshes count, dimming and
 * mark and hands the count back for the caller's total, and a tap opens one of two popups,
 * depending on whether a piece is owned.
 */
#include "ui/inventory/InventoryPieceItem.h"

#include "app/common/Items.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/cards/GrowthTables.h"
#include "ui/inventory/PieceDualPop.h"

SCREEN(InventoryPieceItem, Screen,
  WIDGETS(newMark, dim, tx_Item, lb_Count)
  EVENTS(OnClickPiece))

void InventoryPieceItem::Init(const Ref<const QuintaroTable::StarPiece>& starPiece) {
  piece = starPiece;
  tx_Item->picture = Common::GetItemTexture(Zez::ItemType::StarPiece, piece->BasicId);
}

int InventoryPieceItem::UpdateUI() {
  const int count = Count();
  lb_Count->text = ToText(count);
  dim->SetActive(count < 1);
  newMark->SetActive(PromotePlayerCheck());
  return count;
}

bool InventoryPieceItem::PromotePlayerCheck() const {
  // A piece of grade 4 is marked only if a card of its position has 3 stars now, passes the
  // promotion check and is not dispatching.
  return std::ranges::any_of(UserData::Instance()->team->AllPlayers(), [&](const Ref<UserPlayerData>& card) {
    return +card->positionType == piece->PositionType && card->star + 1 == piece->StarGrade &&
           card->PromoteAbleCheck(true) && !card->IsDispatching();
  });
}

int InventoryPieceItem::Count() const {
  return UserData::Instance()->GetInventoryItemCount(Zez::ItemType::StarPiece, piece->BasicId);
}

void InventoryPieceItem::OnClickPiece() {
  AudioManager::Instance()->PlayUINormalClk();
  const int count = Count();
  // PieceDualPop derives from PieceNeedPop, so the virtual SetPopup below fills whichever was
  // opened.
  const Ref<PieceNeedPop> popup = count < 1 ? Open<PieceNeedPop>() : Open<PieceDualPop>();
  popup->SetPopup(piece, count);
}
