#include "match/cameras/PlayShot.h"

#include <algorithm>

#include "engine/render/Camera.h"
#include "match/Match.h"
#include "match/cameras/Foreground.h"
#include "match/cameras/MainCamera.h"
#include "match/cameras/PlaySubject.h"
#include "match/cameras/TheBall.h"
#include "match/field/Ball.h"
#include "match/fielding/Fielder.h"
#include "match/running/Runner.h"
#include "match/running/RunnerAniManager.h"

namespace {

using Question = PlayStory::Question;

constexpr float ShortestPicture = 0.8f, DollyLag = 0.4f, TurnLag = 0.09f;  // Seconds.
constexpr int LastOfAFly = 85;                                             // Steps.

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
  holdsFly = before.holdsFly;
  object->position = before.object->position;
  jumps = false;
}

void PlayShot::Track(float seconds) {
  Follow(PlayStory::Now(), seconds);
  const bool cuts = jumps;
  InGameVirtualCamera::Track(seconds);
  if (cuts) pace = turning = {};

  Vec3& eye = object->position;
  const bool isFly = story.question == Question::Fly;
  const PlaySubject subject = isFly ? PlaySubject::OfFly(holdsFly) : PlaySubject::Of(story);
  const bool chases = !follow && FollowsTheBall(story);
  const Vec3 stop = eye + pace * DollyLag;
  Pull(eye, pace, chases ? ChasingPlace(subject.points.front()) : stop, DollyLag, seconds);

  const Vec2 screen = Cameras().mainCamera->PixelSize();
  const float aspect = screen.x / screen.y;
  const Composition wanted = subject.SeenFrom(eye, aspect);
  if (cuts) composition = wanted;
  composition.PullTo(wanted, turning, TurnLag, seconds);
  // A sharp one would be too fast for it. Only upward may it leave.
  constexpr Rect InsideAndAbove{{-0.92f, -0.9f}, {0.92f, INFINITY}};
  if (chases || isFly) composition = composition.Holding(eye, subject.points.back(), aspect, InsideAndAbove);

  object->rotation = composition.Rotation();
  fieldOfView = composition.fieldOfView;
  // While the picture lasts, nobody in it vanishes.
  nearest = cuts ? Foreground::BeginAfterCut(composition, eye, aspect, subject.points)
                 : Foreground::BeginOf(composition, eye, aspect, subject.points, nearest);
}

// Cuts, or stays and takes in what the play has come to be about.
void PlayShot::Follow(const PlayStory& now, float seconds) {
  storySeconds += seconds;
  decidedSeconds = story.IsDecided() || now.EndsTheMatch() ? decidedSeconds + seconds : 0;
  if (jumps || WhatHolds(now).empty()) return CutTo(now);
  // Who has picked the ball up is in the picture, and the runner comes into it.
  const bool goesOn = story.question == Question::Catch && now.isTag;
  if (goesOn) storySeconds = 0;
  const bool isTaken = story.question == Question::Throw && now.question == Question::Catch;
  const bool isSame = now.base == story.base && (now.base != NoBase || now.question == story.question || isTaken);
  if (isSame || goesOn) story = now;
}

bool PlayShot::IsNew() const { return storySeconds < ShortestPicture; }

std::string_view PlayShot::WhatHolds(const PlayStory& now) const {
  if (Shows(now)) return "shows that";
  if (IsNew()) return "has only begun";
  const bool isLast = now.EndsTheMatch();
  if (isLast ? IsLastStride(now) : IsBeingDecided(now)) return "is being decided";
  return isLast || IsWorthACut(now) ? "" : "is better";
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

// With it somebody has won who is home already, and no longer slides.
bool PlayShot::IsLastStride(const PlayStory& now) const {
  constexpr float Stride = 0.4f;
  constexpr int Slides = 45;  // Steps.
  if (story.question != Question::Race || !now.IsDecided() || decidedSeconds >= Stride) return false;
  const STRunner& winner = Runners()[now.runner];
  return !winner.IsUnderWay() || winner.ani->AniFrame() > Slides;
}

// What was decided stays in the picture until the ball is loose again; a run, until it flies.
bool PlayShot::IsWorthACut(const PlayStory& now) const {
  const FielderState state = ThePlay().m_state;
  const BallData& flight = TheFlight();
  switch (now.question) {
    case Question::Run:  // The call that ended the play stays over its man.
      return now.base == HomePlate || state != FielderState::SceneChange || !story.IsBallThere();
    case Question::Race: return state != FielderState::SceneChange;
    case Question::PickUp: return story.question != Question::Fly || PlayStory::IsBallPast();
    case Question::Fly:  // Without its ball he would run alone for long.
      return TheBall::StepsToLanding() < LastOfAFly || PlayPlaces::HasRoomForFly(PlaceFor(now).value_or(*place));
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
  object->position = PlaceFor(next).value_or(ChasingPlace(PlaySubject::Of(next).points.front()));
  // From nearly the same place it goes over to that without one.
  constexpr float Apart = 2.5f;
  if (jumps || Distance(object->position, from) > Apart)
    jumps = true;
  else
    object->position = from;
  holdsFly = next.question == Question::Fly && PlayPlaces::HasRoomForFly(object->position);
}

std::optional<Vec3> PlayShot::PlaceFor(const PlayStory& next) const {
  switch (next.question) {
    case Question::Catch:
    case Question::Throw: break;
    case Question::Fly: return PlayPlaces::BeyondFly();
    case Question::PickUp: return PlayPlaces::BesidePickUp(object->position);
    case Question::Race:
    case Question::Run: return PlayPlaces::AtBase(next, stations);
  }
  return {};
}

Vec3 PlayShot::ChasingPlace(Vec3 goal) const {
  // From behind the foul line one sees on which side of it a ball is.
  constexpr Vec3 BehindTheLine{11, 6, -10};
  const BallData& flight = TheFlight();
  if (flight.m_hitFlag && flight.m_bFoulAngle)
    return {goal.x > 0 ? -BehindTheLine.x : BehindTheLine.x, BehindTheLine.y, BehindTheLine.z};
  const float depth = std::max(goal.z, 0.0f);
  const Vec3 wanted = dolly * Vec3{goal.x, depth, depth};
  // In slow motion it would overtake the ball.
  constexpr float BehindTheBall = 12;
  const float room = std::max(TheBall::Place().z - BehindTheBall - place->z, 0.0f);
  return *place + (flight.m_hitFlag && wanted.z > room ? wanted * (room / wanted.z) : wanted);
}
