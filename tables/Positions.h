// Which positions a kind of card or a kind of reward stands for.
#pragma once

#include <vector>

#include "tables/CardEnums.h"
#include "tables/modes/SituationTrainingTables.h"

namespace Common {

// Where a card of that type may play: a group gives its members, and both kinds of pitcher give P.
std::vector<PositionType> GetPositionList(PositionType type);

// The cards whose star pieces a situation gives, in the order in which they are shown.
std::vector<PositionType> GetPositionTypes(SituationTrainingRewardType reward);

}  // namespace Common
