#include "match/pitch/PowerHitZone.h"

#include "match/Match.h"
#include "match/batting/InGameOperation.h"
#include "match/control/InGameController.h"
#include "match/pitch/Aim.h"
#include "match/pitch/StrikeZone.h"

SCREEN(PowerHitZone, InGameMember, WIDGETS(root, on, off))

void PowerHitZone::SetSize(Vec2 size) {
  zoneSize = size;
  root->scale = ToVec3(size, 1);
  object->position = basePosition = InGame().strikeZone->strikeCenterPosition;
}

void PowerHitZone::Show(bool show) {
  object->SetActive(show);
  SetLook(false);
}

void PowerHitZone::SetLook(bool active) {
  on->SetActive(active);
  off->SetActive(!active);
}

void PowerHitZone::StratOperation() {
  FieldTouches().StartOperation({{this, &PowerHitZone::TouchStart}, {this, &PowerHitZone::TouchDrag}, {}});
  SetLook(true);
}

void PowerHitZone::EndOperation() {
  basePosition = object->position;
  SetLook(false);
}

void PowerHitZone::TouchStart(const FieldTouch& touch) { startPixel = touch.pixel; }

void PowerHitZone::TouchDrag(const FieldTouch& touch) {
  if (!IsLive()) return;
  const Zone pitches = InGame().strikeZone->Pitches();
  object->position =
      Aim::Within(Aim::Dragged(basePosition, touch.pixel - startPixel), pitches.centre, (pitches.size - zoneSize) / 2);
}

bool PowerHitZone::CheckPowerHitZone() const {
  return Zone{InGame().strikeZone->strikeCenterPosition, zoneSize}.Contains(ThePitch().pitchingArrive.arrivePos);
}
