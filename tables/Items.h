// Which items there are.
#pragma once

#include "protocol/core/ItemEnums.h"

// Whether screens will find its row, if its kind has rows.
bool IsItem(Zez::ItemType type, int basicId);
