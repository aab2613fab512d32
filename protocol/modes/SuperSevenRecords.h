// The seven-mission event: three missions, each in steps, that league matches count towards.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/Ref.h"
#include "protocol/core/PlayerEnums.h"
#include "protocol/records/Item.h"

namespace Zez {

struct SuperSevenInfo {
  Zez::MissionType MissionType{};
  int16_t MissionValue{};  // the target of this step
  int8_t Step{};           // 0 when no step is left
  int16_t CurrentValue{};
  Ref<Zez::Item> Item;  // the reward of this step
  FIELDS(MissionType, MissionValue, Step, CurrentValue, Item)
};

// What one half-inning has added to a mission; it goes to the battle server.
struct SuperSevenProgress {
  Zez::MissionType MissionType{};
  int16_t AddProgress{};
  FIELDS(MissionType, AddProgress)
};

}  // namespace Zez
