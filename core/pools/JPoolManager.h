// Not called by the game.
// The App's pools of plain objects, one for each kind. They outlast scenes.
#pragma once

#include <vector>

#include "core/pools/JPoolGeneric.h"
#include "engine/base/Enum.h"

ENUM(E_POOLTYPE, int32_t, SOUND, MAX)

namespace JPoolManager {

using PoolData = JPoolGeneric<SceneObject>;

// A kind that has a pool keeps it.
void AddPool(E_POOLTYPE type, const Ref<Template>& pattern, int count);
void RemovePool(E_POOLTYPE type);
void ClearPool();

// Absent for a kind without a pool.
Ref<SceneObject> ActivatePool(E_POOLTYPE type);
template <class T>
Ref<T> ActivatePool(E_POOLTYPE type) {
  Ref<SceneObject> member = ActivatePool(type);
  return member ? member->Get<T>() : nullptr;
}

void InActivePool(E_POOLTYPE type, const Ref<SceneObject>& member);
template <std::derived_from<Component> T>
void InActivePool(E_POOLTYPE type, const Ref<T>& member) {
  InActivePool(type, member->object);
}

Ref<PoolData> GetPoolData(E_POOLTYPE type);  // Logs a kind that has none.
std::vector<Ref<SceneObject>> GetActivatedPoolObjects(E_POOLTYPE type);
bool IsExistPool(E_POOLTYPE type);
int GetPoolCnt();
int GetPoolListCnt(E_POOLTYPE type);

}  // namespace JPoolManager
