// The base of the modes without fielders and runners: a batted ball only flies, and is watched.
#pragma once

#include "match/rules/SingleModeRule.h"
#include "match/states/BatterView.h"

// No play state follows the ball, so each pitch sets the scene anew. Nor is there one for a walk or a change of sides.
class BatterView_HR : public BatterView_Single {
 public:
  void Next() override;
};

class PracticeRule : public SingleModeRule {
 public:
  using SingleModeRule::SingleModeRule;

  void PitchingStart(bool isUserPlay) override;
  void HitBall() override;
  bool GameEndCheck(E_GAMEENDTYPE) override { return false; }

 protected:
  // The camera has gone after the ball. It ends by calling for the next pitch, or by leaving.
  virtual Sequence Co_WatchBall() = 0;
  static bool HasBallLanded();
  static void NextPitch();

 private:
  Sequence Co_HittingBall();
};

// Batting practice without an end.
class HRModeRule : public PracticeRule {
 public:
  void InGameStart() override;

 private:
  Ref<InGameStateBase> GetBatterView() override;
  Sequence Co_WatchBall() override;
};
