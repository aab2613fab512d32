#include "match/actors/Catcher.h"

#include "engine/world/Figure.h"
#include "match/Match.h"
#include "match/actors/Poses.h"
#include "match/control/Feel.h"
#include "match/control/InGameController.h"
#include "match/pitch/StrikeZone.h"

namespace {
constexpr float ImpactFadeSeconds = 0.04f;
}

void Catcher::Init() { anim = object->Get<Animator>(); }

void Catcher::SetPosition() {
  constexpr Vec3 BehindThePlate{0, 0.03f, -1.5f};
  object->ResetPlacement();
  object->position = BehindThePlate;
  IsCatch = false;
}

void Catcher::AwaitEntrance() { anim->Play("Catch_Start", animLayer); }

void Catcher::CatcherStart() {
  SetRandomMotionBlend(*anim, 2);
  anim->Play("Catch_Start", animLayer);
}

void Catcher::Idle(bool crossFade) {
  if (IsCatch) return;
  if (crossFade) {
    anim->CrossFade("Catch_Idle", PoseFadeSeconds, animLayer);
  } else {
    anim->Play("Catch_Idle", animLayer);
  }
}

void Catcher::CatchReady() {
  const StrikeZone& zone = *InGame().strikeZone;
  const Vec3 offset = ThePitch().pitchingArrive.arrivePos - zone.strikeCenterPosition;
  const float side = object->Get<Figure>()->IsLeftHanded() ? -1 : 1;  // His clips are mirrored.
  anim->SetFloat("PosX", side * offset.x / (zone.pitchingZoneSize.x / 2));
  anim->SetFloat("PosY", offset.y / (zone.pitchingZoneSize.y / 2));
  anim->CrossFade("Catch_Ready", PoseFadeSeconds, animLayer);
  IsCatch = false;
}

// The call comes a moment later. The mitt doesn't wait for it.
void Catcher::Receive() {
  if (IsShown()) anim->CrossFade("Catch", ImpactFadeSeconds, animLayer);
}

void Catcher::Catch() {
  const CurrentPitch& pitch = ThePitch();
  PlayEffect(pitch.IsWellThrown()    ? "07_effect_pitched ball3"
             : pitch.IsBadlyThrown() ? "07_effect_pitched ball1"
                                     : "07_effect_pitched ball2");
  if (!anim->IsIn("Catch", animLayer)) anim->CrossFade("Catch", PoseFadeSeconds, animLayer);
  IsCatch = true;
}

void Catcher::CatchBack() { anim->CrossFade("Catch_Back", PoseFadeSeconds, animLayer); }
