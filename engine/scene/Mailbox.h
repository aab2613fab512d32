// The way back from other threads: what is posted here runs on the main thread, early in its App's next frame.
// A thread keeps the mailbox, not the App; once the App is gone, letters are dropped.
#pragma once

#include <functional>
#include <mutex>
#include <vector>

class Mailbox {
 public:
  // From any thread. The letter captures plain values only, never a Ref.
  void Post(std::function<void()> letter);

  // The App's side. What a letter posts waits for the next delivery.
  void Deliver();
  void Close();

 private:
  std::mutex mutex;
  std::vector<std::function<void()>> letters;
  bool closed = false;
};
