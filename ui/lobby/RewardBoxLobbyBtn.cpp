/*
 * Sums up the player's deliveries on one button. Setting reads the boxes and shows one of four
 * states: none, waiting to be sent, on the road, or arrived. While a truck is driving, a countdown
 * to the next arrival runs and calls Setting again at its end.
 */
#include "ui/lobby/RewardBoxLobbyBtn.h"

#include "core/AudioManager.h"
#include "core/common/Countdowns.h"
#include "core/ui/Open.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "ui/boxes/Deliveries.h"
#include "ui/boxes/RewardBoxesPopupUI.h"
#include "ui/lobby/LobbyRightUI.h"

namespace {

// Absent when no truck is on the road.
Ref<RemainTime> NextArrival(const std::vector<Ref<UserRewardBox>>& boxes) {
  Ref<RemainTime> next;
  for (const Ref<UserRewardBox>& box : boxes) {
    if (box->State() != Zez::RewardBoxState::Processing) continue;
    // The earliest arrival wins: with 30 and 10 minutes left, the one with 10 is returned.
    if (!next || box->RemainTime->Time() < next->Time()) next = box->RemainTime;
  }
  return next;
}

bool StandsLoaded(RewardBoxCoreType truck) {
  return !Deliveries::IsOnTheRoad(truck) && !Deliveries::BoxesOn(truck).empty();
}

}  // namespace

SCREEN(RewardBoxLobbyBtn, Screen,
  WIDGETS(redPoint, deliveryUnlock, deliveryComplete, boxComplete, deliveryCover, emptyBox, existBox)
  WIDGETS(rewardCount, timeObject, remainTime, truckAni, rightUI)
  EVENTS(OnClickBtn))

void RewardBoxLobbyBtn::Setting() {
  const std::vector<Ref<UserRewardBox>> boxes = Deliveries::Boxes().All();
  const Ref<RemainTime> next = NextArrival(boxes);
  // An arrived box goes before those still on the road, so the countdown is hidden while something
  // can be collected.
  const bool arrived = Deliveries::Boxes().RewardAble(), driving = next && !arrived;

  rewardCount->text = Format("{0}/{1}", std::ssize(boxes), Deliveries::Boxes().SlotCount());
  emptyBox->SetActive(boxes.empty());
  existBox->SetActive(!boxes.empty());
  deliveryUnlock->SetActive(!boxes.empty() && !driving && !arrived);
  deliveryCover->SetActive(driving || arrived);
  boxComplete->SetActive(arrived);
  deliveryComplete->SetActive(arrived);
  // The mark also calls for trucks that have been loaded but not yet sent off.
  redPoint->SetActive(arrived || StandsLoaded(RewardBoxCoreType::Normal) ||
                      StandsLoaded(RewardBoxCoreType::Attendance));
  truckAni->Play(driving ? "Truck_ProgressAni" : "Truck_NoBoxAni");

  timeObject->SetActive(driving);
  // Needed for the states without a countdown, where an old one would otherwise go on.
  countdown.Stop();
  if (driving) Restart(countdown, Common::Co_RemainTime(remainTime, next, {}, {this, &RewardBoxLobbyBtn::Setting}));
}

void RewardBoxLobbyBtn::OnClickBtn() {
  AudioManager::Instance()->PlayUINormalClk();
  rightUI->SetTutorialBoxEff(false);
  Open<RewardBoxesPopupUI>()->Setting();
}
