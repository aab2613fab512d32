// An App's way to other machines, and its servers. Everything here belongs to the main thread; every callback comes in
// the network phase of a later frame, never inside the call that caused it.
#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/transport/HttpCall.h"
#include "engine/transport/HttpExchange.h"
#include "engine/transport/Listener.h"
#include "engine/transport/Socket.h"

class Carrier;

class Network : public Object {
 public:
  static constexpr TimeSpan ConnectLimit = {3 * TimeSpan::TicksPerSecond};

  static Network& Current();

  // Before the first use. An App that is given no carrier has a MemoryCarrier of its own, so a test never gets out.
  void Use(std::shared_ptr<Carrier> given) { carrier = std::move(given); }
  bool IsReachable();

  // `done` runs exactly once, whether the exchange is kept or not. `progressed` runs at most once a frame.
  Ref<HttpExchange> Send(HttpRequest request, Action<const HttpResult&> done, Action<HttpProgress> progressed = {});

  // These two wait for their result, and throw when they fail. A host is a name, or an IPv4 or IPv6 address.
  // The limit, which is ConnectLimit for Resolve, includes looking the name up.
  std::string Resolve(const std::string& host);
  Ref<Socket> Connect(const std::string& host, int port, TimeSpan limit = ConnectLimit);

  // A server runs as long as its Listener is kept. Port 0 takes a free one; one that is taken throws.
  [[nodiscard]] Ref<Listener> ServeHttp(const std::string& host, int port, Action<Ref<HttpCall>> handler);
  [[nodiscard]] Ref<Listener> ServeSockets(const std::string& host, int port, Action<Ref<Socket>> handler);

  // The App's side.
  void OnMade();
  ~Network() override;

 private:
  friend class Listener;

  Ref<Socket> Adopt(const PipePair& line);
  Ref<Listener> Adopt(Ref<Listener> listener);
  void Poll();

  std::shared_ptr<Carrier> carrier;
  std::vector<Weak<Listener>> listeners;
  std::vector<Weak<Socket>> sockets;
  std::vector<Ref<HttpExchange>> exchanges;
};
