/*
 * Invokes TABLE_VOCABULARY for Zez::OpeningMissionType, which mission rows store as a plain
 * int16_t.
 */
#include "tables/modes/OpeningMissionTables.h"

#include "tables/pack/Vocabulary.h"

TABLE_VOCABULARY(Zez::OpeningMissionType);
