// A server's open port. Dropping it closes the port; sockets that it has accepted stay open.
#pragma once

#include <memory>

#include "engine/base/Action.h"

class Door;
class HttpCall;
class Network;
class Socket;

class Listener {
 public:
  Listener(std::shared_ptr<Door> door, Action<Ref<HttpCall>> onCall, Action<Ref<Socket>> onSocket);

  void Close() { door = nullptr; }

  const int port;

 private:
  friend class Network;

  void Poll(Network& network);

  std::shared_ptr<Door> door;
  Action<Ref<HttpCall>> onCall;
  Action<Ref<Socket>> onSocket;
};
