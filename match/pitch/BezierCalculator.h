// The path of a pitch: a chain of cubic curves, which can be walked in steps of equal length.
#pragma once

#include <array>
#include <vector>

#include "engine/base/Geometry.h"

// A knot, with its handles toward the knot before and the one after.
struct BezierSegment {
  Vec3 Position, startTangent, endTangent;
};

class BezierCalculator {
 public:
  static Vec3 CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3);

  // Measures the curves. Call it after a change of the knots.
  void SetDistanceCorrect();
  // At that share of the whole length, held to 0..1.
  Vec3 GetPointInBezierCurve(float share) const;

  std::vector<BezierSegment> bezierCurve;
  float dummyRate = 1;  // The share of the last curve, which lies behind the plate.

 private:
  static constexpr int SamplesPerCurve = 1000;

  struct Measure {
    float share = 0;                                   // Of the whole path.
    std::array<float, SamplesPerCurve + 1> covered{};  // The share of this curve that lies before each sample.
  };

  Vec3 PointOn(size_t curve, int sample) const;
  float MeasureCurve(size_t curve);

  std::vector<Measure> measures;
};
