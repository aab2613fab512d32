// Plays the way in where there is no display: taps as a new player would, says what it sees, and takes pictures.
#pragma once

#include <string>
#include <string_view>

#include "engine/scene/SceneObject.h"

class Autopilot : public Component {
 public:
  bool signedIn = false;

 private:
  void OnCreate() override;
  void OnFrame() override;

  Sequence Co_Play();
  Sequence Co_Answer(Ref<SceneObject> popup);
  Sequence Co_Tap(Ref<SceneObject> button);
  void Show(std::string_view picture, std::string_view what);
  void GiveUp(std::string_view why);
};
