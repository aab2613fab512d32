// Something that cameras see. While it is live, each camera whose mask has its object's layer asks it to draw.
#pragma once

#include "engine/scene/Component.h"

class Camera;
class DrawList;

class Drawable : public Component {
 public:
  // Only asked when there are pixels to make: nothing that the game relies on may happen here.
  virtual void Draw(DrawList& list, const Camera& camera) = 0;

  // A derived class with these hooks calls them.
  void OnShow() override;
  void OnMoved() override { FollowBand(); }
  void OnHide() override;
  void Fill(Layout& layout) override;

  // Lower ones are drawn first. A panel's depth is its sorting order, so particles and models can lie between panels.
  int sortingOrder = 0;

 private:
  friend class DepthBand;

  void FollowBand();

  bool isInBand = false;
};
