#include "match/cameras/PlayPlaces.h"

#include <array>

#include "core/common/Shapes.h"
#include "match/Match.h"
#include "match/cameras/PlaySubject.h"
#include "match/cameras/TheBall.h"
#include "match/character/BetweenSteps.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/running/Runner.h"

namespace PlayPlaces {
namespace {

using Question = PlayStory::Question;

// From there whoever stands here hides that point, or is at least so far before it.
bool StandsBefore(Vec3 man, Vec3 point, Vec3 eye, float girth, float farBefore = 0) {
  const Vec3 his = OnGround(man - eye), way = OnGround(point - eye), ahead = way.Normalized();
  const float depth = Dot(his, ahead);
  return depth > 0 && depth < way.Length() - farBefore && (his - ahead * depth).Length() < girth;
}

// Somebody who has no part in it stands before the runner's way to the base, or will in so many steps. That may be the
// baseman, too, if nobody throws to him.
bool IsHidden(const PlayStory& story, Vec3 eye, float steps) {
  constexpr float Girth = 1.2f, Slim = 0.45f, Beside = 6;
  const Vec3 bag = BallPark::GetBasePos2(story.base), runner = Runners()[story.runner].pos;
  for (float share : {0.0f, 0.25f, 0.5f}) {
    const Vec3 point = Mix(bag, runner, share);
    for (const FieldPlayer& fielder : Fielders().All()) {
      const Vec3 man = fielder.pos + fielder.model->Get<BetweenSteps>()->LastStep() * steps;
      if (StandsBefore(man, point, eye, Girth, Beside)) return true;
      if (story.question == Question::Run && StandsBefore(man, point, eye, Slim)) return true;
    }
  }
  return false;
}

// No wall stands beside it, or hides that point.
bool IsInTheOpen(Vec3 eye, Vec3 point) {
  constexpr float Beside = 3;
  const auto isInside = [](Vec3 place) { return Common::PolygonInsidePointCheckerXZ(place, BallPark::FencePoints()); };
  bool isOpen = isInside(Mix(eye, point, 0.5f));
  for (int degrees = 0; degrees < 360; degrees += 45)
    isOpen = isOpen && isInside(eye + Quat::Euler({0, float(degrees), 0}) * Vec3{0, 0, Beside});
  return isOpen;
}

constexpr float PriceOfABack = 1.5f;  // Before the ball.

struct Choice {
  void Consider(Vec3 eye, float price) {
    if (price >= least) return;
    least = price;
    best = eye;
  }

