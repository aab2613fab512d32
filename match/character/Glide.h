// Draws a figure that moves by fixed steps between its last two places, and eases its turns. Before each step it is put
// back, so the match never sees where it was drawn.
#pragma once

#include "engine/base/Geometry.h"
#include "engine/scene/Component.h"

class Glide : public Component {
 public:
  Glide();

  // Said in every step that is to be smoothed. After any other the figure is drawn where it is.
  void Smooth() { smooth = true; }
  // It is seen at its place at once, as after a cut.
  void Snap();
  // Puts it back now: for whoever reads its place between two steps.
  void Settle();

  void OnFixedStep() override;
  void OnFrame() override;
  void OnHide() override { Snap(); }

 private:
  struct Place {
    Vec3 position;
    Quat rotation;
  };

  Place stepped, drawn;
  Vec3 stepBefore;
  bool smooth = false, displaced = false;
};
