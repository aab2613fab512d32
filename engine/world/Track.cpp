/*
 * Holds keyed values over time and works out what lies between them. Read and AddKey take up to
 * four numbers from a key's text; Finish sorts the keys and gives them slopes for smooth
 * stretches; At and KeyAt then search by time, which needs that order. Outside the keys the first
 * or last one holds.
 */
#include "engine/world/Track.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/base/Strings.h"
#include "engine/base/Xml.h"

namespace {

// Frames add up to a hair less than the time that they stand for.
constexpr float Slack = 1e-4f;

// Text that is no flag, colour or list of up to four numbers gives nothing; such a key has only
// its text.
std::vector<float> NumbersOf(std::string_view text) {
  if (bool flag; FromText(text, flag)) return {flag ? 1.0f : 0.0f};
  if (Color color; text.starts_with('#') && FromText(text, color)) return {color.r, color.g, color.b, color.a};
  std::vector<float> numbers;
  return FromText(text, numbers) && numbers.size() <= 4 ? numbers : std::vector<float>();
}

// One fall and three ever smaller hops.
float Bounce(float t) {
  struct Hop {
    float start, end, height;
  };
  // The first hop starts before 0, so t = 0 is its middle and lowest point: along is 0.5 and the
  // result 1 - 4 * 0.5 * 0.5 = 0.
  constexpr Hop Hops[] = {{-0.4f, 0.4f, 1}, {0.4f, 0.74f, 0.2f}, {0.74f, 0.92f, 0.05f}, {0.92f, 1, 0.01f}};
  for (const Hop& hop : Hops) {
    float along = InverseLerp(hop.start, hop.end, t);
    if (t <= hop.end) return 1 - hop.height * 4 * along * (1 - along);
  }
  return 1;
}

float Gradient(const Track::Key& from, const Track::Key& to, int part) {
  return to.time > from.time ? (to.value[part] - from.value[part]) / (to.time - from.time) : 0;
}

// Level at a turning point, and never so steep that the curve would overshoot.
float SlopeBetween(float before, float after) { return before * after > 0 ? 2 * before * after / (before + after) : 0; }

}  // namespace

float Track::Eased(Ease ease, float t) {
  float left = 1 - t;
  switch (ease) {
    case Ease::In: return t * t;
    case Ease::Out: return 1 - left * left * left;
    case Ease::Back: return 1 + left * left * (2.7f * t - 1);
    case Ease::Bounce: return Bounce(t);
    case Ease::Elastic: return 1 - left * left * left * Cos(t * 5 * Pi);
    case Ease::Step: return t < 1 - Slack ? 0 : 1;
    default: return t;
  }
}

// "0.5 Out: 3" with a delay of 1 sets the value 3 at 1.5; without a colon the time is just the
// delay. On false the keys before the bad one remain.
bool Track::Read(std::string_view written, Ease ease, float delay) {
  for (const std::string& key : Split(Trim(written), ';', EmptyPieces::Drop)) {
    size_t colon = key.find(':');
    std::vector<std::string> when = Split(colon == key.npos ? "0" : Trim(key.substr(0, colon)), ' ', EmptyPieces::Drop);
    float time = 0;
    Ease own = ease;
    if (when.empty() || when.size() > 2 || !FromText(when[0], time)) return false;
    if (when.size() == 2 && !FromText(when[1], own)) return false;
    AddKey(time + delay, own, Trim(colon == key.npos ? key : key.substr(colon + 1)));
  }
  return !keys.empty();
}

void Track::AddKey(float time, Ease ease, std::string_view text) {
  Key& key = keys.emplace_back(Key{time, ease, std::string(text)});
  std::vector<float> numbers = NumbersOf(text);
  std::ranges::copy(numbers, key.value.begin());
  // One number counts for all parts: 2 read as a Vec3 is 2, 2, 2.
  if (numbers.size() == 1) key.value.fill(numbers[0]);
  width = std::max(width, static_cast<int>(numbers.size()));
}

void Track::Finish(float loopLength) {
  std::ranges::stable_sort(keys, {}, &Key::time);
  size_t last = keys.size() - 1;
  if (last == 0) return;
  bool closed = loopLength > 0 && keys[0].time == 0 && keys[last].time == loopLength;
  for (size_t i = 0; i <= last; ++i) {
    if (!closed && (i == 0 || i == last)) continue;
    // In a closed loop the first and last keys take the same slope, from the last stretch and the
    // first, so the curve runs on across the seam.
    size_t arriving = i == 0 ? last : i, leaving = i == last ? 0 : i;
    for (int part = 0; part < 4; ++part) {
      keys[i].slope[part] = SlopeBetween(Gradient(keys[arriving - 1], keys[arriving], part),
                                         Gradient(keys[leaving], keys[leaving + 1], part));
    }
  }
}

void Track::Retime(float start, float pace) {
  for (Key& key : keys) {
    key.time = (key.time - start) / pace;
    // At twice the pace a change takes half the time, so it is twice as steep.
    for (float& slope : key.slope) slope *= pace;
  }
}

Track::Value Track::At(float time) const {
  // Strictly later than the time, so the span below is never zero, even where keys share a time;
  // the last of those counts.
  auto next = std::ranges::upper_bound(keys, time, {}, &Key::time);
  if (next == keys.begin()) return next->value;
  const Key& from = next[-1];
  if (next == keys.end()) return from.value;

  float span = next->time - from.time, t = (time - from.time) / span, left = 1 - t;
  bool smooth = next->ease == Ease::Smooth;
  float share = smooth ? SmoothStep(t) : Eased(next->ease, t);
  Value value;
  for (int part = 0; part < 4; ++part) {
    value[part] = Mix(from.value[part], next->value[part], share);
    // Between level keys this adds nothing. From 0 to 1 in one second with slopes of 1, at t =
    // 0.25, it adds 0.09375 to 0.15625, which makes 0.25: a straight line.
    if (smooth) value[part] += span * t * left * (from.slope[part] * left - next->slope[part] * t);
  }
  return value;
}

Vec3 Track::Vec3At(float time) const {
  Value value = At(time);
  return {value[0], value[1], value[2]};
}

const Track::Key& Track::KeyAt(float time) const {
  // At 0.99995 a key at 1 already counts.
  auto next = std::ranges::upper_bound(keys, time + Slack, {}, &Key::time);
  return next == keys.begin() ? *next : next[-1];
}
