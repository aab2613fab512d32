// Not called by the game.
// Ways from a start to an end while `value` goes from 0 to 1. Only `linear` and `spring` hold it to that range.
#pragma once

namespace EasyCurves {

float linear(float start, float end, float value);
float clerp(float start, float end, float value);  // Degrees, the shorter way round.
float spring(float start, float end, float value);
float punch(float amplitude, float value);  // Swings about 0 and dies away.

float easeInQuad(float start, float end, float value);
float easeOutQuad(float start, float end, float value);
float easeInOutQuad(float start, float end, float value);

float easeInCubic(float start, float end, float value);
float easeOutCubic(float start, float end, float value);
float easeInOutCubic(float start, float end, float value);

float easeInQuart(float start, float end, float value);
float easeOutQuart(float start, float end, float value);
float easeInOutQuart(float start, float end, float value);

float easeInQuint(float start, float end, float value);
float easeOutQuint(float start, float end, float value);
float easeInOutQuint(float start, float end, float value);

float easeInSine(float start, float end, float value);
float easeOutSine(float start, float end, float value);
float easeInOutSine(float start, float end, float value);

// These miss their slow end by a thousandth.
float easeInExpo(float start, float end, float value);
float easeOutExpo(float start, float end, float value);
float easeInOutExpo(float start, float end, float value);

float easeInCirc(float start, float end, float value);
float easeOutCirc(float start, float end, float value);
float easeInOutCirc(float start, float end, float value);

float easeInBounce(float start, float end, float value);
float easeOutBounce(float start, float end, float value);
float easeInOutBounce(float start, float end, float value);

float easeInBack(float start, float end, float value);
float easeOutBack(float start, float end, float value);
float easeInOutBack(float start, float end, float value);

float easeInElastic(float start, float end, float value);
float easeOutElastic(float start, float end, float value);
float easeInOutElastic(float start, float end, float value);

}  // namespace EasyCurves
