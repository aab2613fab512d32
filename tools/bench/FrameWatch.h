// Times the frames of a screen: all that the main thread does for them, with the renderer's calls going to a driver
// that draws nothing.
#pragma once

#include <algorithm>
#include <chrono>
#include <cstdlib>
#include <fstream>
#include <thread>

#include "engine/device/Window.h"
#include "engine/render/Renderer.h"
#include "engine/scene/App.h"

class FrameWatch {
 public:
  // Before the window is opened.
  static void LeaveOutDrawing() { setenv("GALLIUM_NOOP", "true", true); }

  // What happens from now on belongs to the next frame.
  void Start() { start = OwnTime(); }
  void RunFrame() {
    App::Current().Frame();
    longest = std::max(longest, OwnTime() - start);
    Start();
  }
  // Runs more of them until every picture has been painted.
  void RunFrames(int count, const Renderer& renderer) {
    for (int frame = 0; frame < count || renderer.AwaitsPictures(); ++frame) {
      RunFrame();
      if (!renderer.AwaitsPictures()) continue;
      std::this_thread::sleep_for(std::chrono::milliseconds(5));
      Start();
    }
  }

  double longest = 0;  // Milliseconds.

 private:
  // By the clock, less the time for which this thread was ready to run while other programs had the processor.
  static double OwnTime() {
    double ran = 0, queued = 0;
    std::ifstream("/proc/thread-self/schedstat") >> ran >> queued;
    return std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now().time_since_epoch()).count() -
           queued / 1e6;
  }

  double start = OwnTime();
};
