// The pitcher on the mound. He turns the gauge's result into where, how fast and how sharply the pitch flies.
#pragma once

#include "match/control/InGameMember.h"
#include "tables/Table.h"

class Animator;
class UserPitcherData;

namespace QuintaroTable {
struct PitchingBall;
}

class Pitcher : public InGameMember {
 public:
  void Init() override;
  void Show(bool show) { object->SetActive(show); }
  void SetPosition();

  // His pitches, by slot; absent for an empty one.
  Row<QuintaroTable::PitchingBall> GetBallData(int index) const;
  Row<QuintaroTable::PitchingBall> BadBall() const;
  float Control() const;
  float BallPower() const;
  float BallVelocity() const;
  float BallAngle() const;

  // One pitch, in its order.
  void BattingReady();
  void SetPitchingArrive();
  void SetPitching();
  void PitchingStart();

  // The computer aims at a cell, 0 to 8 from the top left, and puts its pitch together from the same steps.
  void GetArrivePosFromTypeInStrike(int cell);
  void GetArrivePosFromTypeToBall(int cell);
  void SetPitching_Pitching();
  void SetPitching_Perfect() { SetWellThrown(); }
  void SetPitching_Critical() { SetWellThrown(); }
  void SetPitching_Bad();
  void SetPitching_Miss();
  void SetBallSpeed();
  void SetAngleUp();

  // Where the pitch arrives, 1 to 9 from the top left.
  int GetArrivePitchingZoneId() const;
  int GetArriveStrikeZoneId() const;
  // How much harder a well-thrown pitch is to drive.
  float TimingVarRatePow() const;
  // By what share it breaks more than its kind does.
  float AngleUp() const { return angleUp - 1; }

  // His other poses.
  void Stand();
  void Ready(bool crossFade);
  void PitchingBack() { CrossFade("Pitching_Back"); }
  void PitchingOut();

  Ref<UserPitcherData> pitcherData;
  bool leftHand = false;
  int BallSpeed = 0;         // km/h
  bool IsPitching = false;   // He has begun his wind-up,
  bool IsThrowBall = false;  // and let go of the ball while the user bats.
  int animLayer = -1;

 private:
  // What the release has made of this pitch.
  struct Factors {
    float speedByGauge = 1, speedByGrade = 1, breakByGrade = 1;
  };

  void Fill(Layout& layout) override;
  void OnHide() override;

  void SetWellThrown();
  void CrossFade(std::string_view state);
  void SetBallHand();
  void OnEventThrowBall();

  Ref<Animator> anim;
  Ref<SceneObject> handDummy, throwDummy, headDummy;
  Factors factors;
  float angleUp = 1;
};
