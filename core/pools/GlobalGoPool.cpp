#include "core/pools/GlobalGoPool.h"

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

// The pools have moved to the UI's canvas, so they would not go with this object.
void GlobalGoPool::OnDestroy() {
  for (const Ref<EffectPool>& pool : std::initializer_list<Ref<EffectPool>>{goldBooms, jamBooms, tapEffects}) {
    if (pool) pool->object->Destroy();
  }
}
