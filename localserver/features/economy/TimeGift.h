// The timed gift: an account gets one, an hour after it has first heard of it.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

// It waits, or waits to be taken.
bool IsTimeGiftOpen(Call& call);

}  // namespace LocalServer
