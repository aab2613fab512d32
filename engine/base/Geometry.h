// Points, turns, rectangles and colours.
//
// x is right, y is up, z is forward, away from the viewer. Angles are degrees; seen from above, a positive turn about y
// is clockwise. The world counts in metres, screens in units of the 1600 by 900 design size.
#pragma once

#include <array>
#include <string>
#include <string_view>

#include "engine/base/Fields.h"

struct Vec2 {
  float x = 0, y = 0;
  FIELDS(x, y)

  constexpr Vec2 operator+(Vec2 b) const { return {x + b.x, y + b.y}; }
  constexpr Vec2 operator-(Vec2 b) const { return {x - b.x, y - b.y}; }
  constexpr Vec2 operator*(Vec2 b) const { return {x * b.x, y * b.y}; }
  constexpr Vec2 operator*(float f) const { return {x * f, y * f}; }
  constexpr Vec2 operator/(float f) const { return {x / f, y / f}; }
  constexpr Vec2 operator-() const { return {-x, -y}; }
  constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
  constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
  constexpr Vec2& operator*=(float f) { return *this = *this * f; }
  bool operator==(const Vec2&) const = default;

  float Length() const;
  Vec2 Normalized() const;  // Zero stays zero.
};

struct Vec3 {
  float x = 0, y = 0, z = 0;
  FIELDS(x, y, z)

  static const Vec3 One, Right, Up, Forward;

  constexpr Vec3 operator+(Vec3 b) const { return {x + b.x, y + b.y, z + b.z}; }
  constexpr Vec3 operator-(Vec3 b) const { return {x - b.x, y - b.y, z - b.z}; }
  constexpr Vec3 operator*(Vec3 b) const { return {x * b.x, y * b.y, z * b.z}; }
  constexpr Vec3 operator*(float f) const { return {x * f, y * f, z * f}; }
  constexpr Vec3 operator/(float f) const { return {x / f, y / f, z / f}; }
  constexpr Vec3 operator-() const { return {-x, -y, -z}; }
  constexpr Vec3& operator+=(Vec3 b) { return *this = *this + b; }
  constexpr Vec3& operator-=(Vec3 b) { return *this = *this - b; }
  constexpr Vec3& operator*=(float f) { return *this = *this * f; }
  bool operator==(const Vec3&) const = default;

  constexpr Vec2 XY() const { return {x, y}; }
  float Length() const;
  Vec3 Normalized() const;  // Zero stays zero.
};

inline constexpr Vec3 Vec3::One{1, 1, 1};
inline constexpr Vec3 Vec3::Right{1, 0, 0};
inline constexpr Vec3 Vec3::Up{0, 1, 0};
inline constexpr Vec3 Vec3::Forward{0, 0, 1};

constexpr Vec3 ToVec3(Vec2 v, float z = 0) { return {v.x, v.y, z}; }
constexpr float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
constexpr float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
constexpr Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }
inline float Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }

// A turn.
struct Quat {
  float x = 0, y = 0, z = 0, w = 1;
  FIELDS(x, y, z, w)

  // About z first, then x, then y.
  static Quat Euler(Vec3 degrees);
  static Quat About(Vec3 axis, float degrees);
  // The turn that points z along `forward`, with y as near to `up` as it can be.
  static Quat Looking(Vec3 forward, Vec3 up = Vec3::Up);
  // The shortest turn that takes one direction into another.
  static Quat Between(Vec3 from, Vec3 to);

  Quat operator*(Quat first) const;
  Vec3 operator*(Vec3 v) const;
  bool operator==(const Quat&) const = default;

  constexpr Quat Inverse() const { return {-x, -y, -z, w}; }
  Quat Normalized() const;
  Vec3 ToEuler() const;  // Each 0..360.
};

// Along the shorter way, at an even pace.
Quat Slerp(Quat from, Quat to, float t);

// A placement or projection, column by column.
struct Mat4 {
  std::array<float, 16> m{1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1, 0, 0, 0, 0, 1};

  static Mat4 Placing(Vec3 position, Quat rotation, Vec3 scale = Vec3::One);

  Mat4 operator*(const Mat4& first) const;
  bool operator==(const Mat4&) const = default;

  constexpr Vec3 Column(int i) const { return {m[4 * i], m[4 * i + 1], m[4 * i + 2]}; }
  constexpr Vec3 Direction(Vec3 v) const { return Column(0) * v.x + Column(1) * v.y + Column(2) * v.z; }
  constexpr Vec3 Point(Vec3 p) const { return Direction(p) + Column(3); }
  // Of a placement, not of a projection. One that flattens space gives all zeros.
  Mat4 Inverse() const;
};

struct Ray {
  Vec3 origin, direction;
  constexpr Vec3 At(float distance) const { return origin + direction * distance; }
};

struct Rect {
  Vec2 min, max;

  static constexpr Rect Around(Vec2 centre, Vec2 size) { return {centre - size / 2, centre + size / 2}; }
  constexpr Vec2 Size() const { return max - min; }
  constexpr Vec2 Centre() const { return (min + max) / 2; }
  constexpr bool IsEmpty() const { return max.x <= min.x || max.y <= min.y; }
  constexpr bool Contains(Vec2 p) const { return p.x >= min.x && p.x <= max.x && p.y >= min.y && p.y <= max.y; }
  Rect Overlap(const Rect& other) const;
  Rect Including(Vec2 point) const;
  bool operator==(const Rect&) const = default;
};

// Each part 0..1; white unless told otherwise.
struct Color {
  float r = 1, g = 1, b = 1, a = 1;
  FIELDS(r, g, b, a)

  static const Color White, Black, Clear;
  static constexpr Color Hex(unsigned rrggbb, float a = 1) {
    return {(rrggbb >> 16 & 255) / 255.0f, (rrggbb >> 8 & 255) / 255.0f, (rrggbb & 255) / 255.0f, a};
  }

  constexpr Color operator+(Color c) const { return {r + c.r, g + c.g, b + c.b, a + c.a}; }
  constexpr Color operator-(Color c) const { return {r - c.r, g - c.g, b - c.b, a - c.a}; }
  constexpr Color operator*(Color c) const { return {r * c.r, g * c.g, b * c.b, a * c.a}; }
  constexpr Color operator*(float f) const { return {r * f, g * f, b * f, a * f}; }
  constexpr Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
  bool operator==(const Color&) const = default;
};

inline constexpr Color Color::White{1, 1, 1, 1};
inline constexpr Color Color::Black{0, 0, 0, 1};
inline constexpr Color Color::Clear{0, 0, 0, 0};
