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
  finger.reset();  // Until it aims, one that was down already may only rest there.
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
  if (IsDrag && isAimed && IsAnother(touch)) return;
  finger = touch.finger;
  IsDrag = true;
  owner.touchStart({touch.position, touch.object->name});
}

void InGameOperation::OnDrag(const Gesture& touch) {
  if (!IsDrag || IsAnother(touch) || (touch.object != TouchDrag && touch.object != VirtualStickLeft)) return;
  constexpr float RestingSway = 16;  // In pixels.
  if (Distance(touch.position, touch.start) > RestingSway) finger = touch.finger;
  owner.touchDrag({touch.position, touch.object->name});
}

void InGameOperation::OnTouchUp(const Gesture& touch) {
  if (touch.object != TouchDrag || IsAnother(touch) || InGame().hitCursor->Bunt()) return;
  IsDrag = false;
  owner.touchUp({touch.position, touch.object->name});
}

// Each stick has a finger of its own.
bool InGameOperation::IsAnother(const Gesture& touch) const {
  return touch.object == TouchDrag && finger && finger != touch.finger;
}
