/*
 * Keep stamps pictures with the current frame and counts their pixels; Trim starts the next frame
 * and drops the oldest stamps.
 */
#include "engine/render/RecentPictures.h"

#include <algorithm>

#include "engine/paint/Picture.h"

namespace {

int64_t PixelsOf(const Picture& picture) { return int64_t{picture.width} * picture.height; }

}  // namespace

void RecentPictures::Keep(const Ref<Picture>& picture) {
  if (!picture || picture->isRenderTarget) return;
  auto [entry, isNew] = kept.try_emplace(picture.Get(), Kept{picture});
  if (isNew) pixels += PixelsOf(*picture);
  entry->second.lastFrame = frame;
}

void RecentPictures::Trim() {
  ++frame;
  while (pixels > MostPixels) {
    auto oldest = std::ranges::min_element(kept, {}, [](const auto& entry) { return entry.second.lastFrame; });
    // Subtracted before the erase, which may free the picture. Its size must not change while
    // kept.
    pixels -= PixelsOf(*oldest->first);
    kept.erase(oldest);
  }
}
