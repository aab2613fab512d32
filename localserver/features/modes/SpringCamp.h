// How far an account has come in Spring Camp.
#pragma once

#include "localserver/Feature.h"

namespace LocalServer {

struct CampProgress {
  static constexpr char KeptAs[] = "SpringCamp";

  List<int32_t> Cleared, Rewarded;  // ids of missions
  FIELDS(Cleared, Rewarded)
};

// The last prize, which is that for all, has been taken.
bool IsCampOver(Call& call);

}  // namespace LocalServer
