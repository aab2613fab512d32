/*
 * Draws one tier of the pass and handles its two prizes and the offer to skip to it. SetReward
 * derives the whole look from the account's pass state, and a tap sends a request only if the
 * state derived there allows it. Answers are written into that shared state first and then
 * announced through the lobby, upon which the pass page calls SetReward on its rows again. Only
 * the burst of light after a bought tier is switched on directly.
 */
#include "ui/pass/SuperPassRewardUI.h"

#include "app/common/Items.h"
#include "app/common/Prices.h"
#include "app/common/Rewards.h"
#include "app/lobby/NotifyLobby.h"
#include "app/requests/Quintaro2WebClient.h"
#include "core/AudioManager.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/UserSuperPassData.h"
#include "tables/SysMessageTable.h"
#include "ui/common/ChargePopup.h"
#include "ui/common/CommonItemUI.h"

SCREEN(SuperPassRewardUI, Screen,
  WIDGETS(free, special, tierObjs, lb_Tiers, btn_Skip, backObj, LockObj, tierEffObj, lb_SkipValue, lockAni)
  EVENTS(FreeRewardClk, SpecialRewardClk, SkipButtonClk))

void SuperPassRewardUI::Side::Fill(Layout& layout) {
  WIDGETS(itemParent, DefaultObj, OnObj, CheckObj, itemUI, lb_Name, lb_Count)
}

void SuperPassRewardUI::Side::Set(const Ref<Zez::Item>& prize, E_REWARDSTATE newState) {
  // Item and state are kept even when there is no prize to show: SetReward looks at the previous
  // state of the premium side to notice an unlocking.
  item = prize;
  state = newState;
  itemParent->SetActive(bool(item));
  if (!item) return;
  itemUI->SetItem(*item);
  itemUI->SetBackObj(CommonItemUI::E_BACKTYPE::NONE);
  itemUI->SetItemCountEnable(false);
  lb_Name->text = Common::GetItemName(*item);
  lb_Count->text = Format("x{0}", item->Count);
  // LOCK matches none of the three, so a locked prize carries no mark of its own. The lock is
  // drawn by LockObj and lockAni.
  DefaultObj->SetActive(state == E_REWARDSTATE::DEFAULT);
  OnObj->SetActive(state == E_REWARDSTATE::REWARDABLE);
  CheckObj->SetActive(state == E_REWARDSTATE::REWARDEND);
}

void SuperPassRewardUI::SetReward(int tier) {
  using enum E_REWARDSTATE;
  const UserSuperPassData& pass = *UserData::Instance()->superPassData;
  const int reached = pass.state->CurrentTier;
  rewardTier = tier;
  // The comparison serves as an index, 0 or 1: with tier 4 reached, tier 5 gives 0 and shows the
  // object for a tier ahead.
  for (int i = 0; i < std::ssize(tierObjs); ++i) tierObjs[i]->SetActive(i == (reached >= tier));
  for (const Ref<Label>& number : lb_Tiers) number->text = ToText(tier);
  backObj->SetActive(tier % 2 == 1);
  tierEffObj->Hide();

  // Only the tier right after the reached one is for sale. Other rows leave tierBuyCost alone, as
  // their button is off.
  btn_Skip->SetActive(tier == reached + 1);
  if (btn_Skip->IsActive()) {
    // Each missing point is paid for: a tier at 500 points, 420 points in hand and a cost of 2
    // make 160.
    tierBuyCost = pass.info->SuperPassTierSkipCost * (pass.GetPassPointFromTier(tier) - pass.state->CurrentPoint);
    lb_SkipValue->text = ToText(tierBuyCost);
  }

  auto stateOf = [&](const List<bool>& taken) {
    if (reached < tier || taken.Count() <= tier) return DEFAULT;  // What is not on record cannot be ticked off.
    return taken[tier] ? REWARDEND : REWARDABLE;
  };
  // Must be read before special.Set overwrites the state. A new row starts at MAX, not LOCK, so
  // its first fill with premium active plays "Open", and only a row once drawn as locked plays
  // "Unlock".
  const bool wasLocked = special.state == LOCK, isLocked = !pass.state->IsSpecialActive;
  auto itemOf = [](const auto& reward) { return reward ? reward->GetItem() : nullptr; };
  free.Set(itemOf(pass.GetFreeReward(tier)), stateOf(pass.state->IsRewardedFree));
  special.Set(itemOf(pass.GetSpecialReward(tier)), isLocked ? LOCK : stateOf(pass.state->IsRewardedSpecial));
  LockObj->SetActive(isLocked);
  lockAni->Play(isLocked ? "Locked" : wasLocked ? "Unlock" : "Open");
}

void SuperPassRewardUI::FreeRewardClk() {
  if (free.state == E_REWARDSTATE::REWARDABLE) RequestSuperPassRewardGet(false);
}

void SuperPassRewardUI::SpecialRewardClk() {
  if (special.state == E_REWARDSTATE::REWARDABLE) RequestSuperPassRewardGet(true);
}

void SuperPassRewardUI::RequestSuperPassRewardGet(bool isSpecial) {
  const auto message = New<ZezGame::SuperPassRewardGetReq>();
  message->Tier = rewardTier;
  message->IsSpecial = isSpecial;
  Quintaro2WebClient::Request(message, true, {this, &SuperPassRewardUI::RcvSuperPassRewardGet});
}

// Ticked off and booked before anything opens.
void SuperPassRewardUI::RcvSuperPassRewardGet(Ref<ZezGame::SuperPassRewardGetReq> request,
                                              Ref<ZezGame::SuperPassRewardGetRes> answer) {
  // Tier and track are taken from the request that comes back with the answer. The entry exists,
  // since stateOf reports REWARDABLE only for tiers the list holds.
  ZezGame::SuperPassStateGetRes& state = *UserData::Instance()->superPassData->state;
  (request->IsSpecial ? state.IsRewardedSpecial : state.IsRewardedFree)[request->Tier] = true;
  NotifyLobby(&LobbyController::superPassUpdate);
  Common::TakeReward(answer->Reward, (request->IsSpecial ? special : free).item);
}

void SuperPassRewardUI::SkipButtonClk() {
  CreateChargePopup({.text = TextOf(SysMessageType::SuperPass_TierSkipInfo),
                     .price = tierBuyCost,
                     .priceType = Zez::PriceType::Gem,
                     .buy = {this, &SuperPassRewardUI::RequestSuperPassTierBuy}});
}

void SuperPassRewardUI::RequestSuperPassTierBuy() {
  // The gems are checked after the popup's confirmation, so the price is shown even to a player
  // who cannot pay it.
  if (!Common::CheckPrice(Zez::PriceType::Gem, tierBuyCost)) return;
  const auto message = New<ZezGame::SuperPassTierBuyReq>();
  message->NextTier = rewardTier;
  Quintaro2WebClient::Request(message, true, {this, &SuperPassRewardUI::RcvSuperPassTierBuy});
}

// The refresh hides the burst of light of each tier.
void SuperPassRewardUI::RcvSuperPassTierBuy(Ref<ZezGame::SuperPassTierBuyRes> answer) {
  UserData& user = *UserData::Instance();
  // Wallet, tier and points are taken as answered, and all are in place before the notice redraws
  // the rows and their skip prices.
  user.money->UpdateMoney(answer->Money);
  user.superPassData->state->CurrentTier = answer->CurrentTier;
  user.superPassData->state->CurrentPoint = answer->CurrentPoint;
  NotifyLobby(&LobbyController::superPassUpdate);
  tierEffObj->Show();
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_PassStepUp");
}
