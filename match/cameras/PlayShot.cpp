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
constexpr float GoalLag = 0.3f, DollyLag = 0.7f, TurnLag = 0.22f, OpenLag = 0.25f, CloseLag = 0.8f;
constexpr float Margin = 1.45f;
constexpr float BallWithin = 0.78f;  // Of the way to the picture's edge, which the HUD takes.
constexpr Vec3 ChestHigh{0, 1.2f, 0}, HeadRoom{0, 2.6f, 0};

Vec3 OnGround(Vec3 point) { return {point.x, 0, point.z}; }

Vec3 PlaceOf(DefencePosition part) { return Fielders()[part].model->position; }

Vec3 SeenBall() {
  const DefencePosition holder = Fielders().m_data.m_ballWho;
  const bool isHeld = !BallInPlay().m_data.m_bBallCreate && holder != DefencePosition::NONE;
  return isHeld ? PlaceOf(holder) + ChestHigh : BallInPlay().m_follow->WorldPosition();
}

// On the ground: the fielder who is to have it next, or where it will come down.
Vec3 GoalOf(Vec3 ball) {
  const FielderData& play = Fielders().m_data;
  if (play.m_state == FielderState::Throwing)
    return OnGround(play.m_ballTaker == DefencePosition::NONE ? ball : PlaceOf(play.m_ballTaker));
  if (play.m_state == FielderState::Catching) {
    if (const stCatchAniInfo plan = Fielders().CheckCatchInfo(); plan.Exists()) return OnGround(PlaceOf(plan.def));
  }
  const BallData& flight = BallInPlay().m_data;
  const int landing = std::min(flight.m_boundFrame, flight.m_fenceOverFrame);
  return OnGround(flight.m_bBallCreate && flight.m_frame < landing ? flight.PositionAt(landing) : ball);
}

}  // namespace

SCREEN(PlayShot, InGameVirtualCamera, SETTINGS(dolly, tightest, widest))

void PlayShot::OnShow() {
  InGameVirtualCamera::OnShow();
  if (!place) place = object->position;
  isSettled = false;
}

void PlayShot::Track(float seconds) {
  auto share = [&](float lag) { return isSettled ? 1 - Exp(-seconds / lag) : 1; };
  const Vec3 ball = SeenBall();
  goal = Mix(goal, GoalOf(ball), share(GoalLag));
  Shot::Track(seconds);
  if (!follow) object->position = Mix(object->position, Station(ball), share(DollyLag));

  const Vec3 eye = object->position;
  const Vec2 screen = Cameras().mainCamera->PixelSize();
  const float aspect = screen.x / screen.y;
  Composition wanted = Composition::Around(eye, {ball, OnGround(ball), goal, goal + HeadRoom}, aspect, Margin);
  wanted.fieldOfView = Clamp(wanted.fieldOfView + tightest / 2, tightest, widest);
  const float zoomLag = wanted.fieldOfView > composition.fieldOfView ? OpenLag : CloseLag;
  composition = composition.Toward(wanted, share(TurnLag), share(zoomLag)).Holding(eye, ball, aspect, BallWithin);

  object->rotation = composition.Rotation();
  fieldOfView = composition.fieldOfView;
  // A shot goes live before the play is set up: only its first whole frame knows where to look.
  isSettled = isSettled || seconds > 0;
}

// It stays behind whichever of the two is nearer to home.
Vec3 PlayShot::Station(Vec3 ball) const {
  const float depth = std::max(0.0f, std::min(ball.z, goal.z));
  return *place + dolly * Vec3{(ball.x + goal.x) / 2, depth, depth};
}
