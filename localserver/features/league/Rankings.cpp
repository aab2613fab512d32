/*
 * Counts league games into the weekly and the seasonal race, and answers the client's questions
 * about both rankings. CountInRankings adds points to the boards in the server's archive. The
 * handlers keep no ranking of their own: each request builds a LeagueTable or SeasonTable afresh
 * from those boards and the computer's rivals, then copies the placings into the answer.
 * RankingPrizes turns a reward id into prizes, both for display here and for other code that pays
 * them.
 */
#include "localserver/features/league/Rankings.h"

#include "localserver/Server.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Standings.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Content.h"
#include "protocol/league/RankingMessages.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"

namespace LocalServer {
namespace {

List<Ref<Item>> PrizesOf(int32_t rewardId) { return AsItems(RankingPrizes(rewardId)); }

void TellWeeklyLeague(Call& call, const MyLeagueRankGetReq&, MyLeagueRankGetRes& answer) {
  const Period week = Current(call, Cycle::Week);
  const LeagueTable league(call, call.account->Kept<Career>()->Grade, week);
  const auto row = Tables().myLeagueGradeTable.GetLeagueGradeData(+league.grade);
  answer.RewardInfo =
      New<MyLeagueRewardInfo>(MyLeagueRewardInfo{.Rewards1st = PrizesOf(row->RankingRewardId1St),
                                                 .Rewards2nd = PrizesOf(row->RankingRewardId2Nd),
                                                 .Rewards3rd = PrizesOf(row->RankingRewardId3Rd),
                                                 .RewardsTop10Percent = PrizesOf(row->RankingRewardIdTop10Per),
                                                 .RewardsTop50Percent = PrizesOf(row->RankingRewardIdTop50Per),
                                                 .RewardsTop100Percent = PrizesOf(row->RankingRewardIdTop100Per)});
  answer.RemainTime = week.Left(call.now);
  // An account without a place in this week's table still gets the prizes and the time left, which
  // are set above, but no channel, ranks or fate.
  const Placing* own = league.Own(call);
  if (!own) return;

  // A double, so that the divisions below keep their fractions: 5 rising out of 50 gives 0.1,
  // where whole numbers would give 0.
  const double size = league.ranking.size();
  answer.Channel = New<MyLeagueChannel>(MyLeagueChannel{league.grade, league.rising / size, league.falling / size});
  answer.PromoteRank = league.LastRising();
  answer.DemoteRank = league.FirstFalling();
  // National players are a matter of the season, so the weekly list needs the season's table as
  // well. It is built once, before the loop, and only its set of players is kept.
  const auto national = SeasonTable(call).nationalPlayers;
  for (const Placing& placing : league.ranking) {
    const auto entry = EntryOf<MyLeagueRankInfo>(call, placing, national);
    entry->RankPoint = placing.points;
    answer.TopRanks.Add(entry);
  }
  // The loop has listed the whole table in order of rank, so rank 1 sits at index 0. Listing only
  // a part of it would break this lookup.
  answer.MyRank = answer.TopRanks[own->rank - 1];
  answer.MyRankPercent = float(own->rank / size);
  answer.PromoteType = league.FateOf(own->rank);
}

// The best, and those around the player.
void TellGlobalRanking(Call& call, const GlobalRankGetReq&, GlobalRankGetRes& answer) {
  answer.RemainTime = Current(call, Cycle::Season).Left(call.now);
  const SeasonTable season(call);
  // Both ends are cut to the ranks that exist, so callers may ask beyond them: rank 2 with 3
  // neighbours asks for -1 to 5 and gets 1 to 5.
  const auto list = [&](int first, int last) {
    List<Ref<GlobalRankInfo>> entries;
    for (int rank = std::max(first, 1); rank <= std::min<int>(last, season.ranking.size()); ++rank) {
      const Placing& placing = season.ranking[rank - 1];
      entries.Add(EntryOf<GlobalRankInfo>(call, placing, season.nationalPlayers));
      entries.Last()->GlobalPoint = placing.points;
    }
    return entries;
  };
  const RankingRules& rules = Content<RankingRules>();
  answer.TopRanks = list(1, rules.Listed);
  answer.MyRanks = {};  // Absent, not empty: that is how the client knows who is not ranked.
  answer.MyRank = season.RankOf(call.account->Suid);
  // Rank 0 means that the account is not in the ranking. Without this return, the neighbours of
  // rank 0 would be listed as if they were the player's.
  if (answer.MyRank == 0) return;
  answer.MyRanks = list(answer.MyRank - rules.Neighbours, answer.MyRank + rules.Neighbours);
}

// A country is known by the best of its managers.
void TellNationalRanking(Call& call, const NationalRankGetReq&, NationalRankGetRes& answer) {
  answer.RemainTime = Current(call, Cycle::Season).Left(call.now);
  const std::string ours = FaceOf(call, call.account->Suid).Country;
  // The table is declared inside the loop's head so that it outlives the loop over its countries.
  // They are already sorted by points, so counting the entries gives the rank.
  for (const SeasonTable season(call); const NationalTeam& team : season.countries) {
    // Members were added in order of the season's ranking, so the first is the best. A team exists
    // only once it has a member, so front() always finds one.
    const Face best = FaceOf(call, team.members.front().suid);
    answer.NationalRanks.Add(New<NationalRankInfo>(NationalRankInfo{.Rank = answer.NationalRanks.Count() + 1,
                                                                    .Country = team.country,
                                                                    .Nickname = best.Nickname,
                                                                    .Photo = best.Photo,
                                                                    .ClubName = best.Club,
                                                                    .Trophy = team.Points()}));
    // If no team comes from the account's country, the loop ends with MyNationRankInfo and MyRank
    // untouched.
    if (team.country != ours) continue;
    answer.MyNationRankInfo = answer.NationalRanks.Last();
    answer.MyRank = answer.MyNationRankInfo->Rank;
  }
}

// The rank given here is the place within the team, not in the season's ranking. A country without
// a team gets an empty list.
void ListNationalTeam(Call& call, const NationalUserListGetReq& request, NationalUserListGetRes& answer) {
  for (const SeasonTable season(call); const NationalTeam& team : season.countries) {
    if (team.country != std::string(request.Country)) continue;
    for (const Placing& member : team.members) {
      const Face face = FaceOf(call, member.suid);
      answer.NationalUsers.Add(New<NationalUserInfo>(NationalUserInfo{.Rank = answer.NationalUsers.Count() + 1,
                                                                      .Suid = member.suid,
                                                                      .Nickname = face.Nickname,
                                                                      .Country = face.Country,
                                                                      .Photo = face.Photo,
                                                                      .ClubName = face.Club,
                                                                      .Trophy = member.points}));
    }
  }
}

SERVE(TellWeeklyLeague, TellGlobalRanking, TellNationalRanking, ListNationalTeam)

}  // namespace

// Several rows can share a reward id, and each adds one prize. An id without rows gives an empty
// list.
List<Prize> RankingPrizes(int32_t rewardId) {
  List<Prize> prizes;
  for (const auto& row : Tables().rankingRewardTable.All(&QuintaroTable::RankingReward::RankingRewardId, rewardId)) {
    prizes.Add(Prize::Of(*row));
  }
  return prizes;
}

void CountInRankings(Call& call, WinLoseType outcome, int32_t trophiesWon) {
  const RankingRules& rules = Content<RankingRules>();
  const auto add = [&](const Race& race, int32_t points) {
    call.server.archive->boards.Add(race.PlayersBoard(), call.account->Suid, points);
  };
  // The week's board depends on the grade, so the points go to the grade that the account holds at
  // the time of the game. A defeat is still added, with 0 points: IsRanked asks whether there is a
  // score at all, not how high it is.
  add(WeeksRace(call.account->Kept<Career>()->Grade, Current(call, Cycle::Week)),
      outcome == WinLoseType::Win    ? rules.PointsForWin
      : outcome == WinLoseType::Draw ? rules.PointsForDraw
                                     : 0);
  // A match that costs 8 trophies adds 0, so a season's points never go down.
  add(SeasonsRace(Current(call, Cycle::Season)), std::max(trophiesWon, 0));
}

}  // namespace LocalServer
