// The longest frame while a sample opens, each in a process of its own so that nothing is painted or read already.
// Opening the sample is part of the first; what the game has done before any screen (tables, managers) is not, nor a
// match up to the moment that the sample shows.
#include <cstdio>

#include "engine/base/Log.h"
#include "engine/scene/Sample.h"
#include "samples/OwnProcess.h"
#include "tools/bench/Bench.h"
#include "tools/bench/FrameWatch.h"

namespace {

constexpr int OpeningFrames = 100;
constexpr int Tries = 3;

double LongestFrameHere(std::string_view sample) {
  FrameWatch::LeaveOutDrawing();
  Window window({.offscreen = true});
  App app;
  App::Enter in(app);
  Renderer& renderer = Renderer::Start();

  FrameWatch watch;
  *Samples::startedUp = {Nobody, [&watch] { watch.Start(); }};
  Samples::Find(sample)();
  watch.RunFrames(OpeningFrames, renderer);
  return watch.longest;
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
