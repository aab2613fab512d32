// Not called by the game: SetActiveModels, GetTexture.
// The figures of a line-up in one picture, each in a place of its own. No screen shows one yet.
#pragma once

#include <vector>

#include "engine/scene/Screen.h"

class Camera;
class Picture;

class LineupRender : public Screen {
 public:
  // Shown, they are those of the line-up, in the team's uniform, as both are at that moment.
  void SetActiveModels(bool shown);
  Ref<Picture> GetTexture() const;

 protected:
  void Fill(Layout& layout) override;

 private:
  // By place, as basic ids.
  virtual std::vector<int> Players() const = 0;

  std::vector<Ref<SceneObject>> modelParents, models;
  Ref<SceneObject> viewObj;
  Ref<Camera> camera;
};
