/*
 * Shows what a league match has earned, and moves the gauge of delivery tickets. Setting() draws
 * the gauge as it was before the new ticket, and Ani() then fills it up to the present count.
 */
#include "ui/pairing/BattleMatchGains.h"

#include "engine/base/Format.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "model/account/UserData.h"
#include "model/progress/UserRewardBoxesData.h"
#include "ui/pairing/MatchFacts.h"

SCREEN(BattleMatchAdd, Screen, WIDGETS(addTrophy, addStar, addGold))

void BattleMatchAdd::Setting() {
  const ZezBattle::GameEndResult& result = LeagueResult();
  addTrophy->text = std::to_string(result.MyRewardTrophy);
  addStar->text = std::to_string(result.MyRewardStar);
  // 120 gold with a bonus of 30 reads "120(+30)".
  addGold->text = Format("{0}(+{1})", result.MyRewardGold, result.MyLeagueBonusGold);
}

SCREEN(BattleQuickDeliveryGauge, Screen, WIDGETS(gauge, count))

void BattleQuickDeliveryGauge::Setting() {
  if (!LeagueResult().EarnedQuickDeliveryTicket) return Hide();
  object->Show();
  ShowShare(0);
}

Sequence BattleQuickDeliveryGauge::Ani(float duration) {
  for (float time = 0; time < duration; time += Clock::Current().delta) {
    ShowShare(time / duration);
    co_await NextFrame();
  }
  // The loop stops short of the full share, so it is set here. A duration of 0 skips the loop and
  // comes straight to this.
  ShowShare(1);
}

void BattleQuickDeliveryGauge::ShowShare(float ofNewTicket) {
  const Zez::RewardBoxesInfo& info = *UserData::Instance()->rewardBoxesData->info;
  // The earned count already includes the new ticket. With 3 of 5, a share of 0 gives 2 / 5 and a
  // share of 1 gives 3 / 5.
  const float tickets = static_cast<float>(info.QuickDeliveryEarnedDay - 1) + ofNewTicket;
  gauge->SetValue(tickets / static_cast<float>(std::max(info.QuickDeliveryMaxDay, 1)));
  // The comparison counts as 1 until the share is full, so the text stays at "2/5" and turns to
  // "3/5" only at the end.
  count->text = Format("{0}/{1}", info.QuickDeliveryEarnedDay - (ofNewTicket < 1), info.QuickDeliveryMaxDay);
}
