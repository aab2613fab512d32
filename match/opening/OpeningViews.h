// The two play states of a drill. Neither keeps a count.
#pragma once

#include "match/modes/PracticeRule.h"
#include "match/states/PitcherView.h"

// A pitch that gets past the batter is neither called nor judged. The rule judges what he hits.
class BatterView_Opening : public BatterView_HR {
 public:
  void PitchingBallEnd() override;

 private:
  Sequence Opening_ResultSequence();
};

// Every pitch is called, and then held against the drill's task.
class PitcherView_Opening : public PitcherView_Single {
 public:
  void PitchingBallEnd() override;

 private:
  Sequence Opening_ResultSequence();
};
