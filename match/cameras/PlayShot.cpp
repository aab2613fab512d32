#include "match/cameras/PlayShot.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "match/Match.h"
#include "match/cameras/MainCamera.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"

namespace {

// The seconds in which two thirds of a gap close. The lens opens at once, and closes in at leisure.
constexpr float GoalLag = 0.3f, DollyLag = 0.7f, TurnLag = 0.22f, OpenLag = 0.25f, CloseLag = 0.55f;
constexpr float Margin = 1.45f, WidestLens = 58;
constexpr float BallWithin = 0.78f;  // Of the way to the picture's edge, which the HUD takes.
constexpr Vec3 ChestHigh{0, 1.2f, 0}, HeadRoom{0, 2.6f, 0};

Vec3 OnGround(Vec3 point) { return {point.x, 0, point.z}; }

Vec3 PlaceOf(DefencePosition part) { return Fielders()[part].model->position; }

Vec3 SeenBall() {
  const DefencePosition holder = Fielders().m_data.m_ballWho;
  const bool isHeld = !BallInPlay().m_data.m_bBallCreate && holder != DefencePosition::NONE;
  return isHeld ? PlaceOf(holder) + ChestHigh : BallInPlay().m_follow->WorldPosition();
}

// Who is to have the ball next: of a throw, already during the wind-up.
DefencePosition NextToHaveIt() {
  const FielderData& play = Fielders().m_data;
  if (play.m_state == FielderState::Catching) return Fielders().CheckCatchInfo().def;
  const bool isThrowing =
      play.m_ballWho != DefencePosition::NONE && Fielders()[play.m_ballWho].job == FielderJob::Thrower;
  return isThrowing ? play.m_ballTakerTemp : play.m_ballTaker;
}

// On the ground: where he stands, or else where it will come down.
Vec3 GoalOf(Vec3 ball) {
  if (const DefencePosition next = NextToHaveIt(); next != DefencePosition::NONE) return OnGround(PlaceOf(next));
  const BallData& flight = BallInPlay().m_data;
  const int landing = std::min(flight.m_boundFrame, flight.m_fenceOverFrame);
  return OnGround(flight.m_bBallCreate && flight.m_frame < landing ? flight.PositionAt(landing) : ball);
}

}  // namespace

SCREEN(PlayShot, InGameVirtualCamera, SETTINGS(dolly, leastHeight))

void PlayShot::OnShow() {
  InGameVirtualCamera::OnShow();
  if (!place) place = object->position;
}

void PlayShot::Track(float seconds) {
  auto share = [seconds, cuts = jumps](float lag) { return cuts ? 1 : 1 - Exp(-seconds / lag); };
  const Vec3 ball = SeenBall();
  goal = Mix(goal, GoalOf(ball), share(GoalLag));
  InGameVirtualCamera::Track(seconds);
  if (!follow) object->position = Mix(object->position, Station(ball), share(DollyLag));

  const Vec3 eye = object->position;
  const Vec2 screen = Cameras().mainCamera->PixelSize();
  const float aspect = screen.x / screen.y;
  Composition wanted = Composition::Around(eye, {ball, OnGround(ball), goal, goal + HeadRoom}, aspect, Margin);
  const float tightest = Atan2(leastHeight, Distance(eye, goal)) * RadiansToDegrees;
  wanted.fieldOfView = std::min(std::max(wanted.fieldOfView + tightest / 2, tightest), WidestLens);
  const float zoomLag = wanted.fieldOfView > composition.fieldOfView ? OpenLag : CloseLag;
  composition = composition.Toward(wanted, share(TurnLag), share(zoomLag)).Holding(eye, ball, aspect, BallWithin);

  object->rotation = composition.Rotation();
  fieldOfView = composition.fieldOfView;
}

// It stays behind whichever of the two is nearer to home.
Vec3 PlayShot::Station(Vec3 ball) const {
  const float depth = std::max(0.0f, std::min(ball.z, goal.z));
  return *place + dolly * Vec3{(ball.x + goal.x) / 2, depth, depth};
}
