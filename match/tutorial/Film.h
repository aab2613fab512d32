// A how-to film: a small scene on a layer of its own, which a camera films into a picture. It has no clock, so it
// neither feels the match's time scale nor runs by itself: whoever shows it says how far it has got.
#pragma once

#include <string>
#include <vector>

#include "engine/scene/Screen.h"

class Animator;
class Camera;

class Film : public Screen {
 public:
  float Length() const;
  // In every frame. An earlier time than the last begins the film again.
  void RunTo(float seconds);

  Ref<Camera> camera;

 private:
  void Fill(Layout& layout) override;
  void OnCreate() override;
  void OnLateFrame() override;

  // The script's events: "batter Swing_Hit", and the name of an effect.
  void Cue(std::string actorAndState);
  void Sound(std::string name);

  Ref<Animator> script;
  Ref<SceneObject> board;  // A canvas before the lens, for the controls and the finger.
  std::vector<Ref<Animator>> animators;
  float shown = 0;
};
