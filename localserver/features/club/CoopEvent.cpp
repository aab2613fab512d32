#include "localserver/features/club/CoopEvent.h"

namespace LocalServer {

bool HasCoopReward(Call&) { return false; }
bool HasAllCoopTickets(Call&) { return false; }

}  // namespace LocalServer
