// A rectangle on a panel, and the base of all that a panel draws. By itself it is invisible.
#pragma once

#include <array>
#include <optional>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Placing.h"

struct Pen;

class Widget : public Component {
 public:
  // Around the switched-on widgets of an object and of the active objects below it. None if there are none.
  static std::optional<Rect> BoundsBelow(const SceneObject& object, const SceneObject& space);
  // What the alphas of the panels and widgets at and above an object leave of it.
  static float AlphaAt(const SceneObject& object);
  // Of the nearest widget above an object on the same panel; 0 if there is none.
  static int DepthAbove(const SceneObject& object);

  // What it measures now: `size`, unless it is stretched or follows its text.
  Vec2 Size() const { return Bounds().Size(); }
  virtual Rect Bounds() const { return BoundsAt(size); }  // In its object's space.
  // Lower left, upper left, upper right, lower right.
  std::array<Vec3, 4> WorldCorners() const;

  virtual void Draw(const Pen& pen) {}
  void Fill(Layout& layout) override;

  Vec2 size;
  Pivot pivot = Pivot::Center;
  Color color;      // Of this widget alone.
  float alpha = 1;  // Of it and everything below. At 0 none of that takes touches.
  int depth = 0;    // Higher ones lie on top. In a layout it is that of the widget above, unless given.
  bool grey = false;
  Stretch stretch;

 protected:
  // Its bounds if it had that size.
  Rect BoundsAt(Vec2 ownSize) const { return stretch.Applied(*object, RectAbout(pivot, ownSize)); }
};
