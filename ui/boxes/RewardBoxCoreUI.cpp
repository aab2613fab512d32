/*
 * Draws one truck: its boxes, its lock and its animation. Setting reads the shared delivery
 * records and passes what it finds to the other methods, so it has to be called again when they
 * change. Only the attendance truck can be locked. If it has boxes all the same, they stay visible
 * and a different buy button is used.
 */
#include "ui/boxes/RewardBoxCoreUI.h"

#include "core/AudioManager.h"
#include "core/ui/Open.h"
#include "core/widgets/tooltips/TooltipButton.h"
#include "engine/base/Format.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "tables/SysMessageTable.h"
#include "ui/boxes/AttendanceCoreBuyPopupUI.h"
#include "ui/boxes/RewardBoxUI.h"

SCREEN(RewardBoxCoreUI, Screen,
  WIDGETS(boxes, animation, openingAni, target, current, attendanceTooltip, btnAttendanceBuy, btnAttendanceBuy2)
  SETTINGS(type)
  EVENTS(OnClickBuy))

void RewardBoxCoreUI::Setting() {
  const std::vector<Ref<UserRewardBox>> load = Deliveries::BoxesOn(type);
  const bool locked = type == RewardBoxCoreType::Attendance && Deliveries::Boxes().AttendanceLock();
  // A locked truck with boxes on it is not shut: its slots stay in view and it may even be on the
  // road.
  const bool shut = locked && load.empty();
  ShowLock(locked, !load.empty());
  for (int i = 0; i < std::ssize(boxes); ++i) {
    // Matched by SlotIndex, not by place in the list, since empty slots are left out of it. Boxes
    // in slots 0 and 2 leave the widget of slot 1 with null.
    const auto box = std::ranges::find(load, i, [](const Ref<UserRewardBox>& one) { return one->info->SlotIndex; });
    boxes[i]->object->SetActive(!shut);
    boxes[i]->Setting(box == load.end() ? nullptr : *box, locked);
  }
  using enum RewardBoxCoreState;
  // Driving is tested first, so a truck on the road shows as running even while it is locked.
  ChangeState(Deliveries::IsOnTheRoad(type) ? DeliveryRun : shut ? DeliveryLock : DeliveryWaiting);
  if (type == RewardBoxCoreType::Attendance) CelebrateIfNewlyOpen(locked);
}

void RewardBoxCoreUI::ShowLock(bool locked, bool loaded) {
  const Zez::RewardBoxesInfo& info = *Deliveries::Boxes().info;
  auto withDays = [&](SysMessageType text) {
    return Format(TextOf(text), info.TargetAttendance, info.CurrentAttendance);
  };
  target->text = withDays(SysMessageType::MainLobby_Delivery_WaitAttendance);
  current->text = withDays(SysMessageType::MainLobby_Delivery_WaitAttendanceInfo);
  attendanceTooltip->object->SetActive(locked && loaded);
  attendanceTooltip->SetText(withDays(SysMessageType::MainLobby_Delivery_CanNotLoad_Tooltip));
  btnAttendanceBuy->SetActive(locked && !loaded);
  btnAttendanceBuy2->SetActive(locked && loaded);
}

// Starting and stopping lead on to their states by themselves.
void RewardBoxCoreUI::ChangeState(RewardBoxCoreState next) {
  using enum RewardBoxCoreState;
  // Setting calls this on each refresh, so an unchanged state must not start its animation again.
  const RewardBoxCoreState before = std::exchange(state, next);
  if (before == next) return;
  if (before == DeliveryWaiting && next == DeliveryRun) return animation->Play("DeliveryOn");
  if (before == DeliveryRun && next == DeliveryWaiting) return animation->Play("DeliveryEnd");
  animation->Play(ToText(next));
}

void RewardBoxCoreUI::CelebrateIfNewlyOpen(bool locked) {
  // The stored 0 means that the truck was locked when last seen. Storing 1 afterwards keeps the
  // effect from playing at each later refresh, until a new lock sets it back to 0.
  if (UserRewardBoxesData::AttendenceCoreOpen() == 0 && !locked) openingAni->Play("LockOnEffAni");
  UserRewardBoxesData::SetAttendenceCoreOpen(locked ? 0 : 1);
}

void RewardBoxCoreUI::OnClickBuy() {
  AudioManager::Instance()->PlayUINormalClk();
  Open<AttendanceCoreBuyPopupUI>()->Setting(!Deliveries::BoxesOn(type).empty());
}
