#include "localserver/features/league/Rankings.h"

#include <map>

#include "engine/base/Format.h"
#include "localserver/Server.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Rivals.h"
#include "protocol/league/RankingMessages.h"
#include "tables/modes/LeagueTables.h"

namespace LocalServer {
namespace {

struct RankingRules {
  static constexpr char File[] = "ServerRankings";

  int32_t LeagueSize{}, Moving{};
  int32_t PointsForWin{}, PointsForDraw{};
  int32_t RivalsWeek{}, MorePerGrade{};
  int32_t RivalsSeason{};
  double Steepness{};
  int32_t NationalTeam{};
  FIELDS(LeagueSize, Moving, PointsForWin, PointsForDraw, RivalsWeek, MorePerGrade, RivalsSeason, Steepness,
         NationalTeam)
};

Race WeeksRace(Call& call) {
  const RankingRules& rules = Content<RankingRules>();
  const LeagueGrade grade = call.account->Kept<Career>()->Grade;
  const int32_t usual = rules.RivalsWeek + rules.MorePerGrade * +grade;
  return {Format("League {0}", grade), Current(call, Cycle::Week), usual / 2, usual * 3 / 2};
}

Race SeasonsRace(Call& call) {
  const RankingRules& rules = Content<RankingRules>();
  return {"Season", Current(call, Cycle::Season), 0, rules.RivalsSeason, rules.Steepness};
}

bool IsRanked(Call& call, const Race& race, int64_t suid) {
  return IsRival(suid) || call.server.archive->boards.ScoreOf(race.PlayersBoard(), suid);
}

std::vector<BoardEntry> PlayersOf(Call& call, const Race& race) {
  const Boards& boards = call.server.archive->boards;
  return boards.Top(race.PlayersBoard(), boards.Count(race.PlayersBoard()));
}

std::vector<Placing> SeasonsRanking(Call& call) {
  const Race race = SeasonsRace(call);
  return race.Ranking(PlayersOf(call, race), AllRivals(), call.now);
}

Placing PlacingOf(const std::vector<Placing>& ranking, int64_t suid) {
  return ranking.at(std::ranges::find(ranking, suid, &Placing::suid) - ranking.begin());
}

std::string CountryOfManager(Call& call, int64_t suid) {
  return IsRival(suid) ? RivalsCountry(suid) : std::string(call.server.accounts.BySuid(suid)->Kept<Profile>()->Country);
}

// The best of each country, by its code.
std::map<std::string, std::vector<Placing>> NationalTeams(Call& call) {
  const int places = Content<RankingRules>().NationalTeam;
  std::map<std::string, std::vector<Placing>> teams;
  for (const Placing& placing : SeasonsRanking(call)) {
    std::vector<Placing>& team = teams[CountryOfManager(call, placing.suid)];
    if (std::ssize(team) < places) team.push_back(placing);
  }
  return teams;
}

int32_t PointsOfTeam(const std::vector<Placing>& team) {
  int32_t points = 0;
  for (const Placing& member : team) points += member.points;
  return points;
}

template <class Entry>
Ref<Entry> OwnEntry(Call& call, int32_t rank) {
  const auto profile = call.account->Kept<Profile>();
  return New<Entry>(Entry{.Rank = rank,
                          .Suid = call.account->Suid,
                          .Nickname = profile->Nickname,
                          .Country = profile->Country,
                          .PhotoUrl = profile->Photo,
                          .IsNationalPlayer = IsNationalPlayer(call, call.account->Suid)});
}

// Nobody rises from the highest grade, or falls from the lowest.
void TellPlaceInLeague(Call& call, const Race& race, MyLeagueRankGetRes& answer) {
  const RankingRules& rules = Content<RankingRules>();
  const LeagueGrade grade = call.account->Kept<Career>()->Grade;
  const auto players = PlayersOf(call, race);
  Dice dice = Dice::For("League", +grade, race.period.number);
  const auto ranking = race.Ranking(players, SomeRivals(rules.LeagueSize - std::ssize(players), dice), call.now);

  const int size = std::ssize(ranking);
  const int rising = grade == Tables().myLeagueGradeTable.All().Last()->MyLeagueGradeId ? 0 : rules.Moving;
  const int falling = grade == LeagueGrade::Bronze1 ? 0 : rules.Moving;
  answer.Channel = New<MyLeagueChannel>(MyLeagueChannel{grade, double(rising) / size, double(falling) / size});
  answer.PromoteRank = rising;
  answer.DemoteRank = size - falling + 1;

  const Placing own = PlacingOf(ranking, call.account->Suid);
  answer.MyRank = OwnEntry<MyLeagueRankInfo>(call, own.rank);
  answer.MyRank->RankPoint = own.points;
  answer.MyRankPercent = float(own.rank) / size;
  answer.PromoteType = own.rank <= answer.PromoteRank  ? PromoteType::Promote
                       : own.rank >= answer.DemoteRank ? PromoteType::Demote
                                                       : PromoteType::Stay;
}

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
  const Race race = WeeksRace(call);
  answer.RemainTime = race.period.Left(call.now);
  if (IsRanked(call, race, call.account->Suid)) TellPlaceInLeague(call, race, answer);
}

void CheckGlobalEnd(Call& call, const GlobalRankEndCheckReq&, GlobalRankEndCheckRes& answer) {
  answer.Rewards = PrizeBands<GlobalRankReward>(Tables().globalRankingTable);
  answer.Record = call.account->Kept<LeagueStanding>()->Record;
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
}

void TellGlobalRanking(Call& call, const GlobalRankGetReq&, GlobalRankGetRes& answer) {
  const Race race = SeasonsRace(call);
  answer.RemainTime = race.period.Left(call.now);
  if (!IsRanked(call, race, call.account->Suid)) return;
  const Placing own = PlacingOf(SeasonsRanking(call), call.account->Suid);
  const auto entry = OwnEntry<GlobalRankInfo>(call, own.rank);
  entry->GlobalPoint = own.points;
  answer.MyRanks = {entry};
  answer.MyRank = own.rank;
}

void CheckNationalEnd(Call& call, const NationalRankEndCheckReq&, NationalRankEndCheckRes& answer) {
  const auto standing = call.account->Kept<LeagueStanding>();
  answer.Rewards = PrizeBands<NationalRankReward>(Tables().worldRankingTable);
  answer.HonorPoint = call.account->Kept<Storage>()->HonorPoints;
  answer.Trophy = standing->CappedTrophies();
  answer.TrophyNoLimit = standing->Trophies;
}

void TellNationalRanking(Call& call, const NationalRankGetReq&, NationalRankGetRes& answer) {
  const Race race = SeasonsRace(call);
  answer.RemainTime = race.period.Left(call.now);
  if (!IsRanked(call, race, call.account->Suid)) return;
  const auto teams = NationalTeams(call);
  const std::string ours = CountryOfManager(call, call.account->Suid);
  const int32_t points = PointsOfTeam(teams.at(ours));
  answer.MyRank = 1 + std::ranges::count_if(teams, [&](const auto& team) {
                    const int32_t theirs = PointsOfTeam(team.second);
                    return theirs > points || (theirs == points && team.first < ours);
                  });
}

SERVE(CheckWeeksEnd, TellWeeklyLeague, CheckGlobalEnd, TellGlobalRanking, CheckNationalEnd, TellNationalRanking)

}  // namespace

void CountInRankings(Call& call, WinLoseType outcome, int32_t trophiesWon) {
  const RankingRules& rules = Content<RankingRules>();
  const auto add = [&](const Race& race, int32_t points) {
    Boards& boards = call.server.archive->boards;
    const int64_t before = boards.ScoreOf(race.PlayersBoard(), call.account->Suid).value_or(0);
    boards.Set(race.PlayersBoard(), call.account->Suid, before + points);
  };
  add(WeeksRace(call), outcome == WinLoseType::Win    ? rules.PointsForWin
                       : outcome == WinLoseType::Draw ? rules.PointsForDraw
                                                      : 0);
  add(SeasonsRace(call), std::max(trophiesWon, 0));
}

int32_t GlobalRankOf(Call& call, int64_t suid) {
  return IsRanked(call, SeasonsRace(call), suid) ? PlacingOf(SeasonsRanking(call), suid).rank : 0;
}

bool IsNationalPlayer(Call& call, int64_t suid) {
  if (!IsRanked(call, SeasonsRace(call), suid)) return false;
  const std::vector<Placing> team = NationalTeams(call).at(CountryOfManager(call, suid));
  return std::ranges::find(team, suid, &Placing::suid) != team.end();
}

}  // namespace LocalServer
