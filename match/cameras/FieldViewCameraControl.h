// Not called by the game.
// Stands on a camera of its own, and follows something on the field in one of several ways. The match itself is filmed
// by MainCamera.
#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Screen.h"

class Camera;

class FieldViewCameraControl : public Screen {
 public:
  // DEFENSE chases from behind the plate, DEFENSE_BACK from the far side, and DEFENSE2 from wherever it is.
  ENUM_IN_CLASS(VIEW_TYPE, int32_t, DEFENSE, DEFENSE_BACK, DEFENSE2, EFFECT_ROTATETARGET, EFFECT_ZOOMTARGET,
                EFFECT_FIXED, EFFECT_FIXED2, BASE_FIXED_TARGET, BASE_FIXED, BASE_SCORE)

  static constexpr float DefaultLens = -1;

  void SetCamera(Vec3 pos, Vec3 rot, float fov);
  void SetCameraPosition(Vec3 pos);
  void SetCameraRotation(Vec3 rot);

  // By a share of the way; the last by so many metres at most, or all the way if they are negative.
  void RotateTarget(Vec3 target, float lerp);
  void MoveTargetPos(Vec3 target, float lerp);
  void MoveTargetPos2(Vec3 target, float metres);

  // Something to follow, or a point to look at once.
  void SetTarget(const Ref<SceneObject>& target, Vec3 addVector, float fov);
  void SetTarget(Vec3 target, float fov);

  // For the chase of the batted ball. With `bZoomAni` it sets off from behind the plate.
  void DefaultSetting(const Ref<SceneObject>& target, bool bZoomAni, int defaultFOV);
  void HitBallCameraSetting(const Ref<SceneObject>& target, bool bZoomAni);
  void CameraSetting(VIEW_TYPE viewType);

  VIEW_TYPE m_viewType = VIEW_TYPE::DEFENSE;

 private:
  void OnCreate() override;
  void OnFixedStep() override;

  Vec3 Beside(Vec3 target, float sideways, float towardZ, float distance) const;
  void Chase(Vec3 target);
  void Trail(Vec3 target, Vec3 wanted);
  void Orbit(Vec3 target);
  void BackAway(Vec3 target);

  Ref<Camera> camera;
  Vec3 m_cameraPos{0, 12, -24}, m_cameraRotation{15, 0, 0};
  float m_cameraH = 0;
  int DEFAULT_FOV = 18;
  float m_targetFov = 18;

  Ref<SceneObject> m_targetTransform;
  Vec3 m_lookAtVector;
  VIEW_TYPE m_before_viewType = VIEW_TYPE::DEFENSE;
  float m_cameraActionTime = 0;  // In this kind of view.
  float m_firstValue = 0;        // The angle at which an orbit began.
};
