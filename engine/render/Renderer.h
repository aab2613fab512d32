// Turns an App's cameras into pixels. It and the folder gl/ are the only code that calls OpenGL ES; an App without a
// renderer does no drawing work at all.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/base/Ref.h"
#include "engine/paint/Image.h"

namespace Gl {
class ScenePainter;
}

class Renderer : public Object {
 public:
  // Gives the current App its renderer. A Window must be open, and stay so until the App has ended.
  static Renderer& Start();

  // What the screen shows now, with smooth edges; blank when the App has no renderer.
  static Image CaptureScreen();

  // To be called in each frame before a curtain opens: gets the pictures behind it painted. Whether all are; true where
  // no frames are drawn.
  static bool PreparePictures();

  // Gets pictures painted that may be shown soon, one at a time, in frames that lack none of their own. Those named
  // before are forgotten.
  static void PaintAhead(std::vector<std::string> pictures);

  Renderer();
  ~Renderer() override;
  void OnMade();

  // Of the last frame or capture.
  int DrawCalls() const;
  // A frame leaves out what needs a picture that is still being painted. A capture waits for them all.
  bool AwaitsPictures() const;
  // The processor does the work of a graphics card.
  bool IsSoftware() const { return isSoftware; }

  bool drawsFrames = true;  // Else it draws only for captures.

 private:
  void DrawFrame();

  std::unique_ptr<Gl::ScenePainter> painter;
  bool isSoftware = false;
  double secondsAsleep = 0;  // Of the machine, up to the last frame.
};
