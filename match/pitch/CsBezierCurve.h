// The shape of one kind of pitch, as a right-hander throws it: a layout of content/BallTypeBezier/.
#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/Screen.h"
#include "match/pitch/BezierCalculator.h"

// What makes one throw of a shape differ from the next.
struct PitchDelivery {
  Vec3 release, arrival;
  bool leftHand = false;
  float angleUp = 0;  // Widens the break by that share.
};

struct PitchShape {
  static constexpr float StartBallZ = 18.4f, EndBallZ = -3.5f;

  static PitchShape Load(std::string_view name);

  // Its knots in the field.
  std::vector<BezierSegment> Thrown(const PitchDelivery& delivery) const;

  // Depths run from StartBallZ over the plate, at the last knot but one, to EndBallZ. Across and in height they are
  // offsets from the line that leads from the arrival back toward the hand.
  std::vector<BezierSegment> knots;
  Vec3 spin;  // Degrees a step.
};

class CsBezierCurve : public Screen {
 public:
  PitchShape Shape() const;

 private:
  void Fill(Layout& layout) override;

  std::vector<Vec3> points;  // A knot, then for each curve its two handles and the knot that ends it.
  Vec3 spin;
};
