/*
 * Writes the chosen options straight into the current display; SettingQuality also sets the
 * resolution.
 */
#include "app/common/Graphics.h"

#include "engine/base/Numbers.h"
#include "engine/device/Display.h"

void Common::SetTargetFrameRate(FrameOption option) {
  constexpr int Rates[] = {30, 60, 120};
  // A value without a name is ignored, which keeps it from indexing Rates.
  if (HasName(option)) Display::Current().frameRate = Rates[+option];
}

void Common::SettingQuality(GraphicsOption option) {
  Display::Current().verticalSync = false;
  // The level is the distance from Low, which itself gives 0, held within 0 to 2.
  Display::Current().quality = Clamp(+GraphicsOption::Low - +option, 0, 2);
  SetResolution(option);
}

void Common::SetResolution(GraphicsOption option) {
  Display::Current().sceneShare = option == GraphicsOption::Low ? 0.6f : option == GraphicsOption::Medium ? 0.8f : 1;
}
