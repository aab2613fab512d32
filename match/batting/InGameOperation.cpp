#include "match/batting/InGameOperation.h"

#include "core/CameraManager.h"
#include "engine/widgets/Canvas.h"
#include "engine/widgets/TouchRouter.h"
#include "match/Match.h"
#include "match/batting/HitCursor.h"
#include "match/control/InGameController.h"

namespace {

constexpr float RestingSway = 24;  // In the HUD's units.

}  // namespace

SCREEN(InGameOperation, InGameMember, WIDGETS(TouchDrag, VirtualStickLeft, VirtualStickRight))

void InGameOperation::StartOperation(Owner newOwner) {
  owner = std::move(newOwner);
  const bool twoHands = Game().IsMyAttack() && InGameController::GetOperationType() == E_OPERATIONTYPE::TWOHAND;
  TouchDrag->SetActive(!twoHands);
  VirtualStickLeft->SetActive(twoHands);
  VirtualStickRight->SetActive(twoHands);
  finger.reset();
  first.reset();
  toBeat = 0;
  object->Show();
  TouchRouter::Current().PressAgain(*object);
  // A batter may have laid down a thumb since the last pitch, only to rest it: until it moves, another takes over.
  if (Game().IsMyAttack()) toBeat = 0;
}

void InGameOperation::EndOperation() { object->Hide(); }

void InGameOperation::OnShow() {
  TouchRouter& fingers = TouchRouter::Current();
  fingers.pressed.Add({this, &InGameOperation::OnTouchStart});
  fingers.dragged.Add({this, &InGameOperation::OnDrag});
  fingers.released.Add({this, &InGameOperation::OnTouchUp});
}

void InGameOperation::OnHide() {
  TouchRouter& fingers = TouchRouter::Current();
  fingers.pressed.Remove({this, &InGameOperation::OnTouchStart});
  fingers.dragged.Remove({this, &InGameOperation::OnDrag});
  fingers.released.Remove({this, &InGameOperation::OnTouchUp});
}

bool InGameOperation::Aims(const Gesture& touch) const {
  return (touch.object == TouchDrag || touch.object == VirtualStickLeft) &&
         (Game().IsMyDefence() || InGame().hitCursor->IsPowerSwingEff());
}

float InGameOperation::Sway(const Gesture& touch) const { return touch.object == VirtualStickLeft ? 0 : RestingSway; }

void InGameOperation::Take(const Gesture& touch) {
  finger = touch.finger;
  owner.touchStart({touch.start, touch.object->name});
}

void InGameOperation::OnTouchStart(const Gesture& touch) {
  if (!touch.object || !touch.object->IsWithin(*object) || InGame().hitCursor->Bunt()) return;
  // A swing that is only timed may be any finger's, but neither a palm nor a thumb that rests there takes the aim.
  if (!Aims(touch)) return owner.touchStart({touch.position, touch.object->name});
  if (touch.outlasted || (finger && toBeat >= Sway(touch))) return;
  first = touch.finger;
  toBeat = Sway(touch);
  Take(touch);
}

void InGameOperation::OnDrag(const Gesture& touch) {
  if (!Aims(touch)) return;
  const float moved = Distance(touch.position, touch.start) / CameraManager::UICamera()->ScaleFactor();
  if (touch.finger != finger) {
    const bool mayTakeOver = toBeat <= RestingSway || touch.finger == first;
    if (!mayTakeOver || moved <= Sway(touch) || moved < toBeat) return;
    Take(touch);
  }
  toBeat = std::max(toBeat, moved);
  owner.touchDrag({touch.position, touch.object->name});
}

void InGameOperation::OnTouchUp(const Gesture& touch) {
  if (touch.finger == first) first.reset();  // The next to come down may get its number.
  if (touch.finger != finger) return;
  finger.reset();
  toBeat = RestingSway;  // A palm that sways on the stick leaves the aim where it is.
  if (touch.object == TouchDrag) owner.touchUp({touch.position, touch.object->name});
}
