// The play states of the tutorial.
#pragma once

#include "match/states/BatterView.h"
#include "match/states/PitcherView.h"
#include "match/states/ResultView.h"

class TutorialPreview : public InGameStateBase {
 public:
  void Start() override;
};

// From the wind-up to the catch a hint says when to swing.
class Batterview_Tutorial : public BatterView_Single {
 public:
  void Next() override;
  void ReadyAll() override;
  void PitchingBallEnd() override;

 private:
  void OnTurnStart() override;
};

class PitcherView_Tutorial : public PitcherView_Single {
  void OnTurnStart() override;
  bool HasCountdown() const override;
};

class ResultView_Tutorial : public ResultView {
 public:
  void Start() override;
};
