// The pitched ball. It flies its pitch's path from the hand to the catcher, an equal length in each fixed step.
#pragma once

#include <map>

#include "match/control/InGameMember.h"
#include "match/pitch/CsBezierCurve.h"

class PitchingBallControl : public InGameMember {
 public:
  PitchingBallControl() { frameOrder = -1; }  // It moves before its trails look where it is.

  // Hiding it ends its flight.
  void Show(bool show);
  void HoldIn(const Ref<SceneObject>& hand);

  // The throw of this turn's pitch.
  void SetBallData(int speed) { BallMPH = std::max(speed, 1); }
  void SetBallTween(Vec3 release);

  // Where the last step has left it, and where it will be so many steps on. Its object is only where it is seen.
  Vec3 BallPos() const { return position; }
  float BallZ() const { return position.z; }
  Vec3 GetBallPosition(float steps) const { return path.GetPointInBezierCurve(currentProgress + steps * currentSpeed); }
  float GetBallZ(float steps) const { return GetBallPosition(steps).z; }
  float GetBallArriveTime() const;  // Seconds from the hand to the plate.

  int BallMPH = 0;        // km/h, whatever its name says.
  int totalFrame = 0;     // The steps from the hand to the plate,
  int PitchingFrame = 0;  // and those that it has flown.

 private:
  void Fill(Layout& layout) override;

  const PitchShape& ShapeOfThisPitch();
  void MakeBezierData(Vec3 release);
  Sequence PitchingBallMove();
  void LockBunt();
  void Advance();
  void AlertBatter();
  void EndFlight();

  // What is seen.
  void OnLateFrame() override;
  void SetOutLine(bool normal);
  void ShowTrail();
  Vec3 SeenPosition() const;

  Ref<SceneObject> ballParent, ballShadow;
  Ref<SceneObject> tailObject, perTrailObject, criTailObject;
  Ref<SceneObject> normalOutLine, hittingOutLine;
  Ref<SceneObject> catchersMitt;
  float flightScale = 1;  // It grows to this as it leaves the hand, to be seen from afar.

  std::map<int, PitchShape> shapes;  // By pitch id, as they are first thrown.
  BezierCalculator path;
  Vec3 spin;
  Vec3 position{0, 0, PitchShape::StartBallZ};
  float currentProgress = 0, currentSpeed = 0;  // Shares of the path.
  bool isFlying = false;
  Running pitchingBallMove;
};
