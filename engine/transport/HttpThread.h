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
  // For the neighbour, the address at which it has just answered; any other host as it is.
  std::string AddressOf(const std::string& host);

 private:
  class Transfer;

  void Run(std::stop_token stop);
  void StartNew();
  void FinishEnded();
  void NoteAddress(void* easy, bool hasAnswered);

  const std::string neighbour;
  void* multi = nullptr;
  std::mutex mutex;
  std::string neighbourAddress;  // Its name while none is known. Under the mutex, as is the next.
  std::vector<std::pair<Url, std::shared_ptr<HttpDelivery>>> waiting;
  std::map<void*, std::unique_ptr<Transfer>> running;  // The thread's own.
  std::jthread thread;
};
