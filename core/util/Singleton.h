// The utility library's minimal singleton: one for the process, for things that hold no client's state.
#pragma once

#include <memory>

namespace G::Util {

template <class T>
struct Singleton {
  // Made at first use; assigning to it replaces it.
  static std::shared_ptr<T>& Instance() {
    static std::shared_ptr<T> instance = std::make_shared<T>();
    return instance;
  }
};

}  // namespace G::Util
