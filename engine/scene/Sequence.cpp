/*
 * Runs a chain of nested sequences as one. The outermost promise keeps the chain's current wait
 * and the innermost handle, which Resume continues directly. Entering moves that handle down into
 * an awaited sequence, and Leaving moves it back up at the end, so the awaiting code goes on
 * within the same Resume. An exception is stored in its own promise until await_resume rethrows it
 * one level up or, for the outermost, Resume does.
 */
#include "engine/scene/Sequence.h"

#include "engine/scene/Scheduler.h"

Running::operator bool() const { return job && job->state == Job::State::Going; }

bool Running::IsDone() const { return job && job->state == Job::State::Done; }

void Running::Stop() const {
  // A copy, because the sequence's locals may overwrite this handle as they end.
  if (Ref<Job> stopping = job) stopping->Stop();
}

Wait* Sequence::Resume() {
  if (!handle) return nullptr;
  promise_type& chain = handle.promise();
  chain.innermost.resume();
  if (chain.error) std::rethrow_exception(chain.error);
  return handle.done() ? nullptr : &chain.wait;
}

Sequence::promise_type::Waiting Sequence::promise_type::await_transform(Wait next) {
  // A condition that is already false costs no frame: the coroutine goes on without suspending.
  if (next.kind == Wait::Kind::While && !next.holds()) return {true};
  outermost->wait = std::move(next);
  return {false};
}

Sequence::promise_type::Waiting Sequence::promise_type::await_transform(Running other) {
  return await_transform(While([other] { return !other.IsDone(); }));
}

std::coroutine_handle<> Sequence::promise_type::Entering::await_suspend(Handle outer) {
  promise_type& entered = inner.handle.promise();
  entered.outer = outer;
  entered.outermost = outer.promise().outermost;
  return entered.outermost->innermost = inner.handle;
}

void Sequence::promise_type::Entering::await_resume() {
  if (inner.handle && inner.handle.promise().error) std::rethrow_exception(inner.handle.promise().error);
}

std::coroutine_handle<> Sequence::promise_type::Leaving::await_suspend(Handle ending) const noexcept {
  promise_type& left = ending.promise();
  // The outermost has nothing to go back to, so control returns to Resume, which then finds it
  // done.
  if (!left.outer) return std::noop_coroutine();
  return left.outermost->innermost = left.outer;
}
