/*
 * Works out how much of each pixel a shape covers. For a path, every edge is cut by the sample
 * lines, the crossings are sorted, and each place where the inside begins or ends is noted as a
 * change; a running sum along the row then gives the coverage. Blurred and ClippedTo make new
 * masks from finished ones.
 */
#include "engine/paint/Mask.h"

#include <algorithm>
#include <cmath>
#include <numeric>

namespace Painting {
namespace {

// A row of pixels is sampled on this many lines; along each line coverage is exact.
constexpr int LinesPerRow = 8;

// Where an edge meets a sample line. The line counts from the top of the area and x from its left
// side; winding is 1 for an edge going down and -1 for one going up.
struct Crossing {
  int line;
  float x;
  int winding;
};

// Casting a float that an int can't hold is undefined, so it is clamped first.
int Whole(float value) { return static_cast<int>(std::clamp(value, -1e6f, 1e6f)); }

void AddCrossings(std::vector<Crossing>& crossings, Point from, Point to, const Area& area) {
  const int winding = from.y < to.y ? 1 : -1;
  if (winding < 0) std::swap(from, to);
  const auto lineAt = [&](float y) { return Whole(std::ceil((y - area.top) * LinesPerRow - 0.5f)); };
  const int end = std::min(lineAt(to.y), area.Height() * LinesPerRow);
  for (int line = std::max(lineAt(from.y), 0); line < end; line++) {
    const float y = area.top + (line + 0.5f) / LinesPerRow;
    const float x = from.x + (to.x - from.x) * (y - from.y) / (to.y - from.y) - area.left;
    // Crossings beside the area are moved to its edge and not dropped, as the winding needs them.
    crossings.push_back({line, std::clamp(x, 0.f, static_cast<float>(area.Width())), winding});
  }
}

// By line, then from left to right. Dealing them out to their lines first leaves only short runs to sort.
std::vector<Crossing> Sorted(const std::vector<Crossing>& crossings, int lines) {
  std::vector<int> starts(lines + 1);
  for (const Crossing& crossing : crossings) starts[crossing.line]++;
  std::partial_sum(starts.begin(), starts.end(), starts.begin());
  std::vector<Crossing> sorted(crossings.size());
  // Here starts holds where each line ends, and is counted down to where it begins: counts of 2, 0
  // and 3 become ends 2, 2 and 5, then starts 0, 2 and 2.
  for (const Crossing& crossing : crossings) sorted[--starts[crossing.line]] = crossing;
  for (int line = 0; line < lines; line++) {
    std::sort(sorted.data() + starts[line], sorted.data() + starts[line + 1],
              [](const Crossing& a, const Crossing& b) { return a.x < b.x; });
  }
  return sorted;
}

std::vector<Crossing> SortedCrossings(const Path& path, const Area& area) {
  std::vector<Crossing> crossings;
  for (const Path::Contour& contour : path.contours) {
    // The last point is joined to the first, so each contour is closed.
    for (size_t i = 0; i < contour.points.size(); i++) {
      AddCrossings(crossings, contour.points[i], contour.points[(i + 1) % contour.points.size()], area);
    }
  }
  return Sorted(crossings, area.Height() * LinesPerRow);
}

// Notes in a row of differences that coverage changes at x.
void AddStep(float* row, int width, float x, float change) {
  const int pixel = static_cast<int>(x);
  const float share = x - pixel;
  // A change at x = 2.25 gives pixel 2 three quarters and pixel 3 the rest, so the running sum has
  // all of it from pixel 3 on.
  if (pixel < width) row[pixel] += change * (1 - share);
  if (pixel + 1 < width) row[pixel + 1] += change * share;
}

// A moving average over `count` values that lie `stride` apart; three of them come close to a bell curve.
void Soften(float* values, int count, int stride, int reach, std::vector<float>& sums) {
  const float weight = 1.f / (2 * reach + 1);
  sums.assign(count + 1, 0);
  for (int pass = 0; pass < 3; pass++) {
    for (int i = 0; i < count; i++) sums[i + 1] = sums[i] + values[i * stride];
    for (int i = 0; i < count; i++) {
      // The weight is the same near the ends, so whatever lies beyond them counts as zero.
      values[i * stride] = (sums[std::min(i + reach + 1, count)] - sums[std::max(i - reach, 0)]) * weight;
    }
  }
}

}  // namespace

Area Area::Overlap(const Area& other) const {
  const Area both{std::max(left, other.left), std::max(top, other.top), std::min(right, other.right),
                  std::min(bottom, other.bottom)};
  // Areas that don't meet give an empty one, so no mask is made with a negative size.
  return both.Width() > 0 && both.Height() > 0 ? both : Area{};
}

Mask::Mask(const Area& area) : area(area), cover(static_cast<size_t>(area.Width()) * area.Height()) {}

Mask Mask::Of(const Path& path, const Area& limit) {
  const Box box = path.Bounds();
  Mask mask(limit.Overlap({Whole(std::floor(box.low.x)), Whole(std::floor(box.low.y)), Whole(std::ceil(box.high.x)),
                           Whole(std::ceil(box.high.y))}));
  const int width = mask.area.Width();
  int winding = 0;
  for (const Crossing& crossing : SortedCrossings(path, mask.area)) {
    const bool wasInside = winding != 0;
    winding += crossing.winding;
    // Only entering or leaving the shape counts, not a crossing further inside it. Closed contours
    // bring the winding back to 0 by the end of each line, so it needs no reset.
    if (wasInside == (winding != 0)) continue;
    float* row = mask.cover.data() + crossing.line / LinesPerRow * width;
    AddStep(row, width, crossing.x, (wasInside ? -1.f : 1.f) / LinesPerRow);
  }
  for (int y = 0; y < mask.area.Height(); y++) {
    float* row = mask.cover.data() + y * width;
    float sum = 0;
    for (int x = 0; x < width; x++) row[x] = sum += row[x];
  }
  return mask;
}

Mask Mask::Of(const Image& image) {
  Mask mask({0, 0, image.width, image.height});
  for (size_t i = 0; i < mask.cover.size(); i++) mask.cover[i] = image.rgba[4 * i + 3] / 255.f;
  return mask;
}

Mask Mask::Blurred(float radius) const {
  // Each of the three passes spreads by reach, so the mask grows by three times that: a radius of
  // 10 gives a reach of 3 and grows by 9.
  const int reach = std::max(Whole(std::round(radius / 3)), 1);
  Mask soft(area.Grown(3 * reach));
  for (int y = area.top; y < area.bottom; y++) std::copy_n(At(area.left, y), area.Width(), soft.At(area.left, y));

  std::vector<float> sums;
  const Area& all = soft.area;
  // The added rows are still zero and can be left out. The columns come second and must all be
  // done, as the rows have spread sideways.
  for (int y = area.top; y < area.bottom; y++) Soften(soft.At(all.left, y), all.Width(), 1, reach, sums);
  for (int x = all.left; x < all.right; x++) Soften(soft.At(x, all.top), all.Height(), all.Width(), reach, sums);
  return soft;
}

Mask Mask::ClippedTo(const Mask& clip) const {
  // Outside the overlap one of the two factors would be zero, so nothing is lost.
  Mask both(area.Overlap(clip.area));
  const int left = both.area.left;
  const int width = both.area.Width();
  for (int y = both.area.top; y < both.area.bottom; y++) {
    std::transform(At(left, y), At(left, y) + width, clip.At(left, y), both.At(left, y), std::multiplies{});
  }
  return both;
}

}  // namespace Painting
