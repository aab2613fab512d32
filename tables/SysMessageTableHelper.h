// Positions, stats, times and ranks in the player's language.
#pragma once

#include <string>

#include "engine/base/Ref.h"
#include "engine/base/Time.h"
#include "tables/CardEnums.h"
#include "tables/Table.h"

class RemainTime;
namespace QuintaroTable {
struct PitchingBall;
}

namespace SysMessageTableHelper {

// "Shortstop". What is no position gives the word for "position".
std::string GetDefencePositionPlayer(DefencePosition position);
std::string GetCardPositionPlayer(PositionType position);
std::string GetCardDefence(E_CARDSORTPOSITION position);
// "SS"
std::string GetDefencePosition(DefencePosition position);

// Of a pitcher, and of a batter.
std::string GetHandForm(ThrowHand throws);
std::string GetHandForm(ThrowHand throws, HitterPosition bats);

std::string GetRarity(Rarity rarity);
// A class without a row gives the text of Common_Unknown.
std::string GetClass(int classId);
// A style without a text is logged, and gives the first style's.
std::string GetBatterStatusType(int style);
std::string GetPitcherStatusType(int style);
std::string GetStatName(StatusType stat);
std::string GetBallTypeName(PitchingBallType type);
std::string GetBallTypeName(int type);
std::string GetBallTypeName(const Row<QuintaroTable::PitchingBall>& pitch);
std::string GetSkillTypeString(PlayerType playerType, int slot);
// "Lv.5", of cards, skills and pitches.
std::string GetLevel(int level);

// The two largest units: "2d 05h", "3h", "0m 09s". Empty for an absent countdown.
std::string GetRemainTimeStr(TimeSpan span);
std::string GetRemainTimeStr(const Ref<RemainTime>& countdown);
// The same, but without zeros below an hour as well: "5m", "9s".
std::string GetShortTimeStr(TimeSpan span);
// The two largest units without their names: "02:05".
std::string GetSimpleTimeStr(TimeSpan span);

// "1st", "4th", in Chinese "第4名"; "-" for no rank. The label is what follows the number.
std::string GetRanking(int rank);
std::string GetRankingNumber(int rank);
std::string GetRankingLabel(int rank);

}  // namespace SysMessageTableHelper
