// The steps that a scene has run behind its loading screen. Its controller registers them when it wakes.
#pragma once

#include <vector>

#include "engine/base/Action.h"
#include "engine/base/Enum.h"
#include "engine/scene/Sequence.h"

class LoadingBase : public Object {
 public:
  ENUM_IN_CLASS(State, int32_t, Fail, Success, Wait)

  // Every step's Init runs before the first one's Start. The next one starts when this one no longer waits. One that
  // ends with Fail has left something out.
  virtual void Init() { loadingState = State::Wait; }
  virtual void Start() {}
  bool IsWait() const { return loadingState == State::Wait; }

  int maxLoadingCount = 0;  // How often it will call LoadingManager::AddLoadingCount.
  State loadingState = State::Success;
};

// Runs one action a frame. One that sets LoadingManager::waitingStep holds it up until that is cleared.
class ActionLoading : public LoadingBase {
 public:
  void Init() override;
  void Start() override;

  std::vector<Action<>> actions;

 private:
  Sequence RunActions();
};

// The lobby has nothing to load.
class LobbyLoading : public ActionLoading {};
