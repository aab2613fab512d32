// The cards' skills in a match: checked and applied at four moments, shown at many, and taken off when their turn ends.
// The formulas read them through UserPlayerData::GetSkillStat.
#pragma once

#include <vector>

#include "model/cards/InGameSkill.h"
#include "protocol/battle/BattleCommon.h"

class SceneObject;

namespace InGameSkillManager {

// A fielder's is Fielder plus his position, a runner's RunnerBatter plus the base that he stands on.
ENUM(PlayerType, int32_t, Batter = 1, Pitcher, Runner = 10, RunnerBatter, Runner3B, Runner2B, Runner1B, RunnerBNone,
     Fielder = 20, C, B1, B3, B2, SS, LF, CF, RF, DH)

// A card, and the role that it has at the moment.
struct SkillOwner {
  Ref<UserPlayerData> card;
  Zez::HomeAway side{};
  PlayerType type{};
};

// The batter, the pitcher, the fielders from C to RF, and the runners, who all have the type Runner.
std::vector<SkillOwner> PlayersOnTheField();

// Gives those that pass. In a real-time match those of a turn are applied only when the battle server returns them.
std::vector<ZezBattleCommon::ApplySkill> CheckSkill(ApplyTimingType timing, bool apply);
bool CheckCondition(const SkillOwner& owner, ApplyConditionType condition, int value);
void ApplySkill(SkillOwner owner, const Row<QuintaroTable::Skill>& skill);
void InitSkill(ApplyTimingType timing);

// Shows those that appear at that moment (SkillDisplay.cpp).
void SkillDisplay(AppearTimingType timing);
void SkillDisplaySelf(const Ref<UserPlayerData>& card, AppearTimingType timing, PlayerType playerType);
// Absent for one who is not on the field.
Ref<SceneObject> GetPlayerObject(PlayerType playerType, const Ref<UserPlayerData>& card);

}  // namespace InGameSkillManager
