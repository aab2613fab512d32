// The weekly league and the seasons' two rankings, for an account that has not played: no game, no rank.
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Calendar.h"
#include "protocol/league/RankingMessages.h"
#include "tables/modes/LeagueTables.h"

namespace LocalServer {
namespace {

List<Ref<Item>> RankingPrizes(int32_t rewardId) {
  List<Ref<Item>> items;
  for (const auto& row : Tables().rankingRewardTable.All(&QuintaroTable::RankingReward::RankingRewardId, rewardId)) {
    items.Add(Prize::Of(*row).AsItem());
  }
  return items;
}

// Each row of the table ends a band.
template <class Band>
List<Ref<Band>> PrizeBands(const auto& table) {
  List<Ref<Band>> bands;
  for (const auto& row : table.All()) {
    const int32_t first = bands.empty() ? 1 : bands.Last()->RankMax + 1;
    bands.Add(New<Band>(Band{first, row->Ranking, RankingPrizes(row->RankingRewardId)}));
  }
  return bands;
}

void CheckWeeksEnd(Call& call, const MyLeagueEndCheckReq&, MyLeagueEndCheckRes& answer) {
  answer.PreviousGrade = answer.ResultGrade = call.account->Kept<Career>()->Grade;
  answer.MaxGrade = Tables().myLeagueGradeTable.All().Last()->MyLeagueGradeId;
  answer.Record = call.account->Kept<LeagueStanding>()->Record;
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
}

void TellWeeklyLeague(Call& call, const MyLeagueRankGetReq&, MyLeagueRankGetRes& answer) {
  const auto grade = Tables().myLeagueGradeTable.GetLeagueGradeData(+call.account->Kept<Career>()->Grade);
  answer.RewardInfo = New<MyLeagueRewardInfo>(
      MyLeagueRewardInfo{.Rewards1st = RankingPrizes(grade->RankingRewardId1St),
                         .Rewards2nd = RankingPrizes(grade->RankingRewardId2Nd),
                         .Rewards3rd = RankingPrizes(grade->RankingRewardId3Rd),
                         .RewardsTop10Percent = RankingPrizes(grade->RankingRewardIdTop10Per),
                         .RewardsTop50Percent = RankingPrizes(grade->RankingRewardIdTop50Per),
                         .RewardsTop100Percent = RankingPrizes(grade->RankingRewardIdTop100Per)});
  answer.RemainTime = Current(call, Cycle::Week).Left(call.now);
}

void CheckGlobalEnd(Call& call, const GlobalRankEndCheckReq&, GlobalRankEndCheckRes& answer) {
  answer.Rewards = PrizeBands<GlobalRankReward>(Tables().globalRankingTable);
  answer.Record = call.account->Kept<LeagueStanding>()->Record;
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
}

void TellGlobalRanking(Call& call, const GlobalRankGetReq&, GlobalRankGetRes& answer) {
  answer.RemainTime = Current(call, Cycle::Season).Left(call.now);
}

void CheckNationalEnd(Call& call, const NationalRankEndCheckReq&, NationalRankEndCheckRes& answer) {
  const auto standing = call.account->Kept<LeagueStanding>();
  answer.Rewards = PrizeBands<NationalRankReward>(Tables().worldRankingTable);
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
  answer.Trophy = standing->CappedTrophies();
  answer.TrophyNoLimit = standing->Trophies;
}

void TellNationalRanking(Call& call, const NationalRankGetReq&, NationalRankGetRes& answer) {
  answer.RemainTime = Current(call, Cycle::Season).Left(call.now);
}

SERVE(CheckWeeksEnd, TellWeeklyLeague, CheckGlobalEnd, TellGlobalRanking, CheckNationalEnd, TellNationalRanking)

}  // namespace
}  // namespace LocalServer
