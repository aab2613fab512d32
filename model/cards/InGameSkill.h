// A skill that lies on a card during a match.
#pragma once

#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"
#include "tables/cards/SkillEnums.h"

class UserPlayerData;

namespace QuintaroTable {
struct Skill;
}

namespace InGameSkillManager {
enum class PlayerType : int32_t;
}

struct InGameSkill {
  Weak<UserPlayerData> master;  // Whose skill it is.
  Row<QuintaroTable::Skill> skill;
  ApplyTimingType applyTime{};
  Zez::HomeAway masterHomeAway{};
  InGameSkillManager::PlayerType masterType{};  // His role when it was applied.
};
