#include "match/tutorial/Film.h"

#include "engine/base/Strings.h"
#include "engine/render/Camera.h"
#include "engine/scene/Clock.h"
#include "engine/widgets/Canvas.h"
#include "engine/world/Animator.h"
#include "match/control/Feel.h"

SCREEN(Film, Screen, WIDGETS(script, camera, board) EVENTS(Cue, Sound))

void Film::OnCreate() {
  animators = object->GetAllBelow<Animator>();
  for (const Ref<Animator>& animator : animators) {
    animator->mode = AnimatorMode::Unscaled;
    animator->speed = 0;
  }
}

float Film::Length() const { return script->StateLength(); }

void Film::RunTo(float seconds) {
  if (seconds < shown) {
    script->object->Reshow();
    shown = 0;
  }
  const float frame = Clock::Current().realDelta, step = seconds - std::exchange(shown, seconds);
  for (const Ref<Animator>& animator : animators) animator->speed = frame > 0 ? step / frame : 0;
}

// The board fills the picture, however the lens zooms.
void Film::OnLateFrame() {
  const float distance = camera->nearest * 1.05f;
  const Vec3 upperEdge = camera->ScreenToWorld({0, camera->PixelSize().y, distance});
  const Vec3 lowerEdge = camera->ScreenToWorld({0, 0, distance});
  board->position = {0, 0, distance};
  board->scale = Vec3::One * (Distance(upperEdge, lowerEdge) / Canvas::DesignSize.y);
}

void Film::Cue(std::string actorAndState) {
  const std::vector<std::string> words = Split(actorAndState, ' ');
  object->FindBelow(words.at(0))->Get<Animator>()->Play(words.at(1));
}

void Film::Sound(std::string name) { PlayEffect(name); }
