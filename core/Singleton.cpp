/*
 * Keeps the two lists, one pair for each App, in which the singleton templates enter what they
 * make, and tears their contents down.
 */
#include "core/Singleton.h"

#include "engine/base/Strings.h"
#include "engine/base/TypeName.h"

namespace {

PerApp<std::vector<Ref<ISingleton>>> plainSingletons;
PerApp<std::vector<Ref<IComponentSingleton>>> componentSingletons;

}  // namespace

void IComponentSingleton::Fill(Layout& layout) { SETTINGS(initializeOnAwake) }

std::string IComponentSingleton::FullName(const std::type_info& type) { return Replace(TypeName(type), "::", "."); }

std::vector<Ref<ISingleton>>& SingletonManager::Singletons() { return *plainSingletons; }

void SingletonManager::DestroyAll() {
  // A copy, because each OnDestroy erases its singleton from the list during the loop. The
  // youngest goes first, before the older ones it may use.
  std::vector<Ref<ISingleton>> all = Singletons();
  for (auto youngest = all.rbegin(); youngest != all.rend(); ++youngest) (*youngest)->OnDestroy();
  Singletons().clear();
}

std::vector<Ref<IComponentSingleton>>& ComponentSingletonManager::Singletons() { return *componentSingletons; }

void ComponentSingletonManager::DestroyAll(bool clear) {
  for (const Ref<IComponentSingleton>& singleton : std::vector(Singletons())) {
    if (singleton) singleton->DestroySingleton();
  }
  // A list that is kept lets OnStarted call InitializeSingleton afterwards, which by default lifts
  // the quitting mark that blocks Instance().
  if (clear) Singletons().clear();
}

void ComponentSingletonManager::OnStarted() {
  for (const Ref<IComponentSingleton>& singleton : std::exchange(Singletons(), {})) {
    if (singleton) singleton->InitializeSingleton();
  }
}
