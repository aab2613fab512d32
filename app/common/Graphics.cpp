#include "app/common/Graphics.h"

#include "core/ui/UIManager.h"
#include "engine/base/Numbers.h"
#include "engine/device/Display.h"

namespace {

// What High draws at. It is measured once, before the first change of the resolution.
PerApp<Vec2> fullSize;

Vec2 MeasureFullSize() {
  constexpr float DesignHeight = UIManager::RESOULTION_HEIGHT;
  Vec2 screen = Display::Current().Size();
  if (screen.y < DesignHeight) return screen - Vec2{2, 2};
  return {static_cast<float>(*UIManager::CUSTOM_WIDTH), DesignHeight};
}

}  // namespace

void Common::SetTargetFrameRate(FrameOption option) {
  constexpr int Rates[] = {30, 60, 120};
  if (HasName(option)) Display::Current().frameRate = Rates[+option];
}

void Common::SettingQuality(GraphicsOption option) {
  Display::Current().verticalSync = false;
  Display::Current().quality = Clamp(+GraphicsOption::Low - +option, 0, 2);
  SetResolution(option);
}

void Common::SetResolution(GraphicsOption option) {
  if (*fullSize == Vec2()) *fullSize = MeasureFullSize();
  float share = option == GraphicsOption::Low ? 0.6f : option == GraphicsOption::Medium ? 0.8f : 1;
  Vec2 size{static_cast<float>(Trunc(fullSize->x * share)), static_cast<float>(Trunc(fullSize->y * share))};
  Display::Current().resolution = size;
  UIManager::SetUICustomeRate(size.x, size.y);
}
