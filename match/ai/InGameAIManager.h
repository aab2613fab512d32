// The decisions of a side that the computer plays. It writes them where the user's touches would.
#pragma once

#include "engine/base/Ref.h"
#include "tables/CardEnums.h"

class InGameAIManager : public Object {
 public:
  void Init();
  // The user's own side plays as Normal.
  BotDifficulty GetAiDifficulty(bool isAttack) const;
  void RepeatInit();  // For a new batter.

  void AIPitchingSet();
  void AISwingSet();
  void AIHittingSet();

  // At each wind-up.
  void CheckAISteal();
  bool CheckAiPickOff();
};
