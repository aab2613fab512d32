/*
 * Gives web requests to an HttpThread, and sockets and look-ups to a SocketThread. It decides
 * itself which address a connection goes to and where a server may listen. Whether there is a
 * network it reads from the system's list of interfaces, and keeps the answer for a second.
 */
#include "engine/transport/RealCarrier.h"

#include <ifaddrs.h>
#include <net/if.h>

#include "engine/base/Failure.h"
#include "engine/transport/HttpServer.h"
#include "engine/transport/HttpThread.h"
#include "engine/transport/Network.h"
#include "engine/transport/SocketThread.h"

namespace {

constexpr std::chrono::seconds LookInterval{1};  // The game asks every frame.

bool HasOutsideInterface() {
  ifaddrs* first = nullptr;
  // A list that cannot be read counts as no network.
  if (getifaddrs(&first) != 0) return false;
  bool found = false;
  for (ifaddrs* entry = first; entry && !found; entry = entry->ifa_next) {
    // An interface without an address has a null ifa_addr; it becomes AF_UNSPEC and is passed
    // over.
    int family = entry->ifa_addr ? entry->ifa_addr->sa_family : AF_UNSPEC;
    // Both flags are masked at once, so the entry must be running and must not be loopback: with
    // both bits set the comparison fails.
    found =
        (family == AF_INET || family == AF_INET6) && (entry->ifa_flags & (IFF_RUNNING | IFF_LOOPBACK)) == IFF_RUNNING;
  }
  freeifaddrs(first);
  return found;
}

}  // namespace

RealCarrier::RealCarrier(std::string neighbour)
    : http(std::make_unique<HttpThread>(std::move(neighbour))), sockets(std::make_unique<SocketThread>()) {}
// Defined here because the header only declares the two thread classes, and unique_ptr needs them
// complete to delete them.
RealCarrier::~RealCarrier() = default;

bool RealCarrier::IsReachable() {
  auto now = std::chrono::steady_clock::now();
  // nextLook starts at the clock's epoch, so the first call looks at once.
  if (now < nextLook) return reachable;
  nextLook = now + LookInterval;
  reachable = HasOutsideInterface();
  return reachable;
}

void RealCarrier::Send(const Url& url, std::shared_ptr<HttpDelivery> delivery) { http->Send(url, std::move(delivery)); }
std::string RealCarrier::Resolve(const std::string& host) { return sockets->Resolve(host, Network::ConnectLimit); }

// To look a neighbour's name up again may take too long, or give another of its addresses, which is silent.
PipePair RealCarrier::Connect(const std::string& host, int port, TimeSpan limit) {
  return sockets->Connect(http->AddressOf(host), port, limit);
}

std::shared_ptr<Door> RealCarrier::OpenForHttp(const std::string& host, int port) {
  return OpenHttpServer(AddressToListenOn(host), port);
}

std::shared_ptr<Door> RealCarrier::OpenForSockets(const std::string& host, int port) {
  return sockets->Listen(AddressToListenOn(host), port);
}

std::string RealCarrier::AddressToListenOn(const std::string& host) const {
  if (IsLoopback(host)) return host.find(':') == host.npos ? "127.0.0.1" : "::1";
  if (!servesOtherMachines) Fail("A server may listen only on this machine's loopback address, not on " + host);
  return host;
}
