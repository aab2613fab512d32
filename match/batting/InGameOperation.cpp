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
  IsDrag = false;
  finger.reset();
  object->Show();
  TouchRouter::Current().PressAgain(*object);
  // A batter may have laid down a thumb since the last pitch, only to rest it: until it moves, another takes over.
  if (Game().IsMyAttack()) IsDrag = false;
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

bool InGameOperation::Aims(const Gesture& touch) const {
  return (touch.object == TouchDrag || touch.object == VirtualStickLeft) &&
         (Game().IsMyDefence() || InGame().hitCursor->IsPowerSwingEff());
}

void InGameOperation::BeginDrag(const Gesture& touch) {
  IsDrag = true;
  finger = touch.finger;
  owner.touchStart({touch.start, touch.object->name});
}

void InGameOperation::OnTouchStart(const Gesture& touch) {
  if (!touch.object || !touch.object->IsWithin(*object) || InGame().hitCursor->Bunt()) return;
  // A swing that is only timed may be any finger's, but neither a palm nor a thumb that rests there takes the aim.
  if (!Aims(touch)) return owner.touchStart({touch.position, touch.object->name});
  if (!IsDrag && !touch.outlasted) BeginDrag(touch);
}

void InGameOperation::OnDrag(const Gesture& touch) {
  if (!Aims(touch)) return;
  const float moved = Distance(touch.position, touch.start) / CameraManager::UICamera()->ScaleFactor();
  if (!IsDrag && moved > RestingSway) BeginDrag(touch);
  if (touch.finger == finger) owner.touchDrag({touch.position, touch.object->name});
}

void InGameOperation::OnTouchUp(const Gesture& touch) {
  if (touch.finger != finger) return;
  IsDrag = false;
  finger.reset();
  if (touch.object == TouchDrag) owner.touchUp({touch.position, touch.object->name});
}
