/*
 * Keeps one mark for the current pitch and a queue of marks for the earlier ones, both taken from
 * a pool that Load must fill first. Current fetches a mark when none is held, so whichever call
 * comes first in a pitch creates it. HideBallPoint moves it to the queue, and the next pitch
 * starts with another.
 */
#include "match/pitch/BallPointPool.h"

#include "core/pools/GOPool.h"
#include "core/settings/ResourceManager.h"
#include "core/ui/UIManager.h"
#include "match/control/InGameString.h"
#include "match/pitch/BallPoint.h"

namespace {

constexpr int MostOldMarks = 10;

}  // namespace

void BallPointPool::Load() {
  cache = SceneObject::Make("Root", object)->Add<GOPool<BallPoint>>();
  cacheId = cache->Fill(ResourceManager::LoadResource<Template>(InGameString::BallPoint), MostOldMarks);
}

BallPoint& BallPointPool::Current() {
  if (!ballPoint) {
    ballPoint = cache->Get(cacheId, true);
    // A mark from the pool may still look as its last pitch left it, so both its parts are hidden.
    ballPoint->HitImpactPoint();
    ballPoint->HideSpotMark();
  }
  return *ballPoint;
}

void BallPointPool::ShowImpactPoint() { Current().ShowImpactPoint(); }
void BallPointPool::HitImpactPoint() { Current().HitImpactPoint(); }
Vec3 BallPointPool::GetBallPosition() { return UIManager::Instance()->WorldToUIPos(Current().object->WorldPosition()); }

void BallPointPool::ShowSpotMark() {
  Current().ShowSpotMark(int(oldBallPoints.size()));
  ShowOldMark();
}

void BallPointPool::HideBallPoint() {
  if (ballPoint) oldBallPoints.push_back(std::exchange(ballPoint, nullptr));
  KeepOldMarks(MostOldMarks);
  HideOldMark();
}

void BallPointPool::ShowOldMark() {
  float rank = 0;
  // With four marks the alphas are 0.25, 0.5, 0.75 and 1, the newest being opaque.
  for (const Ref<BallPoint>& mark : oldBallPoints) mark->ShowOldMark(++rank / float(oldBallPoints.size()));
}

void BallPointPool::HideOldMark() {
  for (const Ref<BallPoint>& mark : oldBallPoints) mark->HideSpotMark();
}

void BallPointPool::KeepOldMarks(size_t most) {
  for (; oldBallPoints.size() > most; oldBallPoints.pop_front()) cache->Return(cacheId, oldBallPoints.front());
}
