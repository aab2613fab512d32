/*
 * Describes one star piece and offers ways to win more. SetPopup stores the piece and fills the
 * widgets, and UpdateUI repeats that with a fresh count on an inventory notice. The vector sources
 * keeps the button types in row order: a tap's index becomes a type there, and the type leads to a
 * page through PieceSources.
 */
#include "ui/inventory/PieceNeedPop.h"

#include "app/common/Prices.h"
#include "app/lobby/LobbyController.h"
#include "core/AudioManager.h"
#include "core/ui/UIManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "tables/ConstantTable.h"
#include "tables/SysMessageTable.h"
#include "tables/cards/GrowthTables.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/StarGradeUI.h"

namespace {

// The number of the button type is the index into the table below, so a new E_BTNTYPE needs its
// entry at the same place.
struct PieceSource {
  SysMessageType text;
  LobbyController::Page page;
};

// By E_BTNTYPE. The way to the shop's boxes is not a page alone.
constexpr PieceSource PieceSources[] = {
    {SysMessageType::MainLobby_Shop, LobbyController::Page::Shop},
    {SysMessageType::GameMode_Crestmark, LobbyController::Page::Crestmark},
    {SysMessageType::GameMode_WorldLeague, LobbyController::Page::WorldLeague},
    {SysMessageType::GameMode_SituationTraining, LobbyController::Page::SituationTraining},
};

}  // namespace

SCREEN(PieceNeedPop, Screen,
  WIDGETS(sourceGrid, btnList, lb_Move, lb_Title, lb_Desc, lb_Count, pieceItem, emptyStar, leftStar, rightStar)
  EVENTS(OnClickSource))
SCREEN_PATH(PieceNeedPop, "UI/Prefabs/inventory/PlayerPieceInfoPopupUI")

void PieceNeedPop::OnCreate() { WhileShown(&LobbyController::inventoryUpdate, &PieceNeedPop::UpdateUI); }

void PieceNeedPop::SetPopup(const Ref<const QuintaroTable::StarPiece>& piece, int count) {
  pieceData = piece;
  SetSources();
  lb_Title->text = TextOf(piece->NameId);
  lb_Desc->text = Format(TextOf(SysMessageType::Item_info_PromotePiece), piece->StarGrade);
  lb_Count->text = Format("{0} {1}", TextOf(SysMessageType::Common_Volum), count);
  pieceItem->SetItem(Zez::ItemType::StarPiece, piece->BasicId, count);
  pieceItem->SetItemCountEnable(false);
  // The stars show one step of promotion: grade 3 gives 2 on the left and 3 on the right, while
  // grade 1 gives 0 on the left and turns emptyStar on.
  emptyStar->SetActive(piece->StarGrade == 1);
  leftStar->SetStar(piece->StarGrade - 1);
  rightStar->SetStar(piece->StarGrade);
}

void PieceNeedPop::UpdateUI() {
  // Until SetPopup has stored a piece there is nothing to refresh, and BasicId would be read
  // through null.
  if (!pieceData) return;
  SetPopup(pieceData, UserData::Instance()->GetInventoryItemCount(Zez::ItemType::StarPiece, pieceData->BasicId));
}

void PieceNeedPop::SetSources() {
  // Assigned anew rather than appended to, since each refresh passes through here again.
  sources = {E_BTNTYPE::SHOP, E_BTNTYPE::CRESTMARK};
  if (UserData::Instance()->record->GameCount() >= ConstantTable::Values().ChallengeOpen_Situation) {
    sources.push_back(E_BTNTYPE::SITUATION);
  }
  // With four buttons and two sources, rows 0 and 1 stay and rows 2 and 3 are hidden.
  for (size_t i = 0; i < btnList.size(); ++i) {
    const bool leads = i < sources.size();
    btnList[i]->Parent()->SetActive(leads);
    if (leads) lb_Move.at(i)->text = GetButtonText(sources[i]);
  }
  sourceGrid->Reposition();
}

std::string PieceNeedPop::GetButtonText(E_BTNTYPE type) {
  // The range test keeps MAX and stray numbers from reading past the table; they give an empty
  // text.
  return type >= E_BTNTYPE::SHOP && type < E_BTNTYPE::MAX ? TextOf(PieceSources[+type].text) : "";
}

void PieceNeedPop::MoveButtonClk(E_BTNTYPE type) {
  AudioManager::Instance()->PlayUINormalClk();
  // The shop returns early, so neither its table page nor the ClearPopup below is used for it.
  if (type == E_BTNTYPE::SHOP) return Common::MoveToShopPage(E_TYPE_SHOPENTER::BOX);
  if (type < E_BTNTYPE::SHOP || type >= E_BTNTYPE::MAX) return;
  LobbyController::Instance()->ChangePage(PieceSources[+type].page);
  UIManager::Instance()->ClearPopup();
}
