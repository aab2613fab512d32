#include "samples/match/Spectator.h"

#include <algorithm>
#include <numeric>

#include "engine/base/Format.h"
#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "match/Match.h"
#include "match/cameras/Foreground.h"
#include "match/cameras/MainCamera.h"
#include "match/cameras/TheBall.h"
#include "match/control/InGameController.h"
#include "match/field/Ball.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "samples/match/MatchStage.h"

namespace {

// Seconds.
constexpr float CallIsRead = 0.8f, ShortestPicture = 0.8f, Frame = 0.02f;
constexpr float WithTheBatter = 0.5f;  // So long the camera stays there after the contact.
constexpr float Recognisable = 0.07f;

// Its foot or its top is in the picture, but too near to be drawn.
bool IsFenceCut() {
  constexpr float Apart = 1;
  const Camera& camera = *Cameras().mainCamera;
  const auto isCut = [&](Vec3 point) {
    const Vec3 seen = camera.WorldToScreen(point);
    return seen.z > 0 && seen.z < camera.nearest && Rect{{}, camera.PixelSize()}.Contains(seen.XY());
  };
  const Fence::Posts posts = BallPark::FencePoints();
  for (size_t post = 0; post < posts.size(); ++post) {
    const Vec3 from = posts[post], to = posts[(post + 1) % posts.size()];
    const int parts = CeilToInt(Distance(from, to) / Apart);
    for (int part = 0; part < parts; ++part) {
      const Vec3 top = Mix(from, to, float(part) / float(parts));
      if (isCut(top) || isCut({top.x, 0, top.z})) return true;
    }
  }
  return false;
}

bool IsBallInside() {
  const Camera& camera = *Cameras().mainCamera;
  const Vec3 ball = camera.WorldToScreen(TheBall::Place());
  return ball.z > 0 && Rect{{}, camera.PixelSize()}.Contains(ball.XY());
}

}  // namespace

Ref<Spectator> Spectator::Attend() {
  const Ref<SceneObject> seat = SceneObject::Make("Spectator");
  seat->KeepAcrossScenes();
  return seat->Add<Spectator>();
}

double Spectator::Heights::Median() const {
  double above = std::accumulate(counts.begin(), counts.end(), 0.0) / 2;
  size_t step = 0;
  while ((above -= counts[step]) > 0) ++step;
  return (step + 0.5) / counts.size();
}

float Spectator::HeightOf(const SceneObject& person) {
  constexpr Vec3 Stature{0, 1.8f, 0};
  const Camera& camera = *Cameras().mainCamera;
  const auto seen = [&](Vec3 above) { return camera.WorldToScreen(person.position + above); };
  const Vec3 chest = seen(Stature / 2);
  if (chest.z <= 0 || !Rect{{}, camera.PixelSize()}.Contains(chest.XY())) return 0;
  return (seen(Stature).y - seen({}).y) / camera.PixelSize().y;
}

// After drawing, when everybody is where he is seen.
Sequence Spectator::Co_Watch() {
  while (true) {
    co_await EndOfFrame();
    if (!InGameController::Instance()) continue;
    const bool isTurnOpen = Stage::IsTurnOpen();
    turn += std::exchange(wasTurnOpen, isTurnOpen) && !isTurnOpen;
    if (InGame().m_state == InGameController::State::DefenseView) {
      const float seconds = Clock::Current().realDelta;
      isFoul = ThePlay().m_bFoul;
      WatchCuts(seconds);
      WatchPeople();
      WatchFence();
      WatchMovement();
      WatchBall(seconds);
      WatchFly();
      WatchFlyCatcher();
      WatchOuts(seconds);
      WatchRuns(seconds);
      WatchEnd();
    } else {
      NoteLastPicture();
      NoteRuns();
      NoteEnd();
      pictureSeconds = ShortestPicture;  // The duel's picture has long been there.
      picturesSinceCut = 0;
      isNew = true;
      isJolted = isVanishing = isTorn = isBallLost = false;
      secondsSinceContact = WithTheBatter;
      secondsWithoutBall = 0;
      sumOfHeights = 0;
      picturesOfCatcher = 0;
      people.clear();
      wasInTheAir = isOver = false;
      isFlySeen = isOutSeen = true;
      wasOut = {};
      secondsAtPlate = {};
      calledOut = nullptr;
    }
  }
}

