// Change notifications: lists that screens join when they are shown and leave when they are hidden, usually through
// Component::WhileShown. Joining and leaving during a notification take effect after it, joins first.
#pragma once

#include <algorithm>
#include <vector>

#include "engine/base/Action.h"

template <class T>
class ObserverNotify {
 public:
  using Observer = T;

  // One that joins twice is called twice.
  void AddObserver(T observer) { (isLoop ? addList : notiList).push_back(std::move(observer)); }

  void RemoveObserver(const T& observer) {
    if (isLoop) return removeList.push_back(observer);
    auto found = std::ranges::find(notiList, observer);
    if (found != notiList.end()) notiList.erase(found);
  }

  void ClearObjserver() { notiList.clear(); }

 protected:
  // Holds changes back while it lives, also when an observer raises the same notification again.
  class Loop {
   public:
    explicit Loop(ObserverNotify& list) : list(list), nested(std::exchange(list.isLoop, true)) {}
    Loop(const Loop&) = delete;
    ~Loop() {
      if (nested) return;
      list.isLoop = false;
      for (T& observer : std::exchange(list.addList, {})) list.AddObserver(std::move(observer));
      for (const T& observer : std::exchange(list.removeList, {})) list.RemoveObserver(observer);
    }

   private:
    ObserverNotify& list;
    bool nested;
  };

  std::vector<T> notiList;

 private:
  std::vector<T> addList, removeList;
  bool isLoop = false;
};

// ActionNotify<> carries nothing, ActionNotify<int> a value.
template <class... Value>
class ActionNotify : public ObserverNotify<Action<Value...>> {
 public:
  // An observer that fails is logged, and the others are still told.
  void Notify(Value... value) {
    typename ActionNotify::Loop loop(*this);
    for (size_t i = 0; i < this->notiList.size(); ++i) Guard([&] { this->notiList[i](value...); });
  }
};
