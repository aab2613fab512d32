/*
 * Turns the records of the different rankings into one form, RankLine, so that the rows can draw
 * them alike. A template copies the shared fields and picks others by which members the record
 * type has; the overloads then add points and rewards where needed. League and world rewards are
 * looked up in the user's ranking data, which must be loaded first.
 */
#include "ui/ranking/RankLine.h"

#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/club/ClubRecords.h"
#include "protocol/club/ConfrontationRecords.h"
#include "protocol/club/CooperationRecords.h"
#include "protocol/league/RankingMessages.h"
#include "protocol/modes/SuperSurvivalRecords.h"
#include "ui/ranking/LeagueTiers.h"

namespace {

const UserRankingData& Rankings() { return *UserData::Instance()->rankingInfo; }

// A tier is found by rank and by percentage of the list: rank 5 among 20 gives 5 * 100 / 20 = 25.
// The tier holds a pointer to member, which picks its list in RewardInfo.
List<Ref<Zez::Item>> LeagueRewardOf(int rank) {
  const ZezGame::MyLeagueRankGetRes& league = *Rankings().MyLeagueRankData;
  return (*league.RewardInfo).*LeagueTierOf(rank, rank * 100.f / league.TopRanks.Count()).items;
}

template <class Entry>
RankLine LineOf(const Entry& entry) {
  RankLine line{.rank = entry.Rank, .nickname = entry.Nickname, .country = entry.Country, .clubName = entry.ClubName};
  // Decided at compile time. A record type without Suid leaves suid at 0, which IsCountry relies
  // on.
  if constexpr (requires { entry.Suid; }) line.suid = entry.Suid;
  if constexpr (requires { entry.PhotoUrl; }) {
    line.photo = entry.PhotoUrl;
    line.isNationalPlayer = entry.IsNationalPlayer;
  } else {
    line.photo = entry.Photo;
    line.points = entry.Trophy;
  }
  return line;
}

}  // namespace

RankLine RankLine::Of(const Zez::MyLeagueRankInfo& player) {
  RankLine line = LineOf(player);
  line.points = player.RankPoint;
  line.rewards = LeagueRewardOf(player.Rank);
  return line;
}

RankLine RankLine::Of(const Zez::GlobalRankInfo& player) {
  RankLine line = LineOf(player);
  line.points = player.GlobalPoint;
  // Without a band for this rank the rewards stay empty.
  if (const auto band = Rankings().GetGlobalReward(player.Rank)) line.rewards = band->Rewards;
  return line;
}

RankLine RankLine::Of(const Zez::SuperSurvivalRankInfo& player) {
  RankLine line = LineOf(player);
  line.points = player.RankPoint;
  line.isBroken = player.WinningBreak;
  line.rewards = player.Rewards;
  return line;
}

RankLine RankLine::Of(const Zez::NationalRankInfo& country) { return LineOf(country); }
RankLine RankLine::Of(const Zez::NationalUserInfo& manager) { return LineOf(manager); }

RankLine RankLine::Of(const Zez::ConfrontationRank& ranked) {
  return {.rank = ranked.Rank,
          .club = ranked.ClubSeq,
          .nickname = ranked.Name,
          .country = ranked.Country,
          .points = ranked.ClubPoint,
          .rewards = ranked.Rewards};
}

RankLine RankLine::Of(const Zez::ClubCooperationRank& ranked) {
  RankLine line{.rank = ranked.Rank,
                .club = ranked.Seq,
                .nickname = ranked.Name,
                .country = ranked.Country,
                .points = ranked.Score};
  // A missing reward leaves the list empty instead of putting a null into it.
  if (ranked.Reward) line.rewards = {ranked.Reward};
  return line;
}

RankLine RankLine::OfOwnClub() {
  const UserData& user = *UserData::Instance();
  return {.club = user.myClub ? user.myClub->Seq : 0, .nickname = user.MyClubName(), .country = user.MyClubCountry()};
}

bool RankLine::IsOwn() const {
  const UserData& user = *UserData::Instance();
  // A club line is decided by the club alone. Below, the test against 0 keeps a line without a
  // suid from matching a user whose Suid is 0.
  if (club != 0) return user.myClub && user.myClub->Seq == club;
  return suid != 0 && suid == user.Suid;
}
