// Shows a share, 0 to 1, by how far a sprite is filled. The sprite's `way` is the bar's direction.
#pragma once

#include "engine/base/Numbers.h"
#include "engine/widgets/Sprite.h"

class ProgressBar : public Component {
 public:
  float Value() const { return Clamp01(value); }
  // Clamps; not-a-number is 0. A real change is told, from code too.
  void SetValue(float share);
  void SetValueQuietly(float share);
  // The share that lies under a pixel of the display; below 0 or above 1 beyond the bar's ends.
  float ValueAt(Vec2 pixel) const;

  void OnCreate() override { ShowValue(); }
  void OnLateFrame() override;
  void Release() override { changed.Clear(); }
  void Fill(Layout& layout) override;

  Event<float> changed;
  int steps = 0;  // With 4 it takes the values 0, 1/4, ... 1. With 0, any.
  Ref<Sprite> foreground;
  Ref<SceneObject> thumb;  // Optional: rides on the end of the filled part.

 private:
  void ShowValue();

  float value = 0;  // An animation may drive it.
  float shownValue = -1;
};
