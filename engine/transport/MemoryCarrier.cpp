/*
 * Plays the network within one process. Opening a port files a door under its host and port; Send
 * and Connect find it there and admit the delivery, or the far end of a new line, directly. Doors
 * and pipes are held weakly, so a port is free again once its server has let the door go.
 */
#include "engine/transport/MemoryCarrier.h"

#include "engine/base/Failure.h"
#include "engine/base/Strings.h"

void MemoryCarrier::CutSockets() {
  for (const auto& known : std::exchange(pipes, {})) {
    auto pipe = known.lock();
    if (!pipe) continue;
    pipe->End();
    pipe->Read();  // What was on its way is lost.
  }
}

void MemoryCarrier::Send(const Url& url, std::shared_ptr<HttpDelivery> delivery) {
  auto door = Find(url.host, url.port, true);
  if (!door) return delivery->Finish({.outcome = HttpOutcome::Failed, .detail = "Cannot connect"});
  door->Admit(std::move(delivery));
}

std::string MemoryCarrier::Resolve(const std::string& host) {
  if (host.empty()) Fail("Cannot find a host without a name");
  return AddressOf(host, 0).first;
}

PipePair MemoryCarrier::Connect(const std::string& host, int port, TimeSpan limit) {
  auto door = Find(host, port, false);
  if (!door) Fail("Cannot connect to " + host + ":" + std::to_string(port));
  PipePair line;
  // Crossed, so that each end reads what the other writes.
  door->Admit(PipePair{.in = line.out, .out = line.in});
  // Forgets the pipes that nobody holds any more, or the list would grow with each connection.
  std::erase_if(pipes, [](const auto& pipe) { return pipe.expired(); });
  pipes.insert(pipes.end(), {line.in, line.out});
  return line;
}

std::shared_ptr<Door> MemoryCarrier::OpenForHttp(const std::string& host, int port) { return Open(host, port, true); }

std::shared_ptr<Door> MemoryCarrier::OpenForSockets(const std::string& host, int port) {
  return Open(host, port, false);
}

MemoryCarrier::Address MemoryCarrier::AddressOf(const std::string& host, int port) {
  // All names for this machine become one, so a server is found by whichever of them the caller
  // uses.
  return {IsLoopback(host) ? "127.0.0.1" : ToLower(host), port};
}

std::shared_ptr<Door> MemoryCarrier::Find(const std::string& host, int port, bool forHttp) const {
  auto found = entrances.find(AddressOf(host, port));
  // To an HTTP request a port for sockets looks closed, and the other way round.
  if (!reachable || found == entrances.end() || found->second.forHttp != forHttp) return nullptr;
  return found->second.door.lock();
}

std::shared_ptr<Door> MemoryCarrier::Open(const std::string& host, int port, bool forHttp) {
  auto door = std::make_shared<Door>();
  door->port = port != 0 ? port : nextFreePort++;
  // Makes an entry if there is none. Its empty pointer counts as expired, like that of a door that
  // is gone, so both can be taken.
  Entrance& entrance = entrances[AddressOf(host, door->port)];
  if (!entrance.door.expired()) Fail("Cannot listen on port " + std::to_string(door->port));
  entrance = {door, forHttp};
  return door;
}
