// The machine's own network. Its servers speak no TLS.
#pragma once

#include "engine/transport/Carrier.h"

class HttpThread;
class SocketThread;

class RealCarrier : public Carrier {
 public:
  // The neighbour is the host of a friend's server: no proxy leads to its sockets, so none is asked for its pages.
  explicit RealCarrier(std::string neighbour = {});
  ~RealCarrier() override;

  // Whether the machine has a network besides its own loopback.
  bool IsReachable() override;
  void Send(const Url& url, std::shared_ptr<HttpDelivery> delivery) override;
  std::string Resolve(const std::string& host) override;
  PipePair Connect(const std::string& host, int port, TimeSpan limit) override;
  std::shared_ptr<Door> OpenForHttp(const std::string& host, int port) override;
  std::shared_ptr<Door> OpenForSockets(const std::string& host, int port) override;

  bool servesOtherMachines = false;  // Without it, a server may listen on the loopback address only.

 private:
  std::string AddressToListenOn(const std::string& host) const;

  std::unique_ptr<HttpThread> http;
  std::unique_ptr<SocketThread> sockets;
  std::chrono::steady_clock::time_point nextLook;
  bool reachable = false;
};
