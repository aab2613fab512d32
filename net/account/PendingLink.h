// A provider's mark in the settings store while the player is being asked about its account. One that is still set at
// the next sign-in tells that the game was closed over that question.
#pragma once

#include <cstdint>

namespace Vastel {

struct PendingLink {
  enum State : int32_t { Clear, Asking, Started };  // Only Apple's is ever Started.

  void Set() const { Write(Asking); }
  void Reset() const { Write(Clear); }
  bool IsSet() const;
  void Write(State state) const;

  const char* key;
};

inline constexpr PendingLink FacebookLink{"FBLSF"};
inline constexpr PendingLink GoogleLink{"GPGSLSF"};
inline constexpr PendingLink VastelIdLink{"VXLSF"};
inline constexpr PendingLink AppleIdLink{"SIWALSF"};

}  // namespace Vastel
