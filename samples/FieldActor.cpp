/*
 * Moves one person by a few standing orders that are carried out frame by frame. Calls such as
 * Face, Play and Co_Run only set a heading, a state or a pace; OnLateFrame then turns him, moves
 * him and directs his eyes. Cover and Field build on Co_Run and add the timing around it. Every
 * state is played in the layer of his current role, so Become has to come before the Play that is
 * meant for a new role.
 */
#include "samples/FieldActor.h"

#include <algorithm>

#include "engine/base/Numbers.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"
#include "engine/world/Animator.h"
#include "engine/world/Figure.h"

KNOWN_TO_LAYOUTS(FieldActor)

namespace {

constexpr float TurnDegreesASecond = 420;
constexpr float GlancesASecond = 3;
constexpr float FieldingSpeed = 6;
constexpr float ArmsLength = 0.5f;

}  // namespace

void FieldActor::OnCreate() {
  figure = object->Get<Figure>();
  animator = object->Get<Animator>();
  home = object->position;
  homeHeading = heading = object->rotation.ToEuler().y;
  // The layer that the layout gave weight is his role at home. If several have weight, the last
  // one counts.
  for (int i = 0; i < animator->LayerCount(); ++i) {
    if (animator->LayerWeight(i) > 0) homeLayer = i;
  }
}

void FieldActor::TakePlace() {
  object->Reshow();
  object->position = home;
  object->rotation = Quat::About(Vec3::Up, heading = homeHeading);
  Become(StateMachine::Named("Person")->layers[homeLayer].name);
  watches = nullptr;
  attention = pace = strideTime = 0;
  figure->LookAt({}, 0);
}

void FieldActor::Become(std::string_view role) {
  // An unknown role gives a negative index and falls back to layer 0.
  layer = std::max(animator->LayerIndex(role), 0);
  for (int i = 0; i < animator->LayerCount(); ++i) animator->SetLayerWeight(i, i == layer);
}

void FieldActor::Play(std::string_view state, float fadeSeconds) {
  animator->CrossFade(state, fadeSeconds, layer);
  // A new state ends any run and starts its time from 0. So a pace must be set after Play, as
  // Co_Run does.
  pace = strideTime = 0;
}

void FieldActor::Play(std::string_view state, std::string_view parameter, float kind) {
  animator->SetFloat(parameter, kind);
  Play(state);
}

void FieldActor::Face(Vec3 point) {
  Vec3 way = point - object->position;
  // Degrees from positive z toward positive x: 0 looks to centre field, 90 to the side of first
  // base. The body follows at its own rate in OnLateFrame.
  heading = Atan2(way.x, way.z) * RadiansToDegrees;
}

Sequence FieldActor::Co_Run(Vec3 goal, float near, float metresASecond) {
  // If he runs already, his stride goes on unbroken into the next leg.
  if (!animator->IsIn("Run", layer)) Play("Run", 0.25f);
  pace = metresASecond;
  animator->SetFloat("RunSpeed", pace * Clock::FixedStepSeconds);
  // Until the goal is near or behind him, so that a long frame cannot send him in circles.
  for (Vec3 way = (goal - object->position).Normalized(); Dot(goal - object->position, way) > near;) {
    Face(goal);
    co_await NextFrame();
  }
}

void FieldActor::Cover(Vec3 goal, Vec3 toward, float delay, float metresASecond) {
  Start(Co_Cover(goal, toward, delay, metresASecond));
}

Sequence FieldActor::Co_Cover(Vec3 goal, Vec3 toward, float delay, float metresASecond) {
  co_await Seconds(delay);
  co_await Co_Run(goal, 0.1f, metresASecond);
  // A fielder gets ready to catch. Anyone else takes a lead, as the runner does.
  Play(layer == animator->LayerIndex("Fielder") ? "CatchBeforeIdle" : "Lead", 0.25f);
  Face(toward);
}

Sequence FieldActor::Co_Field(Vec3 spot, float seconds, Catch kind) {
  auto type = static_cast<float>(kind);
  float toCatch = StateMachine::Named("Person")->ClipOf("Fielder.CatchBefore", {{"CatchType", type}}).length;
  float running = std::max(Distance(Vec3{spot.x, 0, spot.z}, object->position) - ArmsLength, 0.0f) / FieldingSpeed;
  // Counts back from the catch. For a spot 10.5 metres off he runs (10.5 - 0.5) / 6 = 1.67
  // seconds; with 4.4 in all and a clip of 0.5 he first waits 2.23. If the time is too short for
  // both, he is late.
  co_await Seconds(seconds - toCatch - running);
  if (running > 0) {
    co_await Co_Run(spot, ArmsLength, FieldingSpeed);
    // Toward the origin, which is home plate.
    Face({});
  }
  animator->SetFloat("CatchPosY", spot.y);
  Play("CatchBefore", "CatchType", type);
  co_await Seconds(toCatch);
  Play("Catch", 0);
}

void FieldActor::OnLateFrame() {
  float seconds = Clock::Current().delta;
  float turn = DeltaAngle(object->rotation.ToEuler().y, heading);
  // At 60 frames a second he turns at most 7 degrees a frame.
  object->rotation = Quat::About(Vec3::Up, MoveTowards(0, turn, TurnDegreesASecond * seconds)) * object->rotation;
  Stride();

  attention = MoveTowards(attention, watches ? 1 : 0, GlancesASecond * seconds);
  // The last point is kept when he stops watching, so that his head eases back from there while
  // attention fades.
  if (watches) watched = watches->WorldPosition();
  figure->LookAt(watched, attention);
}

// Root motion goes by fixed steps, for the sake of the rules. There are none here, so he moves with every frame.
void FieldActor::Stride() {
  float now = animator->NormalizedTime(layer);
  // Takes the clip's own motion since the last frame and moves the mark up to now, so that no part
  // counts twice.
  Clip::Stride stride = animator->Samples().back().clip->RootMotion(std::exchange(strideTime, now), now);
  // The pace is added along his own forward axis before the rotation, so he runs the way his body
  // faces, in a curve while he turns.
  stride.move.z += pace * Clock::Current().delta;
  object->position += object->rotation * stride.move;
}
