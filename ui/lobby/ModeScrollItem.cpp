/*
 * Shows a card's light, effects and lock. For a locked card, LockWatch measures ten times a second
 * how far the card has travelled on the screen; SetMove turns that into a direction and a
 * strength, and Sway feeds the strength to the animator frame by frame until the card rests.
 */
#include "ui/lobby/ModeScrollItem.h"

#include "core/ui/UIManager.h"
#include "core/widgets/looks/UIColorChanger.h"
#include "engine/scene/Clock.h"
#include "engine/world/Animator.h"

namespace {

constexpr float FullLight = 0.95f;
constexpr float WatchSeconds = 0.1f;
constexpr float SwayInSeconds = 0.1f;
constexpr float FadeShare = 0.1f;  // Of the state that is left.

// The lock measures its ways in half screen heights.
constexpr float HalfScreen = UIManager::RESOULTION_HEIGHT / 2;
constexpr float LeastSwayingWay = 0.2f;

}  // namespace

SCREEN(ModeScrollItem, Screen, WIDGETS(Root, infoColor) OPTIONAL(ActiveEff, lockObject, lockIcon, lockAni))

void ModeScrollItem::Setting(bool locked) {
  isLock = locked;
  if (lockObject) lockObject->SetActive(locked);
  // The card may be shown before it knows whether it is locked, and WatchLock does nothing until
  // then. The first call therefore makes up for the missed start.
  if (!setFlag) {
    setFlag = true;
    OnShow();
  }
}

void ModeScrollItem::SetColor(float light) {
  if (light >= FullLight) light = 1;
  infoColor->SetColorTint({light, light, light, 1});
}

void ModeScrollItem::SetEff(bool shown) {
  for (const Ref<SceneObject>& effect : ActiveEff) {
    if (effect) effect->SetActive(shown);
  }
}

void ModeScrollItem::WatchLock() {
  if (!setFlag || !lockAni || !isLock) return;
  StopAll();
  // StopAll has also ended a running Sway. If the flag stayed set, SetMove would take it for
  // running and never start it again.
  swaying = false;
  Start(LockWatch());
}

Sequence ModeScrollItem::LockWatch() {
  while (true) {
    float beforePos = object->WorldPosition().x;
    co_await Seconds(WatchSeconds);
    float way = (object->WorldPosition().x - beforePos) / HalfScreen;
    // A way of 0.25 in one sample starts the sway, while 0.15 lets the lock return to "Shake".
    if (std::fabs(way) > LeastSwayingWay) {
      SetMove(std::fabs(way), way <= 0);
    } else if (swaying) {
      swaying = false;
      lockAni->CrossFade("Shake", 0);
    }
  }
}

void ModeScrollItem::SetMove(float distance, bool bRight) {
  targetMove = distance;
  lockAni->SetBool("bRight", bRight);
  lockAni->object->scale = {bRight ? -1.0f : 1.0f, 1, 1};
  if (lockIcon) lockIcon->scale = lockAni->object->scale;
  // A sway in progress only gets the new target and direction; a second Sway would advance "move"
  // as well.
  if (swaying) return;
  swaying = true;
  lockAni->CrossFade("Move", FadeShare * lockAni->StateLength());
  Start(Sway());
}

Sequence ModeScrollItem::Sway() {
  // Fixed at the start: a first target of 0.3 gives 3 per second and is reached in 0.1 seconds. A
  // higher target set later is approached at the same speed, and a lower one does not take the
  // value back.
  const float speed = targetMove / SwayInSeconds;
  float currentMove = 0;
  while (swaying) {
    if (currentMove < targetMove) {
      currentMove += speed * Clock::Current().delta;
      lockAni->SetFloat("move", currentMove);
    }
    co_await NextFrame();
  }
}
