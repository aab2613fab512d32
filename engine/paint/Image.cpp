/*
 * Checks, reads and writes picture files with SDL_image. Decode takes a file through Load, which
 * reads the size out of the file's own header and passes only acceptable ones to a decoder, then
 * copies the result into tightly packed rows. EncodePng goes the other way, collecting in Append
 * what the encoder writes.
 */
#include "engine/paint/Image.h"

#include <SDL.h>
#include <SDL_image.h>

#include <algorithm>
#include <cstring>
#include <memory>

#include "engine/base/Failure.h"

namespace {

using File = std::span<const uint8_t>;
using Surface = std::unique_ptr<SDL_Surface, decltype(&SDL_FreeSurface)>;

constexpr uint8_t PngStart[] = {0x89, 'P', 'N', 'G', '\r', '\n', 0x1A, '\n', 0, 0, 0, 13, 'I', 'H', 'D', 'R'};
constexpr uint8_t JpegStart[] = {0xFF, 0xD8};
constexpr size_t MaxFileSize = 64 << 20;

bool StartsWith(File file, File start) {
  return file.size() >= start.size() && std::equal(start.begin(), start.end(), file.begin());
}

int64_t BigEndian(File bytes) {
  int64_t value = 0;
  for (uint8_t byte : bytes) value = value << 8 | byte;
  return value;
}

bool IsAcceptable(int64_t width, int64_t height) {
  if (width < 1 || height < 1 || width > Image::MaxSide || height > Image::MaxSide) return false;
  // 8192 by 2048 is just allowed.
  return width * height <= Image::MaxPixels;
}

bool IsAcceptablePng(File file) {
  // PngStart includes the beginning of the IHDR chunk, so the width is at bytes 16 to 19 and the
  // height at 20 to 23.
  if (!StartsWith(file, PngStart) || file.size() < 24) return false;
  return IsAcceptable(BigEndian(file.subspan(16, 4)), BigEndian(file.subspan(20, 4)));
}

// C4, C8 and CC lie in the range of the frame markers but mean other things.
bool IsFrameMarker(uint8_t marker) {
  return marker >= 0xC0 && marker <= 0xCF && marker != 0xC4 && marker != 0xC8 && marker != 0xCC;
}

// Walks the segments up to the frame header. Whatever a decoder might walk differently is refused.
bool IsAcceptableJpeg(File file) {
  if (!StartsWith(file, JpegStart)) return false;
  size_t at = sizeof JpegStart;
  // Nine bytes take in the marker, length, precision, height and width of a frame header, so the
  // reads below stay inside the file.
  while (at + 9 <= file.size() && file[at] == 0xFF) {
    const uint8_t marker = file[at + 1];
    if (IsFrameMarker(marker)) {
      return IsAcceptable(BigEndian(file.subspan(at + 7, 2)), BigEndian(file.subspan(at + 5, 2)));
    }
    if (marker < 0xC0 || (marker >= 0xD0 && marker <= 0xDA)) return false;
    const bool isPadding = marker == 0xFF;
    // The length counts its own two bytes but not the marker: a length of 16 moves on by 18. A
    // padding FF is stepped over alone.
    at += isPadding ? 1 : 2 + BigEndian(file.subspan(at + 2, 2));
  }
  return false;
}

Surface Load(File file) {
  const bool isPng = IsAcceptablePng(file);
  if (file.size() > MaxFileSize || !(isPng || IsAcceptableJpeg(file))) return {nullptr, SDL_FreeSurface};
  // The limit on the file size also keeps it within an int.
  SDL_RWops* source = SDL_RWFromConstMem(file.data(), static_cast<int>(file.size()));
  Surface surface(isPng ? IMG_LoadPNG_RW(source) : IMG_LoadJPG_RW(source), SDL_FreeSurface);
  // The loaders leave the source open.
  SDL_RWclose(source);
  return surface;
}

size_t Append(SDL_RWops* sink, const void* data, size_t size, size_t count) {
  Bytes& file = *static_cast<Bytes*>(sink->hidden.unknown.data1);
  const auto* bytes = static_cast<const uint8_t*>(data);
  file.insert(file.end(), bytes, bytes + size * count);
  return count;
}

}  // namespace

Image Image::Blank(int width, int height) { return {width, height, Bytes(static_cast<size_t>(width) * height * 4)}; }

std::optional<Image> Image::Decode(File file) {
  const Surface loaded = Load(file);
  if (!loaded) return std::nullopt;
  const Surface converted(SDL_ConvertSurfaceFormat(loaded.get(), SDL_PIXELFORMAT_RGBA32, 0), SDL_FreeSurface);
  if (!converted) return std::nullopt;

  Image image = Blank(converted->w, converted->h);
  for (int y = 0; y < image.height; y++) {
    // A surface may have padding after each row, so the rows are copied one by one.
    std::memcpy(image.At(0, y), static_cast<const uint8_t*>(converted->pixels) + y * converted->pitch, image.width * 4);
  }
  return image;
}

Bytes Image::EncodePng() const {
  // SDL asks for a pointer to changeable pixels, but saving only reads them. The surface borrows
  // them without a copy.
  auto* pixels = const_cast<uint8_t*>(rgba.data());
  const Surface surface(
      SDL_CreateRGBSurfaceWithFormatFrom(pixels, width, height, 32, width * 4, SDL_PIXELFORMAT_RGBA32),
      SDL_FreeSurface);
  Bytes file;
  SDL_RWops sink{};
  sink.write = Append;
  sink.hidden.unknown.data1 = &file;
  // The 0 keeps SDL_image from closing sink, which lives on the stack and has no close function.
  if (!surface || IMG_SavePNG_RW(surface.get(), &sink, 0) != 0) {
    Fail(std::string("Cannot encode a PNG file: ") + SDL_GetError());
  }
  return file;
}
