// Draws what another camera sees at this widget's depth, over the whole screen: a model between a screen's widgets.
#pragma once

#include "engine/render/Camera.h"
#include "engine/widgets/Widget.h"

class CameraView : public Widget {
 public:
  void Draw(const Pen& pen) override;
  void Fill(Layout& layout) override;

  Ref<Camera> camera;  // An inset one.
};
