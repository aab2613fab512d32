// The marks in the strike zone: where this pitch is headed and has arrived, and, fading, where the earlier ones did.
#pragma once

#include "match/control/InGameMember.h"

class BallPointPool : public InGameMember {
 public:
  void Load();
  void Init() override;

  // This pitch's.
  void ShowImpactPoint();
  void HitImpactPoint();
  Vec3 GetBallPosition();  // In the UI's world.
  void ShowSpotMark();
  void HideBallPoint();

  // The earlier ones.
  void ShowOldMark();
  void HideOldMark();
  void ReturnOldBallPoint();
};
