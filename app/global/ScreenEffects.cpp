/*
 * Destroys any earlier pool before making the next, and marks the new one to outlive scene changes
 * before Init.
 */
#include "app/global/ScreenEffects.h"

#include "core/FilePathDefines.h"
#include "core/pools/GlobalGoPool.h"
#include "core/settings/ResourceManager.h"

void ScreenEffects::MakeEffectPools() {
  if (globalGoPool) globalGoPool->object->Destroy();
  globalGoPool = ResourceManager::CreateSceneObject(CommonString::GlobalGoPool, false)->Get<GlobalGoPool>();
  globalGoPool->object->KeepAcrossScenes();
  globalGoPool->Init();
}
