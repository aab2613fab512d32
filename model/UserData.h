// The client's picture of the signed-in account.
#pragma once

#include <cstdint>
#include <string>

#include "core/Singleton.h"

namespace Zez {
struct ClubInfoBasic;
}

class UserData : public BaseSingleton<UserData> {
 public:
  int64_t Suid = 0;                // The user id; the title sets it when the sign-in succeeds.
  Ref<Zez::ClubInfoBasic> myClub;  // Absent without a club.
  std::string NickName;
};
