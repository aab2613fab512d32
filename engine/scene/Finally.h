// Undoes something however a sequence ends, also when it is cut off:
//
//   Clock::Current().timeScale = 0;
//   Finally resume([] { Clock::Current().timeScale = 1; });
//
// What fails inside is logged, where a destructor would end the process. When the whole App ends, nothing is undone.
#pragma once

#include "engine/base/Log.h"
#include "engine/scene/App.h"

template <class Function>
class [[nodiscard]] Finally {
 public:
  explicit Finally(Function undo) : undo(std::move(undo)) {}
  Finally(const Finally&) = delete;
  ~Finally() {
    if (!App::Current().IsClosing()) Guard(undo);
  }

 private:
  Function undo;
};
