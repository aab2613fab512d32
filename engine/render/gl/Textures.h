// Where pictures and letters are on the graphics card. Small ones share one sheet, so that a whole screen is drawn in
// a few calls; when the sheet is full it starts afresh with what is still being shown.
#pragma once

#include <functional>
#include <map>
#include <optional>
#include <tuple>
#include <vector>

#include "engine/render/gl/Cache.h"
#include "engine/render/gl/Objects.h"

class Font;
class Picture;

namespace Gl {

struct Region {
  const Texture* texture = nullptr;
  Rect uvs{{0, 0}, {1, 1}};
  bool isWhite = false;
  bool isOpaque = false;
};

struct Glyph {
  Region region;
  Rect box;  // In ems from the pen; empty for a blank.
};

class Textures {
 public:
  Textures();

  Region White();
  // `shrink` says how many of its pixels fall on one of the screen.
  Region Place(Picture& picture, float shrink);
  // A texture of its own, which can repeat.
  const Texture& Whole(Picture& picture);
  // Size and outline are in pixels of the sheet.
  Glyph Place(const Font& font, char32_t character, int size, float outline);

  // What a render target is drawn on; empty until a camera has done so.
  std::optional<Surface>& SurfaceOf(Picture& target);

  void DropUnowned() { pictures.DropUnowned(); }

  // Called before the sheet is written over: what refers to it must be drawn then.
  std::function<void()> beforeAfresh;

 private:
  struct Held {
    std::optional<Texture> whole;
    std::optional<Surface> surface;
    std::map<int, Region> byHalvings;
    int edition = 0;  // Of the sheet that those regions are on.
  };

  struct Shelf {
    int y, height, used;
  };

  Region Put(const Image& premultiplied);
  Shelf& ShelfFor(int width, int height);
  void StartAfresh();

  const int side;
  Texture sheet;
  int edition = 0;
  std::vector<Shelf> shelves;
  std::optional<Region> white;
  Cache<Held> pictures;
  std::map<std::tuple<const Font*, char32_t, int, float>, Glyph> glyphs;
};

}  // namespace Gl
