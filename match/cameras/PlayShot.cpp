#include "match/cameras/PlayShot.h"

#include <algorithm>

#include "core/common/Shapes.h"
#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "match/Match.h"
#include "match/cameras/Foreground.h"
#include "match/cameras/MainCamera.h"
#include "match/character/BetweenSteps.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "match/running/Runner.h"

namespace {

using Question = PlayStory::Question;

constexpr float ShortestPicture = 0.8f, DollyLag = 0.4f, TurnLag = 0.09f;  // Seconds.
constexpr float Margin = 1.2f, WidestLens = 58;
constexpr int LeastOfAFly = 36;                                 // Steps.
constexpr Rect PartForThePlay{{-0.85f, -0.8f}, {0.55f, 0.8f}};  // On the right is the HUD's small diamond.

// The tightest that a camera there can do.
Composition Frame(const PlayStory::Subject& subject, Vec3 eye, float aspect) {
  const Rect part = PartForThePlay;
  Composition picture = Composition::Around(eye, subject.points, aspect * part.Size().x / 2, Margin);
  const float least = 2 * Atan2(subject.leastHeight / 2, Distance(eye, subject.points.front())) * RadiansToDegrees;
  const float needed = picture.fieldOfView;
  picture.fieldOfView = std::min(std::max(needed, least), WidestLens);
  picture.rise += std::max(picture.fieldOfView - needed, 0.0f) * subject.headroom;
  picture.heading -= part.Centre().x * picture.fieldOfView / 2 * aspect;
  return picture;
}

// Whoever stands there hides what is behind him.
bool StandsBefore(Vec3 man, Vec3 point, Vec3 eye) {
  constexpr float Girth = 1;
  const Vec3 his{man.x - eye.x, 0, man.z - eye.z}, ahead = Vec3{point.x - eye.x, 0, point.z - eye.z}.Normalized();
  const float depth = Dot(his, ahead);
  return depth > 0 && depth < Distance(point, eye) && (his - ahead * depth).Length() < Girth;
}

// Somebody who has no part in it stands before the runner's way to the base, or will in so many steps. That may be the
// baseman, too, if nobody throws to him.
bool IsHidden(const PlayStory& story, Vec3 eye, float steps = 0) {
  constexpr float Girth = 1.2f, Slim = 0.45f, Beside = 6;
  const float girthOfBaseman = story.question == Question::Run ? Slim : 0;
  const Vec3 bag = BallPark::GetBasePos2(story.base), runner = Runners()[story.runner].pos;
  for (float share : {0.0f, 0.25f, 0.5f}) {
    const Vec3 way = Mix(bag, runner, share) - Vec3{eye.x, 0, eye.z}, ahead = way.Normalized();
    for (const FieldPlayer& fielder : Fielders().All()) {
      const Vec3 his = fielder.pos + fielder.model->Get<BetweenSteps>()->LastStep() * steps - Vec3{eye.x, 0, eye.z};
      const float depth = Dot(his, ahead);
      const float girth = depth < way.Length() - Beside ? Girth : girthOfBaseman;
      if (depth > 0 && depth < way.Length() && (his - ahead * depth).Length() < girth) return true;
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

bool FollowsTheBall(const PlayStory& story) {
  return story.question == Question::Catch || story.question == Question::Throw;
}

}  // namespace

SCREEN(PlayShot, InGameVirtualCamera,
  SETTINGS(dolly)
  ReadStations(layout);)

void PlayShot::ReadStations(Layout& layout) {
  for (const XmlNode* station : layout.Data("station"))
    stations.push_back({+station->Get<Zez::Base>("base"), station->Get<Vec3>("at")});
}

void PlayShot::OnShow() {
  InGameVirtualCamera::OnShow();
  if (!place) place = object->position;
  if (const auto before = Cameras().previous.As<PlayShot>()) TakeOver(*before);
}

// Of one play: it films on from where that one was.
void PlayShot::TakeOver(const PlayShot& before) {
  story = before.story;
  storySeconds = before.storySeconds;
  decidedSeconds = before.decidedSeconds;
  composition = before.composition;
  pace = before.pace;
  turning = before.turning;
  nearest = before.nearest;
  object->position = before.object->position;
  jumps = false;
}

void PlayShot::Track(float seconds) {
  const PlayStory now = PlayStory::Now();
  storySeconds += seconds;
  decidedSeconds = story.IsDecided() ? decidedSeconds + seconds : 0;
  if (jumps || WhatHolds(now).empty()) CutTo(now);
  // Who has picked the ball up is in the picture, and the runner comes into it.
  const bool goesOn = story.question == Question::Catch && now.isTag;
  if (goesOn) storySeconds = 0;
  const bool isTaken = story.question == Question::Throw && now.question == Question::Catch;
  const bool isSame = now.base == story.base && (now.base != NoBase || now.question == story.question || isTaken);
  if (isSame || goesOn) story = now;

  const bool cuts = jumps;
  InGameVirtualCamera::Track(seconds);
  if (cuts) pace = turning = {};
  const PlayStory::Subject subject = story.InThePicture();
  Vec3& eye = object->position;
  const Vec3 stop = eye + pace * DollyLag;
  const bool chases = !follow && FollowsTheBall(story);
  Pull(eye, pace, chases ? ChasingPlace(subject.points.front()) : stop, DollyLag, seconds);

  const Vec2 screen = Cameras().mainCamera->PixelSize();
  const float aspect = screen.x / screen.y;
  Composition wanted = Frame(subject, eye, aspect);
  if (subject.holdsTheBall) {
    Rect part = PartForThePlay;
    if (Defence().IsScoreShown()) part.min.y = -0.45f;  // The score stands below.
    for (Vec3 ball : std::span(subject.points).last(2)) wanted = wanted.Holding(eye, ball, aspect, part);
  }
  if (cuts) composition = wanted;
  composition.PullTo(wanted, turning, TurnLag, seconds);
  // A sharp one would be too fast for it. Only upward may it leave.
  constexpr Rect InsideAndAbove{{-0.92f, -0.9f}, {0.92f, INFINITY}};
  if (chases || story.question == Question::Fly)
    composition = composition.Holding(eye, subject.points.back(), aspect, InsideAndAbove);

  object->rotation = composition.Rotation();
  fieldOfView = composition.fieldOfView;
  // While the picture lasts, nobody in it vanishes.
  nearest = cuts ? Foreground::BeginAfterCut(composition, eye, aspect, subject.points)
                 : Foreground::BeginOf(composition, eye, aspect, subject.points, nearest);
}

bool PlayShot::IsNew() const { return storySeconds < ShortestPicture; }

std::string_view PlayShot::WhatHolds(const PlayStory& now) const {
  if (Shows(now)) return "shows that";
  if (IsNew()) return "has only begun";
  if (now.EndsTheMatch()) return {};
  if (IsBeingDecided(now)) return "is being decided";
  return IsWorthACut(now) ? "" : "is better";
}

// The same place, or the same man wherever he is put out. Who has just picked the ball up stays for his tag.
bool PlayShot::Shows(const PlayStory& now) const {
  if (now.base == NoBase) return now.question == story.question || (FollowsTheBall(now) && FollowsTheBall(story));
  const bool isSameOut = now.runner == story.runner && Runners()[now.runner].outFlag;
  return now.base == story.base || isSameOut || (story.question == Question::Catch && now.isTag);
}

// Until the call has been read; and a scorer touches the plate. Only another out may cut that short.
bool PlayShot::IsBeingDecided(const PlayStory& now) const {
  if (now.runner >= 0 && Runners()[now.runner].outFlag) return false;
  return story.IsAboutToBeDecided() ||
         (decidedSeconds > 0 && decidedSeconds < PlayStory::CallIsRead * Clock::FixedStepSeconds);
}

// What was decided stays in the picture until the ball is loose again; a run, until it flies.
bool PlayShot::IsWorthACut(const PlayStory& now) const {
  const FielderState state = Fielders().m_data.m_state;
  const BallData& flight = BallInPlay().m_data;
  switch (now.question) {
    case Question::Run:  // The call that ended the play stays over its man.
      return now.base == HomePlate || state != FielderState::SceneChange || !story.IsBallThere();
    case Question::Race: return state != FielderState::SceneChange;
    case Question::PickUp: return true;
    case Question::Fly: return PlayStory::StepsOfTheFly() > LeastOfAFly;
    case Question::Throw: return story.question != Question::Race && (story.base == NoBase || story.base == HomePlate);
    case Question::Catch: break;
  }
  if (state != FielderState::Catching) return false;
  if (story.question == Question::Fly) return PlayStory::IsBallPast();
  return story.question != Question::PickUp || !flight.m_hitFlag;
}

void PlayShot::CutTo(PlayStory next) {
  // What he has not reached in the air he runs on for.
  const bool runsOn = !jumps && story.question == Question::Fly && next.question == Question::Catch;
  if (runsOn && Fielders().CheckCatchInfo().Exists()) next.question = Question::PickUp;
  story = next;
  storySeconds = decidedSeconds = 0;
  const Vec3 from = object->position;
  if (next.question == Question::PickUp) {
    object->position = PlaceBesidePickUp();
  } else if (next.question == Question::Fly) {
    object->position = PlaceBeyondFly();
  } else if (FollowsTheBall(next)) {
    object->position = ChasingPlace(next.InThePicture().points.front());
  } else {
    object->position = BestStation(next);
  }
  // From nearly the same place it goes over to that without one.
  constexpr float Apart = 2.5f;
  if (jumps || Distance(object->position, from) > Apart)
    jumps = true;
  else
    object->position = from;
}

// From which all of it is seen largest, with the ball that may yet come, and nobody in the way.
Vec3 PlayShot::BestStation(const PlayStory& next) const {
  PlayStory::Subject subject = next.InThePicture();
  subject.points.push_back(SeenBall());
  const Vec3 bag = BallPark::GetBasePos2(next.base);
  auto metresSeen = [&](const Station& station) {
    constexpr float Hidden = 3, SoonHidden = 1.5f, BehindTheBaseman = 1.3f, Soon = 25;  // The last in steps.
    const Vec3 eye = station.place;
    float metres = Frame(subject, eye, 1).fieldOfView * Distance(eye, bag);
    if (IsHidden(next, eye)) {
      metres *= Hidden;
    } else if (IsHidden(next, eye, Soon) || IsHidden(next, eye, 2 * Soon)) {
      metres *= SoonHidden;
    }
    return StandsBefore(bag, SeenBall(), eye) ? metres * BehindTheBaseman : metres;
  };
  Vec3 best = *place;
  float least = INFINITY;
  for (const Station& station : stations) {
    if (station.base != next.base || metresSeen(station) >= least) continue;
    least = metresSeen(station);
    best = station.place;
  }
  return best;
}

Vec3 PlayShot::ChasingPlace(Vec3 goal) const {
  // From behind the foul line one sees on which side of it a ball is.
  constexpr Vec3 BehindTheLine{11, 6, -10};
  const BallData& flight = BallInPlay().m_data;
  if (flight.m_hitFlag && flight.m_bFoulAngle)
    return {goal.x > 0 ? -BehindTheLine.x : BehindTheLine.x, BehindTheLine.y, BehindTheLine.z};
  const float depth = std::max(goal.z, 0.0f);
  const Vec3 wanted = dolly * Vec3{goal.x, depth, depth};
  // In slow motion it would overtake the ball.
  constexpr float BehindTheBall = 12;
  const float room = std::max(SeenBall().z - BehindTheBall - place->z, 0.0f);
  return *place + (flight.m_hitFlag && wanted.z > room ? wanted * (room / wanted.z) : wanted);
}

// From the side one sees how far he still has to run. The ball stays on the side of him on which it was seen. In a
// corner the wall would be in the way.
Vec3 PlayShot::PlaceBesidePickUp() const {
  constexpr float Away = 15, Height = 5;
  const stCatchAniInfo& plan = Fielders().CheckCatchInfo();
  const Vec3 from = Fielders()[plan.def].pos, middle = Mix(from, plan.caPos, 0.6f);
  const Vec3 way = (plan.caPos - from).Normalized(), right{way.z, 0, -way.x};
  const auto isToTheRight = [ball = SeenBall(), from](Vec3 eye) {
    return (ball.x - eye.x) * (from.z - eye.z) > (ball.z - eye.z) * (from.x - eye.x);
  };
  for (int degrees : {0, 180, 30, 210, -30, 150, 60, 240, -60, 120, 85, 265, -85, 95}) {
    const Vec3 eye = middle + Quat::Euler({0, float(degrees), 0}) * right * Away;
    if (isToTheRight(eye) == isToTheRight(object->position) && IsInTheOpen(eye, middle)) return {eye.x, Height, eye.z};
  }
  return ChasingPlace(plan.caPos);
}

// From beyond him one sees how near he comes to the ball, which drops in from above. Too near to the wall it is filmed
// from the side: then the wall shows how much room he has left.
Vec3 PlayShot::PlaceBeyondFly() const {
  constexpr float Away = 7, Height = 1.9f, PriceOfASide = 0.4f, PriceOfABack = 1.5f;
  constexpr float Best = 30;  // Degrees: his back would hide the glove.
  const PlayStory::Subject subject = PlayStory{Question::Fly}.InThePicture();
  const Vec3 man = subject.points.front(), landing = PlayStory::Landing(), middle = Mix(man, landing, 0.5f);
  const float aside = Distance(man, landing) / 2;
  const Vec3 outward = Vec3{middle.x, 0, middle.z}.Normalized();
  Vec3 best = *place;
  float least = INFINITY;
  for (int degrees = -180; degrees < 180; degrees += 15) {
    const Vec3 way = Quat::Euler({0, float(degrees), 0}) * outward;
    const Vec3 eye = middle + way * (Away + aside) + Vec3{0, Height, 0};
    if (!IsInTheOpen(eye, man)) continue;
    const float metresSeen = Frame(subject, eye, 1).fieldOfView * Distance(eye, man);
    const float price = metresSeen * (1 + PriceOfASide * std::fabs(std::fabs(float(degrees)) - Best) / 90) *
                        (StandsBefore(man, landing, eye) ? PriceOfABack : 1);
    if (price >= least) continue;
    least = price;
    best = eye;
  }
  return best;
}
