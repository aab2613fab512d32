// Not called by the game: FloatToDouble, MeterToFeet for whole feet.
// The game's own trigonometry and rounding. Angles are degrees, and are read in half-degree steps: two phones that
// replay a play must land on the same numbers.
#pragma once

#include <string>

namespace Common {

// The step for an angle of 0 to 180: a fraction from 0.3 to 0.7 counts as the half degree.
int GetSamIndex(float angle);
float Sin(int angle);
float Sin(float angle);
float Cos(int angle);
float Cos(float angle);
float Tan(int angle);
float Tan(float angle);

// The direction of (x, y), -180 to 180.
float Angle(float x, float y);
// The shortest turn, from -180 to just below 180.
float DiffAngle(float from, float to);
// Has the sign of b.
float Modulus(float a, float b);

// By the first decimal alone, halves up. A negative number is cut toward zero.
int RoundToInt(float number);
int RoundToInt(double number);
// Both round down to so many decimals.
float Floor(float number, int decimals);
inline constexpr float FeetPerMeter = 3.28084f;
float MeterToFeet(float meter, int decimals);
int MeterToFeet(float meter);
// To five decimals, so that 0.1f becomes 0.1.
double FloatToDouble(float number);
// With exactly so many decimals.
std::string GetFloatValueToString(float value, int decimals);

}  // namespace Common
