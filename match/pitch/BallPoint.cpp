/*
 * Leads one mark through the life of its pitch. The ring is placed at the arrival point and,
 * unless the pitch is one of the two four-seam kinds, a sequence then moves it along with the
 * ball. HitImpactPoint ends that sequence before the spot is set, because ring and spot share the
 * position of one object and a running sequence would drag the spot away.
 */
#include "match/pitch/BallPoint.h"

#include "engine/paint/Picture.h"
#include "engine/world/MeshRenderer.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/pitch/PitchingBallControl.h"

namespace {

constexpr float IndicatorRate = 0.25f;  // The ring shows that share of the break that is still to come.
constexpr int FirstMarkQueue = 3111;

Vec3 ArrivalInTheZone() { return ToVec3(ThePitch().pitchingArrive.arrivePos.XY()); }

}  // namespace

SCREEN(BallPoint, Screen,
  WIDGETS(spotMarkRenderer, imppactPointObj)
  SETTINGS(spotColor, oldColor, spotMark, oldMark, spotSize, oldSize))

void BallPoint::ShowImpactPoint() {
  HideSpotMark();
  imppactPointObj->Show();
  object->position = ArrivalInTheZone();
  following.Stop();
  const auto kind = PitchingBallType(ThePitch().ballData->PitchingBallType);
  if (kind != PitchingBallType::FourseamFastball && kind != PitchingBallType::MissFourseamFastball)
    following = Start(Co_FollowBreak());
}

Sequence BallPoint::Co_FollowBreak() {
  const Vec3 arrival = ArrivalInTheZone();
  const Ref<PitchingBallControl> ball = InGame().pitchingBall;
  while (ball->BallZ() > 0) {
    // A quarter of the ball's distance from its arrival is shown: a ball still 0.4 beside it puts
    // the ring 0.1 beside it.
    object->position = Mix(arrival, ToVec3(ball->BallPos().XY()), IndicatorRate);
    co_await NextFixedStep();
  }
  object->position = arrival;
}

void BallPoint::HitImpactPoint() {
  following.Stop();
  imppactPointObj->Hide();
}

void BallPoint::ShowSpotMark(int order) {
  HitImpactPoint();
  object->position = ArrivalInTheZone();
  // The order is the number of older marks, so the first gets queue 3111 and one with four before
  // it 3115, which is drawn later.
  spotMarkRenderer->materials.at(0)->queue = FirstMarkQueue + order;
  ShowSpot(spotColor, spotMark, spotSize);
}

void BallPoint::ShowOldMark(float alpha) { ShowSpot(oldColor.WithAlpha(alpha), oldMark, oldSize); }
void BallPoint::HideSpotMark() { spotMarkRenderer->object->Hide(); }

void BallPoint::ShowSpot(Color color, const Ref<Picture>& picture, float size) {
  spotMarkRenderer->SetColor("_Color", color);
  spotMarkRenderer->SetMainTexture(picture);
  spotMarkRenderer->object->scale = Vec3::One * size;
  spotMarkRenderer->object->Show();
}
