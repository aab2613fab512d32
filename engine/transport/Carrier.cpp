/*
 * Passes requests, results and bytes between threads. Each class guards its state with its own
 * mutex: one side fills a delivery or a pipe, the other polls it. wake() is called with the lock
 * released, so it may itself call back into the object. A Door collects callers until TakeCallers
 * takes them all; those left when it is destroyed are finished as CutShort or have their line
 * ended.
 */
#include "engine/transport/Carrier.h"

void HttpDelivery::Finish(HttpResult given) {
  std::unique_lock lock(mutex);
  // The first result stands; a later one is dropped and wakes nobody.
  if (result) return;
  if (given.outcome == HttpOutcome::Answered && given.response.body.size() > request.sizeLimit) {
    given = {HttpOutcome::TooLarge};
  }
  if (given.outcome == HttpOutcome::Answered) {
    int64_t size = given.response.body.size();
    progress = {size, given.response.lengthDeclared ? size : 0};
  }
  result = std::move(given);
  lock.unlock();
  wake();
}

void HttpDelivery::Report(HttpProgress now) {
  std::lock_guard lock(mutex);
  if (!result) progress = now;
}

bool HttpDelivery::IsFinished() const {
  std::lock_guard lock(mutex);
  return result.has_value();
}

HttpProgress HttpDelivery::Progress() const {
  std::lock_guard lock(mutex);
  return progress;
}

std::optional<HttpResult> HttpDelivery::TakeResult() {
  std::lock_guard lock(mutex);
  return std::move(result);  // An emptied result stays behind, so the delivery is still finished.
}

bool Pipe::Write(ByteView bytes) {
  std::unique_lock lock(mutex);
  // Filling the pipe exactly to Capacity still works. A write beyond it is refused whole and ends
  // the pipe, so later writes fail too and the reader never gets bytes with a gap between them.
  // What is already held can still be read.
  ended = ended || held.size() + bytes.size() > Capacity;
  bool taken = !ended;
  if (taken) held.insert(held.end(), bytes.begin(), bytes.end());
  lock.unlock();
  wake();
  return taken;
}

void Pipe::End() {
  std::unique_lock lock(mutex);
  ended = true;
  lock.unlock();
  wake();
}

Bytes Pipe::Read() {
  std::lock_guard lock(mutex);
  return std::exchange(held, {});
}

bool Pipe::IsDrained() const {
  std::lock_guard lock(mutex);
  // Bytes written before the end may still be waiting, so the end alone is not enough.
  return ended && held.empty();
}

Door::~Door() {
  for (auto& request : waiting.requests) request->Finish({HttpOutcome::CutShort});
  for (PipePair& line : waiting.lines) line.out->End();
}

void Door::Admit(std::shared_ptr<HttpDelivery> request) {
  std::lock_guard lock(mutex);
  waiting.requests.push_back(std::move(request));
}

void Door::Admit(PipePair line) {
  std::lock_guard lock(mutex);
  waiting.lines.push_back(std::move(line));
}

Door::Callers Door::TakeCallers() {
  std::lock_guard lock(mutex);
  return std::exchange(waiting, {});
}
