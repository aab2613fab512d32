// The leagues abroad that a player lends cards to, and their teams.
#pragma once

#include "engine/base/Time.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/core/PlayerEnums.h"
#include "tables/Table.h"

namespace QuintaroTable {

struct WorldLeagueBasic {
  int32_t WorldLeagueBasicId{};
  int32_t WorldLeagueNameId{};
  Text WorldLeagueResource;  // in Texture/WorldLeague/, and after Texture/ClassTrophy/RewardTrophy_
  Text Nation;
  int32_t OpenClassId{};
  int8_t WholeTeam{};
  int16_t TotalMatch{};
  int32_t CoolTime{};     // seconds that a dispatch takes
  int32_t CoolTimeAd{};   // the same after an advert
  int16_t CoolDownGem{};  // for skipping all of CoolTime
  int8_t RequirePlayerCount{};
  int16_t AwardsClover{};  // for each award
  bool Enable{};
  FIELDS(WorldLeagueBasicId, WorldLeagueNameId, WorldLeagueResource, Nation, OpenClassId, WholeTeam, TotalMatch,
         CoolTime, CoolTimeAd, CoolDownGem, RequirePlayerCount, AwardsClover, Enable)
};

struct WorldLeagueTeam {
  int32_t WorldLeagueTeamId{};
  int32_t WorldLeagueBasicId{};
  Text LogoResource;  // after Texture/TeamLogo/Icon_Club
  int32_t UniformBasicId{};
  int32_t TeamNameId{};
  int16_t TeamOvr{};
  int16_t RequireOvr{};                    // of each card that is sent
  int16_t MaxRewardOvr{};                  // the sum of ratings that earns the whole reward
  int32_t WorldLeagueRewardIdDispatch1{};  // these three are unread
  int32_t WorldLeagueRewardIdDispatch2{};
  int32_t WorldLeagueRewardIdChampion{};
  int32_t ScriptReady1{};
  int32_t ScriptReady2{};
  int32_t ScriptReady3{};  // these four are unread
  int32_t ScriptChampion{};
  int32_t ScriptNotChampion{};
  int32_t ScriptUnder5{};
  FIELDS(WorldLeagueTeamId, WorldLeagueBasicId, LogoResource, UniformBasicId, TeamNameId, TeamOvr, RequireOvr,
         MaxRewardOvr, WorldLeagueRewardIdDispatch1, WorldLeagueRewardIdDispatch2, WorldLeagueRewardIdChampion,
         ScriptReady1, ScriptReady2, ScriptReady3, ScriptChampion, ScriptNotChampion, ScriptUnder5)
};

}  // namespace QuintaroTable

class WorldLeagueBasicTable : public ListDataBase<QuintaroTable::WorldLeagueBasic> {
 public:
  Row<Record> Get(int basicId) const { return First(&Record::WorldLeagueBasicId, basicId); }
};

class WorldLeagueTeamTable : public ListDataBase<QuintaroTable::WorldLeagueTeam> {
 public:
  Row<Record> Get(int teamId) const { return First(&Record::WorldLeagueTeamId, teamId); }
};

// What the game and the server both reckon.
namespace WorldLeagueEx {

int GemsToFinish(const QuintaroTable::WorldLeagueBasic& league, TimeSpan left);
// The part of a reward of so many that cards earn whose ratings add up to `ratings`.
int EarnedOf(int count, int ratings, const QuintaroTable::WorldLeagueTeam& team);
// None for a position that no card has of its own.
Zez::AchievementType DeedOfSending(Zez::PositionType position);
inline Zez::AchievementType DeedOfWinning(Zez::WorldLeagueAwardType award) {
  return Zez::AchievementType(+Zez::AchievementType::WorldLeagueDispatch + 1 + +award);
}

}  // namespace WorldLeagueEx
