// The country that a player stands for.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Text.h"

namespace LocalServer {

struct Nation {
  static constexpr char KeptAs[] = "Nation";

  Text Code;
  int32_t ChangeCount{};
  FIELDS(Code, ChangeCount)
};

}  // namespace LocalServer
