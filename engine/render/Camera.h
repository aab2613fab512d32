// A view of the scene along its object's z. It projects without a window too.
#pragma once

#include <vector>

#include "engine/base/Geometry.h"
#include "engine/render/LayerMask.h"
#include "engine/scene/Component.h"

class Picture;

class Camera : public Component {
 public:
  // The live ones, by depth.
  static std::vector<Ref<Camera>> All();

  // Screen points are pixels from the lower left corner, with z the distance in front of the camera.
  Vec3 WorldToScreen(Vec3 world) const;
  Vec3 ScreenToWorld(Vec3 screen) const;
  Ray ScreenRay(Vec2 screen) const;
  Vec2 PixelSize() const;  // Of its target, else of the display.

  Mat4 View() const;  // The object's scale does not count.
  Mat4 Projection() const;

  // A derived class with these hooks calls them.
  void OnShow() override;
  void OnHide() override;
  void Release() override;
  void Fill(Layout& layout) override;

  bool orthographic = false;
  float halfHeight = 450;  // When orthographic.
  float fieldOfView = 40;  // From top to bottom.
  float nearest = 0.1f;
  float farthest = 1000;

  LayerMask layers = ~0u;  // In a layout: sees="UI LobbyChar".
  int depth = 0;           // Lower ones are drawn first.
  bool clears = true;      // Else it draws over what is there.
  Color background = Color::Black;

  // Draws into this picture instead of the screen.
  Ref<Picture> target;
  Vec2 targetSize;  // With it, a layout gives the camera a target of its own.
  // Draws only where a drawable asks for it with DrawList::AddView.
  bool inset = false;
};
