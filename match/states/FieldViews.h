// The play states in which nobody bats or pitches.
#pragma once

#include "engine/scene/Sequence.h"
#include "match/states/InGameStateBase.h"

// The two teams are presented. The end of that leads on to the RunnerView.
class TeamPreview : public InGameStateBase {
 public:
  void Start() override;
};

// A half begins: its runners stand on their bases.
class RunnerView : public InGameStateBase {
 public:
  void Start() override;
  void End() override;

 private:
  Sequence SetPos();
};

// The ball is in play. DefenceManager drives it.
class DefenseView : public InGameStateBase {
 public:
  void Start() override;

 private:
  Sequence SkillDisplay();
};
