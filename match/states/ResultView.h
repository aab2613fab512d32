// The match is over: the players leave, and the final score is shown.
#pragma once

#include "match/states/InGameStateBase.h"

class ResultView : public InGameStateBase {
 public:
  void Start() override;

 protected:
  // Takes everybody and everything off the field, and plays the music of the end.
  static void ClearField();
};

class ResultView_ClubPvP : public ResultView {};
