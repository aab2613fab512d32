/*
 * Collects letters under a lock and runs them after releasing it, so that a letter can post
 * without a deadlock.
 */
#include "engine/scene/Mailbox.h"

#include "engine/base/Log.h"

void Mailbox::Post(std::function<void()> letter) {
  std::lock_guard lock(mutex);
  if (!closed) letters.push_back(std::move(letter));
}

void Mailbox::Deliver() {
  std::vector<std::function<void()>> arrived;
  {
    std::lock_guard lock(mutex);
    arrived.swap(letters);
  }
  for (auto& letter : arrived) Guard(letter);
}

void Mailbox::Close() {
  // Declared before the lock, so the letters are destroyed once it is released.
  std::vector<std::function<void()>> dropped;
  std::lock_guard lock(mutex);
  closed = true;
  dropped.swap(letters);
}
