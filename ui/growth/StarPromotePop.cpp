/*
 * Shows what a card's next star gives and costs, and carries the promotion through. UpdateUI loads
 * the promotion row, the piece row and the piece count into members, and the click handlers work
 * from those, so it has to run before any click. UpgradeClk checks the cost and asks through
 * PromoteNoticePop, whose confirmation sends the request. The answer changes the card, the pieces
 * and the money, then redraws and opens the result flow. GrowthStar reuses all this with a layout
 * of its own.
 */
#include "ui/growth/StarPromotePop.h"

#include "app/common/HelpPages.h"
#include "app/common/Prices.h"
#include "app/common/Texts.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/cards/GrowthSteps.h"
#include "tables/cards/GrowthTables.h"
#include "ui/cards/CardUI.h"
#include "ui/common/CommonItemUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/common/StarGradeUI.h"
#include "ui/growth/CardPromoteFlow.h"
#include "ui/growth/CloverSelector.h"
#include "ui/growth/GrowthGains.h"
#include "ui/growth/GrowthStar.h"
#include "ui/growth/PromoteNoticePop.h"
#include "ui/inventory/PieceNeedPop.h"

SCREEN(StarPromotePop, GrowthPage,
  WIDGETS(defaultUIObj, maxUIObj, emptyStar, btnMaskObj, leftStar, rightStar, topStar, descList, lb_pieceCnt, pieceItem,
          clovers, price)
  OPTIONAL(lb_Name, playerCard)
  EVENTS(PieceClk, MoveShopClk, InfoClk, UpgradeClk))
SCREEN_PATH(StarPromotePop, "UI/Prefabs/growth/PromotePopupUI")

KNOWN_TO_LAYOUTS(GrowthStar)
SCREEN_PATH(GrowthStar, "UI/Prefabs/growth/GrowthStar")

void StarPromotePop::UpdateUI() {
  using enum SysMessageType;
  // The name and the card picture are optional widgets, so a layout may lack them.
  if (lb_Name) lb_Name->text = player->name();
  if (playerCard) playerCard->Setting(player);
  // Looked up by the star to be reached: a card with 2 stars asks for the row of star 3. An absent
  // row means there is no further star, and switches the page to its maximum view.
  promoteTable = Tables().promoteTable.GetData(+player->rarity, player->star + 1);
  emptyStar->SetActive(player->star == 0);
  leftStar->SetStar(player->star);
  topStar->SetStar(player->star);
  defaultUIObj->SetActive(bool(promoteTable));
  maxUIObj->SetActive(!promoteTable);
  // With no next star the gains are emptied and the rest is skipped, since all of it reads the
  // row. pieceData and pieceCount then keep their former values.
  if (!promoteTable) return descList->Setting({});

  const int next = promoteTable->StarGrade;
  descList->Setting({{Format(TextOf(Card_Transcendence_Info2), BonusPointsOf(*promoteTable)), "IconLevelup"},
                     {TextOf(Card_Growth_PromoteStarGradeNotice), "IconSkillStar"},
                     {Format(TextOf(Card_Growth_PromoteStarGradeNoticeD), player->star, next), "IconCanPromote"}});
  rightStar->SetStar(next);
  clovers->SetChance(CloverChance(*promoteTable));

  // The pieces depend on the card's position type and on the star aimed at, not on the single
  // card.
  pieceData = Tables().starPieceTable.GetStarPiece(player->positionType, next);
  pieceCount = UserData::Instance()->GetInventoryItemCount(Zez::ItemType::StarPiece, pieceData->BasicId);
  pieceItem->SetItem(Zez::ItemType::StarPiece, pieceData->BasicId, 0);
  const bool arePiecesEnough = pieceCount >= promoteTable->PieceCount;
  const std::string needsColor = Common::ColorToString(Common::GetMoneyNeedsColor());
  // The count is coloured only when it falls short: 3 of 10 puts the 3 in the warning colour, 10
  // of 10 stays plain.
  lb_pieceCnt->text = arePiecesEnough ? Format("{0} / {1}", pieceCount, promoteTable->PieceCount)
                                      : Format("[{0}]{1}[-] / {2}", needsColor, pieceCount, promoteTable->PieceCount);

  const auto priceType = Zez::PriceType(promoteTable->ItemType);
  price->Setting(promoteTable->ItemCount, priceType);
  // Either shortage, pieces or money, is enough to cover the button.
  btnMaskObj->SetActive(!arePiecesEnough || !UserData::Instance()->PriceValueCheck(priceType, promoteTable->ItemCount));
}

void StarPromotePop::PieceClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<PieceNeedPop>()->SetPopup(pieceData, pieceCount);
}

void StarPromotePop::MoveShopClk() {
  AudioManager::Instance()->PlayUINormalClk();
  Common::MoveToShopPage(E_TYPE_SHOPENTER::BOX);
}

void StarPromotePop::InfoClk() { Common::ShowHelpArticle("growthHelpArticle"); }

// Money is checked before pieces, so a player short of both stops at the price and does not get
// the piece popup.
void StarPromotePop::UpgradeClk() {
  if (!Common::CheckPrice(Zez::PriceType(promoteTable->ItemType), promoteTable->ItemCount)) return;
  if (pieceCount < promoteTable->PieceCount) return Common::CreateNeedPiecePopup();
  AudioManager::Instance()->PlayUIConfirmClk();
  // The request waits for the confirmation; until then nothing is sent or spent.
  Open<PromoteNoticePop>()->SetPop(*promoteTable, *pieceData, {this, &StarPromotePop::RequestStarPromote});
}

void StarPromotePop::RequestStarPromote() {
  const auto message = New<ZezGame::StarPromoteReq>();
  message->PlayerBasicId = player->basicId;
  // The clover number is read when the player confirms, not when the notice opens.
  message->ProbabilityItemCount = clovers->useCloverNum;
  Quintaro2WebClient::Request(message, true, {this, &StarPromotePop::RcvStarPromote});
  Quintaro2WebClient::StayDark();
}

void StarPromotePop::RcvStarPromote(Ref<ZezGame::StarPromoteRes> answer) {
  // Cloned before any change, since player is altered in place and the result flow takes both
  // states.
  const Ref<UserPlayerData> before = player->Clone();
  if (answer->Success) {
    TakeBonus(answer->BatterStatus, answer->PitcherStatus);
    // The star is counted up here rather than read from the answer. UpdateUI then looks one
    // further: after going from 2 to 3 it asks for the row of star 4.
    ++player->star;
    AddProgress(Zez::AchievementType::TeamManagePromoteSuccess);
  }
  AddProgress(Zez::AchievementType::TeamManagePromote);
  // Pieces and money are taken from the answer on failure as well. Both must be set before the
  // redraw below, which reads the piece count and checks the price again.
  UserData::Instance()->SetItemCount(answer->StarPiece);
  UserData::Instance()->money->UpdateMoney(answer->Money);
  NotifyLobby(&LobbyController::inventoryUpdate);
  // Runs whether or not the promotion succeeded, unlike on the upgrade page. It redraws the
  // opener, and UpdateUI then redraws this page.
  TellOfGrowth();
  UpdateUI();
  Open<CardPromoteFlow>()->SetPopUp(before, player, answer->Success);
}
