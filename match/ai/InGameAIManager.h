// The decisions of a side that the computer plays. GameModifierAi.csv explains their numbers.
#pragma once

#include "engine/base/Ref.h"
#include "match/batting/Hitting.h"
#include "tables/CardEnums.h"

class InGameAIManager : public Object {
 public:
  void Init();
  // The user's own side plays as Normal.
  BotDifficulty GetAiDifficulty(bool isAttack) const;
  void RepeatInit() { repeatZone = repeatBall = {}; }  // For a new batter.

  // On the mound (ComputerPitching.cpp). It writes the pitch where the user's touches would.
  void AIPitchingSet();

  // At the plate (ComputerBatting.cpp): whether it swings, and what comes of that.
  bool AISwingSet();
  Hitting::Outcome AIHittingSet() const;

  // At each wind-up.
  void CheckAISteal() const;
  bool CheckAiPickOff() const;

 private:
  // The last of something, and how many pitches in a row have had it.
  struct Streak {
    void Note(int now) { *this = {now, now == last ? length + 1 : 1}; }

    int last = 0, length = 0;
  };

  float SwingChance() const;
  float ContactChance() const;

  BotDifficulty difficulty = BotDifficulty::Normal;
  // A pitcher avoids the kind that he threw last, and a batter gets used to a place and a kind.
  Streak repeatZone, repeatBall;
};
