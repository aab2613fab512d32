// The club's team for the club league: the cards that its members offer, and its line-up. A card is known by its owner
// and its basic id together; owner 0 is a default player. Edits change the kept deck, and the roster editor sends it.
#pragma once

#include <span>

#include "engine/scene/App.h"
#include "protocol/club/ConfrontationRecords.h"
#include "protocol/records/Ids.h"
#include "protocol/records/Player.h"
#include "tables/CardEnums.h"

class UserPlayerData;
class UserTeamData;

namespace ConfrontationTeamManager {

inline PerApp<Ref<Zez::ConfrontationTeam>> team;  // Absent until the first Init; shared with its record.
inline PerApp<int> currentUniformId;
// The players in the other places of the group that is being edited, by basic id.
inline PerApp<Map<int, PositionType>> basicIds;

void Init(const Zez::ConfrontationInfo& info);
void SetCurrentUniform(int uniformID);
// Holds nothing but the league's uniform, which the members' cards wear.
Ref<UserTeamData> UserTeam();

// Of the kept team, or of another. Absent if the card is not on offer.
Ref<Zez::UserAndBatter> GetBatter(const Zez::SuidBasicIdLevel& entry, const Zez::ConfrontationTeam& of = **team);
Ref<Zez::UserAndBatter> GetBatter(PositionType position, const Zez::ConfrontationTeam& of = **team);
Ref<Zez::UserAndBatter> GetBatter(int battingOrder, const Zez::ConfrontationTeam& of = **team);
Ref<Zez::UserAndPitcher> GetPitcher(const Zez::SuidBasicIdLevel& entry, const Zez::ConfrontationTeam& of = **team);
Ref<Zez::UserAndPitcher> GetSP(const Zez::ConfrontationTeam& of = **team);
Ref<Zez::UserAndPitcher> GetRP(int index, const Zez::ConfrontationTeam& of = **team);
// As new cards: the nine batters in their order, the first starter, the relievers, and the other starters.
std::vector<Ref<UserPlayerData>> LineUpOf(const Zez::ConfrontationTeam& of);

bool IsEquippedPlayer(int64_t suid, int basicID);
// Its place in the batting order from 1; 0 for none.
int GetNumber(const Zez::UserAndBatter& batter);
// Each gives None for nowhere.
PositionType GetDefencePosition(const UserPlayerData& player);
PositionType GetAlreadyCaution(int64_t suid);  // Where that member has a card already.
PositionType ChcekBasicId(int basicId);        // Among basicIds.
// The offered cards that could take its place.
std::vector<Ref<UserPlayerData>> GetChangeAblePlayers(const UserPlayerData& player);
int GetAllTeamOvr();

// Both fill basicIds, for a change of that fielder or reliever.
void MakeBatterIds(PositionType defence);
void MakePitcherIds(int index);
void ChangePlayer(const UserPlayerData& old, const UserPlayerData& replacement);
// For each new place in the batting order, the old one.
void BatterLineUpChange(std::span<const int> orders);

}  // namespace ConfrontationTeamManager
