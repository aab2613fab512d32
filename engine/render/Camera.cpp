/*
 * Turns places in the world into screen pixels and back, and builds the matrices for a camera.
 * HalfExtent gives the size of the view at a distance, from which the conversions and Projection
 * are worked out, so they agree with one another. Cameras join the Showing list in OnShow and
 * leave it in OnHide, and All sorts that list.
 */
#include "engine/render/Camera.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/paint/Picture.h"
#include "engine/render/Showing.h"
#include "engine/scene/Layout.h"

COMPONENT("camera", Camera, Component,
  SETTINGS(orthographic, halfHeight, fieldOfView, nearest, farthest, depth, clears, background, target, targetSize, inset)
  layout.Set("sees", layers);
  if (layout.Element() && targetSize != Vec2()) target = Picture::RenderTarget(Trunc(targetSize.x), Trunc(targetSize.y));)

namespace {

// Half of what the camera sees, across and upward, at a distance in front of it.
Vec2 HalfExtent(const Camera& camera, float distance) {
  // A field of view of 90 degrees reaches 10 up at distance 10, and 20 across on a target of 200
  // by 100. An orthographic view ignores the distance.
  float up = camera.orthographic ? camera.halfHeight : distance * Tan(camera.fieldOfView / 2 * DegreesToRadians);
  Vec2 pixels = camera.PixelSize();
  return {up * pixels.x / pixels.y, up};
}

Mat4 Placement(const Camera& camera) {
  return Mat4::Placing(camera.object->WorldPosition(), camera.object->WorldRotation());
}

}  // namespace

std::vector<Ref<Camera>> Camera::All() {
  std::vector<Ref<Camera>> all = Showing<Camera>::All();
  // The id settles equal depths, so that their order does not depend on the list.
  auto rank = [](const Ref<Camera>& camera) { return std::pair(camera->depth, camera->object->id); };
  std::sort(all.begin(), all.end(), [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
  return all;
}

Vec3 Camera::WorldToScreen(Vec3 world) const {
  Vec3 seen = View().Point(world);
  Vec2 half = HalfExtent(*this, seen.z), middle = PixelSize() / 2;
  // A perspective view has no extent at distance 0, so the middle is given instead of dividing by
  // zero.
  if (half.y == 0) return ToVec3(middle, seen.z);
  return {middle.x * (1 + seen.x / half.x), middle.y * (1 + seen.y / half.y), seen.z};
}

Vec3 Camera::ScreenToWorld(Vec3 screen) const {
  Vec2 half = HalfExtent(*this, screen.z), middle = PixelSize() / 2;
  return Placement(*this).Point({half.x * (screen.x / middle.x - 1), half.y * (screen.y / middle.y - 1), screen.z});
}

Ray Camera::ScreenRay(Vec2 screen) const {
  Vec3 origin = ScreenToWorld(ToVec3(screen, nearest));
  return {origin, (ScreenToWorld(ToVec3(screen, farthest)) - origin).Normalized()};
}

Vec2 Camera::PixelSize() const {
  if (!target) return Display::Current().Size();
  return {static_cast<float>(target->width), static_cast<float>(target->height)};
}

Mat4 Camera::View() const { return Placement(*this).Inverse(); }

Mat4 Camera::Projection() const {
  Vec2 half = HalfExtent(*this, 1);
  float range = farthest - nearest;
  Mat4 projection;
  projection.m[0] = 1 / half.x;
  projection.m[5] = 1 / half.y;
  if (orthographic) {
    projection.m[10] = 2 / range;
    projection.m[14] = -(farthest + nearest) / range;
  } else {
    projection.m[10] = (farthest + nearest) / range;
    // With m[11] at 1 and m[15] at 0, w is the distance, and dividing by it takes nearest to -1
    // and farthest to 1.
    projection.m[11] = 1;
    projection.m[14] = -2 * farthest * nearest / range;
    projection.m[15] = 0;
  }
  return projection;
}

void Camera::OnShow() { Showing<Camera>::Join(this); }

void Camera::OnHide() { Showing<Camera>::Leave(this); }

// PixelSize falls back on the display once the target is gone.
void Camera::Release() { target = {}; }
