// Work that runs in a copy of this process, beside it, and hands back one plain value. No App may stand when it starts.
#pragma once

#include <sys/wait.h>
#include <unistd.h>

#include <cstdio>
#include <functional>
#include <type_traits>

#include "engine/base/Log.h"

template <class Value>
class OwnProcess {
  static_assert(std::is_trivially_copyable_v<Value>);

 public:
  explicit OwnProcess(const std::function<Value()>& work) {
    int ends[2];
    std::fflush(nullptr);
    if (pipe(ends) != 0 || (child = fork()) < 0) Fail("Cannot start a process");
    if (child == 0) {
      Guard([&] {
        const Value value = work();
        if (write(ends[1], &value, sizeof value) < 0) Fail("Nobody waits for the result");
      });
      std::fflush(nullptr);
      _exit(0);
    }
    close(ends[1]);
    answer = ends[0];
  }

  // Waits for it, once. Throws if the work did.
  Value Result() {
    Value value;
    const bool answered = read(answer, &value, sizeof value) == sizeof value;
    close(answer);
    waitpid(child, nullptr, 0);
    if (!answered) Fail("A process ended without its result");
    return value;
  }

 private:
  pid_t child = 0;
  int answer = -1;
};
