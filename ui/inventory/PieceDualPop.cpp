/*
 * Adds the cards of the piece's position to the basic piece popup. The inherited UpdateUI calls
 * SetPopup virtually, so an inventory notice or the callback given to StarPromotePop refills the
 * list of cards along with the count.
 */
#include "ui/inventory/PieceDualPop.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "tables/cards/GrowthTables.h"
#include "ui/growth/StarPromotePop.h"
#include "ui/players/PlayerListUI.h"

SCREEN(PieceDualPop, PieceNeedPop, WIDGETS(playerListUI))
SCREEN_PATH(PieceDualPop, "UI/Prefabs/inventory/InvenPiecePopupUI")

void PieceDualPop::SetPopup(const Ref<const QuintaroTable::StarPiece>& piece, int count) {
  *popUppiece = piece;
  PieceNeedPop::SetPopup(piece, count);
  playerListUI->SetCallBack({this, &PieceDualPop::OnPickCard});
  playerListUI->SetCloseBtn(true, {this, &PieceDualPop::OnClickClose});
  playerListUI->SetStarPiecePlayerListSort(piece);
  // popUppiece must be set by now, because the rows of this list read it.
  playerListUI->SetCardList(GetChangeAblePlayers(PositionType(piece->PositionType)), true);
}

List<Ref<UserPlayerData>> PieceDualPop::GetChangeAblePlayers(PositionType positionType) {
  const auto all = List<Ref<UserPlayerData>>::From(UserData::Instance()->team->AllPlayers());
  return all.FindAll([=](const Ref<UserPlayerData>& card) { return card->positionType == positionType; });
}

void PieceDualPop::OnPickCard(Ref<UserPlayerData> card) {
  AudioManager::Instance()->PlayUINormalClk();
  // The list also holds cards that cannot be promoted at present, so the tap itself has to turn
  // them away.
  if (!card->PromoteAbleCheck(false) || card->IsDispatching()) return;
  Open<StarPromotePop>()->Init(card, {this, &PieceDualPop::UpdateUI});
}

void PieceDualPop::OnClickClose() {
  AudioManager::Instance()->PlayUINormalClk();
  object->Destroy();
}
