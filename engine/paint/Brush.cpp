/*
 * Parses a short text into a brush, then paints runs of pixels with it. Text without a colon
 * becomes a single ink. Otherwise Aim turns the part before the colon into the map from pixels to
 * gradient space, and MixRamp turns the rest into a table of inks. Fill only looks inks up, moving
 * one step through that space for each pixel.
 */
#include "engine/paint/Brush.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <string>

#include "engine/base/Failure.h"
#include "engine/paint/Words.h"

namespace Painting {
namespace {

constexpr int RampSize = 256;
constexpr int MaxNamesInChain = 16;

struct Stop {
  float at;
  Ink ink;
};

// The caller has checked for the leading #. Exactly six hex digits must follow: "#804020" gives a
// red of 128 / 255.
Ink FromHex(std::string_view hex) {
  uint32_t bits = 0;
  const char* end = std::from_chars(hex.data() + 1, hex.data() + hex.size(), bits, 16).ptr;
  if (hex.size() != 7 || end != hex.data() + hex.size()) Fail("no colour " + std::string(hex));
  return Ink{static_cast<float>(bits >> 16), static_cast<float>(bits >> 8 & 255), static_cast<float>(bits & 255), 255} /
         255;
}

Ink Changed(Ink ink, char sign, float share) {
  // Shades lean to night blue, not to black, which would look muddy.
  constexpr Ink Night{0.03f, 0.04f, 0.13f, 1};
  if (sign == '/') return ink * share;
  // White and night are taken at the ink's own alpha, so + and - change the shade and leave the
  // opacity alone; / scales all four numbers and so fades.
  if (sign == '+') return ink + (ink.aaaa - ink) * share;
  if (sign == '-') return ink + (Night * ink.a - ink) * share;
  Fail(std::string("a colour is changed by +, - or /, not by ") + sign);
}

Ink ParseInk(std::string_view text, const Scope& scope, int depth = 0) {
  const std::string_view base = text.substr(0, text.find_first_of("+-/"));
  // A name may stand for another name. Past MaxNamesInChain the lookup stops, so names that lead
  // back to themselves fail instead of recursing forever.
  const std::string* named = depth < MaxNamesInChain ? scope.Find(base) : nullptr;
  if (!named && !base.starts_with('#')) Fail("no colour " + std::string(base));
  Ink ink = named ? ParseInk(*named, scope, depth + 1) : FromHex(base);
  for (text.remove_prefix(base.size()); !text.empty();) {
    const char sign = text.front();
    text.remove_prefix(1);
    ink = Changed(ink, sign, TakeNumber(text) / 100);
  }
  return ink;
}

std::vector<Stop> ParseStops(std::string_view text, const Scope& scope) {
  const std::vector<std::string_view> pieces = Pieces(text, ',');
  if (pieces.size() < 2) Fail("a gradient needs two colours");
  std::vector<Stop> stops;
  for (std::string_view piece : pieces) {
    std::vector<std::string_view> words = Pieces(piece, ' ');
    // Three colours without positions land at 0, 0.5 and 1. The check above keeps the divisor from
    // being zero and gives MixRamp a pair to mix.
    const float evenly = static_cast<float>(stops.size()) / (pieces.size() - 1);
    stops.push_back({words.size() > 1 ? TakeNumber(words[1]) / 100 : evenly, ParseInk(words[0], scope)});
  }
  return stops;
}

// The second axis is the first turned by a right angle and just as long, so Aim can invert the
// result whenever the ends differ.
Placement Along(Point from, Point to) { return {from, to - from, {from.y - to.y, to.x - from.x}}; }

Placement Span(std::string_view kind, const std::vector<float>& n, const Box& shape) {
  const Point half = shape.Size() * 0.5f;
  if (kind == "down") return Along(shape.low, {shape.low.x, shape.high.y});
  if (kind == "right") return Along(shape.low, {shape.high.x, shape.low.y});
  if (kind == "slant") return Along(shape.low, shape.high);
  if (kind == "linear" && n.size() == 4) return Along({n[0], n[1]}, {n[2], n[3]});
  if (kind == "radial" && n.empty()) return {shape.Middle(), {half.x, 0}, {0, half.y}};
  // Three numbers are a centre and one radius for both axes; a fourth is a vertical radius of its
  // own.
  if (kind == "radial" && n.size() >= 3) return {{n[0], n[1]}, {n[2], 0}, {0, n.back()}};
  Fail("no gradient " + std::string(kind) + " with " + std::to_string(n.size()) + " numbers");
}

}  // namespace

Brush::Brush(std::string_view description, const Scope& scope, const Box& shape, const Placement& placement) {
  const size_t colon = description.find(':');
  if (colon == description.npos) {
    ramp.push_back(ParseInk(description, scope));
    return;
  }
  Aim(description.substr(0, colon), shape, placement);
  MixRamp(description.substr(colon + 1), scope);
}

void Brush::Aim(std::string_view direction, const Box& shape, const Placement& placement) {
  const std::string_view kind = direction.substr(0, direction.find(' '));
  const Placement span = Span(kind, Numbers(direction.substr(kind.size())), shape);
  // Without an origin, the placement turns and scales directions but doesn't shift them.
  const Placement turn{{}, placement.right, placement.down};
  toRamp = Placement{placement(span.origin), turn(span.right), turn(span.down)}.Inverse();
  isRadial = kind == "radial";
}

void Brush::MixRamp(std::string_view text, const Scope& scope) {
  const std::vector<Stop> stops = ParseStops(text, scope);
  ramp.resize(RampSize);
  size_t next = 1;
  for (int i = 0; i < RampSize; i++) {
    const float at = static_cast<float>(i) / (RampSize - 1);
    while (next + 1 < stops.size() && stops[next].at < at) next++;
    const Stop& from = stops[next - 1];
    const Stop& to = stops[next];
    // Clamping repeats the end inks outside the stops, and the least divisor allows two stops at
    // one position. With stops at 0, 0.3 and 1, entry 128 lies at 0.502, which is 0.29 of the way
    // from the second to the third.
    const float share = std::clamp((at - from.at) / std::max(to.at - from.at, 1e-6f), 0.f, 1.f);
    ramp[i] = from.ink + (to.ink - from.ink) * share;
  }
}

void Brush::Fill(std::span<Ink> run, int x, int y) const {
  if (ramp.size() == 1) return std::fill(run.begin(), run.end(), ramp.front());
  const Point start = toRamp({x + 0.5f, y + 0.5f});
  const Point step = toRamp.right;
  const Ink* inks = ramp.data();
  float along = start.x;
  float across = start.y;
  for (Ink& ink : run) {
    const float at = isRadial ? std::sqrt(along * along + across * across) : along;
    // Past either end the outermost ink goes on. In between, at is below 1, so the index stays
    // below RampSize: 0.5 gives entry 128.
    ink = inks[at >= 1 ? RampSize - 1 : at > 0 ? static_cast<int>(at * RampSize) : 0];
    along += step.x;
    across += step.y;
  }
}

}  // namespace Painting
