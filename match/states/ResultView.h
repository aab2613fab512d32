// The match is over: the players leave, and the final score is shown.
#pragma once

#include "match/states/InGameStateBase.h"

class ResultView : public InGameStateBase {
 public:
  void Start() override;
};

class ResultView_ClubPvP : public ResultView {};
