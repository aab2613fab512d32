// Owns an App's waiting sequences and resumes them. The engine's own: game code uses Component::Start.
#pragma once

#include <array>
#include <vector>

#include "engine/scene/Clock.h"
#include "engine/scene/Sequence.h"

// One started sequence.
struct Job {
  enum class State : uint8_t { Going, Done, Stopped };

  void Stop();

  Sequence work;
  State state = State::Going;
  bool onTheStack = false;  // Then it cannot be freed.
  Wait* wait = nullptr;
  int64_t firstChance = 0;  // The first frame, or fixed step, in which the wait may end.
  TimeSpan due;
};

class Scheduler {
 public:
  enum class Queue { Frame, FixedStep, EndOfFrame };

  explicit Scheduler(const Clock& clock) : clock(clock) {}

  // Runs a job to its next wait.
  void Step(const Ref<Job>& job);
  // First asks all waits of the queue, then resumes those that are over, in the order in which they began to wait.
  void Resume(Queue queue);
  void Clear();

 private:
  void Enqueue(const Ref<Job>& job);
  bool IsOver(Job& job) const;

  const Clock& clock;
  std::array<std::vector<Ref<Job>>, 3> queues;
};
