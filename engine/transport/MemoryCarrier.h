// A network inside this process. Apps that are given the same one reach each other's servers, under any host name.
#pragma once

#include <map>

#include "engine/transport/Carrier.h"

class MemoryCarrier : public Carrier {
 public:
  // Breaks every connection, as a tunnel does.
  void CutSockets();

  bool IsReachable() override { return reachable; }
  void Send(const Url& url, std::shared_ptr<HttpDelivery> delivery) override;
  std::string Resolve(const std::string& host) override;
  PipePair Connect(const std::string& host, int port, TimeSpan limit) override;
  std::shared_ptr<Door> OpenForHttp(const std::string& host, int port) override;
  std::shared_ptr<Door> OpenForSockets(const std::string& host, int port) override;

  // While false, new requests and connections fail.
  bool reachable = true;

 private:
  using Address = std::pair<std::string, int>;
  struct Entrance {
    std::weak_ptr<Door> door;
    bool forHttp = false;
  };

  static Address AddressOf(const std::string& host, int port);
  std::shared_ptr<Door> Find(const std::string& host, int port, bool forHttp) const;
  std::shared_ptr<Door> Open(const std::string& host, int port, bool forHttp);

  std::map<Address, Entrance> entrances;
  std::vector<std::weak_ptr<Pipe>> pipes;
  int nextFreePort = 49152;
};
