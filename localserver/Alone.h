// The server as a program of its own, for players who meet on it.
#pragma once

#include "localserver/Server.h"

namespace LocalServer {

// Its mails go to the terminal only. If it had to fall back on a copy, a banner tells all who play on it.
[[nodiscard]] Ref<Server> StartAlone(int port, const std::string& address);

}  // namespace LocalServer
