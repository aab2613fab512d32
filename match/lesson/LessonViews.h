// The play states of a lesson. Only its batter's turns are played, so both views of the duel lead back to the boards.
#pragma once

#include "match/states/BatterView.h"
#include "match/states/PitcherView.h"

// The others' at-bats, on the line-up's boards.
class SimulationView : public InGameStateBase {
 public:
  void Start() override;
  void End() override;
};

class BatterView_Lesson : public BatterView_Single {
 public:
  void Start() override;
  void Next() override;
};

class PitcherView_Lesson : public PitcherView_Single {
 public:
  void Start() override;
};
