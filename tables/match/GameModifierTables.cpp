/*
 * Gives match code a tuning number from its id alone. The type of the id picks the overload, and
 * each overload asks the matching table of the TableManager singleton. Nothing is kept between
 * calls, so every call is a fresh lookup.
 */
#include "tables/match/GameModifierTables.h"

#include "tables/TableManager.h"

// Each path is the list that the header includes as the body of the same enumeration, so the pairs
// must stay matched.
LONG_ENUM_NAMES(GMType, "tables/match/ids/GMType.inc");
LONG_ENUM_NAMES(GMHit, "tables/match/ids/GMHit.inc");
LONG_ENUM_NAMES(GMPitching, "tables/match/ids/GMPitching.inc");
LONG_ENUM_NAMES(GMAi, "tables/match/ids/GMAi.inc");
LONG_ENUM_NAMES(GMDefence, "tables/match/ids/GMDefence.inc");
LONG_ENUM_NAMES(GMRunning, "tables/match/ids/GMRunning.inc");

float GameModifierHelper::GetFloat(GMType id) { return TableManager::Instance()->gameModifierTable.GetFloat(id); }

float GameModifierHelper::GetFloat(GMHit id) { return TableManager::Instance()->gameModifierHitTable.GetFloat(id); }

float GameModifierHelper::GetFloat(GMPitching id) {
  return TableManager::Instance()->gameModifierPitchingTable.GetFloat(id);
}

float GameModifierHelper::GetFloat(GMAi id) { return TableManager::Instance()->gameModifierAiTable.GetFloat(id); }

float GameModifierDefenceHelper::GetFloat(GMDefence id) {
  return TableManager::Instance()->gameModifierDefenceTable.GetFloat(id);
}

float GameModifierRunningHelper::GetFloat(GMRunning id) {
  return TableManager::Instance()->gameModifierRunningTable.GetFloat(id);
}
