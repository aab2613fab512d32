/*
 * Goes through the current touches in order, and each moving or resting one overwrites the
 * position before it.
 */
#include "core/common/Touches.h"

#include "engine/device/Input.h"

Vec3 Common::GetMovePosition() {
  Vec3 position;
  for (const Touch& touch : Input::Current().Touches()) {
    if (touch.stage == Touch::Stage::Moved || touch.stage == Touch::Stage::Resting) position = ToVec3(touch.position);
  }
  return position;
}
