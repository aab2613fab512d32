/*
 * Sets up the table vocabulary for the consumable effect types.
 */
#include "tables/economy/ConsumableTables.h"

#include "tables/pack/Vocabulary.h"

TABLE_VOCABULARY(ConsumableItemEffectType);
