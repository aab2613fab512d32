// The three rankings: the player's league channel, all players, and the countries. Ranks count from 1.
#pragma once

#include "engine/base/Fields.h"
#include "engine/base/List.h"
#include "engine/base/Ref.h"
#include "engine/base/Text.h"
#include "protocol/core/LeagueEnums.h"
#include "protocol/records/Item.h"

namespace Zez {

struct MyLeagueChannel {
  Zez::LeagueGrade LeagueGrade{};
  double PromotionRatio{};
  double DemotedRatio{};
  FIELDS(LeagueGrade, PromotionRatio, DemotedRatio)
};

struct MyLeagueRankInfo {
  int32_t Rank{};
  int64_t Suid{};
  Text Nickname;
  Text Country;
  Text PhotoUrl;
  Text ClubName;
  int32_t RankPoint{};
  bool IsNationalPlayer{};
  FIELDS(Rank, Suid, Nickname, Country, PhotoUrl, ClubName, RankPoint, IsNationalPlayer)
};

// What the end of the season brings; a tier without a reward is absent.
struct MyLeagueRewardInfo {
  List<Ref<Item>> Rewards1st;
  List<Ref<Item>> Rewards2nd;
  List<Ref<Item>> Rewards3rd;
  List<Ref<Item>> RewardsTop10Percent;
  List<Ref<Item>> RewardsTop50Percent;
  List<Ref<Item>> RewardsTop100Percent;
  FIELDS(Rewards1st, Rewards2nd, Rewards3rd, RewardsTop10Percent, RewardsTop50Percent, RewardsTop100Percent)
};

struct GlobalRankInfo {
  int32_t Rank{};
  int64_t Suid{};
  Text Nickname;
  Text Country;
  Text PhotoUrl;
  Text ClubName;
  int32_t GlobalPoint{};
  int32_t PreviousGlobalRank{};
  bool IsNationalPlayer{};
  FIELDS(Rank, Suid, Nickname, Country, PhotoUrl, ClubName, GlobalPoint, PreviousGlobalRank, IsNationalPlayer)
};

struct GlobalRankReward {
  int32_t RankMin{};
  int32_t RankMax{};  // inclusive
  List<Ref<Item>> Rewards;
  FIELDS(RankMin, RankMax, Rewards)
};

// A country, with the player who is shown for it.
struct NationalRankInfo {
  int32_t Rank{};
  Text Country;
  Text Nickname;
  Text Photo;
  Text ClubName;
  int32_t Trophy{};  // the country's
  FIELDS(Rank, Country, Nickname, Photo, ClubName, Trophy)
};

struct NationalRankReward {
  int32_t RankMin{};
  int32_t RankMax{};  // inclusive
  List<Ref<Item>> Rewards;
  FIELDS(RankMin, RankMax, Rewards)
};

struct NationalUserInfo {
  int32_t Rank{};  // within the country
  int64_t Suid{};
  Text Nickname;
  Text Country;
  Text Photo;
  Text ClubName;
  int32_t Trophy{};
  FIELDS(Rank, Suid, Nickname, Country, Photo, ClubName, Trophy)
};

}  // namespace Zez
