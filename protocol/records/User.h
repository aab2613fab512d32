// A user as others see them, and a user's progress.
#pragma once

#include "engine/base/Gap.h"
#include "engine/base/List.h"
#include "engine/base/Map.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/records/Ids.h"
#include "protocol/records/Item.h"

namespace Zez {

struct BattleTeam;
struct ConfrontationTeam;

// The totals of a user's matches.
struct UserRecord {
  int32_t Win{};
  int32_t Draw{};
  int32_t Lose{};
  int32_t ContinuousWinBest{};
  int32_t ContinuousWinLose{};  // the current streak
  int32_t Score{};
  int32_t Homerun{};
  int32_t StrikeOut{};
  int32_t BestGlobalRank{};
  Map<LeagueGrade, int32_t> BestSuperRank;
  FIELDS(Win, Draw, Lose, ContinuousWinBest, ContinuousWinLose, Score, Homerun, StrikeOut, BestGlobalRank,
         BestSuperRank)

  // These never travel.
  LeagueGrade AllTimeBestSuperRankGrade{};
  int32_t AllTimeBestSuperRank{};
};

// A user's public profile, with the side that the user plays.
struct UserSlimInfo {
  int64_t Suid{};
  Text Nickname;
  Text PhotoUrl;
  Text ClubName;
  Text ClubCountry;
  int32_t UniformId{};
  int32_t UniformLogoId{};
  int32_t Level{};
  Text Country;
  Ref<Zez::BattleTeam> BattleTeam;
  Ref<Zez::ConfrontationTeam> ConfrontationTeam;  // for club matches
  List<Ref<BasicIdLevel>> EquippedShiftIds;
  int16_t StadiumBasicId{};  // the home stadium
  Ref<Zez::UserRecord> UserRecord;
  bool IsNationalPlayer{};
  List<int32_t> EquippedEmoticonIds;
  FIELDS(Suid, Nickname, PhotoUrl, ClubName, ClubCountry, UniformId, UniformLogoId, Level, Country, BattleTeam,
         ConfrontationTeam, EquippedShiftIds, StadiumBasicId, UserRecord, IsNationalPlayer, EquippedEmoticonIds)
};

struct ProfileInfo {
  Text Nickname;
  Text PhotoUrl;
  Zez::LeagueGrade LeagueGrade{};
  int64_t Gold{};
  Gap<17> unused;
  Text Country;
  FIELDS(Nickname, PhotoUrl, LeagueGrade, Gold, unused, Country)
};

struct Achievement {
  int32_t BasicId{};  // the number of its AchievementType
  int8_t Level{};
  int32_t Progress{};
  FIELDS(BasicId, Level, Progress)
};

// What the running match has added to one kind of achievement.
struct AchievementProgress {
  Zez::AchievementType AchievementType{};
  int32_t AddProgress{};
  FIELDS(AchievementType, AddProgress)
};

struct OpeningMissionData {
  int32_t MissionId{};
  List<Ref<Item>> Rewards;
  bool Cleared{};
  bool Rewarded{};
  FIELDS(MissionId, Rewards, Cleared, Rewarded)
};

}  // namespace Zez
