#include "match/hud/buttons/StolenBase.h"

#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/hud/StatGaugeIcon.h"
#include "match/items/InGameConsumableUI.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"
#include "model/cards/UserBatterData.h"

SCREEN(StolenBase, InGameMember, WIDGETS(bases, batterObj, pitcherObj, diamond, clubLock) EVENTS(OnClickBase))

void StolenBase::BaseButton::Fill(Layout& layout) { WIDGETS(btn, btnOn, speed) }

void StolenBase::Init() { Show(false); }

void StolenBase::Show(bool show) {
  show = show && Game().GameMode != GameMode::Opening;
  if (object->IsActive() == show) return;
  object->SetActive(show);
  Consumables().Show(show);
  if (show) SetInfo();
}

void StolenBase::SetInfo() {
  const bool bats = Game().IsMyAttack();
  batterObj->SetActive(bats);
  pitcherObj->SetActive(!bats);

  bool isAnybodyOn = false;
  for (int i = 0; i < std::ssize(bases); ++i) {
    const int base = ScoringBases[i];
    const Ref<UserBatterData> runner = Game().GetRunner(base);
    bases[i].btn->SetActive(bool(runner));
    bases[i].btnOn->SetActive(runner && bats && Defence().CheckBaseSteal(base));
    if (runner) bases[i].speed->Setting(StatusType::Agility, runner->GetStat(StatusType::Agility));
    isAnybodyOn |= bool(runner);
  }
  const bool isLocked = Game().IsForbidden(ClubCooperationNoRule::StolenBase);
  diamond->SetActive(isAnybodyOn || isLocked);
  clubLock->SetActive(isLocked);
}

void StolenBase::OnClickBase(int base) {
  if (Game().IsUserAutoPlay && InGame().UserAutoClk) return;
  if (!Game().IsMyAttack()) return Defence().ClickPickOff(base);
  if (Game().IsForbidden(ClubCooperationNoRule::StolenBase)) return;
  Defence().ClickStealRunner(base);
  // In a real-time match the order counts only once the server has passed it on.
  if (!IsRealTime()) SetInfo();
}
