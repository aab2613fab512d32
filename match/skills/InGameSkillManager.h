// The cards' skills in a match: checked and applied at four moments, shown at many, and taken off when their turn ends.
// The formulas read them through UserPlayerData::GetSkillStat.
#pragma once

#include <vector>

#include "protocol/battle/BattleCommon.h"
#include "tables/cards/SkillEnums.h"

class UserPlayerData;

namespace InGameSkillManager {

// A fielder's is Fielder plus his position, a runner's RunnerBatter plus the base that he stands on.
ENUM(PlayerType, int32_t, Batter = 1, Pitcher, Runner = 10, RunnerBatter, Runner3B, Runner2B, Runner1B, RunnerBNone,
     Fielder = 20, C, B1, B3, B2, SS, LF, CF, RF, DH)

// Gives those that pass.
std::vector<ZezBattleCommon::ApplySkill> CheckSkill(ApplyTimingType timing, bool apply);
void InitSkill(ApplyTimingType timing);

void SkillDisplay(AppearTimingType timing);
void SkillDisplaySelf(const Ref<UserPlayerData>& card, AppearTimingType timing, PlayerType playerType);

}  // namespace InGameSkillManager
