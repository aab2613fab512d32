// The daily check-in.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

struct CheckIns {
  static constexpr char KeptAs[] = "CheckIns";

  int32_t Count{};  // Ever. A missed day loses nothing.
  FIELDS(Count)
};

// Each of its gifts has been handed out.
bool IsFirstWeekOver(Call& call);

}  // namespace LocalServer
