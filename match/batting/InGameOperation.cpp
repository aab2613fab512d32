#include "match/batting/InGameOperation.h"

#include "engine/widgets/TouchRouter.h"
#include "match/Match.h"
#include "match/batting/HitCursor.h"
#include "match/control/InGameController.h"

SCREEN(InGameOperation, InGameMember, WIDGETS(TouchDrag, VirtualStickLeft, VirtualStickRight))

void InGameOperation::StartOperation(Owner newOwner) {
  owner = std::move(newOwner);
  const bool twoHands = Game().IsMyAttack() && InGameController::GetOperationType() == E_OPERATIONTYPE::TWOHAND;
  TouchDrag->SetActive(!twoHands);
  VirtualStickLeft->SetActive(twoHands);
  VirtualStickRight->SetActive(twoHands);
  IsDrag = false;
  object->Show();
  TouchRouter::Current().PressAgain(*object);
}

void InGameOperation::EndOperation() {
  object->Hide();
  IsDrag = false;
}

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

void InGameOperation::OnTouchStart(const Gesture& touch) {
  if (!touch.object || !touch.object->IsWithin(*object) || InGame().hitCursor->Bunt()) return;
  // A palm must not take the aim over, but a swing that is only timed may be any finger's.
  const bool isAimed = Game().IsMyDefence() || InGame().hitCursor->IsPowerSwingEff();
  if (IsDrag && isAimed && touch.object == TouchDrag && touch.finger != finger) return;
  finger = touch.finger;
  IsDrag = true;
  owner.touchStart({touch.position, touch.object->name});
}

void InGameOperation::OnDrag(const Gesture& touch) {
  const bool aims = touch.object == TouchDrag ? touch.finger == finger : touch.object == VirtualStickLeft;
  if (IsDrag && aims) owner.touchDrag({touch.position, touch.object->name});
}

void InGameOperation::OnTouchUp(const Gesture& touch) {
  if (touch.object != TouchDrag || touch.finger != finger || InGame().hitCursor->Bunt()) return;
  IsDrag = false;
  owner.touchUp({touch.position, touch.object->name});
}
