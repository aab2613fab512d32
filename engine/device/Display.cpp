#include "engine/device/Display.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/App.h"

Display& Display::Current() { return App::Current().Get<Display>(); }

Vec2 Display::Size() const {
  if (resolution.y <= 0 || resolution.y >= nativeSize.y) return nativeSize;
  int width = std::max(RoundHalfAway(nativeSize.x * resolution.y / nativeSize.y), 1);
  return {static_cast<float>(width), resolution.y};
}

Rect Display::SafeArea() const { return {safeShare.min * Size(), safeShare.max * Size()}; }
