// The painting of one picture, done by whichever thread comes to it first.
#pragma once

#include <atomic>
#include <exception>
#include <mutex>

#include "engine/paint/Picture.h"

struct Picture::Job {
  // Waits if another thread is at it.
  void Run() {
    std::lock_guard lock(mutex);
    if (isDone) return;
    try {
      image = work();
    } catch (...) {
      failure = std::current_exception();
    }
    isDone = true;
  }

  Work work;
  const Easel* easel = nullptr;  // That has it in its queue.
  std::mutex mutex;
  std::atomic<bool> isDone = false;
  Image image;
  std::exception_ptr failure;
};