void Spectator::WatchCuts(float seconds) {
  constexpr float LongestMove = 1.5f;
  pictureSeconds += seconds;
  const Vec3 before = std::exchange(eye, Cameras().object->WorldPosition());
  if (Distance(before, eye) < LongestMove) return;
  ++sights.cuts;
  sights.hastyCuts += pictureSeconds < ShortestPicture - Frame;
  pictureSeconds = 0;
  picturesSinceCut = 0;
}

// At 30 pictures a second.
void Spectator::WatchMovement() {
  constexpr float Jolt = 0.1f;
  sights.plays += std::exchange(isNew, false);
  const Camera& camera = *Cameras().mainCamera;
  const Quat before = std::exchange(direction, camera.object->WorldRotation());
  const float lensBefore = std::exchange(fieldOfView, camera.fieldOfView);
  const Vec3 off = direction.Inverse() * (before * Vec3::Forward);
  const float height = 2 * Tan(fieldOfView / 2 * DegreesToRadians);
  const Vec3 now{off.x / height, off.y / height, Ln(fieldOfView / lensBefore)};
  const Vec3 change = now - std::exchange(movement, now);
  const bool isJolt = picturesSinceCut++ > 1 && (change.XY().Length() > Jolt || std::fabs(change.z) > Jolt);
  if (isJolt && !std::exchange(isJolted, true)) ++sights.jolts;
}

void Spectator::WatchPeople() {
  constexpr float Large = 0.15f;
  constexpr Vec3 ChestHigh{0, 0.9f, 0};
  const Camera& camera = *Cameras().mainCamera;
  const std::vector<Figure> before = std::exchange(people, {});
  for (const Ref<SceneObject>& model : Foreground::Everybody()) {
    const bool isFarEnough = camera.WorldToScreen(model->position + ChestHigh).z > camera.nearest;
    people.push_back(
        {model, HeightOf(*model) >= Large, model->IsShown() && camera.layers.Has(model->layer) && isFarEnough});
  }
  if (isVanishing || picturesSinceCut == 0) return;
  for (const Figure& now : people) {
    const auto was = std::ranges::find(before, now.model, &Figure::model);
    if (was == before.end() || was->isDrawn == now.isDrawn || !(was->isLarge || now.isLarge)) continue;
    isVanishing = true;
    ++sights.vanishings;
    return Miss(now.isDrawn ? "where somebody came from" : "where somebody went");
  }
}

void Spectator::WatchFence() {
  if (isTorn || !IsFenceCut()) return;
  isTorn = true;
  ++sights.tears;
  Miss("the whole fence");
}

void Spectator::WatchBall(float seconds) {
  constexpr float Soon = 1.2f, Blink = 0.08f;
  constexpr float Radius = 0.02f;  // Of the ball as it is drawn, with its rim; a share of the picture's height.
  secondsSinceContact += seconds;
  if (isBallLost || secondsSinceContact > Soon || !TheFlight().m_hitFlag) return;
  const Camera& camera = *Cameras().mainCamera;
  const Vec3 ball = camera.WorldToScreen(TheBall::Place());
  const Vec2 size = camera.PixelSize(), edge = Vec2{1, 1} * Radius * size.y;
  const bool isSeenOrAbove = ball.z > 0 && Rect{-edge, {size.x + edge.x, INFINITY}}.Contains(ball.XY());
  secondsWithoutBall += isSeenOrAbove ? 0 : seconds;
  if (secondsWithoutBall <= Blink) return;
  isBallLost = true;
  ++sights.lostBalls;
  Miss("the ball");
}

void Spectator::WatchFly() {
  const BallData& flight = TheFlight();
  const bool isInTheAir = flight.IsInTheAir() && !flight.LeavesInTheAir() && !ThePlay().m_bFoul;
  if (std::exchange(wasInTheAir, isInTheAir) <= isInTheAir || ThePlay().m_bFoul) return;
  isFlySeen = IsBallInside();
  ++sights.flies;
  sights.fliesSeen += isFlySeen;
  if (!isFlySeen) Miss("a fly");
}

