// A real HTTP port. Its threads only carry requests to the door and wait there for the answers.
#pragma once

#include "engine/transport/Carrier.h"

// Throws when the port is taken. Port 0 takes a free one.
std::shared_ptr<Door> OpenHttpServer(const std::string& address, int port);
