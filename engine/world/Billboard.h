// Keeps its object turned like a camera, so that a picture or label on it always reads from the front.
#pragma once

#include "engine/scene/Component.h"

class Camera;

class Billboard : public Component {
 public:
  Billboard() { frameOrder = 1; }  // After the directors have moved their cameras.

  void OnCameras() override;
  void Fill(Layout& layout) override;

  Ref<Camera> camera;     // Without one, the highest on the screen that sees the object's layer.
  bool upright = false;   // It only turns about y.
  bool reversed = false;  // Its z points back at the camera.

 private:
  Ref<Camera> Watcher() const;
};