// From when its end can be foreseen until he reaches for it.
void Spectator::WatchFlyCatcher() {
  constexpr int ShortestFly = 90, WithBall = 85, From = 75, To = 10;  // Steps.
  constexpr float Outfield = 62, Small = 0.12f;
  const BallData& flight = TheFlight();
  const int stepsLeft = flight.m_boundFrame - flight.m_frame;
  const bool isLong = flight.m_boundFrame >= ShortestFly && flight.m_distance > Outfield;
  const bool isFly = flight.IsInTheAir() && !flight.LeavesInTheAir() && !flight.m_bFoulAngle && isLong;
  if (isFly && stepsLeft <= WithBall) {
    ++sights.flyPictures;
    sights.flyPicturesWithBall += IsBallInside();
  }
  if (isFly && stepsLeft >= To) {
    if (stepsLeft > From) return;
    sumOfHeights += HeightOf(*Fielders()[Fielders().CheckCatchInfo().def].model);
    ++picturesOfCatcher;
    return;
  }
  if (picturesOfCatcher == 0) return;
  const float height = std::exchange(sumOfHeights, 0) / float(std::exchange(picturesOfCatcher, 0));
  sights.flyCatchers.Note(height);
  if (height < Small) Miss("whoever goes for a fly");
}

void Spectator::WatchOuts(float seconds) {
  if (calledOut) {
    calledSeconds += seconds;
    leastHeight = std::min(leastHeight, HeightOf(*calledOut));
    if (calledSeconds >= CallIsRead) NoteOut();
  }
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const STRunner& runner = Runners()[slot];
    const bool isNew = runner.outFlag && !std::exchange(wasOut[slot], runner.outFlag);
    const bool isCaught = slot == Runners().Count() - 1 && Fielders().IsFlyOut();
    if (isNew && isCaught) isOutSeen = true;  // That was the fly's moment.
    if (!isNew || isCaught || ThePlay().m_bFoul) continue;
    if (calledOut) NoteOut();
    calledOut = runner.model;
    calledSeconds = 0;
    leastHeight = 1;
  }
}

void Spectator::WatchRuns(float seconds) {
  constexpr float AtThePlate = 8;
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    const STRunner& runner = Runners()[slot];
    const bool isThere = runner.currentBase == HomePlate && !runner.outFlag && runner.pos.Length() < AtThePlate;
    if (isThere && HeightOf(*runner.model) >= Recognisable) secondsAtPlate[slot] += seconds;
    hasScored = hasScored || (runner.score && TheFlight().m_ballCheckResult != FENCERELSULT::HomeRun);
  }
}

// A run counts only when nothing can take it back any more, which may be long after he has touched the plate.
void Spectator::WatchEnd() {
  const bool isHomeRun = TheFlight().m_ballCheckResult == FENCERELSULT::HomeRun;
  const bool isPlay = Defence().m_status != DefenceManager::Status::None && !isHomeRun;
  if (isOver || !isPlay || ThePlay().m_sceneChangeType != SceneChangeType::GameEnd) return;
  isOver = true;
  std::vector<int> scorers;
  for (int slot = 0; slot < Runners().Count(); ++slot) {
    if (Runners()[slot].score) scorers.push_back(slot);
  }
  const int lead = Game().GetTeamScore(HomeAway::Home) - Game().GetTeamScore(HomeAway::Away);
  const bool isWalkOff = Game().GetHomeAwayAttack() == HomeAway::Home && lead > 0 && lead <= std::ssize(scorers);
  winner = isWalkOff ? scorers[scorers.size() - lead] : -1;
}

void Spectator::NoteLastPicture() {
  constexpr float Flash = 0.7f;
  if (isNew || isFoul || pictureSeconds >= Flash - Frame) return;
  ++sights.flashes;
  Miss("the last picture");
}

void Spectator::NoteRuns() {
  constexpr float Glance = 0.4f;
  if (!std::exchange(hasScored, false)) return;
  ++sights.scoringPlays;
  sights.runsSeen += std::ranges::max(secondsAtPlate) >= Glance;
}

void Spectator::NoteOut() {
  isOutSeen = leastHeight >= Recognisable;
  ++sights.outs;
  sights.outsSeen += isOutSeen;
  if (!isOutSeen) Miss("an out");
  calledOut = nullptr;
}

void Spectator::NoteEnd() {
  if (!isOver) return;
  if (calledOut) NoteOut();
  const bool isWinnerSeen = winner >= 0 && secondsAtPlate[winner] >= CallIsRead;
  if (winner >= 0) {
    ++sights.winners;
    sights.winnersSeen += isWinnerSeen;
    if (!isWinnerSeen) Miss("the winner");
  }
  ++sights.lasts;
  sights.lastsSeen += isFlySeen && (winner >= 0 ? isWinnerSeen : isOutSeen);
}

void Spectator::Miss(std::string_view what) { missed.push_back(Format("{0} in turn {1}", what, turn)); }
