// Announces that a card has opened its ability or a skill slot, each once on a phone.
#pragma once

#include <vector>

#include "engine/scene/Sequence.h"

class UserPlayerData;

namespace ContentsOpenChecker {

// For the cards that have just grown.
Sequence Co_SkillOpenFlow(std::vector<Ref<UserPlayerData>> players);

}  // namespace ContentsOpenChecker
