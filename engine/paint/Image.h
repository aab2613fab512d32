// Pixels in memory, and the picture files they come from and go to.
#pragma once

#include <cstdint>
#include <optional>
#include <span>

#include "engine/base/Bytes.h"

// Four bytes a pixel (red, green, blue, straight alpha), top row first.
struct Image {
  // What Decode accepts; a file's own claim is checked before any memory is taken for it.
  static constexpr int MaxSide = 8192;
  static constexpr int MaxPixels = 4096 * 4096;

  // Fully transparent.
  static Image Blank(int width, int height);
  // Reads a PNG or JPEG file from anywhere, the web included. Nothing for other formats, damage and excessive sizes.
  static std::optional<Image> Decode(std::span<const uint8_t> file);
  Bytes EncodePng() const;

  uint8_t* At(int x, int y) { return &rgba[(static_cast<size_t>(y) * width + x) * 4]; }
  const uint8_t* At(int x, int y) const { return &rgba[(static_cast<size_t>(y) * width + x) * 4]; }

  int width = 0;
  int height = 0;
  Bytes rgba;
};
