/*
 * Computes functions in double and narrows the result once, and turns floating numbers into
 * integers by a chosen rounding followed by a saturating cast.
 */
#include "engine/base/Numbers.h"

#include <cmath>
#include <limits>

namespace {

template <class Integer>
Integer Saturate(double value) {
  using Limits = std::numeric_limits<Integer>;
  // Casting not-a-number or a number out of range is undefined in C++, so both are settled before
  // the cast.
  if (std::isnan(value)) return 0;
  // The largest int64_t becomes 2^63 as a double, one too many to cast back; hence >= and not >.
  if (value >= static_cast<double>(Limits::max())) return Limits::max();
  if (value <= static_cast<double>(Limits::min())) return Limits::min();
  return static_cast<Integer>(value);
}

}  // namespace

float Sin(float radians) { return static_cast<float>(std::sin(double{radians})); }
float Cos(float radians) { return static_cast<float>(std::cos(double{radians})); }
float Tan(float radians) { return static_cast<float>(std::tan(double{radians})); }
float Asin(float sine) { return static_cast<float>(std::asin(double{sine})); }
float Acos(float cosine) { return static_cast<float>(std::acos(double{cosine})); }
float Atan(float tangent) { return static_cast<float>(std::atan(double{tangent})); }
float Atan2(float y, float x) { return static_cast<float>(std::atan2(double{y}, double{x})); }
float Pow(float base, float exponent) { return static_cast<float>(std::pow(double{base}, double{exponent})); }
float Exp(float exponent) { return static_cast<float>(std::exp(double{exponent})); }
float Ln(float value) { return static_cast<float>(std::log(double{value})); }

int32_t Trunc(double value) { return Saturate<int32_t>(value); }
int64_t Trunc64(double value) { return Saturate<int64_t>(value); }
int32_t FloorToInt(double value) { return Trunc(std::floor(value)); }
int32_t CeilToInt(double value) { return Trunc(std::ceil(value)); }
// Follows the current rounding mode, by default ties to even: 2.5 gives 2, where RoundHalfAway
// gives 3.
int32_t RoundHalfEven(double value) { return Trunc(std::nearbyint(value)); }
int32_t RoundHalfAway(double value) { return Trunc(std::round(value)); }

// For -90 and 360 the floor is -1, which gives 270. The clamp catches rounding errors at the ends,
// so length itself can come out.
float Repeat(float value, float length) { return Clamp(value - std::floor(value / length) * length, 0.0f, length); }

float DeltaAngle(float from, float to) {
  // From 350 to 10 it is -340, wrapped to 20; from 10 to 350 it is 340, returned as -20. Half a
  // turn stays 180.
  float turn = Repeat(to - from, 360);
  return turn > 180 ? turn - 360 : turn;
}
