/*
 * Applies the table vocabulary macro to TaskType, in a single source file.
 */
#include "tables/economy/SuperPassTables.h"

#include "tables/pack/Vocabulary.h"

TABLE_VOCABULARY(TaskType);
