// The strike zone and the larger zone that a pitch can be aimed at: two upright rectangles around one point.
#pragma once

#include "match/control/InGameMember.h"

class StrikeZone : public InGameMember {
 public:
  void Init() override;
  // Whether this turn's pitch arrives inside. The edge counts.
  bool CheckStrikeZone() const;

  void SetActive(bool active);
  void BackSetActive(bool active);
  void SetZoneTutorialHit(bool hit);
  void SetConsumeEffectEnable(bool enable);

  Vec3 strikeCenterPosition;
  Vec2 strikeZoneSize, pitchingZoneSize;
};
