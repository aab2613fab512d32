// The pitcher on the mound. He turns the gauge's result into where, how fast and how sharply the pitch flies.
#pragma once

#include "match/control/InGameMember.h"
#include "tables/Table.h"

class UserPitcherData;

namespace QuintaroTable {
struct PitchingBall;
}

class Pitcher : public InGameMember {
 public:
  void Init() override;
  void Show(bool show);
  void SetPosition();

  // His pitches, by slot; absent for an empty one.
  Row<QuintaroTable::PitchingBall> GetBallData(int index) const;
  Row<QuintaroTable::PitchingBall> BadBall() const;
  float Control() const;
  float BallPower() const;

  // One pitch, in its order.
  void BattingReady();
  void SetPitchingArrive();
  void SetPitching();
  void PitchingStart();

  // The computer aims at a cell, 0 to 8 from the top left, and puts its pitch together from the same steps.
  void GetArrivePosFromTypeInStrike(int cell);
  void GetArrivePosFromTypeToBall(int cell);
  void SetPitching_Pitching();
  void SetPitching_Perfect();
  void SetPitching_Critical();
  void SetPitching_Bad();
  void SetBallSpeed();
  void SetAngleUp();

  // Where the pitch arrives, 1 to 9 from the top left.
  int GetArrivePitchingZoneId() const;
  int GetArriveStrikeZoneId() const;
  // How much harder a well-thrown pitch is to drive.
  float TimingVarRatePow() const;

  // His other poses.
  void Stand();
  void Ready(bool crossFade);
  void PitchingBack();
  void PitchingOut();

  Ref<UserPitcherData> pitcherData;
  int BallSpeed = 0;         // km/h
  bool IsPitching = false;   // He has begun his wind-up,
  bool IsThrowBall = false;  // and let go of the ball while the user bats.
  int animLayer = -1;
};
