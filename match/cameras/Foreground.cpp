#include "match/cameras/Foreground.h"

#include <algorithm>
#include <functional>

#include "engine/scene/SceneObject.h"
#include "match/Match.h"
#include "match/cameras/TheBall.h"
#include "match/character/BetweenSteps.h"
#include "match/field/BallPark.h"
#include "match/fielding/Fielder.h"
#include "match/running/Runner.h"

namespace Foreground {
namespace {

constexpr float Girth = 0.8f;

// Both ends as the camera sees them. How far off is what lies between the picture's left and right edges.
float DepthWithin(float slopeOfEdge, Vec3 from, Vec3 to) {
  float begin = 0, end = 1;
  for (float side : {-1.0f, 1.0f}) {
    const float first = slopeOfEdge * from.z - side * from.x, last = slopeOfEdge * to.z - side * to.x;
    if (first < 0 && last < 0) return INFINITY;
    if (first < 0) begin = std::max(begin, first / (first - last));
    if (last < 0) end = std::min(end, first / (first - last));
  }
  return begin < end ? std::min(Lerp(from.z, to.z, begin), Lerp(from.z, to.z, end)) : INFINITY;
}

float DepthOfFence(const Composition& picture, Vec3 eye, float aspect) {
  const Quat turned = picture.Rotation();
  const Vec3 ahead = turned * Vec3::Forward, across = turned * Vec3::Right;
  const float slopeOfEdge = Tan(picture.fieldOfView / 2 * DegreesToRadians) * aspect;
  const Fence::Posts posts = BallPark::FencePoints();
  float depth = INFINITY;
  Vec3 foot, top;
  for (size_t post = 0; post <= posts.size(); ++post) {
    const Vec3 place = posts[post % posts.size()], way = place - eye;
    const Vec3 topBefore = std::exchange(top, {Dot(way, across), 0, Dot(way, ahead)});
    const Vec3 footBefore = std::exchange(foot, {top.x, 0, top.z - place.y * ahead.y});
    if (post == 0) continue;
    depth = std::min({depth, DepthWithin(slopeOfEdge, footBefore, foot), DepthWithin(slopeOfEdge, topBefore, top)});
  }
  return depth;
}

float DepthOfGround(const Composition& picture, Vec3 eye) {
  const float down = picture.fieldOfView / 2 - picture.rise;
  return down > 0 ? eye.y * Cos(picture.fieldOfView / 2 * DegreesToRadians) / Sin(down * DegreesToRadians) : INFINITY;
}

// Who stands just there is seen whole.
float BeforeWhoeverStandsThere(float begin, const Composition& picture, Vec3 eye) {
  constexpr float Nearest = 1;
  const Vec3 ahead = picture.Rotation() * Vec3::Forward;
  std::vector<float> depths;
  for (const Ref<SceneObject>& person : Everybody()) depths.push_back(Dot(person->position - eye, ahead));
  std::ranges::sort(depths, std::greater());
  for (float depth : depths) {
    if (std::fabs(depth - begin) < Girth) begin = depth - Girth;
  }
  return std::max(begin, Nearest);
}

}  // namespace

// Batting practice has no fielders.
std::vector<Ref<SceneObject>> Everybody() {
  std::vector<Ref<SceneObject>> all;
  for (const FieldPlayer& fielder : Fielders().All()) all.push_back(fielder.model);
  for (const STRunner& runner : Runners().All()) all.push_back(runner.model);
  std::erase_if(all, [](const Ref<SceneObject>& person) { return !person; });
  return all;
}

float BeginOf(const Composition& picture, Vec3 eye, float aspect, std::span<const Vec3> subject, float farthest) {
  constexpr float Room = 4, BeforeTheFence = 2;
  float begin = std::min({farthest, Distance(eye, TheBall::Place()) - Room, DepthOfGround(picture, eye),
                          DepthOfFence(picture, eye, aspect) - BeforeTheFence});
  for (Vec3 point : subject) begin = std::min(begin, Distance(eye, point) - Room);
  return BeforeWhoeverStandsThere(begin, picture, eye);
}

// Whoever runs away from the camera may be on his way into the picture.
float BeginAfterCut(const Composition& picture, Vec3 eye, float aspect, std::span<const Vec3> subject) {
  constexpr float Pace = 0.02f, TooNear = 3;  // Metres a step, and metres.
  const Vec3 ahead = picture.Rotation() * Vec3::Forward;
  float begin = BeginOf(picture, eye, aspect, subject, INFINITY);
  for (const Ref<SceneObject>& person : Everybody()) {
    const float depth = Dot(person->position - eye, ahead);
    const Vec3 step = person->Get<BetweenSteps>()->LastStep();
    if (depth > TooNear && Dot(step, ahead) > std::max(Pace, step.Length() / 2)) begin = std::min(begin, depth - Girth);
  }
  return BeforeWhoeverStandsThere(begin, picture, eye);
}

}  // namespace Foreground
