#include "match/batting/BuntCursor.h"

#include "engine/base/Numbers.h"

SCREEN(BuntCursor, InGameMember, WIDGETS(arrow))

void BuntCursor::Show(bool show) {
  SetAngleX(0);
  object->SetActive(show);
}

void BuntCursor::SetAngleX(float angle) {
  angleX = Clamp(angle, -WidestAngle, WidestAngle);
  arrow->rotation = Quat::About(Vec3::Up, angleX);
}
