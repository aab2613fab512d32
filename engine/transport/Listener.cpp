/*
 * Hands those who wait at a door to the server's callbacks, each time it is polled.
 */
#include "engine/transport/Listener.h"

#include "engine/base/Log.h"
#include "engine/transport/Carrier.h"
#include "engine/transport/Network.h"

Listener::Listener(std::shared_ptr<Door> given, Action<Ref<HttpCall>> onCall, Action<Ref<Socket>> onSocket)
    : port(given->port), door(std::move(given)), onCall(std::move(onCall)), onSocket(std::move(onSocket)) {}

void Listener::Poll(Network& network) {
  if (!door) return;
  // Taken out all at once, so the rest are still served if a callback closes the listener.
  Door::Callers callers = door->TakeCallers();
  for (const auto& delivery : callers.requests) {
    Ref<HttpCall> call = New<HttpCall>(delivery);
    // If the handler answered before it threw, that first answer stands.
    if (!Guard([&] { onCall(call); })) call->Answer({.status = 500});
  }
  for (const PipePair& line : callers.lines) Guard([&] { onSocket(network.Adopt(line)); });
}
