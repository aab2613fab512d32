// A ribbon along the way that its object has just come, as behind a pitch.
#pragma once

#include <deque>

#include "engine/base/Geometry.h"
#include "engine/base/Time.h"
#include "engine/render/Drawable.h"

class Picture;

class Trail : public Drawable {
 public:
  struct Point {
    Vec3 position;
    TimeSpan when;  // In game time.
  };

  // Forgets the way so far: call it when the object jumps. Hiding does so too.
  void Clear() { points.clear(); }

  void OnLateFrame() override;
  void OnHide() override;
  void Release() override;
  void Draw(DrawList& list, const Camera& camera) override;
  void Fill(Layout& layout) override;

  float time = 0.3f;  // How long a place stays part of it.
  float width = 0.1f, endWidth = 0;
  Color color, endColor{1, 1, 1, 0};
  Ref<Picture> picture;  // Its left edge is at the object.
  bool additive = false;

  std::deque<Point> points;  // Newest first.
};
