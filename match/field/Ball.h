// The ball in play: batted, thrown or dropped. Its flight is worked out at once, and then shown a frame in each step.
#pragma once

#include "engine/scene/Screen.h"
#include "match/field/BallData.h"

struct BallLaunch {
  enum class Kind { Batted, Thrown, Glancing };

  Kind kind = Kind::Thrown;
  float angleX = 0, angleY = 0;  // Its heading, and its rise.
  float v = 0;
  Vec3 startPosition;
};

class Ball : public Screen {
 public:
  static constexpr float GRAVITY = 9.8f;

  void Init();
  void SetBall(const BallLaunch& launch);
  // Shows the flight from that frame on.
  void CreateBall(int viewStFrame, bool trail);
  void HideBall();

  void SetCriticalTrail(bool on);
  void SetLaserTrail(bool on);
  void SetBallTrail(bool on);
  void SetShadow(bool on);
  // For a ball that is held.
  void SetParent(const Ref<SceneObject>& parent);
  void SetLocalPos(Vec3 position);

  Vec3 GetCurrPos3() const { return m_data.PositionAt(m_data.m_frame); }
  float GetHittingBallDistance() const;
  bool CheckOutfieldBall() const;

  BallData m_data;
  // What cameras and eyes follow: the ball as it is seen, its shadow, and where it will first come down.
  Ref<SceneObject> m_ballObj, m_follow, m_shadowPrefab, m_boundPrefab;
};
