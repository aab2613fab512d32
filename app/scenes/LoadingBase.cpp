/*
 * Spreads a step's actions over frames and settles on Success or Fail only after the last, since
 * one failure doesn't stop the rest.
 */
#include "app/scenes/LoadingBase.h"

#include "app/scenes/LoadingManager.h"

void ActionLoading::Init() {
  LoadingBase::Init();
  maxLoadingCount = static_cast<int>(actions.size());
}

void ActionLoading::Start() { LoadingManager::Instance()->Start(RunActions()); }

Sequence ActionLoading::RunActions() {
  Ref<LoadingManager> manager = LoadingManager::Instance();
  manager->waitingStep = false;
  State outcome = State::Success;
  for (const Action<>& action : std::vector(actions)) {
    co_await NextFrame();
    // One that fails would leave the loading screen up for good.
    if (!Guard(action)) {
      // The action may have set this before it failed, and the wait below might then never end.
      manager->waitingStep = false;
      outcome = State::Fail;
    }
    co_await While([manager] { return manager->waitingStep; });
    manager->AddLoadingCount();
  }
  co_await NextFrame();
  loadingState = outcome;
}
