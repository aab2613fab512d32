#include "engine/device/Display.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/App.h"

Display& Display::Current() { return App::Current().Get<Display>(); }

Vec2 Display::SceneSize() const {
  constexpr float DesignLines = 900;
  if (sceneShare >= 1) return nativeSize;
  auto whole = [](float pixels) { return static_cast<float>(std::max(RoundHalfAway(pixels), 1)); };
  float lines = whole(std::min(nativeSize.y, DesignLines) * sceneShare);
  return {whole(nativeSize.x * lines / nativeSize.y), lines};
}

Rect Display::SafeArea() const { return {safeShare.min * Size(), safeShare.max * Size()}; }
