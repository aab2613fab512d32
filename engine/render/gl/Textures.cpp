/*
 * Keeps pictures and letters as textures, the small ones packed in rows on one shared sheet. Both
 * forms of Place look for an earlier region first and otherwise go through Put, which pads the
 * image, has ShelfFor find room and writes it there. When no room is left, StartAfresh empties the
 * shelves and raises the edition, and regions handed out earlier no longer hold. Large pictures
 * and render targets get a texture outside the sheet from Whole.
 */
#include "engine/render/gl/Textures.h"

#include <algorithm>
#include <cstring>

#include "engine/base/Numbers.h"
#include "engine/paint/Font.h"
#include "engine/paint/Picture.h"

namespace Gl {
namespace {

constexpr int LongestSmallSide = 1024;
// Both limits count: 1024 by 128 fits, 512 by 512 does not.
constexpr int MostSmallPixels = 384 * 384;
constexpr int ShelfStep = 8;
constexpr int Padding = 2;  // Where edges are multisampled, the picture is read up to a pixel further out.

int SheetSide() {
  GLint largest = 0;
  glGetIntegerv(GL_MAX_TEXTURE_SIZE, &largest);
  return std::min(largest, 4096);
}

int Halved(int length) { return (length + 1) / 2; }

Image Halved(const Image& image) {
  Image half = Image::Blank(Halved(image.width), Halved(image.height));
  for (int y = 0; y < half.height; ++y) {
    for (int x = 0; x < half.width; ++x) {
      // At an odd length the last pixel is counted twice in place of a missing neighbour. The 2
      // added below rounds to the nearest.
      int right = std::min(2 * x + 1, image.width - 1), above = std::min(2 * y + 1, image.height - 1);
      const uint8_t *a = image.At(2 * x, 2 * y), *b = image.At(right, 2 * y);
      const uint8_t *c = image.At(2 * x, above), *d = image.At(right, above);
      for (int part = 0; part < 4; ++part) half.At(x, y)[part] = (a[part] + b[part] + c[part] + d[part] + 2) / 4;
    }
  }
  return half;
}

// Repeats the outermost pixels, so that filtering never reaches a neighbour on the sheet.
Image Padded(const Image& image) {
  Image padded = Image::Blank(image.width + 2 * Padding, image.height + 2 * Padding);
  for (int y = 0; y < padded.height; ++y) {
    int row = Clamp(y - Padding, 0, image.height - 1);
    for (int x = 0; x < Padding; ++x) {
      std::memcpy(padded.At(x, y), image.At(0, row), 4);
      std::memcpy(padded.At(Padding + image.width + x, y), image.At(image.width - 1, row), 4);
    }
    std::memcpy(padded.At(Padding, y), image.At(0, row), image.width * 4);
  }
  return padded;
}

// White, inside a clear margin in which its edges can fade.
Image ImageOf(const Font::Glyph& glyph, int margin) {
  Image image = Image::Blank(glyph.width + 2 * margin, glyph.height + 2 * margin);
  for (int y = 0; y < glyph.height; ++y) {
    for (int x = 0; x < glyph.width; ++x) {
      // Glyph rows run from the top, image rows from the bottom. The same value in all four parts
      // is white already multiplied by its alpha.
      std::memset(image.At(x + margin, glyph.height - 1 - y + margin), glyph.coverage[y * glyph.width + x], 4);
    }
  }
  return image;
}

Vec2 Point(int x, int y) { return {static_cast<float>(x), static_cast<float>(y)}; }

}  // namespace

Textures::Textures() : side(SheetSide()), sheet(side, side) {}

Region Textures::White() {
  if (!white) {
    white = Put({1, 1, {255, 255, 255, 255}});
    white->isWhite = white->isOpaque = true;
  }
  return *white;
}

// The sheet has no mip-maps: a picture that is shown small goes onto it halved.
Region Textures::Place(Picture& picture, float shrink) {
  int halvings = 0, width = picture.width, height = picture.height;
  // A shrink of 4 halves twice and leaves 1. A shorter side of 4 or less ends it early.
  for (; shrink > 1.8f && std::min(width, height) > 4; shrink /= 2) {
    width = Halved(width);
    height = Halved(height);
    ++halvings;
  }
  // Measured after the halvings: 1024 by 1024 with a shrink of 4 is 256 by 256 and goes onto the
  // sheet.
  bool isSmall = std::max(width, height) <= LongestSmallSide && width * height <= MostSmallPixels;
  if (!isSmall || picture.isRenderTarget) {
    const Texture& whole = Whole(picture);
    return {.texture = &whole, .isOpaque = whole.isOpaque};
  }

  Held& held = pictures.For(picture.onGpu);
  if (held.edition == edition && held.byHalvings.contains(halvings)) return held.byHalvings[halvings];
  Image image = Premultiplied(picture.Pixels());
  for (int i = 0; i < halvings; ++i) image = Halved(image);
  const bool isWhite = std::ranges::all_of(image.rgba, [](uint8_t part) { return part == 255; });
  Region region = isWhite ? White() : Put(image);
  region.isOpaque = IsOpaque(image);
  // Asked only after Put or White, because either may start the sheet afresh and raise the
  // edition. Regions of an older one are dropped before the new one is stored.
  if (held.edition != edition) {
    held.edition = edition;
    held.byHalvings.clear();
  }
  return held.byHalvings[halvings] = region;
}

const Texture& Textures::Whole(Picture& picture) {
  Held& held = pictures.For(picture.onGpu);
  if (held.surface) return held.surface->texture;
  // A target that has no surface yet gets a single blank pixel.
  if (!held.whole) held.whole.emplace(picture.isRenderTarget ? Image::Blank(1, 1) : Premultiplied(picture.Pixels()));
  return *held.whole;
}

Glyph Textures::Place(const Font& font, char32_t character, int size, float outline) {
  constexpr int Margin = 2;
  auto key = std::tuple(&font, character, size, outline);
  if (auto found = glyphs.find(key); found != glyphs.end()) return found->second;

  Font::Glyph drawn = font.Render(character, size, outline);
  if (drawn.coverage.empty()) return glyphs[key] = {};
  // With a size of 32, a top of 22 and a height of 24, the lower edge is (22 - 24 - 2) / 32 =
  // -0.125 ems.
  Vec2 lowerLeft = Point(drawn.left - Margin, drawn.top - drawn.height - Margin);
  Vec2 upperRight = Point(drawn.left + drawn.width + Margin, drawn.top + Margin);
  Glyph glyph{Put(ImageOf(drawn, Margin)), {lowerLeft / size, upperRight / size}};
  // Put may have emptied the glyphs, so the entry is made only now.
  return glyphs[key] = glyph;
}

std::optional<Surface>& Textures::SurfaceOf(Picture& target) { return pictures.For(target.onGpu).surface; }

Region Textures::Put(const Image& image) {
  Image padded = Padded(image);
  Shelf& shelf = ShelfFor(padded.width, padded.height);
  sheet.Write(shelf.used, shelf.y, padded);
  Vec2 corner = Point(shelf.used + Padding, shelf.y + Padding);
  shelf.used += padded.width;
  return {&sheet, {corner / side, (corner + Point(image.width, image.height)) / side}};
}

Textures::Shelf& Textures::ShelfFor(int width, int height) {
  height = (height + ShelfStep - 1) / ShelfStep * ShelfStep;
  for (Shelf& shelf : shelves) {
    // A height of 21 is rounded up to 24 and takes a shelf from 24 to 36, so that low images do
    // not waste high shelves.
    if (shelf.height >= height && shelf.height <= height * 3 / 2 && shelf.used + width <= side) return shelf;
  }
  auto top = [this] { return shelves.empty() ? 0 : shelves.back().y + shelves.back().height; };
  if (top() + height > side) StartAfresh();
  return shelves.emplace_back(Shelf{top(), height, 0});
}

void Textures::StartAfresh() {
  // Has to be set by now, as calling an empty function throws. It comes first, while the sheet
  // still holds what gathered quads refer to.
  beforeAfresh();
  ++edition;
  shelves.clear();
  glyphs.clear();
  white.reset();
}

}  // namespace Gl
