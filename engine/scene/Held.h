// An action that a component keeps for somebody else, such as a popup's answer:  Held<> confirmed{this};
//
// Like a Pending it holds its owner in memory. Unlike one it lets go when its keeper is destroyed, so the two cannot
// keep each other for good.
#pragma once

#include "engine/scene/Component.h"

template <class... Arguments>
class Held final : Component::Holding {
 public:
  explicit Held(Component* keeper) : Holding(*keeper) {}

  Held& operator=(const Action<Arguments...>& action) {
    if (!keeper.life->destroyed) pending = action;
    return *this;
  }

  // Through a copy, because the action may replace itself or destroy its keeper.
  void operator()(Arguments... arguments) const {
    Pending<Arguments...>{pending}(std::forward<Arguments>(arguments)...);
  }
  explicit operator bool() const { return bool(pending); }

  // For an action that may run only once:  confirmed.Take()();
  Pending<Arguments...> Take() { return std::exchange(pending, {}); }

 private:
  void LetGo() override { Take(); }

  Pending<Arguments...> pending;
};
