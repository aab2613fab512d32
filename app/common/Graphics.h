// Puts the player's graphics options into effect.
#pragma once

#include "core/settings/SaveData.h"

namespace Common {

void SetTargetFrameRate(FrameOption option);
// The quality level and the resolution.
void SettingQuality(GraphicsOption option);
// High draws the world at the screen's size, the others smaller. Widgets stay sharp, and nothing moves.
void SetResolution(GraphicsOption option);

}  // namespace Common
