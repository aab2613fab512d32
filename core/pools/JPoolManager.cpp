/*
 * Keeps one pool for each kind in a map that belongs to the App, and passes requests on to the
 * pool of their kind. Showing and putting away look it up through GetPoolData, so a kind without a
 * pool is logged and nothing else happens. The counts and the list of active objects ask
 * IsExistPool first and stay silent.
 */
#include "core/pools/JPoolManager.h"

#include <map>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/App.h"

namespace JPoolManager {
namespace {

PerApp<std::map<E_POOLTYPE, Ref<PoolData>>> poolList;

}  // namespace

void AddPool(E_POOLTYPE type, const Ref<Template>& pattern, int count) {
  if (IsExistPool(type)) return;
  Ref<PoolData> pool = New<PoolData>();
  pool->AddPool(pattern, count);
  // Given no parent, the pool has just made one named after the template; the kind's name replaces
  // that.
  pool->m_parent->name = Format("Pool_{0}", type);
  poolList->emplace(type, pool);
}

void RemovePool(E_POOLTYPE type) {
  // The entry leaves the map before its objects are destroyed; for an unknown kind extract gives
  // an empty handle.
  if (auto entry = poolList->extract(type)) entry.mapped()->ClearPool();
}

void ClearPool() {
  while (!poolList->empty()) RemovePool(poolList->begin()->first);
}

Ref<SceneObject> ActivatePool(E_POOLTYPE type) {
  Ref<PoolData> pool = GetPoolData(type);
  return pool ? pool->ActivatePool() : nullptr;
}

void InActivePool(E_POOLTYPE type, const Ref<SceneObject>& member) {
  if (Ref<PoolData> pool = GetPoolData(type)) pool->InActivePool(member);
}

Ref<PoolData> GetPoolData(E_POOLTYPE type) {
  if (IsExistPool(type)) return poolList->at(type);
  Log::Warning(Format("not fount pool : {0}", type));
  return {};
}

std::vector<Ref<SceneObject>> GetActivatedPoolObjects(E_POOLTYPE type) {
  if (!IsExistPool(type)) return {};
  // This is a copy, so erasing the hidden ones leaves the pool's own list whole.
  std::vector<Ref<SceneObject>> members = GetPoolData(type)->m_poolList;
  std::erase_if(members, [](const Ref<SceneObject>& member) { return !member || !member->IsActive(); });
  return members;
}

bool IsExistPool(E_POOLTYPE type) { return poolList->contains(type); }

int GetPoolCnt() { return static_cast<int>(poolList->size()); }

int GetPoolListCnt(E_POOLTYPE type) {
  return IsExistPool(type) ? static_cast<int>(GetPoolData(type)->m_poolList.size()) : 0;
}

}  // namespace JPoolManager
