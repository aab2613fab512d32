// Arithmetic that two phones agree on. Match code uses these, and of <cmath> only sqrt, floor and fabs.
#pragma once

#include <cstdint>

inline constexpr float Pi = 3.14159265358979323846f;
inline constexpr float DegreesToRadians = Pi / 180;
inline constexpr float RadiansToDegrees = 180 / Pi;

// In radians. They compute in double and round once: single-precision libraries differ in their last bit.
float Sin(float radians);
float Cos(float radians);
float Tan(float radians);
float Asin(float sine);
float Acos(float cosine);
float Atan(float tangent);
float Atan2(float y, float x);
float Pow(float base, float exponent);
float Exp(float exponent);
float Ln(float value);

// The rounding rules. All of them saturate, and give 0 for not-a-number.
int32_t Trunc(double value);  // toward zero
int64_t Trunc64(double value);
int32_t FloorToInt(double value);
int32_t CeilToInt(double value);
int32_t RoundHalfEven(double value);
int32_t RoundHalfAway(double value);  // from zero

// Not-a-number gives the lower bound.
template <class T>
constexpr T Clamp(T value, T lowest, T highest) {
  return value > highest ? highest : value > lowest ? value : lowest;
}
constexpr float Clamp01(float value) { return Clamp(value, 0.0f, 1.0f); }

// Between two numbers, vectors or colours. Lerp holds t to 0..1, Mix does not.
template <class T>
constexpr T Mix(T from, T to, float t) {
  return from + (to - from) * t;
}
template <class T>
constexpr T Lerp(T from, T to, float t) {
  return Mix(from, to, Clamp01(t));
}

// From 0 to 1 as t goes from 0 to 1, setting off and arriving gently.
constexpr float SmoothStep(float t) { return t * t * (3 - 2 * t); }
// Where the value stands between the two, 0..1.
constexpr float InverseLerp(float from, float to, float value) {
  return from == to ? 0 : Clamp01((value - from) / (to - from));
}

constexpr float MoveTowards(float from, float to, float step) { return from + Clamp(to - from, -step, step); }

// Wraps into 0..length.
float Repeat(float value, float length);

// The shortest turn from one angle to another, -180..180 degrees.
float DeltaAngle(float from, float to);