  std::optional<Vec3> best;
  float least = INFINITY;
};

// How much of the field around its first point a picture shows that leaves nothing out, in degrees times metres.
float MetresSeen(const PlaySubject& subject, Vec3 eye) {
  constexpr float Aspect = 16.0f / 9, AnyLens = 180, Widest = 66, LeftOut = 4;
  const float lens = subject.SeenFrom(eye, Aspect, AnyLens).fieldOfView;
  return lens * Distance(eye, subject.points.front()) * (lens > Widest ? LeftOut : 1);
}

// A fly with its ball, at a few moments until it is down.
using RestOfFly = std::array<PlaySubject, 4>;

RestOfFly TheRestOfFly() {
  const int steps = TheBall::StepsToLanding();
  return {PlaySubject::OfFlyIn(0), PlaySubject::OfFlyIn(steps / 3), PlaySubject::OfFlyIn(steps * 2 / 3),
          PlaySubject::OfFlyIn(steps)};
}

// The same of all that, on average. Nothing if he would be small for it.
std::optional<float> MetresSeen(const RestOfFly& rest, Vec3 eye) {
  constexpr float Most = 9 * RadiansToDegrees;
  float metres = 0;
  for (const PlaySubject& moment : rest) {
    const float now = MetresSeen(moment, eye);
    if (now > Most) return {};
    metres += now / float(rest.size());
  }
  return metres;
}

}  // namespace

// From which all of it is seen largest, with the ball that may yet come, and nobody in the way.
std::optional<Vec3> AtBase(const PlayStory& story, std::span<const Station> stations) {
  constexpr float Hidden = 3, SoonHidden = 1.5f, BehindTheBaseman = 1.3f, Girth = 1, Soon = 25;  // The last in steps.
  PlaySubject subject = PlaySubject::Of(story);
  subject.points.push_back(TheBall::Place());
  const Vec3 bag = BallPark::GetBasePos2(story.base);
  Choice choice;
  for (const Station& station : stations) {
    const Vec3 eye = station.place;
    if (station.base != story.base) continue;
    // Somebody between two who stand side by side would hide them, so that counts for more than in the real picture.
    float price = subject.SeenFrom(eye, 1).fieldOfView * Distance(eye, bag);
    if (IsHidden(story, eye, 0))
      price *= Hidden;
    else if (IsHidden(story, eye, Soon) || IsHidden(story, eye, 2 * Soon))
      price *= SoonHidden;
    if (StandsBefore(bag, TheBall::Place(), eye, Girth)) price *= BehindTheBaseman;
    choice.Consider(eye, price);
  }
  return choice.best;
}

std::optional<Vec3> BesidePickUp(Vec3 before) {
  constexpr float Height = 5, Girth = 2;
  const stCatchAniInfo& plan = Fielders().CheckCatchInfo();
  const Vec3 from = Fielders()[plan.def].pos, middle = Mix(from, plan.caPos, 0.6f);
  const auto isToTheRight = [ball = TheBall::Place(), from](Vec3 eye) { return Cross(ball - eye, from - eye).y < 0; };
  PlaySubject subject = PlaySubject::Of({Question::PickUp});
  subject.points.push_back(plan.caPos);
  Choice choice;
  for (float away : {15.0f, 24.0f}) {
    for (int degrees = 0; degrees < 360; degrees += 15) {
      const Vec3 eye = OnGround(middle) + Quat::Euler({0, float(degrees), 0}) * Vec3{0, Height, away};
      if (isToTheRight(eye) != isToTheRight(before) || !IsInTheOpen(eye, middle)) continue;
      // From the side one sees how far he still has to run.
      const float along = std::fabs(Dot(OnGround(middle - eye).Normalized(), (plan.caPos - from).Normalized()));
      const float price = MetresSeen(subject, eye) * (1 + along);
      choice.Consider(eye, StandsBefore(from, plan.caPos, eye, Girth) ? price * PriceOfABack : price);
    }
  }
  return choice.best;
}

// From beyond him one sees how near he comes to the ball. Where it would make him small it is left out, for the wall to
// show how much room he has.
std::optional<Vec3> BeyondFly() {
  constexpr float Away = 6, Height = 1.7f, Girth = 1;
  constexpr float Best = 30;  // Degrees: his back would hide the glove.
  constexpr float PriceOfASide = 0.4f, PriceOfNoBall = 1.5f;
  const PlaySubject subject = PlaySubject::Of({Question::Fly});
  const RestOfFly rest = TheRestOfFly();
  const Vec3 man = subject.points.front(), landing = TheBall::Landing(), middle = Mix(man, landing, 0.5f);
  const Vec3 last = rest.back().points.front();
  const Vec3 outward = OnGround(middle).Normalized() * (Away + Distance(man, landing) / 2);
  Choice choice;
  for (int degrees = -180; degrees < 180; degrees += 15) {
    const Vec3 eye = middle + Quat::Euler({0, float(degrees), 0}) * outward + Vec3{0, Height, 0};
    if (!IsInTheOpen(eye, man)) continue;
    float price = MetresSeen(rest, eye).value_or(MetresSeen(subject, eye) * PriceOfNoBall);
    price *= 1 + PriceOfASide * std::fabs(std::fabs(float(degrees)) - Best) / 90;
    if (StandsBefore(last, landing, eye, Girth)) price *= PriceOfABack;
    choice.Consider(eye, price);
  }
  return choice.best;
}

bool HasRoomForFly(Vec3 eye) { return MetresSeen(TheRestOfFly(), eye).has_value(); }

}  // namespace PlayPlaces
