/*
 * Shows a card's base and bonus stats and lets the player have the bonus points dealt again,
 * paying by ticket or by the price in the table. UpdateUI loads the cost row that both buttons
 * use, so it has to run before either is clicked. Both ways of paying meet in RequestResetStat and
 * share one answer handler, which changes card, tickets and money before the redraw. GrowthReset
 * reuses all this with a layout of its own.
 */
#include "ui/growth/StatResetPop.h"

#include "app/common/Cards.h"
#include "app/common/Prices.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/cards/UserPlayerData.h"
#include "protocol/player/CardGrowthMessages.h"
#include "tables/TableManager.h"
#include "tables/cards/StatusTables.h"
#include "ui/cards/CardUI.h"
#include "ui/cards/CardUpStatListUI.h"
#include "ui/common/CurrencyUI.h"
#include "ui/growth/CardResetStatFlow.h"
#include "ui/growth/GrowthReset.h"
#include "ui/growth/ResetPerToolTip.h"

SCREEN(StatResetPop, GrowthPage,
  WIDGETS(lb_Type, lb_BonusStat, lb_TicketNum, statRows, btnTicketMaskObj, btnGemMaskObj, price, resetTooltip)
  OPTIONAL(lb_Name, playerCard)
  EVENTS(TicketResetClk, GemResetClk, ResetPerTipClk))
SCREEN_PATH(StatResetPop, "UI/Prefabs/growth/ReassignPopupUI")

KNOWN_TO_LAYOUTS(GrowthReset)
SCREEN_PATH(GrowthReset, "UI/Prefabs/growth/GrowthReset")

void StatResetPop::StatRow::Fill(Layout& layout) {
  // The shared part of the row binds its own widgets first; this adds the two numbers.
  StatSign::Fill(layout);
  WIDGETS(Bonus, Stat)
}

void StatResetPop::UpdateUI() {
  const Ref<UserData> user = UserData::Instance();
  // The name and the card picture are optional, as not every layout has them.
  if (lb_Name) lb_Name->text = player->name();
  if (playerCard) playerCard->Setting(player);
  lb_Type->text = SysMessageTableHelper::GetStyleType(*player);
  ShowStats();

  const int total = BonusPointsIn(*player);
  // The cost goes by the card's rarity and its total of bonus points, so it has to be looked up
  // again whenever either changes.
  resetTable = Tables().bonusStatusResetTable.GetData(+player->rarity, total);
  lb_BonusStat->text = ToText(total);
  // Holding exactly the needed number is enough: with a cost of 3, 3 tickets pass and 2 do not.
  const bool areTicketsEnough = user->ResetTicket() >= resetTable->StatusResetTicket;
  // This is the number of tickets needed, not the number held; its colour tells whether the player
  // has them.
  lb_TicketNum->text = ToText(resetTable->StatusResetTicket);
  lb_TicketNum->color = areTicketsEnough ? Color::White : Common::GetMoneyNeedsColor();
  btnTicketMaskObj->SetActive(!areTicketsEnough);
  const auto priceType = Zez::PriceType(resetTable->ItemType);
  price->Setting(resetTable->Value, priceType);
  btnGemMaskObj->SetActive(!user->PriceValueCheck(priceType, resetTable->Value));
}

void StatResetPop::ShowStats() {
  // Rows follow the order of StatsOf, which depends on the card and may give no more than the five
  // rows there are.
  for (auto row = statRows.begin(); StatusType stat : CardUpStatListUI::StatsOf(*player)) {
    row->Set(stat, *player);
    row->Bonus->text = ToText(player->GetStat(stat, E_STATFLAG::BONUS));
    row++->Stat->text = ToText(player->GetStat(stat, E_STATFLAG::BASE));
  }
}

void StatResetPop::TicketResetClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  // Without enough tickets the click does nothing beyond its sound.
  if (UserData::Instance()->ResetTicket() >= resetTable->StatusResetTicket) RequestResetStat(true);
}

void StatResetPop::GemResetClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  // The request goes out only if the price check passes, and its flag tells the server not to take
  // tickets.
  if (Common::CheckPrice(Zez::PriceType(resetTable->ItemType), resetTable->Value)) RequestResetStat(false);
}

void StatResetPop::ResetPerTipClk() {
  AudioManager::Instance()->PlayUINormalClk();
  resetTooltip->SetTip(*player);
}

void StatResetPop::RequestResetStat(bool useTicket) {
  const auto message = New<ZezGame::StatResetReq>();
  message->PlayerBasicId = player->basicId;
  message->UseTicket = useTicket;
  Quintaro2WebClient::Request(message, true, {this, &StatResetPop::RcvResetStat});
}

void StatResetPop::RcvResetStat(Ref<ZezGame::StatResetRes> answer) {
  // Cloned before the new bonus is written into the card, so the result flow can show both states.
  const Ref<UserPlayerData> before = player->Clone();
  TakeBonus(answer->BatterStatus, answer->PitcherStatus);
  const Ref<UserData> user = UserData::Instance();
  // The count is stored before UpdateResetTicket is called, and before the redraw that compares it
  // with the cost.
  user->SetResetTicket(answer->TicketCount);
  user->money->UpdateMoney(answer->Money);
  user->money->UpdateResetTicket();
  AddProgress(Zez::AchievementType::TeamManageStatReset);
  // Tells the opener and the lobby first; UpdateUI then redraws this page with the new stats. A
  // reset has no failure branch, so this runs for each answer.
  TellOfGrowth();
  UpdateUI();
  Open<CardResetStatFlow>()->SetPopUp(before, player);
}
