#include "engine/render/gl/ScenePainter.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Gl {
namespace {

void Fit(std::optional<Surface>& surface, int width, int height, int samples) {
  if (surface && surface->width == width && surface->height == height && surface->samples == samples) return;
  surface.emplace(width, height, samples);
}

// In steps, so that a widget that grows does not need a new surface in every frame.
int TargetLength(float shown, int full) {
  constexpr int Step = 64;
  return shown > 0 && shown < full ? std::min(CeilToInt(shown / Step) * Step, full) : full;
}

void ClearColor(Color color) {
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

void ClearDepth() {
  glDepthMask(true);
  glClear(GL_DEPTH_BUFFER_BIT | GL_STENCIL_BUFFER_BIT);
}

// One that clears the screen hides all below it.
std::vector<Ref<Camera>> CamerasOnScreen() {
  std::vector<Ref<Camera>> seen;
  for (const Ref<Camera>& camera : Camera::All()) {
    if (camera->target || camera->inset) continue;
    if (camera->clears) seen.clear();
    seen.push_back(camera);
  }
  return seen;
}

View ViewOf(const Camera& camera, const Surface& surface) {
  Vec3 eye = camera.object->WorldPosition();
  if (camera.orthographic) eye -= camera.object->Forward() * (camera.halfHeight * 100);
  Vec2 pixels{static_cast<float>(surface.width), static_cast<float>(surface.height)};
  return {camera.Projection() * camera.View(), pixels, eye, Lighting::For(camera)};
}

}  // namespace

const Surface& ScenePainter::Paint(int samples) {
  drawCalls = 0;
  paintedTargets.clear();
  openCameras.clear();
  recent.Trim();
  textures.DropUnowned();
  meshes.DropUnowned();
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  Vec2 size = Display::Current().Size();
  Fit(screen, std::max(Trunc(size.x), 1), std::max(Trunc(size.y), 1), samples);
  screen->Bind();
  ClearColor(Color::Black);
  for (const Ref<Camera>& camera : CamerasOnScreen()) PaintCamera(*camera, *screen, camera->clears);
  screen->Finish();
  return *screen;
}

void ScenePainter::PaintCamera(const Camera& camera, const Surface& surface, bool clears) {
  if (std::ranges::count(openCameras, &camera) > 0) return;
  openCameras.push_back(&camera);
  DrawList list = DrawList::Of(camera);
  for (const DrawList::Use& use : list.uses) PaintTarget(use);

  surface.Bind();
  if (clears) ClearColor(camera.background);
  PaintEntries(list, ViewOf(camera, surface), surface);
  openCameras.pop_back();
}

void ScenePainter::PaintEntries(const DrawList& list, const View& view, const Surface& surface) {
  // The depths of another camera mean nothing here, and those of models below a panel nothing above it.
  bool depthIsForeign = true;
  std::optional<int> coveredAtOrder;
  auto ownDepth = [&] {
    if (std::exchange(depthIsForeign, false)) ClearDepth();
  };

  for (const DrawList::Entry& entry : list.entries) {
    if (coveredAtOrder && *coveredAtOrder < entry.sortingOrder) {
      depthIsForeign = true;
      coveredAtOrder.reset();
    }
    if (const auto* run = std::get_if<DrawList::Run>(&entry.what)) {
      for (const DrawList::Flat& flat : std::span(list.flats).subspan(run->begin, run->end - run->begin)) {
        if (flat.style.behindSolids) {
          ownDepth();
        } else {
          coveredAtOrder = entry.sortingOrder;
        }
        recent.Keep(flat.picture);
        quads.Add(flat, view);
      }
      continue;
    }
    quads.Flush();
    if (const auto* solid = std::get_if<DrawList::Solid>(&entry.what)) {
      ownDepth();
      meshes.Draw(*solid, view);
    } else {
      PaintCamera(*std::get<const Camera*>(entry.what), surface, false);
      depthIsForeign = true;
    }
  }
  quads.Flush();
}

void ScenePainter::PaintTarget(const DrawList::Use& use) {
  Picture& target = *use.target;
  if (std::ranges::count(paintedTargets, &target) > 0) return;
  paintedTargets.push_back(&target);

  for (const Ref<Camera>& camera : Camera::All()) {
    if (camera->target != use.target) continue;
    std::optional<Surface>& surface = textures.SurfaceOf(target);
    Fit(surface, TargetLength(use.pixels.x, target.width), TargetLength(use.pixels.y, target.height), screen->samples);
    PaintCamera(*camera, *surface, camera->clears);
    surface->Finish();
  }
}

}  // namespace Gl
