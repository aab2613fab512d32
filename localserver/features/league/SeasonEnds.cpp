// The ends of weeks and seasons: who has climbed how far, the new grade, and the prizes, which come by mail. Each
// result is told once, when the account next enters the lobby.
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Rankings.h"
#include "localserver/features/league/Standings.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Grant.h"
#include "protocol/league/RankingMessages.h"
#include "tables/TableManager.h"
#include "tables/modes/LeagueTables.h"

namespace LocalServer {
namespace {

// What is still to be told. A rank of 0 is nothing.
struct SeasonResults {
  static constexpr char KeptAs[] = "SeasonResults";

  int32_t WeeksRank{};
  LeagueGrade WeeksGrade{};
  List<Ref<Item>> WeeksPrizes;
  int32_t GlobalRank{}, GlobalPoint{};
  int32_t NationalRank{};
  FIELDS(WeeksRank, WeeksGrade, WeeksPrizes, GlobalRank, GlobalPoint, NationalRank)
};

// A best of 0 stands for no rank so far and has to be replaced, since a plain minimum would stay
// at 0 for good. From 0, rank 7 gives 7; then 9 leaves 7, and 4 gives 4.
void KeepBest(int32_t& best, int32_t rank) { best = best == 0 ? rank : std::min(best, rank); }

void EndWeek(Call& call, Period ended) {
  const auto career = call.account->Kept<Career>();
  // An account that has not played in the ended week keeps its grade and gets no result. The check
  // also assures that Own finds a placing below, which is used without a test for null.
  if (!IsRanked(call, WeeksRace(career->Grade, ended))) return;
  const LeagueTable league(call, career->Grade, ended);
  const Placing* own = league.Own(call);

  const auto results = call.account->Kept<SeasonResults>();
  results->WeeksRank = own->rank;
  // The grade in which the week was played, kept because the Career moves on below. TellWeeksEnd
  // reports it as PreviousGrade.
  results->WeeksGrade = league.grade;
  const List<Prize> prizes = RankingPrizes(league.RewardIdOf(own->rank));
  results->WeeksPrizes = AsItems(prizes);
  GrantByMail(call, MailTitle::MyLeagueReward, prizes);

  UserRecord& record = *call.account->Kept<LeagueStanding>()->Record;
  int32_t best = record.BestSuperRank.Find(league.grade);
  KeepBest(best, own->rank);
  record.BestSuperRank.Set(league.grade, best);
  const PromoteType fate = league.FateOf(own->rank);
  // Promotion adds 1, demotion takes 1 away, and staying changes nothing. This comes last because
  // the grade names the board of the week: changed any earlier, the lookups above would ask for
  // another league.
  career->Grade = LeagueGrade(+league.grade + (fate == PromoteType::Promote) - (fate == PromoteType::Demote));
}

// Each row of the table ends a band.
int32_t RewardIdOfBand(const auto& table, int rank) {
  // The rows must stand in rising order of Ranking, as the first that reaches the rank wins. With
  // bands ending at 1, 10 and 100, rank 7 takes the second, and rank 101 gets 0.
  for (const auto& row : table.All()) {
    if (rank <= row->Ranking) return row->RankingRewardId;
  }
  return 0;
}

// The members of a national team are paid by its place.
void EndSeason(Call& call, Period ended) {
  // Without a score of its own the account gets no share in its country's prize either. The check
  // must precede PlacingOf, which throws for an account that is not in the ranking.
  if (!IsRanked(call, SeasonsRace(ended))) return;
  const auto results = call.account->Kept<SeasonResults>();
  const SeasonTable season(call, ended);
  const Placing own = PlacingOf(season.ranking, call.account->Suid);
  results->GlobalRank = own.rank;
  results->GlobalPoint = own.points;
  KeepBest(call.account->Kept<LeagueStanding>()->Record->BestGlobalRank, own.rank);
  GrantByMail(call, MailTitle::GlobalRankingReward,
              RankingPrizes(RewardIdOfBand(Tables().globalRankingTable, own.rank)));

  for (int32_t rank = 0; const NationalTeam& team : season.countries) {
    ++rank;
    // The rank has already been raised for this country, so skipped teams count too. A player sits
    // in one team at most, and one who is not among the best of the country is in none, so
    // NationalRank is left alone and no second mail goes out.
    if (std::ranges::find(team.members, own.suid, &Placing::suid) == team.members.end()) continue;
    results->NationalRank = rank;
    GrantByMail(call, MailTitle::WorldRankingReward, RankingPrizes(RewardIdOfBand(Tables().worldRankingTable, rank)));
  }
}

template <class Band>
List<Ref<Band>> PrizeBands(const auto& table) {
  List<Ref<Band>> bands;
  for (const auto& row : table.All()) {
    // The table gives only the end of each band, so a band starts one after the end of the
    // previous one: ends at 1, 10 and 100 become 1 to 1, 2 to 10 and 11 to 100.
    const int32_t first = bands.empty() ? 1 : bands.Last()->RankMax + 1;
    const auto rewards = AsItems(RankingPrizes(row->RankingRewardId));
    bands.Add(New<Band>(Band{.RankMin = first, .RankMax = row->Ranking, .Rewards = rewards}));
  }
  return bands;
}

// The grades that the player may look at: all so far, and for a beginner those of the first metal.
LeagueGrade HighestGrade(const UserRecord& record, LeagueGrade now) {
  LeagueGrade highest = std::max(now, LeagueGrade::Bronze3);
  // EndWeek leaves an entry for each grade in which the account finished a ranked week, so a
  // demotion does not hide grades reached before.
  for (const auto& [grade, rank] : record.BestSuperRank) highest = std::max(highest, grade);
  return highest;
}

void TellWeeksEnd(Call& call, const MyLeagueEndCheckReq&, MyLeagueEndCheckRes& answer) {
  const auto results = call.account->Kept<SeasonResults>();
  answer.ResultGrade = answer.PreviousGrade = call.account->Kept<Career>()->Grade;
  answer.Record = call.account->Kept<LeagueStanding>()->Record;
  answer.MaxGrade = HighestGrade(*answer.Record, answer.ResultGrade);
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
  // Reading the rank also clears it, which is what makes the result appear once: the next request
  // finds 0 and stops below. ResultGrade is already the new grade, and PreviousGrade differs from
  // it only when there is a result to tell.
  answer.ResultRank = std::exchange(results->WeeksRank, 0);
  answer.IsEnded = answer.ResultRank > 0;
  if (!answer.IsEnded) return;
  answer.PreviousGrade = results->WeeksGrade;
  answer.Rewards = results->WeeksPrizes;
}

void TellSeasonsEnd(Call& call, const GlobalRankEndCheckReq&, GlobalRankEndCheckRes& answer) {
  const auto results = call.account->Kept<SeasonResults>();
  answer.Rewards = PrizeBands<GlobalRankReward>(Tables().globalRankingTable);
  answer.Record = call.account->Kept<LeagueStanding>()->Record;
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
  // The points are not cleared with the rank, so IsEnded alone says whether they belong to a new
  // result.
  answer.GlobalPoint = results->GlobalPoint;
  answer.ResultRank = std::exchange(results->GlobalRank, 0);
  answer.IsEnded = answer.ResultRank > 0;
}

void TellNationsEnd(Call& call, const NationalRankEndCheckReq&, NationalRankEndCheckRes& answer) {
  const auto standing = call.account->Kept<LeagueStanding>();
  answer.Rewards = PrizeBands<NationalRankReward>(Tables().worldRankingTable);
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
  // These are the trophies of now, with and without the cap of the top class, not those at the end
  // of the season.
  answer.Trophy = standing->CappedTrophies();
  answer.TrophyNoLimit = standing->Trophies;
  answer.ResultRank = std::exchange(call.account->Kept<SeasonResults>()->NationalRank, 0);
  answer.IsEnded = answer.ResultRank > 0;
}

SERVE(TellWeeksEnd, TellSeasonsEnd, TellNationsEnd)
ON_CLOSE(Cycle::Week, EndWeek)
ON_CLOSE(Cycle::Season, EndSeason)

}  // namespace
}  // namespace LocalServer
