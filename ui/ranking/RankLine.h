// A line of a ranking, whatever is ranked.
#pragma once

#include <string>

#include "engine/base/List.h"
#include "protocol/records/Item.h"

namespace Zez {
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

  bool IsCountry() const { return suid == 0; }
  bool IsOwn() const;

  int rank = 0;  // 0 without one.
  int64_t suid = 0;
  std::string nickname, country, photo, clubName;
  int points = 0;
  bool isBroken = false;  // Of a run of wins.
  bool isNationalPlayer = false;
  List<Ref<Zez::Item>> rewards;
};
