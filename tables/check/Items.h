// For the checks of tables whose rows name an item, a card or a team of the computer.
#pragma once

#include "protocol/core/ItemEnums.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/check/Checker.h"

// The item's screens will find its row, if its kind has rows.
void CheckItem(Checker& check, Zez::ItemType type, int basicId);
void CheckOpponent(Checker& check, int uniformId, Zez::BotDifficulty difficulty);

bool IsCard(int basicId);
