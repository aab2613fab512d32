// The daily check-in.
#pragma once

#include "engine/base/Fields.h"

namespace LocalServer {

struct CheckIns {
  static constexpr char KeptAs[] = "CheckIns";

  int32_t Count{};  // Ever. A missed day loses nothing.
  FIELDS(Count)
};

}  // namespace LocalServer
