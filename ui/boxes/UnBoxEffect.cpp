/*
 * Runs the opening of a box as one sequence, Co_Flow: it lands, waits while peeling is true, then
 * bursts and calls back. OnDrag moves the tape during that wait, and OnDragEnd ends it by clearing
 * peeling.
 */
#include "ui/boxes/UnBoxEffect.h"

#include "app/common/Items.h"
#include "core/AudioManager.h"
#include "engine/device/Display.h"
#include "engine/world/Animator.h"
#include "engine/world/MeshRenderer.h"

namespace {

// Shares of the tape. The upper limit stays short of 1, the end of the animation.
constexpr float PeeledToOpen = 0.65f, MostPeeled = 0.99f;
constexpr float SecondsToBurst = 0.3f;

}  // namespace

SCREEN(UnBoxEffect, Screen, WIDGETS(animator, boxRenderer))

void UnBoxEffect::StartFlow(const Zez::Item& rootItem, Rarity best, Action<> finishCall) {
  bestRarity = best;
  Start(Co_Flow(finishCall));
  if (const Ref<Picture> skin = Common::GetBoxSkin(rootItem)) boxRenderer->SetMainTexture(skin);
}

std::string UnBoxEffect::InBestRarity(std::string state) const {
  // Legend turns "UnBoxing" into "UnBoxing_Legend"; rarities below AllStar use the bare name.
  return state + (bestRarity == Rarity::Legend ? "_Legend" : bestRarity == Rarity::AllStar ? "_Allstar" : "");
}

Sequence UnBoxEffect::Co_Flow(Pending<> finishCall) {
  animator->Play("Start");
  co_await Co_StateEnd();

  // Time stands still while peeling, so the pose follows the finger through UnLockAniPlay. Without
  // the speed of 1 set afterwards, Co_StateEnd would wait forever.
  animator->speed = 0;
  peeling = true;
  UnLockAniPlay(0);
  co_await While([this] { return peeling; });

  animator->speed = 1;
  animator->Play(InBestRarity("UnBoxing"));
  co_await Seconds(SecondsToBurst);
  AudioManager::Instance()->PlaySFX("Sound/FX/Effect_BoxOpen");
  co_await Co_StateEnd();

  animator->Play(InBestRarity("UnBoxing_Idle"));
  co_await Co_StateEnd();
  finishCall();
  co_await NextFrame();
  object->Destroy();
}

Sequence UnBoxEffect::Co_StateEnd() {
  // Lets Play take effect, so that the time read next is not that of the state before.
  co_await NextFrame();
  co_await While([this] { return animator->NormalizedTime() < 0.95f; });
}

void UnBoxEffect::UnLockAniPlay(float time) {
  peeled = std::clamp(time, 0.0f, MostPeeled);
  animator->Play(InBestRarity("Tape_UnLock"), 0, peeled);
}

// The whole tape is a third of the screen's width, or half its height.
void UnBoxEffect::OnDrag(Vec2 pixels) {
  const Vec2 screen = Display::Current().Size();
  // On a screen of 1200 by 2400, 100 pixels right and 300 down add 0.25 each, so the tape is half
  // off.
  if (peeling) UnLockAniPlay(peeled + pixels.x / std::floor(screen.x / 3) - pixels.y / std::floor(screen.y / 2));
}

bool UnBoxEffect::OnDragEnd() {
  if (!peeling) return false;
  // Letting go at 0.65 opens the box; at 0.64 the tape goes back to 0.
  peeling = peeled < PeeledToOpen;
  if (peeling) UnLockAniPlay(0);
  return !peeling;
}
