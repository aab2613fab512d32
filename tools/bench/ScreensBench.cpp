// The longest frame while a sample opens, each in a process of its own so that nothing is painted or read already.
// A frame is all that the main thread does, with the renderer's calls going to a driver that draws nothing. Opening
// the sample is part of the first; what the game has done before any screen (tables, managers) is not.
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <fstream>
#include <thread>

#include "engine/base/Log.h"
#include "engine/device/Window.h"
#include "engine/render/Renderer.h"
#include "engine/scene/App.h"
#include "engine/scene/Sample.h"
#include "samples/OwnProcess.h"
#include "tools/bench/Bench.h"

namespace {

constexpr int OpeningFrames = 100;
constexpr int Tries = 3;

// Milliseconds by the clock, less those for which this thread was ready to run while other programs had the processor.
double OwnTime() {
  double ran = 0, queued = 0;
  std::ifstream("/proc/thread-self/schedstat") >> ran >> queued;
  return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count() -
         queued / 1e6;
}

double LongestFrameHere(std::string_view sample) {
  setenv("GALLIUM_NOOP", "true", true);
  Window window({.offscreen = true});
  App app;
  App::Enter in(app);
  Renderer& renderer = Renderer::Start();

  double start = OwnTime();
  *Samples::startedUp = {Nobody, [&start] { start = OwnTime(); }};
  Samples::Find(sample)();
  double longest = 0;
  for (int frame = 0; frame < OpeningFrames || renderer.AwaitsPictures(); ++frame) {
    app.Frame();
    longest = std::max(longest, OwnTime() - start);
    if (renderer.AwaitsPictures()) std::this_thread::sleep_for(std::chrono::milliseconds(5));
    start = OwnTime();
  }
  return longest;
}

double LongestFrame(std::string_view sample) {
  OwnProcess<double> opening([sample] {
    const double milliseconds = LongestFrameHere(sample);
    if (Log::ErrorCount() > 0) Fail("The sample " + std::string(sample) + " did not open");
    return milliseconds;
  });
  return opening.Result();
}

}  // namespace

// Other programs only ever add to a time, so one that would be the worst is taken again.
void Measure() {
  double worst = 0;
  std::string worstSample;
  for (std::string_view sample : Samples::Names()) {
    double best = LongestFrame(sample);
    for (int tried = 1; tried < Tries && best > worst; ++tried) best = std::min(best, LongestFrame(sample));
    if (std::getenv("EVERY_SAMPLE")) std::fprintf(stderr, "%6.1f ms  %s\n", best, std::string(sample).c_str());
    if (best <= worst) continue;
    worst = best;
    worstSample = sample;
  }
  std::fprintf(stderr, "The sample with the longest frame is %s.\n", worstSample.c_str());
  PrintFigure("screen.open.worst.ms", worst);
}
