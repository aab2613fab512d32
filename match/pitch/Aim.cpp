#include "match/pitch/Aim.h"

#include "core/CameraManager.h"
#include "engine/base/Numbers.h"
#include "engine/widgets/Canvas.h"

Vec3 Aim::Dragged(Vec3 base, Vec2 pixels) {
  const Camera& camera = *CameraManager::Instance()->mainCamera;
  return ToVec3(camera.ScreenToWorld(camera.WorldToScreen(base) + ToVec3(pixels)).XY(), base.z);
}

Vec2 Aim::Knob(Vec2 pixels) {
  constexpr float AreaRect = 110;
  return Within(ToVec3(pixels / CameraManager::UICamera()->ScaleFactor()), {}, {AreaRect, AreaRect}).XY();
}

Vec3 Aim::Within(Vec3 point, Vec3 centre, Vec2 reach) {
  return {Clamp(point.x, centre.x - reach.x, centre.x + reach.x),
          Clamp(point.y, centre.y - reach.y, centre.y + reach.y), point.z};
}
