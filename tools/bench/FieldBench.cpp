// What a frame in a ballpark costs without a graphics card: processor time, of all threads together.
#include <cstdio>
#include <cstdlib>
#include <ctime>
#include <map>

#include "app/common/Graphics.h"
#include "core/settings/SaveData.h"
#include "engine/device/Store.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"
#include "engine/render/gl/Objects.h"
#include "engine/scene/App.h"
#include "engine/scene/Sample.h"
#include "match/control/InGameController.h"
#include "tools/bench/Bench.h"

namespace {

constexpr int Width = 1600, Height = 900;
constexpr float SecondsOfAllPlays = 26, SecondsOfMatch = 90;
constexpr int FramesApart = 20;

struct FrameTimes {
  void Add(double frame, double emptyFrame) { *this = {field + frame, empty + emptyFrame, count + 1}; }
  double Cost() const { return field / empty; }

  double field = 0, empty = 0;  // Milliseconds in all.
  int count = 0;
};

// By the state of the match. The sample "field" has only one.
using TimesByView = std::map<InGameController::State, FrameTimes>;

double MillisecondsOf(const std::function<void()>& draw) {
  const std::clock_t start = std::clock();
  draw();
  glFinish();
  return (std::clock() - start) * 1000.0 / CLOCKS_PER_SEC;
}

// The two kinds of frame take turns, so that a busy machine slows both alike.
TimesByView TimesOf(const char* sample, float seconds, GraphicsOption option, Window& window) {
  App app;
  App::Enter in(app);
  window.Poll();
  Renderer& renderer = Renderer::Start();
  if (!renderer.IsSoftware()) Fail("This machine has no software renderer");
  Common::SettingQuality(option);
  Store::Current().SetInt(ToText(SaveData::Key::Graphics), +option);  // Much asks that for whether it is worth showing.
  Samples::Find(sample)();

  // The yardstick: a picture of the window's size is cleared and copied to the window, and nothing else.
  const Gl::Surface blank(Width, Height, 0);
  auto emptyFrame = [&] {
    blank.Bind();
    glClear(GL_COLOR_BUFFER_BIT);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    glBlitFramebuffer(0, 0, Width, Height, 0, 0, Width, Height, GL_COLOR_BUFFER_BIT, GL_NEAREST);
  };
  auto fieldFrame = [&] { app.Frame(); };
  // What is done only once does not count: shaders, meshes, and pictures, which a frame does without until they come.
  auto timeWarm = [&](const std::function<void()>& frame) {
    do {
      MillisecondsOf(frame);
    } while (renderer.AwaitsPictures());
    return MillisecondsOf(frame);
  };

  TimesByView times;
  while (app.clock.realTime.TotalSeconds() < seconds) {
    renderer.drawsFrames = false;
    for (int i = 0; i < FramesApart; ++i) app.Frame();
    renderer.drawsFrames = true;
    const double frame = timeWarm(fieldFrame);
    // Only a frame of the App ends a wait for pictures, and the last one may have asked for a new face.
    MillisecondsOf(emptyFrame);
    const Ref<InGameController> match = InGameController::Instance();
    times[match ? match->m_state : InGameController::State::None].Add(frame, MillisecondsOf(emptyFrame));
  }
  return times;
}

}  // namespace

void Measure() {
  setenv("LIBGL_ALWAYS_SOFTWARE", "1", true);
  Window window({.size = {Width, Height}, .offscreen = true});
  const auto field = [&](GraphicsOption option) {
    return TimesOf("field", SecondsOfAllPlays, option, window).begin()->second;
  };
  const FrameTimes low = field(GraphicsOption::Low);
  PrintFigure("field.ms", low.field / low.count);
  PrintFigure("field.empty.ms", low.empty / low.count);
  PrintFigure("field.cost", low.Cost());
  PrintFigure("field.high.cost", field(GraphicsOption::High).Cost());

  // The busiest view, with its HUD.
  double worst = 0;
  for (const char* sample : {"match", "MatchAutoPlayInTheField"}) {
    for (const auto& [view, times] : TimesOf(sample, SecondsOfMatch, GraphicsOption::Low, window)) {
      std::fprintf(stderr, "%5.2f  %s, %s\n", times.Cost(), sample, ToText(view).c_str());
      worst = std::max(worst, times.Cost());
    }
  }
  PrintFigure("match.cost", worst);
}
