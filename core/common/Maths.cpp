/*
 * Answers sines, cosines and tangents from tables of half-degree steps, and rounds by whole
 * tenths. An angle is cut to less than a full turn, folded to 0 to 180 and made an index by
 * GetSamIndex. The tables are filled during static initialization, so another file's static
 * initializer that calls Sin, Cos or Tan may read zeros.
 */
#include "core/common/Maths.h"

#include <array>
#include <cmath>

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"

namespace Common {
namespace {

// From 0 to 180.5 degrees.
using HalfDegrees = std::array<float, 362>;

HalfDegrees TableOf(float (*function)(float radians)) {
  HalfDegrees table;
  for (size_t step = 0; step < table.size(); ++step) table[step] = function(float(step) / 2 * Pi / 180);
  return table;
}

const HalfDegrees Sines = TableOf(::Sin);
const HalfDegrees Cosines = TableOf(::Cos);
const HalfDegrees Tangents = TableOf(::Tan);

// The function at an angle of either sign, when half a turn more multiplies it by `afterHalfTurn`, and a negative angle
// by `mirrored`.
float Read(const HalfDegrees& table, float angle, float afterHalfTurn, float mirrored) {
  const float turned = std::fmod(angle, 360.0f);  // exact on every machine
  const float size = std::fabs(turned);
  // Sin(270) reads the entry for 90 and gives -1; Sin(-30) reads 30 and mirrors 0.5 to -0.5.
  const float value = size > 180 ? afterHalfTurn * table[GetSamIndex(size - 180)] : table[GetSamIndex(size)];
  return turned < 0 ? mirrored * value : value;
}

// 27 tenths give 3 and 24 give 2; -27 gives -2, because the remainder -7 is not above 4.
int RoundTenths(int64_t tenths) { return Trunc(double(tenths / 10 + (tenths % 10 > 4 ? 1 : 0))); }

}  // namespace

int GetSamIndex(float angle) {
  const int whole = Trunc(angle);
  const float fraction = angle - float(whole);
  // 44.5 gives step 89, while 44.8 rounds to 45 and gives 90.
  return fraction >= 0.3f && fraction <= 0.7f ? 2 * whole + 1 : 2 * RoundToInt(angle);
}

float Sin(float angle) { return Read(Sines, angle, -1, -1); }
float Cos(float angle) { return Read(Cosines, angle, -1, 1); }
float Tan(float angle) { return Read(Tangents, angle, 1, -1); }
// The whole angle is reduced before the conversion, as a float cannot hold every integer above
// 16777216.
float Sin(int angle) { return Sin(float(angle % 360)); }
float Cos(int angle) { return Cos(float(angle % 360)); }
float Tan(int angle) { return Tan(float(angle % 360)); }

float Angle(float x, float y) { return Atan2(y, x) * 180 / Pi; }
// From 350 to 10: -340 + 180 is -160, Modulus makes it 200, and the turn is 20.
float DiffAngle(float from, float to) { return Modulus(to - from + 180, 360) - 180; }
float Modulus(float a, float b) { return a - std::floor(a / b) * b; }

int RoundToInt(float number) { return RoundTenths(Trunc64(number * 10)); }
int RoundToInt(double number) { return RoundTenths(Trunc64(number * 10)); }

float Floor(float number, int decimals) {
  const float scale = Pow(10, float(decimals));
  return std::floor(number * scale) / scale;
}

float MeterToFeet(float meter, int decimals) { return Floor(meter * FeetPerMeter, decimals); }
int MeterToFeet(float meter) { return RoundToInt(meter * FeetPerMeter); }
double FloatToDouble(float number) { return RoundTenths(Trunc64(number * 1e6f)) / 1e5; }
std::string GetFloatValueToString(float value, int decimals) { return ToText(value, "F" + ToText(decimals)); }

}  // namespace Common
