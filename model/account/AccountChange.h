// How the account tells the floors above that it has changed. The lobby passes it on to its screens.
#pragma once

#include "engine/scene/App.h"

ENUM(AccountChange, int32_t, Cards, Inventory, Mail, Achievements)

inline PerApp<Event<AccountChange>> accountChanged;
