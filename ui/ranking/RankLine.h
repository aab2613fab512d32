// A line of a ranking, whatever is ranked.
#pragma once

#include <string>

#include "engine/base/List.h"
#include "protocol/records/Item.h"

namespace Zez {
struct ClubCooperationRank;
struct ConfrontationRank;
struct GlobalRankInfo;
struct MyLeagueRankInfo;
struct NationalRankInfo;
struct NationalUserInfo;
struct SuperSurvivalRankInfo;
}  // namespace Zez

struct RankLine {
  // With what the place earns in this season.
  static RankLine Of(const Zez::MyLeagueRankInfo& player);
  static RankLine Of(const Zez::GlobalRankInfo& player);
  static RankLine Of(const Zez::SuperSurvivalRankInfo& player);
  // A country, with its best manager; and one of its managers.
  static RankLine Of(const Zez::NationalRankInfo& country);
  static RankLine Of(const Zez::NationalUserInfo& manager);

  // A club, in the club league and in the co-op event; and the player's own without a rank.
  static RankLine Of(const Zez::ConfrontationRank& ranked);
  static RankLine Of(const Zez::ClubCooperationRank& ranked);
  static RankLine OfOwnClub();

  bool IsCountry() const { return suid == 0 && club == 0; }
  bool IsOwn() const;

  int rank = 0;  // 0 without one.
  int64_t suid = 0;
  int64_t club = 0;  // Where clubs are ranked. Its name is the nickname.
  std::string nickname, country, photo, clubName;
  int points = 0;
  bool isBroken = false;  // Of a run of wins.
  bool isNationalPlayer = false;
  List<Ref<Zez::Item>> rewards;
};
