// Runs all real sockets on one thread, moving bytes between them and their pipes.
#pragma once

#include "engine/transport/Carrier.h"

class IoLoop;

class SocketThread {
 public:
  // The address of a name, or empty. It may take as long as it likes, on a thread of its own.
  using LookUp = std::function<std::string(const std::string& host)>;
  static std::string AskSystem(const std::string& host);

  explicit SocketThread(LookUp lookUp = AskSystem);
  // Gives closed sockets a moment to send what they still hold.
  ~SocketThread();

  // These wait for their result no longer than the limit, and throw when they fail.
  std::string Resolve(const std::string& host, TimeSpan limit);
  PipePair Connect(const std::string& host, int port, TimeSpan limit);
  // On an IPv4 or IPv6 literal. The door must not outlive this.
  std::shared_ptr<Door> Listen(const std::string& address, int port);

 private:
  const LookUp lookUp;
  const std::unique_ptr<IoLoop> loop;
};
