/*
 * Turns progress into a share of the way and mixes start and end by that share. The private shapes
 * give the share for easing in, and Out and InOut derive the other two forms from the same shape,
 * so a change to one shape alters its whole family. Shares may leave 0 to 1 on purpose, as in Back
 * and Elastic, which is why the curves use Mix and not the clamping Lerp. No state is kept between
 * calls.
 */
#include "core/widgets/effects/EasyCurves.h"

#include <cmath>

#include "engine/base/Numbers.h"

namespace EasyCurves {
namespace {

constexpr float Overshoot = 1.70158f;  // Goes a tenth too far.
// The part of the range that one full swing takes, in Elastic and in punch.
constexpr float Period = 0.3f;

// Each family is one shape that eases in, from 0 to 1. Easing out is its mirror image.
using Shape = float (*)(float t);

float Quad(float t) { return t * t; }
float Cubic(float t) { return t * t * t; }
float Quart(float t) { return t * t * t * t; }
float Quint(float t) { return t * t * t * t * t; }
float Sine(float t) { return 1 - Cos(t * Pi / 2); }
// Doubles with every tenth of the range: 1/1024 at 0, 1/32 at 0.5 and 1 at 1.
float Expo(float t) { return Pow(2, 10 * (t - 1)); }
// A quarter circle: 0.6 gives 1 - 0.8 = 0.2. Beyond 1 the root is of a negative number and the
// result is NaN.
float Circ(float t) { return 1 - std::sqrt(1 - t * t); }

// Negative until t reaches overshoot / (overshoot + 1), about 0.63 for Overshoot, so the motion
// first backs away from the start. It is lowest, at about -0.1, near t = 0.42.
float BackBy(float overshoot, float t) { return t * t * ((overshoot + 1) * t - overshoot); }
float Back(float t) { return BackBy(Overshoot, t); }
// InOut halves the shape, so this one has to dip by about 0.2 for 0.1 to remain.
float HalfBack(float t) { return BackBy(Overshoot * 1.525f, t); }  // A tenth of the whole way, not of the half.

// The quarter period in the shift puts the sine at -1 when t is 1, so the share ends on exactly
// the full way in theory. At 0 a rest of about -0.0005 remains, which WithExactEnds hides.
float Elastic(float t) { return -Expo(t) * Sin((t - 1 - Period / 4) * 2 * Pi / Period); }

// A fall and three hops.
float Landing(float t) {
  // Since 7.5625 is 2.75 squared, neighbouring arcs meet at 1: the first gets there at t = 1 /
  // 2.75, and the second starts there with 0.25 + 0.75. `top` is the share at the turn of a hop,
  // so the hops fall back by 1/4, 1/16 and 1/64.
  auto arc = [t](float middle, float top) { return 7.5625f * Quad(t - middle / 2.75f) + top; };
  if (t < 1 / 2.75f) return arc(0, 0);
  if (t < 2 / 2.75f) return arc(1.5f, 0.75f);
  if (t < 2.5 / 2.75) return arc(2.25f, 0.9375f);
  return arc(2.625f, 0.984375f);
}
float Bounce(float t) { return 1 - Landing(1 - t); }

// Runs the shape backwards and upside down: for Quad, 0.25 gives 1 - 0.75 * 0.75 = 0.4375.
float Out(Shape in, float t) { return 1 - in(1 - t); }
// Each half holds the shape at half size, the second one mirrored. For Quad, 0.25 gives 0.125 and
// 0.75 gives 0.875; both halves meet at 0.5 because a shape is 1 at 1.
float InOut(Shape in, float t) { return t < 0.5f ? in(2 * t) / 2 : 1 - in(2 - 2 * t) / 2; }

float WithExactEnds(float start, float end, float t, float share) {
  // The comparisons are exact, so callers get the precise ends only if they pass 0 and 1
  // themselves.
  return t == 0 ? start : t == 1 ? end : Mix(start, end, share);
}

}  // namespace

float linear(float start, float end, float value) { return Lerp(start, end, value); }

float clerp(float start, float end, float value) {
  float way = end - start;
  // From 350 to 10 the way is -340, which becomes 20, so halfway is 360: the result may leave the
  // range of 0 to 360. One turn at most is corrected, so the two angles should lie less than 540
  // degrees apart.
  if (std::fabs(way) > 180) way += way < 0 ? 360 : -360;
  return start + way * value;
}

float spring(float start, float end, float value) {
  // Without the clamp, a value above 1 would raise a negative number to the power 2.2, which gives
  // NaN.
  float t = Clamp01(value);
  float swing = Sin(t * Pi * (0.2f + 2.5f * Cubic(t))) * Pow(1 - t, 2.2f);
  // Runs past the end and comes back: at 0.5 the share is already about 1.05. The swing is 0 at
  // both ends, so these are exact.
  return Mix(start, end, (swing + t) * (1 + 1.2f * (1 - t)));
}

float punch(float amplitude, float value) {
  // At 1 the formula would still leave nearly a thousandth of the amplitude.
  if (value == 0 || value == 1) return 0;
  return amplitude * Pow(2, -10 * value) * Sin(value * 2 * Pi / Period);
}

float easeInQuad(float start, float end, float value) { return Mix(start, end, Quad(value)); }
float easeOutQuad(float start, float end, float value) { return Mix(start, end, Out(Quad, value)); }
float easeInOutQuad(float start, float end, float value) { return Mix(start, end, InOut(Quad, value)); }

float easeInCubic(float start, float end, float value) { return Mix(start, end, Cubic(value)); }
float easeOutCubic(float start, float end, float value) { return Mix(start, end, Out(Cubic, value)); }
float easeInOutCubic(float start, float end, float value) { return Mix(start, end, InOut(Cubic, value)); }

float easeInQuart(float start, float end, float value) { return Mix(start, end, Quart(value)); }
float easeOutQuart(float start, float end, float value) { return Mix(start, end, Out(Quart, value)); }
float easeInOutQuart(float start, float end, float value) { return Mix(start, end, InOut(Quart, value)); }

float easeInQuint(float start, float end, float value) { return Mix(start, end, Quint(value)); }
float easeOutQuint(float start, float end, float value) { return Mix(start, end, Out(Quint, value)); }
float easeInOutQuint(float start, float end, float value) { return Mix(start, end, InOut(Quint, value)); }

float easeInSine(float start, float end, float value) { return Mix(start, end, Sine(value)); }
float easeOutSine(float start, float end, float value) { return Mix(start, end, Out(Sine, value)); }
float easeInOutSine(float start, float end, float value) { return Mix(start, end, InOut(Sine, value)); }

float easeInExpo(float start, float end, float value) { return Mix(start, end, Expo(value)); }
float easeOutExpo(float start, float end, float value) { return Mix(start, end, Out(Expo, value)); }
float easeInOutExpo(float start, float end, float value) { return Mix(start, end, InOut(Expo, value)); }

float easeInCirc(float start, float end, float value) { return Mix(start, end, Circ(value)); }
float easeOutCirc(float start, float end, float value) { return Mix(start, end, Out(Circ, value)); }
float easeInOutCirc(float start, float end, float value) { return Mix(start, end, InOut(Circ, value)); }

float easeInBounce(float start, float end, float value) { return Mix(start, end, Bounce(value)); }
// Landing is already the easing-out form; Out(Bounce) would only mirror it twice.
float easeOutBounce(float start, float end, float value) { return Mix(start, end, Landing(value)); }
float easeInOutBounce(float start, float end, float value) { return Mix(start, end, InOut(Bounce, value)); }

float easeInBack(float start, float end, float value) { return Mix(start, end, Back(value)); }
float easeOutBack(float start, float end, float value) { return Mix(start, end, Out(Back, value)); }
float easeInOutBack(float start, float end, float value) { return Mix(start, end, InOut(HalfBack, value)); }

float easeInElastic(float start, float end, float value) { return WithExactEnds(start, end, value, Elastic(value)); }
float easeOutElastic(float start, float end, float value) {
  return WithExactEnds(start, end, value, Out(Elastic, value));
}
float easeInOutElastic(float start, float end, float value) {
  return WithExactEnds(start, end, value, InOut(Elastic, value));
}

}  // namespace EasyCurves
