// One truck, with its row of slots.
#pragma once

#include "engine/scene/Screen.h"
#include "ui/boxes/Deliveries.h"

class Animator;
class Label;
class RewardBoxUI;
class TooltipButton;

class RewardBoxCoreUI : public Screen {
 public:
  // The first three are states of its animation too.
  ENUM_IN_CLASS(RewardBoxCoreState, int32_t, DeliveryWaiting, DeliveryRun, DeliveryLock, None)

  void Setting();

  RewardBoxCoreType type = RewardBoxCoreType::Normal;

 private:
  void Fill(Layout& layout) override;

  void ShowLock(bool locked, bool loaded);
  void ChangeState(RewardBoxCoreState next);
  void CelebrateIfNewlyOpen(bool locked);
  void OnClickBuy();

  std::vector<Ref<RewardBoxUI>> boxes;
  Ref<Animator> animation, openingAni;
  Ref<Label> target, current;
  Ref<TooltipButton> attendanceTooltip;
  Ref<SceneObject> btnAttendanceBuy, btnAttendanceBuy2;  // Without boxes; with those that an expired pass has left.

  RewardBoxCoreState state = RewardBoxCoreState::None;
};
