// What the server keeps of the client's background talk.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Map.h"
#include "engine/base/Text.h"

namespace LocalServer {

// How often each usage event was reported, by all clients together.
struct KeyCounts {
  static constexpr char KeptAs[] = "KeyCounts";

  Map<Text, int64_t> ByKey;
  FIELDS(ByKey)
};

}  // namespace LocalServer
