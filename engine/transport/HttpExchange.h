// A request on its way, as its sender sees it.
#pragma once

#include <memory>

#include "engine/base/Action.h"
#include "engine/transport/Http.h"

class HttpDelivery;

class HttpExchange {
 public:
  HttpExchange(std::shared_ptr<HttpDelivery> delivery, Action<const HttpResult&> done, Action<HttpProgress> progressed);

  // Unless it is over, it ends as Cancelled in a later frame, even if the answer has arrived meanwhile.
  void Abort();
  // Its result has been told.
  bool IsOver() const { return !delivery; }

 private:
  friend class Network;

  void Poll();

  std::shared_ptr<HttpDelivery> delivery;
  Pending<const HttpResult&> done;
  Action<HttpProgress> progressed;
  HttpProgress told;
  TimeSpan deadline;
  int64_t sentInFrame;
  bool aborted = false;
};
