// The battle server's own numbers, explained in content/LocalServer/ServerBattles.xml.
#pragma once

#include "engine/base/Fields.h"
#include "localserver/rules/Content.h"

namespace LocalServer {

struct BattleRules {
  static constexpr char File[] = "ServerBattles";

  // Both sides of a pair must have waited SecondsToPair. Whoever finds nobody gets a computer
  // rival once SecondsToARival, or SecondsToARivalInCompany, has passed since the same moment.
  float SecondsToPair{}, SecondsToARival{}, SecondsToARivalInCompany{}, SecondsToARematch{};
  float SecondsOfSilence{}, SecondsForAStep{}, SecondsToLoad{};
  int32_t MostTurns{};
  int32_t RungsAboveTheClass{}, ClassesPerDifficulty{};
  // XpOfAWin grows by MoreXpPerClass for each class id. A pitcher who rests regains his full
  // stamina divided by GamesOfAFullRest, rounded up.
  int32_t StarsOfAWin{}, StarsOfADraw{}, StarsOfADefeat{}, XpOfAWin{}, MoreXpPerClass{}, GamesOfAFullRest{};
  FIELDS(SecondsToPair, SecondsToARival, SecondsToARivalInCompany, SecondsToARematch, SecondsOfSilence, SecondsForAStep,
         SecondsToLoad, MostTurns, RungsAboveTheClass, ClassesPerDifficulty, StarsOfAWin, StarsOfADraw, StarsOfADefeat,
         XpOfAWin, MoreXpPerClass, GamesOfAFullRest)
};

inline const BattleRules& Battles() { return Content<BattleRules>(); }

}  // namespace LocalServer
