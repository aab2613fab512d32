// A request as a server's handler sees it. The handler answers at once, keeps the call to answer later, or never does.
#pragma once

#include <memory>

#include "engine/transport/Http.h"

class HttpDelivery;

class HttpCall {
 public:
  explicit HttpCall(std::shared_ptr<HttpDelivery> delivery);

  // Only the first of these counts, and none once the client has given up.
  void Answer(HttpResponse response);
  void Cut();  // The client sees CutShort.

  HttpRequest request;
  std::string origin;  // The server as this caller reaches it: "http://192.168.0.7:8400". Empty if it does not say.

 private:
  std::shared_ptr<HttpDelivery> delivery;
};
