/*
 * Invokes TABLE_VOCABULARY for two enums that SituationTrainingBasic stores as plain int8_t.
 */
#include "tables/modes/SituationTrainingTables.h"

#include "tables/pack/Vocabulary.h"

TABLE_VOCABULARY(ClearType);
TABLE_VOCABULARY(SituationTrainingRewardType);
