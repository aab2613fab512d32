/*
 * Maps a canvas onto the display, and converts between pixels and world points. For canvases on
 * the screen all of this rests on ScaleFactor, the pixels in a unit. A canvas in the world is
 * shown by other cameras instead, so its conversions go through the one that views it. OnShow and
 * OnHide keep the list of live canvases that All and Of search.
 */
#include "engine/widgets/Canvas.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/render/Showing.h"
#include "engine/scene/Layers.h"
#include "engine/scene/Layout.h"
#include "engine/widgets/Panel.h"
#include "engine/widgets/TouchRouter.h"

namespace {

constexpr int UsualDepth = 100;  // Over the cameras of the world.
constexpr int OverlayDepth = 1000;
constexpr float Reach = 10'000;  // How far it sees along z, both ways: popups come nearer one by one.

// The topmost camera on the screen that draws a canvas in the world; absent if there is none.
Ref<Camera> ViewerOf(const Canvas& canvas) {
  Ref<Camera> viewer;
  for (const Ref<Camera>& camera : Camera::All()) {
    bool onScreen = !camera->target && !camera->inset;
    // The last match wins, which is the topmost as long as Camera::All() runs from the lowest up.
    if (onScreen && canvas.IsDrawnBy(*camera) && camera->layers.Has(canvas.object->layer)) viewer = camera;
  }
  return viewer;
}

// Where the line of sight through a pixel meets its plane. Far outside it, if they do not meet.
Vec3 PointInWorld(const Canvas& canvas, Vec2 pixel) {
  Vec3 origin = canvas.object->WorldPosition(), normal = canvas.object->Forward();
  if (Ref<Camera> viewer = ViewerOf(canvas)) {
    Ray ray = viewer->ScreenRay(pixel);
    // The quotient is the distance along the ray in lengths of its direction: 10 ahead at a pace
    // of 0.5 gives 20. The product is positive only when the signs agree, which rules out a plane
    // behind the viewer and a division by zero for a parallel one.
    float ahead = Dot(origin - ray.origin, normal), pace = Dot(ray.direction, normal);
    if (ahead * pace > 0) return ray.At(ahead / pace);
  }
  return canvas.object->ToWorld(ToVec3(canvas.referenceSize * Reach));
}

}  // namespace

COMPONENT("canvas", Canvas, Camera,
  SETTINGS(referenceSize, scaling, match, space)
  if (layout.Element()) Furnish();)

std::vector<Ref<Canvas>> Canvas::All() {
  std::vector<Ref<Canvas>> all = Showing<Canvas>::All();
  // The id breaks ties, so canvases of equal depth keep a fixed order.
  auto rank = [](const Ref<Canvas>& canvas) { return std::pair(canvas->depth, canvas->object->id); };
  std::sort(all.begin(), all.end(), [&](const auto& a, const auto& b) { return rank(a) < rank(b); });
  return all;
}

Ref<Canvas> Canvas::Of(const SceneObject& object) {
  const std::vector<Ref<Canvas>>& live = Showing<Canvas>::All();
  for (const SceneObject* at = &object; at; at = at->Parent().Get()) {
    for (const Ref<Canvas>& canvas : live) {
      if (canvas->object.Get() == at) return canvas;
    }
  }
  return {};
}

Vec2 Canvas::PointIn(const SceneObject& object, Vec2 pixel) {
  Ref<Canvas> canvas = Of(object);
  if (!canvas) return {};
  Vec3 point = canvas->ToWorld(pixel);
  // An orthographic view shows the same x and y at every depth, so the point can be moved to the
  // object's own z before it goes into its space.
  if (canvas->space != Space::World) point.z = object.WorldPosition().z;
  return object.ToLocal(point).XY();
}

Canvas::Canvas() {
  orthographic = true;
  nearest = -Reach;
  farthest = Reach;
  layers = Layers::Mask(Layers::UI);
  depth = UsualDepth;
  clears = false;
}

float Canvas::ScaleFactor() const {
  if (scaling == Scaling::Constant || space == Space::World) return 1;
  Vec2 pixels = Display::Current().Size();
  float across = pixels.x / referenceSize.x, upward = pixels.y / referenceSize.y;
  // A display of 1600 x 1200 with the default reference gives 1 across and 1.33 upward. Expand
  // takes 1, so 1200 units fit in height; Match at 0.5 takes the geometric mean, about 1.15.
  return scaling == Scaling::Expand ? std::min(across, upward) : Pow(across, 1 - match) * Pow(upward, match);
}

Vec2 Canvas::Size() const { return space == Space::World ? referenceSize : Display::Current().Size() / ScaleFactor(); }

Rect Canvas::SafeArea() const {
  // safeShare holds fractions of the whole: from 0.05 to 0.95 of a width of 1600 runs from -720 to
  // 720.
  Rect whole = Bounds(), share = Display::Current().safeShare;
  return {whole.min + whole.Size() * share.min, whole.min + whole.Size() * share.max};
}

bool Canvas::IsDrawnBy(const Camera& camera) const {
  // Canvases never draw a board in the world; any other canvas is drawn by itself alone.
  return space == Space::World ? !dynamic_cast<const Canvas*>(&camera) : &camera == this;
}

Vec3 Canvas::ToWorld(Vec2 pixel) const {
  if (space == Space::World) return PointInWorld(*this, pixel);
  // The middle of the display falls on the canvas's origin. At 1920 x 1080 and a factor of 1.2,
  // the pixel (1920, 1080) lies 800 and 450 units from it.
  return object->WorldPosition() + ToVec3((pixel - Display::Current().Size() / 2) / ScaleFactor());
}

Vec2 Canvas::ToPixel(Vec3 world) const {
  // A board that no camera views falls through to the plain formula, with a factor of 1.
  if (Ref<Camera> viewer = space == Space::World ? ViewerOf(*this) : nullptr) return viewer->WorldToScreen(world).XY();
  return (world - object->WorldPosition()).XY() * ScaleFactor() + Display::Current().Size() / 2;
}

void Canvas::OnShow() {
  Camera::OnShow();
  Showing<Canvas>::Join(this);
  TouchRouter::Current();
  FitCamera();
}

void Canvas::OnHide() {
  Showing<Canvas>::Leave(this);
  Camera::OnHide();
}

void Canvas::Furnish() {
  // The constructor lets this camera see the UI layer only, so an object on the default layer is
  // moved there; any other layer is kept. This may run twice, from OnCreate and from Fill, hence
  // GetOrAdd.
  if (object->layer == Layers::Default) object->layer = Layers::UI;
  object->GetOrAdd<Panel>();
}

void Canvas::FitCamera() {
  // Done again in OnCameras, so a new screen size is taken up: 1080 pixels at a factor of 1.2 give
  // 450.
  halfHeight = Display::Current().Size().y / ScaleFactor() / 2;
  inset = space == Space::World;  // Other cameras show it.
  if (space != Space::Overlay) return;
  // Lifts the usual 100 to 1000, but keeps a higher depth, so overlays can be ordered among
  // themselves.
  depth = std::max(depth, OverlayDepth);
  // Out of reach of the other canvases, whose particles it would otherwise draw a second time.
  object->position.z = -3 * Reach;
}
