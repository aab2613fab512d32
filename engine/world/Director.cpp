/*
 * Keeps shots by id and films through one live shot. An advance lets that shot track, mixes its
 * framing with the one the camera had when the switch came, and writes the outcome to this object
 * and its camera. Switch finds only what Collect has entered, so OnCreate collects before it
 * opens. Advances come from fixed animation or from the camera pass, as byFixedSteps says, so no
 * time is counted twice.
 */
#include "engine/world/Director.h"

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/scene/Layout.h"

COMPONENT("director", Director, Component, OPTIONAL(shots) SETTINGS(opensWith, byFixedSteps))

namespace {

// Takes 0 to 0 and 1 to 1. EaseIn leaves at full pace and comes to rest, so 0.5 gives 0.625;
// EaseOut starts from rest and arrives at full pace, so 0.5 gives 0.375.
float Eased(BlendStyle style, float t) {
  switch (style) {
    case BlendStyle::Linear: return t;
    case BlendStyle::EaseIn: return t + t * t * (1 - t);
    case BlendStyle::EaseOut: return t * t * (2 - t);
    case BlendStyle::HardIn: return t * t * t;
    case BlendStyle::HardOut: return 1 - (1 - t) * (1 - t) * (1 - t);
    default: return SmoothStep(t);
  }
}

Framing Between(const Framing& from, const Framing& to, float t) {
  return {Mix(from.position, to.position, t), Slerp(from.rotation, to.rotation, t),
          Mix(from.fieldOfView, to.fieldOfView, t), Mix(from.nearest, to.nearest, t),
          Mix(from.farthest, to.farthest, t)};
}

}  // namespace

void Director::OnCreate() {
  camera = object->GetOrAdd<Camera>();
  if (shots) Collect(shots);
  Switch(opensWith);
}

void Director::Collect(const Ref<SceneObject>& below) {
  for (const Ref<Shot>& shot : below->GetAllBelow<Shot>()) {
    if (Ref<Shot> other = Find(shot->id); other && other != shot) {
      Log::Error(Format("{0}: another shot has the id {1}", shot->object->Path(), shot->id));
    } else {
      byId[shot->id] = shot;
    }
    // A shot refused for its id is hidden too. The live one is spared, so collecting again does
    // not put it out.
    if (shot != live) shot->object->Hide();
  }
}

Ref<Shot> Director::Find(int id) const {
  auto found = byId.find(id);
  return found == byId.end() ? Ref<Shot>() : found->second;
}

void Director::Switch(int id) {
  Ref<Shot> next = Find(id);
  if (!next || next == live) return;
  // Taken before anything changes: a switch in mid-blend then starts from the mixed picture on the
  // camera, without a jump.
  blendStart = CameraFraming();
  blended = 0;
  const bool blends = live && next->blend != BlendStyle::Cut && (next->blendsFrom == 0 || next->blendsFrom == live->id);
  blendSeconds = blends ? next->blendSeconds : 0;
  previous = std::exchange(live, next);
  camera->layers = next->layers;
  if (previous) previous->object->Hide();
  if (live == next) next->Begin(blendStart);  // Unless the old shot has asked for another on its way out.
  Advance(0);
}

void Director::SwitchAfter(int id, float seconds) { Restart(waiting, Co_SwitchAfter(id, seconds)); }

Sequence Director::Co_SwitchAfter(int id, float seconds) {
  co_await Seconds(seconds);
  Switch(id);
}

void Director::OnFixedAnimate() {
  if (byFixedSteps) Advance(Clock::FixedStepSeconds);
}

void Director::OnCameras() {
  if (!byFixedSteps) Advance(Clock::Current().delta);
}

void Director::Advance(float seconds) {
  if (!live) return;
  live->Track(seconds);
  blended += seconds;
  Framing framing = live->GetFraming();
  // IsBlending keeps blendSeconds above zero here, so a cut does not divide by zero.
  if (IsBlending()) framing = Between(blendStart, framing, Eased(live->blend, blended / blendSeconds));
  object->SetWorldPosition(framing.position);
  object->SetWorldRotation(framing.rotation);
  camera->fieldOfView = framing.fieldOfView;
  camera->nearest = framing.nearest;
  camera->farthest = framing.farthest;
}

Framing Director::CameraFraming() const {
  return {object->WorldPosition(), object->WorldRotation(), camera->fieldOfView, camera->nearest, camera->farthest};
}
