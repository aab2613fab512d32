/*
 * Moves sequences from wait to wait. Step runs a job until it waits again, and Enqueue turns that
 * wait into a due time or a first frame and puts the job in a queue. Resume later asks IsOver
 * about the jobs of one queue and steps those that are over. A stopped job stays in its queue
 * until the next Resume drops it.
 */
#include "engine/scene/Scheduler.h"

#include "engine/base/Log.h"
#include "engine/base/Numbers.h"

namespace {

// Runs code of the job. A stop that comes from inside takes effect afterwards; so does a failure.
template <class Function>
void Inside(Job& job, Function function) {
  job.onTheStack = true;
  if (!Guard(function)) job.state = Job::State::Stopped;
  job.onTheStack = false;
  // Stop leaves the work of a running job alone, because its coroutine frame is still in use. It
  // is freed here, once the call is back.
  if (job.state != Job::State::Going) job.work = {};
}

}  // namespace

void Job::Stop() {
  if (state != State::Going) return;
  state = State::Stopped;
  if (!onTheStack) work = {};
}

void Scheduler::Step(const Ref<Job>& job) {
  Inside(*job, [&] {
    job->wait = job->work.Resume();
    if (!job->wait) job->state = Job::State::Done;
  });
  if (job->state == Job::State::Going) Enqueue(job);
}

void Scheduler::Enqueue(const Ref<Job>& job) {
  Queue queue = Queue::Frame;
  job->firstChance = clock.frame + 1;
  switch (job->wait->kind) {
    // At frame 10, Frames(3) gives 13; Frames(0) is raised to 1 and gives 11.
    case Wait::Kind::Frames: job->firstChance = clock.frame + std::max(Trunc(job->wait->amount), 1); break;
    case Wait::Kind::Seconds: job->due = clock.gameTime + Clock::Span(job->wait->amount); break;
    case Wait::Kind::RealSeconds: job->due = clock.realTime + Clock::Span(job->wait->amount); break;
    case Wait::Kind::While: break;
    case Wait::Kind::FixedStep:
      queue = Queue::FixedStep;
      job->firstChance = clock.fixedStep + 1;
      break;
    case Wait::Kind::EndOfFrame: queue = Queue::EndOfFrame; break;
  }
  queues[static_cast<int>(queue)].push_back(job);
}

bool Scheduler::IsOver(Job& job) const {
  Wait::Kind kind = job.wait->kind;
  if (kind == Wait::Kind::EndOfFrame) return true;
  if (kind == Wait::Kind::FixedStep) return clock.fixedStep >= job.firstChance;
  if (clock.frame < job.firstChance) return false;
  if (kind == Wait::Kind::Seconds) return clock.gameTime >= job.due;
  if (kind == Wait::Kind::RealSeconds) return clock.realTime >= job.due;
  bool over = true;
  // A predicate that throws stops the job and leaves `over` true. The job then lands among the
  // ready ones, where its state keeps it from being stepped.
  if (kind == Wait::Kind::While) Inside(job, [&] { over = !job.wait->holds(); });
  return over;
}

void Scheduler::Resume(Queue queue) {
  std::vector<Ref<Job>>& waiting = queues[static_cast<int>(queue)];
  std::vector<Ref<Job>> ready;
  size_t kept = 0;
  // By position: a predicate may start further sequences.
  for (size_t i = 0; i < waiting.size(); ++i) {
    Ref<Job> job = std::move(waiting[i]);
    if (job->state != Job::State::Going) continue;
    if (IsOver(*job)) {
      ready.push_back(std::move(job));
    } else {
      // `kept` never passes `i`, so this fills only slots that were already moved from.
      waiting[kept++] = std::move(job);
    }
  }
  waiting.resize(kept);
  // Stepped only after the queue is closed up, because Step may append to it. The state is asked
  // again, as an earlier job may have stopped a later one.
  for (const Ref<Job>& job : ready) {
    if (job->state == Job::State::Going) Step(job);
  }
}

void Scheduler::Clear() {
  for (auto& queue : queues) {
    for (const Ref<Job>& job : std::exchange(queue, {})) job->Stop();
  }
}
