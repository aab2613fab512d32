/*
 * Turns the cameras' draw lists into one finished picture. Paint resets what was noted for the
 * last picture, gathers the cameras that show from the top down and paints them from the bottom
 * up. Where the destination lacks depth or the scene has another size, those below the first
 * orthographic one go onto a surface of their own. PaintCamera paints the targets a list uses,
 * then its entries, and can come back to itself through insets and targets. Flats wait in the quad
 * painter, so they are flushed before a solid, an inset or a change of destination.
 */
#include "engine/render/gl/ScenePainter.h"

#include <algorithm>
#include <ranges>

#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/paint/Picture.h"
#include "engine/render/Camera.h"
#include "engine/scene/SceneObject.h"

namespace Gl {
namespace {

constexpr std::chrono::milliseconds PaintingPerFrame{12};

// Makes the surface anew only when its size or samples differ, and then its old content is gone.
void Fit(std::optional<Surface>& surface, int width, int height, int samples) {
  if (surface && surface->width == width && surface->height == height && surface->samples == samples) return;
  surface.emplace(width, height, samples);
}

// In steps, so that a widget that grows does not need a new surface in every frame.
int TargetLength(float shown, int full) {
  constexpr int Step = 64;
  // With 100 pixels shown of 512, 100 / 64 rounds up to 2 and gives 128. Zero, or a length that
  // reaches the full one, gives the full one.
  return shown > 0 && shown < full ? std::min(CeilToInt(shown / Step) * Step, full) : full;
}

void ClearColor(Color color) {
  // Multiplied by alpha, as the blend function set in Paint expects.
  glClearColor(color.r * color.a, color.g * color.a, color.b * color.a, color.a);
  glClear(GL_COLOR_BUFFER_BIT);
}

void ClearDepth() {
  // glClear leaves the depths alone while the depth mask is off.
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

// In pixels of the view. On the edge counts.
bool Covers(const Quad& quad, const View& view, Vec2 point) {
  constexpr float Tolerance = 0.01f;
  for (int i = 0; i < 4; ++i) {
    const Vec2 from = view.ToPixels(quad.corners[i]), edge = view.ToPixels(quad.corners[(i + 1) % 4]) - from;
    const Vec2 inward = point - from;
    // The cross product divided by the edge's length is the distance from the edge in pixels, so
    // up to 0.01 outside still counts. The sign fits corners that run clockwise with y upwards; in
    // the other direction a point inside is refused.
    if (edge.x * inward.y - edge.y * inward.x > Tolerance * edge.Length()) return false;
  }
  return true;
}

int PixelCount(float length) { return std::max(Trunc(length), 1); }

View ViewOf(const Camera& camera, const Destination& destination) {
  Vec3 eye = camera.object->WorldPosition();
  // Parallel rays have no eye, so it moves far back along them: with a halfHeight of 5, by 500
  // units.
  if (camera.orthographic) eye -= camera.object->Forward() * (camera.halfHeight * 100);
  Vec2 pixels{static_cast<float>(destination.width), static_cast<float>(destination.height)};
  return {camera.Projection() * camera.View(), pixels, eye, Lighting::For(camera), Display::Current().quality == 0};
}

}  // namespace

void ScenePainter::PaintWindow(int samples) {
  const Vec2 size = Display::Current().Size();
  const Destination window{PixelCount(size.x), PixelCount(size.y)};
  if (samples > 0) {
    const Surface& picture = PaintPicture(samples);
    window.Bind();
    enlarger.Draw(picture.texture);  // Some drivers multisample every window, and then refuse a blit.
  } else {
    Paint(window);
  }
  // After the frame, because lacksPictures then tells whether the screen itself still waits for
  // something, which goes first.
  PaintNextAhead();
}

const Surface& ScenePainter::PaintPicture(int samples) {
  Vec2 size = Display::Current().Size();
  Fit(screen, PixelCount(size.x), PixelCount(size.y), samples);
  Paint(*screen);
  screen->Finish();
  return *screen;
}

bool ScenePainter::PreparePictures() {
  // Turned off so that CanUse asks the easel instead of saying yes at once. It stays off after
  // this call.
  waitsForPictures = lacksPictures = false;
  easel.BeginFrame(PaintingPerFrame);
  // To the graphics card too, or the frame that opens the curtain would take long.
  const auto start = std::chrono::steady_clock::now();
  bool hasSent = false;
  const auto prepare = [&](const Ref<Picture>& picture, bool isOnMesh) {
    if (!picture || !CanUse(picture) || picture->onGpu) return;
    // The first is sent whatever the time, so that repeated calls get on even if one picture alone
    // takes longer than the limit.
    if (hasSent && std::chrono::steady_clock::now() - start > PaintingPerFrame) return void(lacksPictures = true);
    hasSent = true;
    if (isOnMesh) return void(textures.Whole(*picture));
    textures.Place(*picture, 1);
  };

  for (const Ref<Camera>& camera : Camera::All()) {
    // Nothing hidden is left out here, so that what is covered now is ready when it comes into
    // view.
    const DrawList list = DrawList::Of(*camera);
    for (const DrawList::Flat& flat : list.flats) {
      prepare(flat.picture, false);
      prepare(flat.style.mask, false);
    }
    for (const DrawList::Entry& entry : list.entries) {
      if (const auto* solid = std::get_if<DrawList::Solid>(&entry.what)) prepare(solid->material->MainTexture(), true);
    }
  }
  return !lacksPictures;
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

  const std::vector<Sight> sights = SightsOn(destination);
  auto firstSharp = sights.begin();
  if (!destination.hasDepth || Display::Current().SceneSize() != Display::Current().Size()) {
    // From the first orthographic camera up, all are painted straight onto the destination, even a
    // perspective one above it. If there is none, all go through the scene's surface.
    firstSharp = std::ranges::find_if(sights, [](const Sight& sight) { return sight.camera->orthographic; });
  }
  if (firstSharp == sights.begin()) return PaintSights(sights, destination);
  const Sights sharp(firstSharp, sights.end());
  PaintScene({sights.begin(), firstSharp}, destination, AreVeils(sharp, destination));
  // None of these clears: CamerasOnScreen drops what lies below a camera that does, so only the
  // lowest sight can, and that one is in the scene.
  for (const auto& [camera, list] : sharp) PaintCamera(*camera, list, destination, false);
}

void ScenePainter::PaintAhead(std::vector<std::string> pictures) {
  ahead = {pictures.begin(), pictures.end()};
  nextAhead = {};
}

void ScenePainter::PaintNextAhead() {
  // A name is taken off only when its picture is ready and kept; until then nextAhead holds it
  // from frame to frame. A name without a picture is taken off too, and does not block the rest.
  for (; !ahead.empty() && !lacksPictures; ahead.pop_front()) {
    if (!nextAhead) nextAhead = Picture::Named(ahead.front());
    if (nextAhead && !easel.HasReady(*nextAhead)) return;
    recent.Keep(std::exchange(nextAhead, {}));
  }
}

// From the top down, as far as anything shows.
std::vector<ScenePainter::Sight> ScenePainter::SightsOn(const Destination& destination) {
  std::vector<Sight> sights;
  for (const Ref<Camera>& camera : CamerasOnScreen() | std::views::reverse) {
    DrawList& list = sights.emplace_back(camera, DrawList::Of(*camera)).list;
    const View view = ViewOf(*camera, destination);
    if (list.LeaveOutHidden([&](const DrawList::Flat& flat) { return CoversAll(flat, view); })) break;
  }
  std::ranges::reverse(sights);
  return sights;
}

// On a surface of its own, which may be smaller. At the lowest quality nobody looks closely at what is behind a veil.
void ScenePainter::PaintScene(Sights sights, const Destination& destination, bool isVeiled) {
  constexpr float ShareBehindVeils = 0.5f;
  Vec2 size = Display::Current().SceneSize();
  // Half of each side is a quarter of the pixels: 1280 by 720 becomes 640 by 360.
  if (isVeiled && Display::Current().quality == 0) size = size * ShareBehindVeils;
  Fit(scene, PixelCount(size.x), PixelCount(size.y), destination.samples);
  PaintSights(sights, *scene);
  scene->Finish();
  destination.Bind();
  enlarger.Draw(scene->texture);
  ++drawCalls;
}

// On black, unless the lowest has a background.
void ScenePainter::PaintSights(Sights sights, const Destination& destination) {
  destination.Bind();
  if (sights.empty() || !sights.front().camera->clears) ClearColor(Color::Black);
  for (const auto& [camera, list] : sights) PaintCamera(*camera, list, destination, camera->clears);
}

void ScenePainter::PaintCamera(const Camera& camera, const DrawList& list, const Destination& destination,
                               bool clears) {
  // A camera that is still being painted further up the calls is skipped, or a view that shows
  // itself through an inset or a target would never end.
  if (std::ranges::count(openCameras, &camera) > 0) return;
  openCameras.push_back(&camera);
  // Before the Bind below, because each target binds a surface of its own.
  for (const DrawList::Use& use : list.uses) PaintTarget(use, destination.samples);

  destination.Bind();
  if (clears) ClearColor(camera.background);
  PaintEntries(list, ViewOf(camera, destination), destination);
  openCameras.pop_back();
}

void ScenePainter::PaintEntries(const DrawList& list, const View& view, const Destination& destination) {
  // The depths of another camera mean nothing here, and those of models below a panel nothing above it.
  bool depthIsForeign = true;
  // The order of the last flat that does not stand behind solids. With a panel at order 2, a solid
  // at 2 still tests against the depths already there, while one at 3 starts with cleared ones.
  std::optional<int> coveredAtOrder;
  const Destination* onto = &destination;
  auto findDepth = [&] {
    if (!onto->hasDepth) onto = &CleanLayer(destination);
  };
  auto ownDepth = [&] {
    findDepth();
    if (depthIsForeign) {
      depthIsForeign = false;
      ClearDepth();
    }
  };
  auto leaveLayer = [&] {
    if (onto == &destination) return;
    onto = &destination;
    // Before the Bind, because the gathered quads still belong on the layer.
    quads.Flush();
    destination.Bind();
    enlarger.Draw(layer->texture, true);
    ++drawCalls;
  };

  for (const DrawList::Entry& entry : list.entries) {
    if (coveredAtOrder && *coveredAtOrder < entry.sortingOrder) {
      depthIsForeign = true;
      coveredAtOrder.reset();
    }
    if (const auto* run = std::get_if<DrawList::Run>(&entry.what)) {
      for (const DrawList::Flat& flat : std::span(list.flats).subspan(run->begin, run->end - run->begin)) {
        if (depthIsForeign) leaveLayer();
        // Noted even if the flat is left out below, so that the clearing of depths does not change
        // once its picture is ready.
        if (!flat.style.behindSolids) coveredAtOrder = entry.sortingOrder;
        if (!CanUse(flat.picture) || !CanUse(flat.style.mask)) continue;
        recent.Keep(flat.picture);
        recent.Keep(flat.style.mask);
        quads.Add(flat, view, flat.style.behindSolids && !depthIsForeign);
      }
      continue;
    }
    quads.Flush();
    if (const auto* solid = std::get_if<DrawList::Solid>(&entry.what)) {
      ownDepth();
      PaintSolid(*solid, view);
    } else {
      // This gives the inset a place with depth, so that it need not take the one shared layer
      // while that is in use here. Its own solids clear the depths, which are then foreign to this
      // camera.
      findDepth();
      const Camera& inset = *std::get<const Camera*>(entry.what);
      PaintCamera(inset, DrawList::Of(inset), *onto, false);
      depthIsForeign = true;
    }
  }
  quads.Flush();
  leaveLayer();
}

const Surface& ScenePainter::CleanLayer(const Destination& destination) {
  Fit(layer, destination.width, destination.height, 0);
  layer->Bind();
  // Only the colours: depthIsForeign is set whenever a layer is taken, so ownDepth clears the
  // depths before the first solid.
  ClearColor(Color::White.WithAlpha(0));
  return *layer;
}

void ScenePainter::PaintSolid(const DrawList::Solid& solid, const View& view) {
  const Ref<Picture> picture = solid.material->MainTexture();
  if (CanUse(picture)) return meshes.Draw(solid, view);
  if (!picture->meanwhile) return;
  // A copy, so that the shared material keeps its picture. It lives only as long as this call.
  Material material = *solid.material;
  material.textures["_MainTex"] = picture->meanwhile;
  PaintSolid({solid.mesh, &material, solid.world, solid.bones}, view);
}

bool ScenePainter::CanUse(const Ref<Picture>& picture) {
  if (!picture || waitsForPictures || easel.HasReady(*picture)) return true;
  lacksPictures = true;
  return false;
}

bool ScenePainter::CoversAll(const DrawList::Flat& flat, const View& view) {
  const Quad* quad = std::get_if<Quad>(&flat.shape);
  // Names every field of the style in order, so that a new one stops the build here until it is
  // decided whether it lets anything show through.
  const auto& [additive, grey, behindSolids, clip, mask] = flat.style;
  if (!quad || additive || behindSolids || clip || mask) return false;
  if (std::ranges::any_of(quad->colors, [](Color color) { return color.a < 1; })) return false;
  // The four corners are enough, because the area that Covers accepts is convex.
  for (Vec2 corner : {Vec2{0, 0}, Vec2{0, 1}, Vec2{1, 1}, Vec2{1, 0}}) {
    if (!Covers(*quad, view, corner * view.pixels)) return false;
  }
  return !flat.picture || (CanUse(flat.picture) && textures.Place(*flat.picture, 1).isOpaque);
}

// Whether plain covers take most of the light of all that lies below them.
bool ScenePainter::AreVeils(Sights sights, const Destination& destination) {
  constexpr float MostLight = 0.45f;
  std::array<float, 9> light;  // At the corners and in between.
  light.fill(1);
  for (const auto& [camera, list] : sights) {
    const View view = ViewOf(*camera, destination);
    for (const DrawList::Flat& flat : list.flats) {
      const Quad* quad = std::get_if<Quad>(&flat.shape);
      const bool isPlain = quad && !flat.style.additive && !flat.style.clip && !flat.style.mask;
      // Corners 0 and 2 are opposite. In a view 1280 pixels wide, a panel of 800 by 600 has a
      // diagonal of 1000 and is passed over.
      if (!isPlain || Distance(view.ToPixels(quad->corners[0]), view.ToPixels(quad->corners[2])) < view.pixels.x)
        continue;
      if (flat.picture && (!CanUse(flat.picture) || !textures.Place(*flat.picture, 1).isWhite)) continue;
      for (size_t i = 0; i < light.size(); ++i) {
        // For i = 5 this is 2 / 2.0 = 1 and 1 / 2.0 = 0.5, the middle of the right edge. The
        // division by 3 has to stay a whole one.
        const Vec2 place{i % 3 / 2.0f, i / 3 / 2.0f};
        // Two covers with an alpha of 0.4 leave 0.6 * 0.6 = 0.36, which is below MostLight; a
        // single one of 0.5 leaves too much.
        if (Covers(*quad, view, place * view.pixels)) light[i] *= 1 - Clamp01(quad->colors[0].a);
      }
    }
  }
  return std::ranges::all_of(light, [](float left) { return left < MostLight; });
}

void ScenePainter::PaintTarget(const DrawList::Use& use, int samples) {
  Picture& target = *use.target;
  if (std::ranges::count(paintedTargets, &target) > 0) return;
  // Noted before painting, so that a target is painted once per picture, at the size of its first
  // use, and does not start again when its own camera shows it.
  paintedTargets.push_back(&target);

  for (const Ref<Camera>& camera : Camera::All()) {
    if (camera->target != use.target) continue;
    std::optional<Surface>& surface = textures.SurfaceOf(target);
    // Without smooth edges, a little less also blurs their steps.
    const Vec2 shown = use.pixels * (Display::Current().quality == 0 ? 0.8f : 1);
    // At the lowest quality, 300 shown pixels of 512 become 240 and then 256, instead of 320.
    Fit(surface, TargetLength(shown.x, target.width), TargetLength(shown.y, target.height), samples);
    const DrawList list = DrawList::Of(*camera);
    PaintCamera(*camera, list, *surface, camera->clears);
    surface->Finish();
    surface->texture.isOpaque = camera->clears && camera->background.a >= 1;
    const bool isOnClear = camera->clears && camera->background.a == 0;
    surface->texture.drawnPart = isOnClear ? DrawnPart(list, ViewOf(*camera, *surface)) : Rect{{0, 0}, {1, 1}};
  }
}

// In shares of the picture. A figure stands in a half of its own.
Rect ScenePainter::DrawnPart(const DrawList& list, const View& view) {
  const Rect all{{0, 0}, {1, 1}};
  std::optional<Rect> part;
  for (const DrawList::Entry& entry : list.entries) {
    const auto* solid = std::get_if<DrawList::Solid>(&entry.what);
    // Only solids are measured; a run of flats or an inset makes the whole picture count.
    if (!solid) return all;
    const auto [low, high] = meshes.PartOf(*solid, view);
    for (Vec2 pixel : {low - Vec2{1, 1}, high + Vec2{1, 1}}) {
      const Vec2 place{pixel.x / view.pixels.x, pixel.y / view.pixels.y};
      part = part ? part->Including(place) : Rect{place, place};
    }
  }
  // A figure can reach beyond the view, so its part is cut to the picture. An empty list counts as
  // the whole.
  return part ? part->Overlap(all) : all;
}

}  // namespace Gl
