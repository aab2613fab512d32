// The figures of the line-up's six pitchers in one picture, the next starter in the middle. Nothing shows it yet.
#pragma once

#include "engine/scene/Screen.h"

class Picture;
class UIModelView;

class PitcherLineupRender : public Screen {
 public:
  // Once, before anything else. The figures stay hidden until they are made active.
  void InitModels();
  // Shown, they are those of the line-up and of the uniform as they are now.
  void SetActiveModels(bool active);
  Ref<Picture> GetTexture() const;

 private:
  void Fill(Layout& layout) override;

  void LineupSet();

  Ref<UIModelView> modelView;
  Vec3 firstStarter, firstReliever, step;  // Where they stand, in metres.
};
