// The phone's screen, as the game sets and reads it. Positions are pixels from the lower left corner.
#pragma once

#include <optional>

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"

ENUM(Orientation, int32_t, Any, Landscape, Portrait)

class Display {
 public:
  static Display& Current();

  // What widgets are drawn at, and what touches and screen points are measured in, at any quality.
  Vec2 Size() const { return nativeSize; }
  // What the world behind the widgets is drawn at, in the shape of the screen or very nearly so.
  Vec2 SceneSize() const;
  // The part that no notch or rounded corner covers.
  Rect SafeArea() const;

  // Set by the window, or by a test. It may change at any time.
  Vec2 nativeSize{1600, 900};
  Rect safeShare{{0, 0}, {1, 1}};  // Of the whole screen.

  // Set by the game.
  std::optional<float> sceneShare;  // Of at most 900 lines, for the world. Without one it gets the whole screen's.
  int frameRate = 60;
  int quality = 2;  // 0 to 2
  bool verticalSync = true;
  bool staysAwake = false;
  bool runsInBackground = false;
  Orientation orientation = Orientation::Landscape;
  bool keepsSide = false;  // The picture does not follow when the phone is turned upside down.
};
