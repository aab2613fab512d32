// The marks in the strike zone: where this pitch is headed and has arrived, and, fading, where the earlier ones did.
#pragma once

#include <deque>

#include "match/control/InGameMember.h"

class BallPoint;
template <class T>
class GOPool;

class BallPointPool : public InGameMember {
 public:
  void Load();

  // This pitch's.
  BallPoint& Current();
  void ShowImpactPoint();
  void HitImpactPoint();
  Vec3 GetBallPosition();  // In the UI's world.
  void ShowSpotMark();
  void HideBallPoint();  // It joins the earlier ones.

  // The earlier ones.
  void ShowOldMark();
  void HideOldMark();
  void ReturnOldBallPoint() { KeepOldMarks(0); }

  std::deque<Ref<BallPoint>> oldBallPoints;  // The oldest first.

 private:
  void KeepOldMarks(size_t most);

  Ref<GOPool<BallPoint>> cache;
  int cacheId = -1;
  Ref<BallPoint> ballPoint;
};
