// Plays a runner's animations. What plays, and for how many steps it has, is part of the play's state.
#pragma once

#include "engine/base/Enum.h"
#include "match/control/InGameMember.h"

class Animator;

// Each is the name of a state.
ENUM(RunnerAniType, int32_t, None = -1, Idle, Run, WarmUp, Walk, TurnToWalk, TurnToRun, IdleToLead, Lead, LowIdle,
     Sliding, Sliding_After, Ceremony, Ceremony_End, RunnerViewIdle)

class RunnerAniManager : public InGameMember {
 public:
  void Init() override;

  // For the kind that plays already, only its parameter changes.
  void PlayAnim(RunnerAniType type, float parameter = 0);
  // A lead goes on until it is stopped, and ends in a crouch.
  void SetLeading(bool on);

  bool Plays(RunnerAniType type) const { return current == type; }
  // Its parameter; -1 for a kind that does not play.
  float CurrentAni(RunnerAniType type) const { return Plays(type) ? currentParameter : -1; }
  int AniFrame() const;
  bool IsAniEnd(RunnerAniType type) const;
  bool IsLeading() const { return leading && Plays(RunnerAniType::IdleToLead); }

  int animLayer = -1;

 private:
  Ref<Animator> m_anim;
  RunnerAniType current = RunnerAniType::None;
  float currentParameter = 0;
  int64_t startStep = 0;
  bool leading = false;
};
