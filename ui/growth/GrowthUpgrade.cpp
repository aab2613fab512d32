/*
 * Shows the next upgrade step of a card, with its gains, price and chance of success, and buys an
 * attempt at it. UpdateUI and UpgradeClk each look the step up afresh from the card, so no row is
 * kept between them. The click sends the request with the chosen clovers, and the answer updates
 * money and card before the result flow opens. An attempt can fail, and then the card keeps its
 * upgrade.
 */
#include "ui/growth/GrowthUpgrade.h"

#include "app/common/Prices.h"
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
#include "ui/common/CurrencyUI.h"
#include "ui/growth/CardUpgradeFlow.h"
#include "ui/growth/CloverSelector.h"
#include "ui/growth/GrowthGains.h"

namespace {

// The row is keyed by rarity and by the step to be reached: a card at upgrade 2 gets the row for
// step 3. Callers dereference the result at once, so the card must still have a step ahead of it.
Row<QuintaroTable::Upgrade> NextUpgradeOf(const UserPlayerData& card) {
  return Tables().upgradeTable.GetUpgradeStep(+card.rarity, card.upgrade + 1);
}

// Gives three fixed gains and at most one more, for content that this very step opens. If one step
// opened both promotion and reset, only the promotion would be listed.
std::vector<GrowthGains::Gain> GainsOf(const QuintaroTable::Upgrade& step, const UserPlayerData& card) {
  using enum SysMessageType;
  std::vector<GrowthGains::Gain> gains{
      {Format(TextOf(Card_Transcendence_Info1), step.CardLv + 1), "IconLevelup"},
      {Format(TextOf(Card_Transcendence_Info2), BonusPointsOf(step, card.basicId)), "IconBonus"},
      {TextOf(Card_Transcendence_SkillCountup), "IconAddSkill"}};
  const auto opens = [&](E_CONTENTS_OPEN_TYPE content) {
    // Tests for equality, where the hub tests for "at least": content opened by an earlier step is
    // no longer news here.
    return step.UpgradeStep == Tables().contentsOpenTable.GetContentsOpenUpgrade(content, card.rarity);
  };
  if (opens(E_CONTENTS_OPEN_TYPE::PROMOTE)) {
    gains.push_back({TextOf(Card_Growth_PromoteButtonActivity), "IconCanPromote"});
  } else if (opens(E_CONTENTS_OPEN_TYPE::RESET)) {
    gains.push_back({TextOf(Card_Growth_BonusStatusResetButtonActivate), "IconReassignOpen"});
  }
  return gains;
}

}  // namespace

SCREEN(GrowthUpgrade, GrowthPage,
  WIDGETS(lb_Now, lb_Next, descList, clovers, price, btnMaskObj)
  EVENTS(UpgradeClk))

void GrowthUpgrade::UpdateUI() {
  const auto step = NextUpgradeOf(*player);
  const auto priceType = Zez::PriceType(step->ItemType);
  const std::string upgrade = TextOf(SysMessageType::Card_Transcendence);
  // The step row names the target, so the present upgrade is one less: step 3 shows 2 on the left
  // and 3 on the right.
  lb_Now->text = Format("{0} {1}", step->UpgradeStep - 1, upgrade);
  lb_Next->text = Format("{0} {1}", step->UpgradeStep, upgrade);
  descList->Setting(GainsOf(*step, *player));
  clovers->SetChance(CloverChance(*step));
  price->Setting(step->ItemCount, priceType);
  // The mask covers the button while the price cannot be paid.
  btnMaskObj->SetActive(!UserData::Instance()->PriceValueCheck(priceType, step->ItemCount));
}

void GrowthUpgrade::UpgradeClk() {
  AudioManager::Instance()->PlayUIConfirmClk();
  const auto step = NextUpgradeOf(*player);
  // The price is checked again on the click, and nothing is sent if it fails.
  if (!Common::CheckPrice(Zez::PriceType(step->ItemType), step->ItemCount)) return;
  const auto message = New<ZezGame::PlayerUpgradeReq>();
  message->PlayerType = player->GetPlayerType();
  message->PlayerBasicId = player->basicId;
  message->ProbabilityItemCount = clovers->useCloverNum;
  Quintaro2WebClient::Request(message, true, {this, &GrowthUpgrade::RcvUpgrade});
}

void GrowthUpgrade::RcvUpgrade(Ref<ZezGame::PlayerUpgradeRes> answer) {
  // The card is changed in place below, so its old state has to be cloned first for the result
  // flow to compare.
  const Ref<UserPlayerData> before = player->Clone();
  UserData::Instance()->money->UpdateMoney(answer->Money);
  // Counts the attempt whatever its outcome; the success has a count of its own below.
  AddProgress(Zez::AchievementType::TeamManageUpgrade);
  if (answer->Success) {
    player->upgrade = answer->Upgrade;
    player->SetBonusStatus(answer->Status);
    AddProgress(Zez::AchievementType::TeamManageUpgradeSuccess);
    // The hub redraws through this call and may switch to the level page. A failure changes only
    // the money, so there redrawing this page is enough.
    TellOfGrowth();
  } else {
    UpdateUI();
  }
  Open<CardUpgradeFlow>()->SetPopUp(before, player, answer->Success);
}
