/*
 * Turns a share of the path's length into a point. SetDistanceCorrect samples the curves and
 * stores how much length lies before each sample; GetPointInBezierCurve looks up the curve and
 * then the sample. Equal steps of the share therefore cover equal distances, to within a sample,
 * which equal steps of t would not.
 */
#include "match/pitch/BezierCalculator.h"

#include <algorithm>

Vec3 BezierCalculator::CalculateCubicBezierPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3) {
  const float u = 1 - t;
  return p0 * (u * u * u) + p1 * (3 * u * u * t) + p2 * (3 * u * t * t) + p3 * (t * t * t);
}

Vec3 BezierCalculator::PointOn(size_t curve, int sample) const {
  const BezierSegment &from = bezierCurve[curve], &to = bezierCurve[curve + 1];
  return CalculateCubicBezierPoint(float(sample) / SamplesPerCurve, from.Position, from.endTangent, to.startTangent,
                                   to.Position);
}

// Gives its length.
float BezierCalculator::MeasureCurve(size_t curve) {
  auto& covered = measures[curve].covered;
  float length = 0;
  Vec3 last = bezierCurve[curve].Position;
  for (int sample = 0; sample <= SamplesPerCurve; ++sample) {
    const Vec3 point = PointOn(curve, sample);
    // The first sample is the knot itself and adds nothing, so the entries run from 0 to the full
    // length, and after the division from 0 to 1.
    covered[sample] = length += Distance(last, point);
    last = point;
  }
  for (float& share : covered) share /= length;
  return length;
}

void BezierCalculator::SetDistanceCorrect() {
  dummyRate = 1;
  measures.resize(bezierCurve.empty() ? 0 : bezierCurve.size() - 1);
  float wholeLength = 0;
  for (size_t curve = 0; curve < measures.size(); ++curve) wholeLength += measures[curve].share = MeasureCurve(curve);
  for (Measure& measure : measures) measure.share /= wholeLength;
  // Shares of 0.5, 0.3 and 0.2 leave 0.2 here.
  for (size_t curve = 0; curve + 1 < measures.size(); ++curve) dummyRate -= measures[curve].share;
}

Vec3 BezierCalculator::GetPointInBezierCurve(float share) const {
  if (share <= 0 || measures.empty()) return bezierCurve.at(0).Position;
  if (share >= 1) return bezierCurve.back().Position;

  size_t curve = 0;
  float before = 0;
  while (curve + 1 < measures.size() && before + measures[curve].share <= share) before += measures[curve++].share;
  const Measure& measure = measures[curve];
  // With curves of 0.6 and 0.4, a share of 0.8 looks for (0.8 - 0.6) / 0.4 = 0.5 of the second.
  // The search can run past the last entry, hence the limit.
  const auto next = std::ranges::upper_bound(measure.covered, (share - before) / measure.share);
  return PointOn(curve, std::min(int(next - measure.covered.begin()), SamplesPerCurve));
}
