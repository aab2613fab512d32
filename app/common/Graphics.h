// Puts the player's graphics options into effect.
#pragma once

#include "core/settings/SaveData.h"

namespace Common {

void SetTargetFrameRate(FrameOption option);
// The quality level and the resolution.
void SettingQuality(GraphicsOption option);
// High draws at the design's height, or at the screen's if that is less; the others at a share of it.
void SetResolution(GraphicsOption option);

}  // namespace Common
