// Drives the play in the field. It starts every kind of play, and steps the runners and then the fielders until the
// fielders call it over.
#pragma once

#include "match/control/InGameMember.h"

class Ball;
class DefenceUI;
class Fielder;
class Runner;
struct BallLaunch;

class DefenceManager : public InGameMember {
 public:
  ENUM_IN_CLASS(Status, int32_t, None, PickOff, Steal, Hitting, BaseOnBalls, HitByPitched, WildPitch, StrikeOutNotOut,
                GameStartDirection)

  void Init() override;
  void ViewSetting();  // At each change of the play state.
  void RunnerSetting();

  // During a turn.
  void TurnStart();
  void StartWindUp();

  // Steals and pick-offs, by base. A click goes by way of the battle server, if there is one.
  bool CheckBaseSteal(int base) const;
  void ClickStealRunner(int base);
  void ClickPickOff(int base);
  void StealRunner(int base);
  void PickOff(int base);

  // The plays.
  void HittingBall(const BallLaunch& launch, bool isBunt);
  void HittingBallCamera();
  void BaseOnBalls();
  void HitByPitched();
  bool Steal();  // False when nobody runs.

  // What they lead to.
  void AddScore(int add, float time);
  void AddBatterIdx();
  void SetHomerunCeremony();
  void AttackRotation();

  Ref<Fielder> m_fielder;
  Ref<Runner> m_runner;
  Ref<Ball> m_hittingBall;
  Ref<DefenceUI> m_defenceUI;

  Status m_status = Status::None;
  bool m_bBunt = false;
  bool m_pitchingBallShow = false;     // The pitch is on its way: those who steal start running.
  bool m_pitchingBallCatcher = false;  // The catcher has it: the runners walk back.
  bool m_kAttackRotation = false;      // The third out was made at the plate.
};
