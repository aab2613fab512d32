// The banners of a drill: one after each attempt, and one that stays at the goal.
#pragma once

#include "engine/scene/Screen.h"

class OpeningInGameResult : public Screen {
 public:
  void SetSuccess();
  void SetFail();
  void SetComplite();

 private:
  void Fill(Layout& layout) override;

  Sequence Co_Flash(Ref<SceneObject> banner);

  Ref<SceneObject> successObj, failObj, compliteObj;
};
