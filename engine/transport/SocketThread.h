// Runs all real sockets on one thread, moving bytes between them and their pipes.
#pragma once

#include "engine/transport/Carrier.h"

class SocketThread {
 public:
  SocketThread();
  // Gives closed sockets a moment to send what they still hold.
  ~SocketThread();

  // These wait for their result, and throw when they fail. An address is an IPv4 or IPv6 literal.
  std::string Resolve(const std::string& host);
  PipePair Connect(const std::string& address, int port, TimeSpan limit);
  // The door must not outlive this.
  std::shared_ptr<Door> Listen(const std::string& address, int port);

 private:
  struct Loop;
  std::unique_ptr<Loop> loop;
};
