/*
 * Shows a draw of gold: Init fills the labels and starts the sequence, which waits for the
 * animation to pass 0.8, runs the end action and destroys the object half a second later.
 */
#include "ui/offers/HonorRandomGoldUI.h"

#include "app/common/Texts.h"
#include "core/common/Chance.h"
#include "engine/scene/App.h"
#include "engine/widgets/Label.h"
#include "engine/world/Animator.h"
#include "protocol/economy/HonorShopRecords.h"

SCREEN(HonorRandomGoldUI, Screen, WIDGETS(lb_GoldArr, anim))
SCREEN_PATH(HonorRandomGoldUI, "UI/Prefabs/offers/GoldGacha")

void HonorRandomGoldUI::Init(const Zez::HonorShopRandomGold& result,
                             const List<Ref<Zez::HonorShopRandomGold>>& goldList, const Action<>& endCall) {
  constexpr int PlaceOfResult = 1;
  EndCall = endCall;
  const int start = Common::Rand(0, goldList.Count());
  for (int i = 0; i < std::ssize(lb_GoldArr); ++i) {
    // The list must not be empty. With three purses and start 2, the labels show purse 2, the
    // result, then purse (2 + 2) % 3 = 1.
    const int amount = i == PlaceOfResult ? result.RewardCount : goldList[(start + i) % goldList.Count()]->RewardCount;
    lb_GoldArr[i]->text = Common::GetNumberFormat(amount);
  }
  Start(Co_Animation());
}

Sequence HonorRandomGoldUI::Co_Animation() {
  constexpr float ShownAt = 0.8f;
  co_await NextFrame();
  co_await While([this] { return anim->NormalizedTime() < ShownAt; });
  EndCall.Take()();
  co_await Seconds(0.5f);
  object->Destroy();
}

void HonorRandomGoldUI::OnDestroy() {
  // Take has emptied the action if the draw got far enough, so only an early close still runs it
  // here.
  if (!App::Current().IsClosing()) EndCall.Take()();
}
