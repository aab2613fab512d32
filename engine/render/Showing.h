// The live components of one class in the current App, in the order in which they were shown.
#pragma once

#include <vector>

#include "engine/scene/App.h"

template <class T>
class Showing {
 public:
  static const std::vector<Ref<T>>& All() { return Live(); }
  static void Join(T* component) { Live().push_back(Self(component)); }
  static void Leave(T* component) {
    std::erase_if(Live(), [component](const Ref<T>& other) { return other.Get() == component; });
  }

 private:
  static std::vector<Ref<T>>& Live() { return App::Current().Get<Showing>().live; }

  std::vector<Ref<T>> live;
};
