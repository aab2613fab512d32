/*
 * Draws one card row in the list of a star piece. An owned card gets either a gauge of the pieces
 * held against those needed, or a dimmed cover with the reason why this piece cannot promote it.
 * UpdateItem resets the row and hands owned cards to ShowProgress, which takes the piece from the
 * static PieceDualPop::popUppiece, so that has to be set before a row is updated.
 */
#include "ui/inventory/PiecePlayerList.h"

#include "app/common/Items.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Texture.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardGauge.h"
#include "ui/cards/CardUI.h"
#include "ui/inventory/PieceDualPop.h"

namespace {

// Why that piece cannot promote the card, however many there are. Empty if it can.
std::string PieceObstacle(const UserPlayerData& card, const QuintaroTable::StarPiece& piece) {
  using enum SysMessageType;
  // Only a piece for the very next star fits: a card at star 3 has next 4, so a piece of StarGrade
  // 5 yields Condition_2 with 4 filled in. The first test that fails gives the text.
  const int next = card.star + 1;
  if (card.IsDispatching()) return TextOf(MainLobby_Piece_Condition_3);
  if (card.upgrade < Tables().contentsOpenTable.GetContentsOpenUpgrade(E_CONTENTS_OPEN_TYPE::PROMOTE, card.rarity)) {
    return TextOf(MainLobby_Piece_Condition_1);
  }
  if (!Tables().promoteTable.GetData(+card.rarity, next)) return TextOf(MainLobby_Piece_Condition_4);
  return next == piece.StarGrade ? "" : Format(TextOf(MainLobby_Piece_Condition_2), next);
}

}  // namespace

SCREEN(PiecePlayerList, ReuseScrollItem,
  WIDGETS(cardUI, pieceUIObj, tx_Piece, pieceGauge, dimObj, lb_dimDesc))

void PiecePlayerList::UpdateItem(int idx, const Ref<CustomReuseScroll::ScrollItemLink>& link) {
  ReuseScrollItem::UpdateItem(idx, link);
  const auto card = Data<Ref<UserPlayerData>>();
  const auto deck = UserData::Instance()->team->GetCurrentDeck();
  cardUI->Setting(card);
  cardUI->UsingObjEnable(deck->IsEquippedPlayer(card->basicId, card->GetPlayerType()));
  cardUI->CardGaugeEnable(!card->IsOwn());
  pieceUIObj->SetActive(card->IsOwn());
  dimObj->Hide();
  if (card->IsOwn()) ShowProgress(*card);
}

void PiecePlayerList::ShowProgress(const UserPlayerData& card) {
  const QuintaroTable::StarPiece& piece = **PieceDualPop::popUppiece;
  const std::string obstacle = PieceObstacle(card, piece);
  tx_Piece->picture = Common::GetItemTexture(Zez::ItemType::StarPiece, piece.BasicId);
  dimObj->SetActive(!obstacle.empty());
  lb_dimDesc->text = obstacle;
  pieceGauge->object->SetActive(obstacle.empty());
  cardUI->StarGradePosSet(obstacle.empty());
  if (!obstacle.empty()) return;

  // An empty obstacle means that next equals piece.StarGrade and that its row exists, so the
  // result can be dereferenced directly.
  const int need = Tables().promoteTable.GetData(+card.rarity, piece.StarGrade)->PieceCount;
  const int owned = UserData::Instance()->GetInventoryItemCount(Zez::ItemType::StarPiece, piece.BasicId);
  pieceGauge->SetValue(owned, need);
  // Holding 3 of 10 puts the 3 in colour tags; 10 of 10 stays plain.
  pieceGauge->SetText(Format(owned < need ? "[ff0000]{0}[-]/{1}" : "{0}/{1}", owned, need));
}
