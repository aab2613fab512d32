// A test with a canvas on a 1600 by 900 display, and a player in front of it.
#pragma once

#include "engine/device/Display.h"
#include "engine/render/DrawList.h"
#include "engine/scene/Template.h"
#include "tests/support/AppTest.h"
#include "tests/support/Player.h"

class WidgetTest : public AppTest {
 protected:
  Ref<SceneObject> Open(std::string_view xml) { return Make(Template::Parse(xml), canvas->object); }
  template <class T>
  Ref<T> Open(std::string_view xml) {
    return Open(xml)->GetBelow<T>();
  }

  // The pixel at a place of the canvas.
  Vec2 Pixel(float x, float y) const { return canvas->ToPixel({x, y}); }

  // What the canvas would draw, bottom first.
  std::vector<DrawList::Flat> Drawn() const {
    DrawList list = DrawList::Of(*canvas);
    std::vector<DrawList::Flat> flats;
    for (const DrawList::Entry& entry : list.entries) {
      auto [begin, end] = std::get<DrawList::Run>(entry.what);
      flats.insert(flats.end(), list.flats.begin() + begin, list.flats.begin() + end);
    }
    return flats;
  }

  Ref<Canvas> canvas = SceneObject::Make("Canvas")->Add<Canvas>();
  Player player{app, Player::Inspects::No};
};

MATCHER_P2(Spans, min, max, "") { return Distance(arg.min, min) < 0.01f && Distance(arg.max, max) < 0.01f; }

inline void PrintTo(const Rect& rect, std::ostream* out) {
  *out << testing::PrintToString(rect.min) << " to " << testing::PrintToString(rect.max);
}
