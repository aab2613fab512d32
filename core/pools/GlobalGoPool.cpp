#include "core/pools/GlobalGoPool.h"

#include "core/ui/UIManager.h"
#include "engine/device/Input.h"
#include "engine/widgets/Canvas.h"

SCREEN(GlobalGoPool, Screen, WIDGETS(goldBooms, jamBooms, tapEffects))

Running GlobalGoPool::Init() {
  goldBooms->Init();
  tapEffects->Init();
  jamBooms->Init();
  return StartWarmupAll();
}

Sequence GlobalGoPool::WarmupAll() {
  warmupEnd = false;
  tapEffects->StartWarmup();
  jamBooms->StartWarmup();
  co_await goldBooms->StartWarmup();
  warmupEnd = true;
}

// Every new finger leaves a mark.
void GlobalGoPool::OnFrame() {
  for (const Touch& touch : Input::Current().Touches()) {
    if (touch.stage != Touch::Stage::Began) continue;
    tapEffects->MakeEffect(UIManager::Instance()->uiCamera->ToWorld(touch.position));
  }
}

// The pools have moved to the UI's canvas, so they would not go with this object.
void GlobalGoPool::OnDestroy() {
  for (const Ref<EffectPool>& pool : std::initializer_list<Ref<EffectPool>>{goldBooms, jamBooms, tapEffects}) {
    if (pool) pool->object->Destroy();
  }
}
