// A provider's mark in the settings store while the player is being asked about its account. One that is still set at
// the next sign-in tells that the game was closed over that question.
#pragma once

#include <cstdint>

namespace Vastel {

struct PendingLink {
  void Set() const { Write(1); }
  void Reset() const { Write(0); }
  bool IsSet() const;
  void Write(int32_t value) const;

  const char* key;
};

inline constexpr PendingLink FacebookLink{"FBLSF"};
inline constexpr PendingLink GoogleLink{"GPGSLSF"};
inline constexpr PendingLink VastelIdLink{"VXLSF"};
inline constexpr PendingLink AppleIdLink{"SIWALSF"};

}  // namespace Vastel
