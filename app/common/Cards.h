// Not called by the game: PlayerNextLevelUpAble.
// What screens show about a card: the icons and limits of its stats, and its position, hands and style in words.
#pragma once

#include <string>

#include "tables/CardEnums.h"

class UserPlayerData;

namespace Common {

// Names of sprites. A uniform's stat is for P or BATTERALL; any other type has no icon.
std::string GetStatIcon(StatusType stat);
std::string GetUniformStatIcon(int positionType);
std::string GetPositionIcon(PositionType position);

// "1B", "SS", in every language.
std::string GetPositionString(DefencePosition position);

// What the stat does in a match.
std::string GetStatExplanation(StatusType stat, const UserPlayerData& card);
// The full scale of that stat's bar; 0 for what is no stat.
int GetStatusMaxForUI(StatusType stat, const UserPlayerData& card);
bool PlayerNextLevelUpAble(const UserPlayerData& card);
// Whether the effect lowers a stat.
bool SkillEffectTypeIsMinus(int effectTypeID);

}  // namespace Common

namespace SysMessageTableHelper {

std::string GetDefencePositionPlayer(const UserPlayerData& card);
std::string GetHandForm(const UserPlayerData& card);
std::string GetStyleType(const UserPlayerData& card);

}  // namespace SysMessageTableHelper
