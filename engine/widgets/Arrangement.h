// The base of grids and tables, which place their object's children in the order of the tree. They do so when they are
// told to, when they are shown or switched on, and late in a frame in which others than before are to have a place.
#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"
#include "engine/widgets/Placing.h"

class Arrangement : public Component {
 public:
  void Reposition();
  void RepositionLater() { due = true; }
  // The children that have a place.
  const std::vector<Ref<SceneObject>>& Cells() const { return placed; }

  void OnShow() override;
  void OnLateFrame() override { RepositionIfDue(); }
  void OnCameras() override { RepositionIfDue(); }  // For one that is drawn before its first frame.
  void Fill(Layout& layout) override;

  Pivot pivot = Pivot::TopLeft;  // The point of the whole that lies at the origin.
  bool skipsHidden = true;       // Else hidden children keep their places.

 protected:
  virtual void Place(const std::vector<Ref<SceneObject>>& cells) = 0;
  virtual bool IsOutdated() const;  // Asked in every frame.

 private:
  void RepositionIfDue();
  bool GetsPlace(const Ref<SceneObject>& child) const { return !skipsHidden || child->IsActive(); }

  std::vector<Ref<SceneObject>> placed;
  bool due = false;
};
