// What a match lets the player hear and feel.
#pragma once

#include <string_view>

#include "engine/device/phone/System.h"

// By its name under Sound/FX/.
void PlayEffect(std::string_view name);
// If the player has vibration on.
void Vibrate(Phone::Impact impact);
