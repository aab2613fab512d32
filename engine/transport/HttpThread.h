// Runs all real HTTP requests, side by side, on one thread.
#pragma once

#include <map>
#include <thread>

#include "engine/transport/Carrier.h"

class HttpThread {
 public:
  // The neighbour is a host that is asked without a proxy, as this machine is.
  explicit HttpThread(std::string neighbour);
  ~HttpThread();

  // The request is dropped as soon as somebody else finishes its delivery.
  void Send(const Url& url, std::shared_ptr<HttpDelivery> delivery);

 private:
  class Transfer;

  void Run(std::stop_token stop);
  void StartNew();
  void FinishEnded();

  const std::string neighbour;
  void* multi = nullptr;
  std::mutex mutex;
  std::vector<std::pair<Url, std::shared_ptr<HttpDelivery>>> waiting;  // Under the mutex.
  std::map<void*, std::unique_ptr<Transfer>> running;                  // The thread's own.
  std::jthread thread;
};
