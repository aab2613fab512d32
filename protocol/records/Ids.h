// Ways to name a card or a shift without carrying it.
#pragma once

#include <cstdint>

#include "engine/base/Fields.h"

namespace Zez {

// One of the user's own.
struct BasicIdLevel {
  BasicIdLevel() = default;
  BasicIdLevel(int32_t basicId, int32_t level) : BasicId(basicId), Level(level) {}

  int32_t BasicId{};
  int32_t Level{};
  FIELDS(BasicId, Level)
};

// A card of the user Suid.
struct SuidBasicId {
  SuidBasicId() = default;
  SuidBasicId(int64_t suid, int32_t basicId) : Suid(suid), BasicId(basicId) {}

  int64_t Suid{};
  int32_t BasicId{};
  FIELDS(Suid, BasicId)
};

struct SuidBasicIdLevel {
  SuidBasicIdLevel() = default;
  SuidBasicIdLevel(int64_t suid, int32_t basicId, int32_t level) : Suid(suid), BasicId(basicId), Level(level) {}

  int64_t Suid{};
  int32_t BasicId{};
  int32_t Level{};
  FIELDS(Suid, BasicId, Level)
};

}  // namespace Zez
