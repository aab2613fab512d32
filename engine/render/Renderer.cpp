/*
 * Ties the painter to the App's Draw phase and to captures. OnMade marks the App as started and
 * registers DrawFrame; the static methods test that mark first, because Start would otherwise make
 * a renderer just to answer them. Frames leave out pictures that are not ready, while captures
 * wait for them, so both set waitsForPictures before they paint.
 */
#include "engine/render/Renderer.h"

#include <ctime>

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/device/Display.h"
#include "engine/render/gl/ScenePainter.h"
#include "engine/scene/App.h"

namespace {

constexpr int SmoothSamples = 4;  // Every device of OpenGL ES 3 has that many.

PerApp<bool> started;

double SecondsAsleep() {
  // The boot clock runs on during sleep and the monotonic one does not, so their difference is the
  // total time asleep: 100.2 less 90.9 gives 9.3.
  timespec all, awake;
  clock_gettime(CLOCK_BOOTTIME, &all);
  clock_gettime(CLOCK_MONOTONIC, &awake);
  return all.tv_sec - awake.tv_sec + (all.tv_nsec - awake.tv_nsec) * 1e-9;
}

}  // namespace

Renderer& Renderer::Start() { return App::Current().Get<Renderer>(); }

Image Renderer::CaptureScreen() {
  if (*started) {
    Start().painter->waitsForPictures = true;
    return Start().painter->PaintPicture(SmoothSamples).ReadOpaque();
  }
  Vec2 size = Display::Current().Size();
  return Image::Blank(Trunc(size.x), Trunc(size.y));
}

bool Renderer::PreparePictures() { return !*started || !Start().drawsFrames || Start().painter->PreparePictures(); }

void Renderer::PaintAhead(std::vector<std::string> pictures) {
  if (*started) Start().painter->PaintAhead(std::move(pictures));
}

Renderer::Renderer() {
  const char* device = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
  // glGetString gives null when no context is current.
  if (!device) Fail("A renderer needs an open window");
  Log::Info(std::string("Drawing with ") + device);
  isSoftware = Gl::IsSoftware();
  Gl::SetUpDriver();
  painter = std::make_unique<Gl::ScenePainter>();
  secondsAsleep = SecondsAsleep();
}

Renderer::~Renderer() = default;

void Renderer::OnMade() {
  *started = true;
  App::Current().During(Phase::Draw, {this, &Renderer::DrawFrame});
}

int Renderer::DrawCalls() const { return painter->drawCalls; }

bool Renderer::AwaitsPictures() const { return painter->lacksPictures; }

void Renderer::DrawFrame() {
  if (!drawsFrames) return;
  // A card may lose all that it holds while the machine sleeps.
  const double before = std::exchange(secondsAsleep, SecondsAsleep());
  // Sleep is compared with that at the last drawn frame: from 12 to 12.5 seconds keeps the
  // painter, from 12 to 20 makes a new one.
  if (!isSoftware && secondsAsleep > before + 1) painter = std::make_unique<Gl::ScenePainter>();
  painter->waitsForPictures = false;
  bool smooth = !isSoftware && Display::Current().quality > 0;
  painter->PaintWindow(smooth ? SmoothSamples : 0);
}
