// Gets pictures painted without holding up a frame: small ones at once while the frame has time, all others on threads
// of its own. For the main thread.
#pragma once

#include <chrono>
#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/paint/Picture.h"

class Easel {
 public:
  using Duration = std::chrono::steady_clock::duration;

  Easel() = default;
  // Lets the threads finish the pictures that they have begun. The rest is painted by whoever needs it.
  ~Easel();

  // No further picture is prepared or painted on this thread once that much time has passed. Two fifths are theirs
  // however long the rest of the drawing takes.
  void BeginFrame(Duration allowance);
  // Whether its pixels can be had without waiting. If not, they will be in a later frame, if it is asked again.
  bool HasReady(const Picture& picture);

 private:
  void Hand(const std::shared_ptr<Picture::Job>& job);
  void Work();

  std::chrono::steady_clock::time_point deadline;
  Duration sureLeft{};
  std::vector<std::thread> workers;

  std::mutex mutex;
  std::condition_variable changed;
  std::deque<std::weak_ptr<Picture::Job>> queue;  // A picture that is gone before its turn is not painted.
  bool closing = false;
};
