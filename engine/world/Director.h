// Stands on the real camera and films through one Shot at a time, blending from the last. Only the live shot is shown.
#pragma once

#include <map>

#include "engine/world/Shot.h"

class Camera;

class Director : public Component {
 public:
  // Makes the shots at and below an object known, hidden ones too, and hides them. An id used twice is an error.
  void Collect(const Ref<SceneObject>& below);
  Ref<Shot> Find(int id) const;  // Absent if unknown.

  // The live shot's id and unknown ones are ignored. A cut has moved the camera when the call returns.
  void Switch(int id);
  // In game time. It takes the place of one that is still waiting.
  void SwitchAfter(int id, float seconds);

  bool IsBlending() const { return blended < blendSeconds; }

  void OnCreate() override;
  void OnFixedAnimate() override;
  void OnCameras() override;
  void Fill(Layout& layout) override;

  Ref<Shot> live, previous;
  // For shots that follow what moves by fixed steps, and would tremble against it otherwise.
  bool byFixedSteps = false;

  // For layouts: collected, and switched to, at creation.
  Ref<SceneObject> shots;
  int opensWith = 0;

 private:
  Sequence Co_SwitchAfter(int id, float seconds);
  void Advance(float seconds);
  Framing CameraFraming() const;

  Ref<Camera> camera;
  std::map<int, Ref<Shot>> byId;
  Running waiting;
  Framing blendStart;
  float blended = 0, blendSeconds = 0;
};
