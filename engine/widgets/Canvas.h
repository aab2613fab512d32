// The root of a tree of widgets, and the camera that shows them. Its origin is the middle of the screen, and one unit
// of it is one unit of the world. Widgets that stand below no canvas are alive, but neither drawn nor touched.
#pragma once

#include <vector>

#include "engine/base/Enum.h"
#include "engine/render/Camera.h"

class Canvas : public Camera {
 public:
  ENUM_IN_CLASS(Scaling, int8_t,
                Expand,    // all of the reference size shows, and the canvas is wider or taller than that
                Match,     // as wide as the reference size (match 0), as high (match 1), or in between
                Constant)  // one unit is one pixel
  ENUM_IN_CLASS(
      Space, int8_t,
      Camera,   // among the other cameras, by its depth
      Overlay,  // over all that is no overlay
      World)    // a board of the reference size, placed like a model and drawn by the cameras that see its layer

  static constexpr Vec2 DesignSize{1600, 900};

  // The live ones, lowest first.
  static std::vector<Ref<Canvas>> All();
  // The nearest live one at or above an object, or absent.
  static Ref<Canvas> Of(const SceneObject& object);
  // Where a pixel of the display lies in the space of an object on a canvas.
  static Vec2 PointIn(const SceneObject& object, Vec2 pixel);

  Canvas();

  float ScaleFactor() const;  // Pixels a unit.
  Vec2 Size() const;
  Rect Bounds() const { return Rect::Around({}, Size()); }
  Rect SafeArea() const;
  bool IsDrawnBy(const Camera& camera) const;

  // Between pixels of the display and the world. Unlike the camera's own, they follow a new screen size at once.
  Vec3 ToWorld(Vec2 pixel) const;
  Vec2 ToPixel(Vec3 world) const;

  void OnCreate() override { Furnish(); }
  void OnShow() override;
  void OnCameras() override { FitCamera(); }
  void OnHide() override;
  void Fill(Layout& layout) override;

  Vec2 referenceSize = DesignSize;
  Scaling scaling = Scaling::Expand;
  float match = 1;
  Space space = Space::Camera;
  uint32_t eventMask = ~0u;  // Only panels on these layers take touches.

 private:
  void Furnish();
  void FitCamera();
};
