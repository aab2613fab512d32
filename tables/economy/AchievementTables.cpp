/*
 * Sets up the table vocabulary for the achievement types.
 */
#include "tables/economy/AchievementTables.h"

#include "protocol/core/LeagueEnums.h"
#include "tables/pack/Vocabulary.h"

TABLE_VOCABULARY(Zez::AchievementType);
