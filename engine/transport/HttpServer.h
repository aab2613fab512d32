// A real HTTP port. One thread gathers the requests of all callers, and brings only whole ones to the door, so a slow
// caller keeps nobody waiting.
#pragma once

#include "engine/transport/Carrier.h"

struct HttpLimits {
  size_t callers = 128;  // One more takes the place of the oldest that is not waiting for its answer.
  TimeSpan toAsk = {10 * TimeSpan::TicksPerSecond};     // From connecting to the request's last byte.
  TimeSpan toAnswer = {60 * TimeSpan::TicksPerSecond};  // From there to the answer's.
};

// Throws when the port is taken. Port 0 takes a free one.
std::shared_ptr<Door> OpenHttpServer(const std::string& address, int port, HttpLimits limits = {});
