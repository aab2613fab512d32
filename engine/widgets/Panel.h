// Draws the widgets below it, down to the next panels: by their depth, then in the order of the tree.
// Its own depth among the panels of a canvas is its sortingOrder.
#pragma once

#include <optional>

#include "engine/render/Drawable.h"
#include "engine/widgets/Placing.h"

class Panel : public Drawable {
 public:
  bool Clips() const { return clip != Vec2() || stretch.axes != Axes::None; }
  // What can be seen of it: its clip region, else the screen.
  Vec2 ViewSize() const;
  Rect View() const;  // In its object's space.
  // What it and the panels above it leave visible, in the world's x and y. None if nothing clips.
  std::optional<Rect> WorldClip() const;

  // Moves the object and leaves the clip region where it is on the screen.
  void ScrollTo(Vec3 position);

  void Draw(DrawList& list, const Camera& camera) override;
  void OnShow() override;
  void Fill(Layout& layout) override;

  float alpha = 1;  // Multiplies into everything below. At 0 nothing below takes touches.
  Vec2 clip;        // The size of the clip region; zero for none.
  Vec2 clipCentre;
  Vec2 clipOffset;  // How far scrolling has moved the region.
  Stretch stretch;  // Of the region's size.

 private:
  void LieOverPanelAbove();
};
