/*
 * Hands requests, look-ups, connections and servers to the carrier, and wraps what it returns in
 * objects that Poll drives once per network phase. Listeners and sockets are held weakly, so their
 * users decide how long they live. Exchanges are held here until they are over. Poll runs
 * listeners first, then sockets, then exchanges.
 */
#include "engine/transport/Network.h"

#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "engine/transport/MemoryCarrier.h"

namespace {

// A CR or LF in a header would end its line early, and the rest of the value would be read as a
// further header.
bool IsWellFormed(const HttpRequest& request) {
  auto breaksLine = [](const auto& header) {
    return (header.first + header.second).find_first_of("\r\n") != std::string::npos;
  };
  return (request.method == "GET" || request.method == "POST") &&
         std::ranges::none_of(request.headers.lines, breaksLine);
}

// Those that still exist, as they are now: callbacks may add and drop some.
template <class T>
std::vector<Weak<T>> Living(std::vector<Weak<T>>& things) {
  // Erases dead entries from the member itself, then returns a copy, so a push_back in a callback
  // does not disturb the caller's loop.
  std::erase_if(things, [](const Weak<T>& thing) { return !thing; });
  return things;
}

}  // namespace

Network& Network::Current() { return App::Current().Get<Network>(); }

void Network::OnMade() {
  carrier = std::make_shared<MemoryCarrier>();
  App::Current().During(Phase::Network, {this, &Network::Poll});
}

// Older services may still hold sockets and listeners, which must not outlast the carrier.
Network::~Network() {
  // Members are destroyed only after this body, so the carrier is still there while these close.
  for (const auto& exchange : exchanges) exchange->Abort();
  for (const auto& listener : Living(listeners)) listener->Close();
  for (const auto& socket : Living(sockets)) socket->Close();
}

bool Network::IsReachable() { return carrier->IsReachable(); }

Ref<HttpExchange> Network::Send(HttpRequest request, Action<const HttpResult&> done, Action<HttpProgress> progressed) {
  std::optional<Url> url = Url::Parse(request.url);
  auto delivery = std::make_shared<HttpDelivery>(std::move(request));
  if (url && IsWellFormed(delivery->request)) {
    carrier->Send(*url, delivery);
  } else {
    // The failure goes into the delivery instead of straight to `done`, so the caller has its
    // exchange before it hears of it.
    delivery->Finish({.outcome = HttpOutcome::Failed, .detail = "Malformed address or request"});
  }
  return exchanges.emplace_back(New<HttpExchange>(delivery, std::move(done), std::move(progressed)));
}

std::string Network::Resolve(const std::string& host) { return carrier->Resolve(host); }

Ref<Socket> Network::Connect(const std::string& host, int port, TimeSpan limit) {
  return Adopt(carrier->Connect(host, port, limit));
}

Ref<Listener> Network::ServeHttp(const std::string& host, int port, Action<Ref<HttpCall>> handler) {
  // One handler is null: a listener takes either calls or sockets.
  return Adopt(New<Listener>(carrier->OpenForHttp(host, port), std::move(handler), nullptr));
}

Ref<Listener> Network::ServeSockets(const std::string& host, int port, Action<Ref<Socket>> handler) {
  return Adopt(New<Listener>(carrier->OpenForSockets(host, port), nullptr, std::move(handler)));
}

Ref<Socket> Network::Adopt(const PipePair& line) {
  Ref<Socket> socket = New<Socket>(line);
  sockets.push_back(socket);
  return socket;
}

Ref<Listener> Network::Adopt(Ref<Listener> listener) {
  listeners.push_back(listener);
  return listener;
}

void Network::Poll() {
  for (const auto& listener : Living(listeners)) {
    // An earlier callback of this loop may have dropped it since the copy was made.
    if (listener) listener->Poll(*this);
  }
  // Copied only after the listeners have run, so a socket adopted meanwhile is polled in this same
  // frame.
  for (const auto& socket : Living(sockets)) {
    if (socket) socket->Poll();
  }
  // A callback may call Send, which appends to `exchanges`. The newcomer gets its first Poll in
  // the next frame.
  for (const auto& exchange : std::vector(exchanges)) exchange->Poll();
  std::erase_if(exchanges, [](const auto& exchange) { return exchange->IsOver(); });
}
