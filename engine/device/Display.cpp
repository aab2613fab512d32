/*
 * Works out the sizes in pixels that depend on the screen and the game's settings.
 */
#include "engine/device/Display.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/App.h"

Display& Display::Current() { return App::Current().Get<Display>(); }

Vec2 Display::SceneSize() const {
  constexpr float DesignLines = 900;
  constexpr Vec2 Edge{2, 2};  // Left out on smaller screens.
  if (!sceneShare) return nativeSize;
  // With a share of 0.5, 3200 x 1800 first becomes 1600 x 900 and gives 800 x 450, while 1280 x
  // 720 becomes 1278 x 718 and gives 639 x 359.
  const Vec2 full = nativeSize.y < DesignLines ? nativeSize - Edge : nativeSize * (DesignLines / nativeSize.y);
  auto share = [this](float pixels) { return static_cast<float>(std::max(Trunc(pixels * *sceneShare), 1)); };
  return {share(full.x), share(full.y)};
}

Rect Display::SafeArea() const { return {safeShare.min * Size(), safeShare.max * Size()}; }
