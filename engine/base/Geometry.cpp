/*
 * Computes with vectors, rotations, placement matrices and rectangles. Angles are degrees where
 * callers give or get them and radians inside. Products apply their right-hand factor first, and
 * matrices store their columns one after another. Vectors too short to have a direction normalize
 * to zero, which the rotation builders test for before they rely on a direction.
 */
#include "engine/base/Geometry.h"

#include <algorithm>
#include <cmath>

#include "engine/base/Numbers.h"

namespace {

constexpr float Tiny = 1e-6f;

float Dot4(Quat a, Quat b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; }

Quat Weighted(Quat a, float ofA, Quat b, float ofB) {
  return {a.x * ofA + b.x * ofB, a.y * ofA + b.y * ofB, a.z * ofA + b.z * ofB, a.w * ofA + b.w * ofB};
}

// Expects a unit vector. The cross product with a nearly parallel axis would vanish, so a steep
// vector is crossed with Right instead of Up.
Vec3 AnyPerpendicular(Vec3 v) { return Cross(v, std::fabs(v.y) < 0.9f ? Vec3::Up : Vec3::Right).Normalized(); }

Mat4 FromColumns(Vec3 x, Vec3 y, Vec3 z, Vec3 origin) {
  return {{x.x, x.y, x.z, 0, y.x, y.y, y.z, 0, z.x, z.y, z.z, 0, origin.x, origin.y, origin.z, 1}};
}

}  // namespace

float Vec2::Length() const { return std::sqrt(x * x + y * y); }
float Vec3::Length() const { return std::sqrt(x * x + y * y + z * z); }

Vec2 Vec2::Normalized() const {
  float length = Length();
  return length > Tiny ? *this / length : Vec2();
}

Vec3 Vec3::Normalized() const {
  float length = Length();
  return length > Tiny ? *this / length : Vec3();
}

Quat Quat::Euler(Vec3 degrees) {
  // Rolls about Forward first, then pitches about Right, then yaws about Up; ToEuler takes the
  // angles apart in the same order.
  return About(Vec3::Up, degrees.y) * About(Vec3::Right, degrees.x) * About(Vec3::Forward, degrees.z);
}

Quat Quat::About(Vec3 axis, float degrees) {
  if (degrees == 0) return {};
  float half = degrees * DegreesToRadians / 2;
  Vec3 v = axis.Normalized() * Sin(half);
  return {v.x, v.y, v.z, Cos(half)};
}

Quat Quat::Looking(Vec3 forward, Vec3 up) {
  Vec3 ahead = forward.Normalized();
  if (ahead == Vec3()) return {};
  Quat aim = Between(Vec3::Forward, ahead);
  Vec3 right = Cross(up, ahead).Normalized();
  // With up along the line of sight no roll is defined, so the plain aim stands.
  if (right == Vec3()) return aim;
  Vec3 aimedRight = aim * Vec3::Right;
  // The cross product gives the sine and the dot product the cosine of the roll still missing,
  // with its sign as seen along ahead.
  float roll = Atan2(Dot(Cross(aimedRight, right), ahead), Dot(aimedRight, right));
  return About(ahead, roll * RadiansToDegrees) * aim;
}

Quat Quat::Between(Vec3 from, Vec3 to) {
  Vec3 a = from.Normalized();
  Vec3 halfway = (a + to.Normalized()).Normalized();
  // The sum vanishes for opposite directions, where any perpendicular axis serves for the half
  // turn, or when both vectors are zero.
  if (halfway == Vec3()) return a == Vec3() ? Quat() : About(AnyPerpendicular(a), 180);
  Vec3 axis = Cross(a, halfway);
  // Against the halfway vector, cross and dot product are the sine and cosine of half the angle,
  // just what a quaternion holds.
  return Quat{axis.x, axis.y, axis.z, Dot(a, halfway)}.Normalized();
}

Quat Quat::operator*(Quat q) const {
  return {w * q.x + x * q.w + y * q.z - z * q.y, w * q.y + y * q.w + z * q.x - x * q.z,
          w * q.z + z * q.w + x * q.y - y * q.x, w * q.w - x * q.x - y * q.y - z * q.z};
}

