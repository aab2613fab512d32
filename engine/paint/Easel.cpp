/*
 * Splits painting between the calling thread and workers. HasReady paints small pictures on the
 * spot while time is left and hands the jobs of others to a queue, from which the workers take
 * them in order. The mutex guards the queue and closing.
 */
#include "engine/paint/Easel.h"

#include <algorithm>

#include "engine/paint/PictureJob.h"

namespace {

constexpr unsigned MostWorkers = 4;

// Icons, and the boxes that everything else stands on.
bool IsPaintedAtOnce(const Picture& picture) {
  return picture.width * picture.height <= (picture.border.IsEmpty() ? 128 * 128 : 256 * 256);
}

}  // namespace

Easel::~Easel() {
  {
    std::lock_guard lock(mutex);
    closing = true;
  }
  changed.notify_all();
  for (std::thread& worker : workers) worker.join();
}

void Easel::BeginFrame(Duration allowance) {
  deadline = std::chrono::steady_clock::now() + allowance;
  sureLeft = allowance * 2 / 5;
}

bool Easel::HasReady(const Picture& picture) {
  if (picture.IsPainted()) return true;
  const auto start = std::chrono::steady_clock::now();
  // Work goes on past the deadline until sureLeft is used up, and work before the deadline uses it
  // too: of 5 ms, 2 are sure.
  if (start >= deadline && sureLeft < Duration::zero()) return false;

  if (IsPaintedAtOnce(picture) || picture.isStandIn) {
    picture.Pixels();
  } else {
    Hand(picture.PreparedJob());
  }
  sureLeft -= std::chrono::steady_clock::now() - start;
  return picture.pixels != nullptr;
}

void Easel::Hand(const std::shared_ptr<Picture::Job>& job) {
  // HasReady may ask in every frame; a job that is already queued here is not queued again.
  if (job->easel == this) return;
  job->easel = this;
  // One core is left to the frames.
  const unsigned wanted = std::clamp(std::thread::hardware_concurrency(), 2u, MostWorkers + 1) - 1;
  if (workers.size() < wanted) workers.emplace_back(&Easel::Work, this);
  std::lock_guard lock(mutex);
  queue.push_back(job);
  changed.notify_one();
}

void Easel::Work() {
  for (;;) {
    std::unique_lock lock(mutex);
    changed.wait(lock, [this] { return closing || !queue.empty(); });
    if (closing) return;
    const std::shared_ptr<Picture::Job> job = queue.front().lock();
    queue.pop_front();
    // Painting without the lock lets the other workers take jobs meanwhile.
    lock.unlock();
    if (job) job->Run();
  }
}
