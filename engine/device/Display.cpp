#include "engine/device/Display.h"

#include "engine/scene/App.h"

Display& Display::Current() { return App::Current().Get<Display>(); }

Rect Display::SafeArea() const { return {safeShare.min * Size(), safeShare.max * Size()}; }
