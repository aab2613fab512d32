/*
 * Each bar joins a shared list and listens to one wallet event. A change rewrites the label at
 * once, and gold or gems with a source then send icons flying to one bar, which counts its label
 * up. The balance field is the target throughout, so the label may lag behind it while a gain
 * runs.
 */
#include "ui/common/TopMoneyUI.h"

#include "app/common/Prices.h"
#include "app/common/Texts.h"
#include "app/global/ScreenEffects.h"
#include "core/AudioManager.h"
#include "core/common/Click.h"
#include "core/pools/GlobalGoPool.h"
#include "core/ui/UIManager.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Label.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "tables/SysMessageTable.h"

namespace {

constexpr float MoneyCountSeconds = 0.5f;

}  // namespace

SCREEN(TopMoneyUI, Screen, WIDGETS(lb_MoneyAmount) OPTIONAL(Icon) SETTINGS(type) EVENTS(BtnClk))

Ref<TopMoneyUI> TopMoneyUI::Current(E_MONEYUITYPE type) {
  // Bars are kept oldest first, so the last match wins. Empty refs are passed over, since they are
  // swept out only when another bar is created.
  Ref<TopMoneyUI> newest;
  for (const Ref<TopMoneyUI>& bar : *bars) {
    if (bar && bar->type == type && bar->object->IsShown()) newest = bar;
  }
  return newest;
}

void TopMoneyUI::OnCreate() {
  std::erase_if(*bars, [](const Ref<TopMoneyUI>& bar) { return !bar; });
  bars->push_back(Self(this));
  MoneyManage::changed->Add({this, &TopMoneyUI::OnMoneyChanged});
}

void TopMoneyUI::UpdateUI() {
  // The gain stops first, or its next frame would write an in-between amount over this one.
  gain.Stop();
  Write(balance = Balance());
}

int64_t TopMoneyUI::Balance() const {
  const Ref<UserData> user = UserData::Instance();
  switch (type) {
    // A rise beyond the cap leaves the result as it was, so nothing flies for it.
    case E_MONEYUITYPE::GOLD: return std::min(user->money->GetTotalGold(), MoneyManage::GoldCap);
    case E_MONEYUITYPE::GEM: return std::min(user->money->GetTotalGem(), MoneyManage::GemCap);
    case E_MONEYUITYPE::CLOVER: return user->money->GetClover();
    case E_MONEYUITYPE::RESETTICKET: return user->ResetTicket();
    case E_MONEYUITYPE::POMTICKET: return user->pieceOfMemoryData->ticketCount;
    default: return user->HonorPoint;
  }
}

void TopMoneyUI::Write(int64_t amount) {
  std::string& text = lb_MoneyAmount->text;
  switch (type) {
    case E_MONEYUITYPE::GOLD:
    case E_MONEYUITYPE::GEM: text = Common::GetNumberFormat(amount); break;
    case E_MONEYUITYPE::POMTICKET:
      text = Format("{0}/{1}", amount, UserData::Instance()->pieceOfMemoryData->ticketMax);
      break;
    default: text = ToText(amount);
  }
}

// A reward sets the wallet twice, in the account and in its popup, and either may name the source. So a rise can still
// fly later in its frame, and hearing the same balance again leaves a flight alone.
void TopMoneyUI::OnMoneyChanged(Ref<SceneObject> source) {
  if (type != E_MONEYUITYPE::GOLD && type != E_MONEYUITYPE::GEM) return UpdateUI();
  const int64_t frame = Clock::Current().frame;
  if (Balance() != balance) {
    // The old balance has to be saved before UpdateUI overwrites it. Say 100 becomes 150 without a
    // source: a second call in the same frame finds 150 unchanged, but if it names a source, the
    // gain still flies from 100. A drop clears the saved rise.
    unflown = Balance() > balance ? Rise{balance, frame} : Rise{};
    UpdateUI();
  }
  if (!source || unflown.frame != frame || Current(type) != Self(this) || !ScreenEffects::Current().globalGoPool)
    return;
  // Emptying unflown lets a rise fly once, even if its frame names a source again.
  Restart(gain, Co_Gain(std::exchange(unflown, {}).from, source->WorldPosition()));
}

Sequence TopMoneyUI::Co_Gain(int64_t from, Vec3 start) {
  Write(from);
  const bool isGold = type == E_MONEYUITYPE::GOLD;
  const Ref<GlobalGoPool> pools = ScreenEffects::Current().globalGoPool;
  const Ref<BoomPool> pool = isGold ? Ref<BoomPool>(pools->goldBooms) : Ref<BoomPool>(pools->jamBooms);
  // Restart can replace a flight whose icons are still under way. Flight 2 waits until
  // landedFlight is 2, so a late landing of flight 1 doesn't start its count.
  const int flight = ++flights;
  pool->MakeEffect(start, GetIconPosition(), {this, [this, flight] { landedFlight = std::max(landedFlight, flight); }},
                   MoneyManage::GetBoomCount(from, balance), UIManager::Instance()->effectTopPanel);
  AudioManager::Instance()->PlaySFX(isGold ? "Sound/FX/Effect_Gold" : "Sound/FX/Effect_Jewel");
  co_await While([this, flight] { return landedFlight < flight; });

  if (Icon) Common::TweenActive(Icon);
  for (float passed = 0; passed < MoneyCountSeconds; passed += Clock::Current().delta) {
    // From 100 to 300, a quarter of a second gives 200. The double keeps large balances closer
    // than a float would.
    Write(from + static_cast<int64_t>(static_cast<double>(balance - from) * passed / MoneyCountSeconds));
    co_await NextFrame();
  }
  Write(balance);
}

void TopMoneyUI::BtnClk() {
  AudioManager::Instance()->PlayUINormalClk();
  if (type == E_MONEYUITYPE::GOLD) Common::MoveToShopPage(E_TYPE_SHOPENTER::GOLD);
  if (type == E_MONEYUITYPE::GEM) Common::MoveToShopPage(E_TYPE_SHOPENTER::GEM);
  if (const auto tooltip = object->Get<TooltipButton>(); tooltip && type == E_MONEYUITYPE::CLOVER) {
    tooltip->SetText(TextOf(SysMessageType::Item_info_CloverSum) + "\n\n" + TextOf(SysMessageType::Item_info_Clover));
    tooltip->CreateToolTip();
  }
}
