/*
 * Blends inks into a picture of floats and converts it to bytes at the end. Paint scales what a
 * brush gives by the mask's coverage and the opacity, Lay puts a whole image on top, and both go
 * through Blended. The inks stay multiplied by alpha until ToImage has Store divide it out.
 */
#include "engine/paint/Canvas.h"

#include <algorithm>

namespace Painting {
namespace {

using FourBytes = uint8_t __attribute__((ext_vector_type(4)));
using FourInts = int __attribute__((ext_vector_type(4)));

// Less than this rounds to nothing in a byte.
constexpr float Faint = 1.f / 512;

Ink Blended(Ink below, Ink ink, Blend blend) {
  if (blend == Blend::Over) return below * (1 - ink.a) + ink;
  if (blend == Blend::Erase) return below * (1 - ink.a);
  Ink sum = below + ink;
  // Two alphas of 0.5 make 0.75, as they do for Over. The colours are then capped at alpha, the
  // most that a colour multiplied by it can be.
  sum.a -= below.a * ink.a;
  return __builtin_elementwise_min(sum, sum.aaaa);
}

void Store(uint8_t* pixel, Ink ink) {
  // Skipping the pixel leaves it as Blank made it, and keeps the division below away from zero.
  if (ink.a < Faint) return;
  Ink straight = ink * (255 / ink.a);
  straight.a = ink.a * 255;
  const FourInts whole = __builtin_convertvector(__builtin_elementwise_min(straight + 0.5f, Ink(255)), FourInts);
  const FourBytes bytes = __builtin_convertvector(whole, FourBytes);
  __builtin_memcpy(pixel, &bytes, 4);
}

}  // namespace

Canvas::Canvas(int width, int height) : area{0, 0, width, height}, pixels(static_cast<size_t>(width) * height) {}

void Canvas::Paint(const Mask& mask, const Brush& brush, Blend blend, float opacity) {
  const Area part = mask.area.Overlap(area);
  std::vector<Ink> inks(part.Width());
  for (int y = part.top; y < part.bottom; y++) {
    const float* cover = mask.At(part.left, y);
    // Only the covered stretch of the row is filled. A row without coverage ends with first equal
    // to end, an empty run.
    int first = 0;
    int end = part.Width();
    while (first < end && cover[first] < Faint) first++;
    while (first < end && cover[end - 1] < Faint) end--;

    Ink* ink = inks.data();
    Ink* row = &pixels[y * area.Width() + part.left];
    brush.Fill({ink + first, ink + end}, part.left + first, y);
    for (int x = first; x < end; x++) row[x] = Blended(row[x], ink[x] * (cover[x] * opacity), blend);
  }
}

void Canvas::Lay(const Image& image) {
  const uint8_t* pixel = image.rgba.data();
  for (Ink& below : pixels) {
    FourBytes bytes;
    __builtin_memcpy(&bytes, pixel, 4);
    pixel += 4;
    Ink ink = __builtin_convertvector(bytes, Ink) / 255;
    ink.rgb *= ink.a;
    below = Blended(below, ink, Blend::Over);
  }
}

Image Canvas::ToImage() const {
  Image image = Image::Blank(area.Width(), area.Height());
  uint8_t* pixel = image.rgba.data();
  for (Ink ink : pixels) {
    Store(pixel, ink);
    pixel += 4;
  }
  return image;
}

}  // namespace Painting
