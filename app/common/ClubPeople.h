// How clubs speak of the people in them.
#pragma once

#include <string>

#include "engine/base/Time.h"
#include "protocol/core/ClubEnums.h"

namespace Common {

// "3h ago", in the largest unit that has passed: at least "0m ago".
std::string GetTimeAgo(TimeSpan elapsed);
// The same for somebody who may be online; empty for who was so less than a minute ago.
std::string GetLastSeen(bool isOnline, TimeSpan sinceLogin);
// "Owner" to "Member"; empty for who has no position.
std::string GetClubPosition(Zez::ClubPositionType position);

}  // namespace Common
