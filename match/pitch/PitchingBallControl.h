// The pitched ball. It flies its pitch's path from the hand to the catcher, an equal length in each fixed step.
#pragma once

#include "match/control/InGameMember.h"
#include "tables/Table.h"

namespace QuintaroTable {
struct PitchingBall;
}

class PitchingBallControl : public InGameMember {
 public:
  void Init() override;
  // Hiding it ends its flight.
  void Show(bool show);

  // Where it is, and where it will be so many steps on.
  float BallZ() const;
  Vec3 GetBallPosition(float steps) const;

  int BallMPH = 0;  // km/h, whatever its name says.
};
