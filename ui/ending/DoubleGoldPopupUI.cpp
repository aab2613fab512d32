/*
 * Lays out the gold of a finished league match and offers to double the win's part of it. Setting
 * fills the labels from the server's answer and keeps the win gold, which later redraws start
 * from. Accepting the offer leads through the advert to RequestDouble and then RcvDouble, which
 * takes the new balance from the server and redraws the win gold at twice its size.
 */
#include "ui/ending/DoubleGoldPopupUI.h"

#include "app/common/Emblems.h"
#include "app/common/Items.h"
#include "app/common/Prices.h"
#include "app/common/Reports.h"
#include "app/common/Texts.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/widgets/placing/TextWidthPosition.h"
#include "engine/widgets/Grid.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/Sprite.h"
#include "engine/widgets/Texture.h"
#include "engine/world/Animator.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "protocol/economy/DoubleGoldMessages.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "ui/pairing/MatchFacts.h"

using Zez::ItemType;

SCREEN(DoubleGoldPopupUI, Screen,
  WIDGETS(classTex, leagueTex, leagueBonus, winGold, defeatGold, totalGoldOrigin, totalGoldCf, winGoldIcon)
  WIDGETS(btnDouble, btnExit, btnOk, ani, rows, extras)
  WIDGETS(itemGrid, superPassObj, hotTimeObj, eventObj, quickDeliveryObj, quickDeliveryCount, quickDeliveryMaxCountDay)
  EVENTS(OnClickDouble, OnClickLeave))
SCREEN_PATH(DoubleGoldPopupUI, "UI/Prefabs/ending/WinGoldCFBoost")

void DoubleGoldPopupUI::Extra::Fill(Layout& layout) { WIDGETS(block, itemType, itemCount) }

// With nothing to show, only the block is switched off; its icon and text keep their old values.
void DoubleGoldPopupUI::Extra::Set(ItemType type, int amount) const {
  block->SetActive(amount > 0);
  if (amount <= 0) return;
  itemType->image = Common::GetItemCurrencyIconStr(type);
  itemCount->text = Common::GetNumberFormat(amount);
}

void DoubleGoldPopupUI::Setting(const ZezGame::DoubleGoldCheckRes& res, Action<> end) {
  callback = end;
  // Must be set first, because ShowWinGold and ShowLeagueBonus both read it.
  singleWinGold = res.WinGold;
  ShowWinGold(false);
  classTex->picture = Common::GetClassEmblem(*Tables().classTable.Get(+LeagueResult().PreClassId));
  ShowLeagueBonus();
  defeatGold->text = Common::GetNumberFormat(res.DefeatGold);

  const Ref<Zez::Item> pass = res.SuperPassItem;
  // A pass can bring something other than gold. That is shown among the extras but kept out of the
  // gold total, and a negative count adds nothing.
  const int passGold = pass && pass->Type == ItemType::Gold ? std::max(pass->Count, 0) : 0;
  const int64_t total = singleWinGold + res.DefeatGold + res.HotTimeAddGold + passGold;
  totalGoldOrigin->text = Common::GetNumberFormat(total);
  // Doubling adds the win gold once more and leaves the rest alone. With 100 for the win, 20 for
  // defeat, 30 from hot time and 10 from the pass, the totals read 160 and 260.
  totalGoldCf->text = Common::GetNumberFormat(total + singleWinGold);
  ShowExtras(res);
}

void DoubleGoldPopupUI::ShowLeagueBonus() {
  // The bonus is looked up only if there is win gold for it to apply to. The emblem is shown only
  // together with a percentage.
  const std::string percent = singleWinGold > 0 ? GradeBonusPercent() : "";
  leagueBonus->text = percent.empty() ? "" : percent + "%";
  leagueTex->object->SetActive(!percent.empty());
  leagueTex->picture = GradeBonusEmblem();
}

void DoubleGoldPopupUI::ShowExtras(const ZezGame::DoubleGoldCheckRes& res) {
  // One slot serves both kinds, and gems take it first. With 5 gems and 200 gold the slot shows
  // the gems, while the gold still counts in the total.
  const bool hotGems = res.HotTimeAddGem > 0;
  hotTimeObj.Set(hotGems ? ItemType::Gem : ItemType::Gold, hotGems ? res.HotTimeAddGem : res.HotTimeAddGold);
  const Ref<Zez::Item> pass = res.SuperPassItem;
  superPassObj.Set(pass ? pass->Type : ItemType::Gold, pass ? pass->Count : 0);
  // Read after both Set calls, since they decide whether the blocks are shown.
  eventObj->SetActive(hotTimeObj.block->IsShown() || superPassObj.block->IsShown());

  const int tickets = res.QuickDeliveryItem ? res.QuickDeliveryItem->Count : 0;
  quickDeliveryObj->SetActive(tickets > 0);
  quickDeliveryCount->text = Format("x{0}", tickets);
  quickDeliveryMaxCountDay->text = Format(TextOf(SysMessageType::Item_QuickDeliveryTicket_GetLimit),
                                          UserData::Instance()->rewardBoxesData->info->QuickDeliveryMaxDay);
  // The inner grid is laid out first, and the outer rows only once it is settled whether the
  // extras take up a row.
  itemGrid->Reposition();
  extras->SetActive(tickets > 0 || eventObj->IsShown());
  rows->Reposition();
}

// Once doubled, the offer and the exit button give way to the OK button, so the offer cannot be
// taken again from here.
void DoubleGoldPopupUI::ShowWinGold(bool doubled) {
  btnDouble->SetActive(!doubled);
  btnExit->SetActive(!doubled);
  btnOk->SetActive(doubled);
  // Worked out from the stored single amount and not from the label, so repeated calls do not
  // compound.
  winGold->text = Common::GetNumberFormat(singleWinGold * (doubled ? 2 : 1));
  winGoldIcon->Set();
}

void DoubleGoldPopupUI::OnClickDouble() {
  // Nothing is asked of the server here; the request is left to the action given to ShowAd.
  Common::ShowAd(AdMediationClient::AdType::wingoldx2, {this, &DoubleGoldPopupUI::RequestDouble});
}

void DoubleGoldPopupUI::RequestDouble() {
  Quintaro2WebClient::Request(New<ZezGame::DoubleGoldGetReq>(), true, {this, &DoubleGoldPopupUI::RcvDouble});
}

void DoubleGoldPopupUI::RcvDouble(Ref<ZezGame::DoubleGoldGetRes> answer) {
  UserData& user = *UserData::Instance();
  // The balance is the server's figure and is not added up from the labels.
  user.money->UpdateMoney(answer->Money);
  Common::ReportAdView("victory_gold");
  ShowWinGold(true);
  ani->Play("GoldDoubleAni");
}
