/*
 * Invokes TABLE_VOCABULARY for Zez::RangeType, which ConfrontationRanking stores as a plain
 * int8_t.
 */
#include "tables/modes/ClubModeTables.h"

#include "protocol/core/ClubEnums.h"
#include "tables/pack/Vocabulary.h"

TABLE_VOCABULARY(Zez::RangeType);