// Equals the product of quaternion, vector and inverse with less work, but only at unit length.
Vec3 Quat::operator*(Vec3 v) const {
  Vec3 axis{x, y, z};
  Vec3 twice = Cross(axis, v) * 2;
  return v + twice * w + Cross(axis, twice);
}

Quat Quat::Normalized() const {
  float length = std::sqrt(Dot4(*this, *this));
  return length > Tiny ? Quat{x / length, y / length, z / length, w / length} : Quat();
}

Vec3 Quat::ToEuler() const {
  Vec3 right = *this * Vec3::Right, up = *this * Vec3::Up, ahead = *this * Vec3::Forward;
  // Rounding can push the sine slightly past 1, where Asin has no result; hence the clamp.
  Vec3 radians{Asin(Clamp(-ahead.y, -1.0f, 1.0f)), Atan2(ahead.x, ahead.z), Atan2(right.y, up.y)};
  // Looking straight up or down, yaw and roll are the same turn: call it yaw.
  if (std::fabs(ahead.y) > 1 - Tiny) radians = {radians.x, Atan2(-right.z, right.x), 0};
  // Tiny angles become 0, so that one a hair below zero does not turn into almost 360.
  auto degrees = [](float angle) { return std::fabs(angle) < Tiny ? 0 : Repeat(angle * RadiansToDegrees, 360); };
  return {degrees(radians.x), degrees(radians.y), degrees(radians.z)};
}

Quat Slerp(Quat from, Quat to, float t) {
  float cosine = Dot4(from, to);
  // A quaternion and its negative are the same rotation; flipping one when the cosine is negative
  // takes the shorter way.
  float side = cosine < 0 ? -1 : 1;
  // Close together, both sines near zero would lose precision, and a straight blend is as good.
  if (cosine * side > 0.999f) return Weighted(from, 1 - t, to, side * t).Normalized();
  float angle = Acos(cosine * side);
  // The usual division by the sine of the angle is left to Normalized.
  return Weighted(from, Sin((1 - t) * angle), to, side * Sin(t * angle)).Normalized();
}

Mat4 Mat4::Placing(Vec3 position, Quat rotation, Vec3 scale) {
  // A unit quaternion with w of 1 turns nothing, so the scales can be placed directly.
  if (rotation.w == 1) return FromColumns({scale.x, 0, 0}, {0, scale.y, 0}, {0, 0, scale.z}, position);
  return FromColumns(rotation * Vec3{scale.x, 0, 0}, rotation * Vec3{0, scale.y, 0}, rotation * Vec3{0, 0, scale.z},
                     position);
}

Mat4 Mat4::operator*(const Mat4& first) const {
  Mat4 product;
  for (int column = 0; column < 16; column += 4) {
    const float* by = &first.m[column];
    for (int row = 0; row < 4; ++row) {
      product.m[column + row] = m[row] * by[0] + m[4 + row] * by[1] + m[8 + row] * by[2] + m[12 + row] * by[3];
    }
  }
  return product;
}

Mat4 Mat4::Inverse() const {
  Vec3 x = Column(0), y = Column(1), z = Column(2), origin = Column(3);
  float volume = Dot(x, Cross(y, z));
  // A flattened matrix has no inverse; the result sends every point to the origin.
  if (volume == 0) return FromColumns({}, {}, {}, {});
  Vec3 a = Cross(y, z) / volume, b = Cross(z, x) / volume, c = Cross(x, y) / volume;
  // The vectors a, b and c are the rows of the inverse, so they are transposed here. The last row
  // is taken to be 0, 0, 0, 1. Scaling by 2 with the origin at 6 inverts to 0.5 and -3.
  return FromColumns({a.x, b.x, c.x}, {a.y, b.y, c.y}, {a.z, b.z, c.z},
                     -Vec3{Dot(a, origin), Dot(b, origin), Dot(c, origin)});
}

// Rectangles that do not meet give a min beyond the max: 0 to 2 and 5 to 8 give 5 to 2.
Rect Rect::Overlap(const Rect& other) const {
  return {{std::max(min.x, other.min.x), std::max(min.y, other.min.y)},
          {std::min(max.x, other.max.x), std::min(max.y, other.max.y)}};
}

Rect Rect::Including(Vec2 point) const {
  return {{std::min(min.x, point.x), std::min(min.y, point.y)}, {std::max(max.x, point.x), std::max(max.y, point.y)}};
}
