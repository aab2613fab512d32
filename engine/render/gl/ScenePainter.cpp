#include "engine/render/gl/ScenePainter.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Gl {
namespace {

constexpr std::chrono::milliseconds PaintingPerFrame{12};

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

int PixelCount(float length) { return std::max(Trunc(length), 1); }

View ViewOf(const Camera& camera, const Destination& destination) {
  Vec3 eye = camera.object->WorldPosition();
  if (camera.orthographic) eye -= camera.object->Forward() * (camera.halfHeight * 100);
  Vec2 pixels{static_cast<float>(destination.width), static_cast<float>(destination.height)};
  return {camera.Projection() * camera.View(), pixels, eye, Lighting::For(camera), Display::Current().quality == 0};
}

}  // namespace

void ScenePainter::PaintWindow(int samples) {
  if (samples > 0) return PaintPicture(samples).CopyToWindow();
  Vec2 size = Display::Current().Size();
  Paint({PixelCount(size.x), PixelCount(size.y)});
}

const Surface& ScenePainter::PaintPicture(int samples) {
  Vec2 size = Display::Current().Size();
  Fit(screen, PixelCount(size.x), PixelCount(size.y), samples);
  Paint(*screen);
  screen->Finish();
  return *screen;
}

void ScenePainter::Paint(const Destination& destination) {
  drawCalls = 0;
  lacksPictures = false;
  easel.BeginFrame(PaintingPerFrame);
  paintedTargets.clear();
  openCameras.clear();
  recent.Trim();
  textures.DropUnowned();
  meshes.DropUnowned();
  glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);

  const std::vector<Ref<Camera>> cameras = CamerasOnScreen();
  auto firstSharp = cameras.begin();
  if (Display::Current().SceneSize() != Display::Current().Size()) {
    firstSharp = std::ranges::find_if(cameras, [](const Ref<Camera>& camera) { return camera->orthographic; });
  }
  if (firstSharp == cameras.begin()) return PaintCameras(cameras, destination);
  PaintSmall({cameras.begin(), firstSharp}, destination);
  for (const Ref<Camera>& camera : Cameras(firstSharp, cameras.end())) PaintCamera(*camera, destination, false);
}

void ScenePainter::PaintSmall(Cameras cameras, const Destination& destination) {
  Vec2 size = Display::Current().SceneSize();
  Fit(smallScene, PixelCount(size.x), PixelCount(size.y), destination.samples);
  PaintCameras(cameras, *smallScene);
  smallScene->Finish();
  destination.Bind();
  enlarger.Draw(smallScene->texture);
  ++drawCalls;
}

// On black, unless the lowest has a background.
void ScenePainter::PaintCameras(Cameras cameras, const Destination& destination) {
  destination.Bind();
  if (cameras.empty() || !cameras.front()->clears) ClearColor(Color::Black);
  for (const Ref<Camera>& camera : cameras) PaintCamera(*camera, destination, camera->clears);
}

void ScenePainter::PaintCamera(const Camera& camera, const Destination& destination, bool clears) {
  if (std::ranges::count(openCameras, &camera) > 0) return;
  openCameras.push_back(&camera);
  DrawList list = DrawList::Of(camera);
  for (const DrawList::Use& use : list.uses) PaintTarget(use, destination.samples);

  destination.Bind();
  if (clears) ClearColor(camera.background);
  PaintEntries(list, ViewOf(camera, destination), destination);
  openCameras.pop_back();
}

void ScenePainter::PaintEntries(const DrawList& list, const View& view, const Destination& destination) {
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
        if (!CanUse(flat.picture) || !CanUse(flat.style.mask)) continue;
        recent.Keep(flat.picture);
        quads.Add(flat, view);
      }
      continue;
    }
    quads.Flush();
    if (const auto* solid = std::get_if<DrawList::Solid>(&entry.what)) {
      ownDepth();
      PaintSolid(*solid, view);
    } else {
      PaintCamera(*std::get<const Camera*>(entry.what), destination, false);
      depthIsForeign = true;
    }
  }
  quads.Flush();
}

void ScenePainter::PaintSolid(const DrawList::Solid& solid, const View& view) {
  const Ref<Picture> picture = solid.material->MainTexture();
  if (CanUse(picture)) return meshes.Draw(solid, view);
  if (!picture->meanwhile) return;
  Material material = *solid.material;
  material.textures["_MainTex"] = picture->meanwhile;
  PaintSolid({solid.mesh, &material, solid.world, solid.bones}, view);
}

bool ScenePainter::CanUse(const Ref<Picture>& picture) {
  if (!picture || waitsForPictures || easel.HasReady(*picture)) return true;
  lacksPictures = true;
  return false;
}

void ScenePainter::PaintTarget(const DrawList::Use& use, int samples) {
  Picture& target = *use.target;
  if (std::ranges::count(paintedTargets, &target) > 0) return;
  paintedTargets.push_back(&target);

  for (const Ref<Camera>& camera : Camera::All()) {
    if (camera->target != use.target) continue;
    std::optional<Surface>& surface = textures.SurfaceOf(target);
    Fit(surface, TargetLength(use.pixels.x, target.width), TargetLength(use.pixels.y, target.height), samples);
    PaintCamera(*camera, *surface, camera->clears);
    surface->Finish();
  }
}

}  // namespace Gl
