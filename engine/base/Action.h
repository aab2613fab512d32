// A callback that names its owner: {this, &Shop::RcvBuy} or {this, [this] { ... }}.
//
// It does not keep its owner, and does nothing once the owner's memory is gone. The function takes all of the action's
// arguments or none of them. An action made from a method equals its like, so it can be taken off a list again.
#pragma once

#include <algorithm>
#include <array>
#include <cstring>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/Log.h"
#include "engine/base/Ref.h"

// The owner of a callback that captures only values: {Nobody, [url] { ... }}.
inline constexpr struct NoOwner {
} Nobody;

template <class... Arguments>
class Action {
 public:
  Action() = default;
  Action(std::nullptr_t) {}

  template <class Function>
  Action(NoOwner, Function function) : call(New<CallOf<Function>>(std::move(function))) {}

  template <std::derived_from<Object> T, class Function>
  Action(T* object, Function function) : owner(Self<Object>(object)) {
    if constexpr (std::is_member_function_pointer_v<Function>) {
      call = New<CallOf<Method<T, Function>>>(Method<T, Function>{object, function});
      static_assert(sizeof function <= sizeof(MethodId));
      std::memcpy(call->method.data(), &function, sizeof function);
    } else {
      call = New<CallOf<Function>>(std::move(function));
    }
  }

  template <class T, class Function>
  Action(const Ref<T>& object, Function function) : Action(&*object, std::move(function)) {}

  // An empty action does nothing.
  void operator()(Arguments... arguments) const {
    if (!call || (owner.GetLife() && owner.GetLife()->ended)) return;
    // Copies, because the handler may replace this action or drop its owner.
    Pin hold = Hold();
    Ref<Call> running = call;
    running->Run(std::forward<Arguments>(arguments)...);
  }

  explicit operator bool() const { return bool(call); }

  bool operator==(const Action& other) const {
    if (call == other.call) return true;
    return call && other.call && owner.GetLife() == other.owner.GetLife() && call->method != MethodId{} &&
           call->method == other.call->method;
  }

  // False once the owner is destroyed.
  bool OwnerExists() const { return !owner.GetLife() || owner; }
  Pin Hold() const { return Pin(owner.GetLife()); }

 private:
  using MethodId = std::array<uintptr_t, 2>;

  struct Call {
    virtual ~Call() = default;
    virtual void Run(Arguments... arguments) = 0;
    MethodId method{};
  };

  template <class Function>
  struct CallOf final : Call {
    explicit CallOf(Function function) : function(std::move(function)) {}
    void Run(Arguments... arguments) override {
      if constexpr (std::is_invocable_v<Function&, Arguments...>) {
        function(std::forward<Arguments>(arguments)...);
      } else {
        function();
      }
    }
    Function function;
  };

  template <class T, class Pointer>
  struct Method {
    void operator()(Arguments... arguments) const {
      if constexpr (std::is_invocable_v<Pointer, T*, Arguments...>) {
        (object->*pointer)(std::forward<Arguments>(arguments)...);
      } else {
        (object->*pointer)();
      }
    }
    T* object;
    Pointer pointer;
  };

  Weak<Object> owner;
  Ref<Call> call;
};

// An action kept for a later frame (an answer, a timer). It holds its owner in memory, so that it runs to its end even
// if its screen has closed. Never a member of a component, which might then never be freed: that has a Held.
template <class... Arguments>
class Pending {
 public:
  Pending() = default;
  Pending(Action<Arguments...> action) : hold(action.Hold()), action(std::move(action)) {}

  void operator()(Arguments... arguments) const { action(std::forward<Arguments>(arguments)...); }
  explicit operator bool() const { return bool(action); }

 private:
  Pin hold;
  Action<Arguments...> action;
};

// A list of actions, called in the order in which they were added. Changes made during a call count afterwards.
// One that fails is logged, and the others are still called.
template <class... Arguments>
class Event {
 public:
  void Add(Action<Arguments...> action) {
    std::erase_if(actions, [](const auto& old) { return !old.OwnerExists(); });
    actions.push_back(std::move(action));
  }

  // Removes the first of its like.
  void Remove(const Action<Arguments...>& action) {
    auto found = std::find(actions.begin(), actions.end(), action);
    if (found != actions.end()) actions.erase(found);
  }

  void Clear() { actions.clear(); }
  bool empty() const { return actions.empty(); }

  void operator()(Arguments... arguments) const {
    for (const auto& action : std::vector(actions)) Guard([&] { action(arguments...); });
  }

 private:
  std::vector<Action<Arguments...>> actions;
};
