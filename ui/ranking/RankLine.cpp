#include "ui/ranking/RankLine.h"

#include "model/account/UserData.h"
#include "model/account/UserRankingData.h"
#include "protocol/modes/SuperSurvivalRecords.h"
#include "ui/ranking/LeagueTiers.h"

namespace {

const UserRankingData& Rankings() { return *UserData::Instance()->rankingInfo; }

List<Ref<Zez::Item>> LeagueRewardOf(int rank) {
  const ZezGame::MyLeagueRankGetRes& league = *Rankings().MyLeagueRankData;
  return (*league.RewardInfo).*LeagueTierOf(rank, rank * 100.f / league.TopRanks.Count()).items;
}

template <class Entry>
RankLine LineOf(const Entry& entry) {
  RankLine line{.rank = entry.Rank, .nickname = entry.Nickname, .country = entry.Country, .clubName = entry.ClubName};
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

bool RankLine::IsOwn() const { return suid != 0 && suid == UserData::Instance()->Suid; }
