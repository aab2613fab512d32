// The ball in play: batted, thrown or dropped. Its flight is worked out at once, and then played a frame in each step.
#pragma once

#include "engine/scene/Screen.h"
#include "match/field/BallData.h"
#include "match/field/BallFlight.h"

class Trail;

class Ball : public Screen {
 public:
  static constexpr float GRAVITY = BallFlight::Gravity;

  Ball();

  void SetBall(const BallLaunch& launch);
  // For a play without a batted ball: it is at that point, and nothing is left of the last play's.
  void SetAtRest(Vec3 point);
  // Plays the flight from that frame on, the first at once.
  void CreateBall(int viewStFrame, bool trail);
  // The next frame, unless the flight has begun in this step.
  void Step();
  void HideBall();

  Vec3 GetCurrPos3() const { return m_data.PositionAt(m_data.m_frame); }
  float GetHittingBallDistance() const { return m_data.m_distance; }
  bool CheckOutfieldBall() const;

  // How it is seen (BallLooks.cpp). The third takes the other two trails off.
  void SetCriticalTrail(bool on);
  void SetLaserTrail(bool on);
  void SetBallTrail(bool on);
  void SetShadow(bool on);
  // Its last frames before that one bend toward the glove that is to take it. The earliest catch counts.
  void HomeIn(const Ref<SceneObject>& glove, int catchFrame);
  // It goes with that hand or glove until its next flight.
  void SetParent(const Ref<SceneObject>& parent);

  void OnAnimate() override;
  void OnLateFrame() override;
  void OnCameras() override;

  BallData m_data;
  // What cameras and eyes follow: the ball as it is seen, its shadow, and where it will first come down.
  Ref<SceneObject> m_ballObj, m_follow, m_shadowPrefab, m_boundPrefab;

 private:
  void Fill(Layout& layout) override;

  void Process();
  void CheckBoundEffect(float ground);
  void CheckBaseCollision();

  void ShowFlight(bool trail);
  Vec3 PointOfFlight() const;
  Vec3 ThrownAside(float frame) const;
  Vec3 PointInHand();
  void PlaceAt(Vec3 point);
  void ShowLandingMark();

  bool playing = false;
  int64_t launchStep = 0;
  int m_preBoundEffectFrame = 0;
  bool m_baseCollision = false;  // No base can turn it any more.

  Ref<Trail> m_ballTrail, criticalTrail, laserTrail;
  Ref<SceneObject> landingMark, rim;
  int firstShownFrame = 0;
  Ref<SceneObject> waitingGlove;
  int waitedFrame = 0;
  Ref<SceneObject> holder;
  Vec3 takenFrom;      // Where it was seen when the holder took it,
  float takenAgo = 0;  // and how many seconds ago.
};
