// What a frame of the sample "field" costs without a graphics card: processor time, of all threads together.
#include <cstdlib>
#include <ctime>

#include "app/common/Graphics.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"
#include "engine/render/gl/Objects.h"
#include "engine/scene/App.h"
#include "engine/scene/Sample.h"
#include "tools/bench/Bench.h"

namespace {

constexpr int Width = 1600, Height = 900;
constexpr float SecondsOfAllPlays = 26;
constexpr int FramesApart = 20;

struct FrameTimes {
  double field = 0, empty = 0;  // Milliseconds.
};

double MillisecondsOf(const std::function<void()>& draw) {
  const std::clock_t start = std::clock();
  draw();
  glFinish();
  return (std::clock() - start) * 1000.0 / CLOCKS_PER_SEC;
}

// The mean over all plays and shots. The two kinds of frame take turns, so that a busy machine slows both alike.
FrameTimes TimesAt(GraphicsOption option, Window& window) {
  App app;
  App::Enter in(app);
  window.Poll();
  Renderer& renderer = Renderer::Start();
  if (!renderer.IsSoftware()) Fail("This machine has no software renderer");
  Common::SettingQuality(option);
  Samples::Find("field")();

  // The yardstick: a picture of the window's size is cleared and copied to the window, and nothing else.
  const Gl::Surface blank(Width, Height, 0);
  auto emptyFrame = [&] {
    blank.Bind();
    glClear(GL_COLOR_BUFFER_BIT);
    blank.CopyToWindow();
  };
  auto fieldFrame = [&] { app.Frame(); };
  // What is done only once does not count: shaders, meshes, and pictures, which a frame does without until they come.
  auto timeWarm = [&](const std::function<void()>& frame) {
    do {
      MillisecondsOf(frame);
    } while (renderer.AwaitsPictures());
    return MillisecondsOf(frame);
  };

  FrameTimes sum;
  int count = 0;
  for (; app.clock.realTime.TotalSeconds() < SecondsOfAllPlays; ++count) {
    renderer.drawsFrames = false;
    for (int i = 0; i < FramesApart; ++i) app.Frame();
    renderer.drawsFrames = true;
    sum.field += timeWarm(fieldFrame);
    // Only a frame of the App ends a wait for pictures, and the last one may have asked for a new face.
    MillisecondsOf(emptyFrame);
    sum.empty += MillisecondsOf(emptyFrame);
  }
  return {sum.field / count, sum.empty / count};
}

}  // namespace

void Measure() {
  setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);
  Window window({.size = {Width, Height}, .offscreen = true});
  const FrameTimes low = TimesAt(GraphicsOption::Low, window), high = TimesAt(GraphicsOption::High, window);
  PrintFigure("field.ms", low.field);
  PrintFigure("field.empty.ms", low.empty);
  PrintFigure("field.cost", low.field / low.empty);
  PrintFigure("field.high.cost", high.field / high.empty);
}
