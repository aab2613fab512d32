/*
 * Scores an unbroken row of league wins within the last two days of a week and ranks the best
 * rows. CountInSurvival judges each match by when it began and how it ended, updates the account's
 * kept run, and sets its best on the board of the race. The ranking is not stored: it is worked
 * out on request from that board and from rivals drawn for the week. When the week closes,
 * EndContest mails the prizes of the account's place and keeps a result, which TellSurvivalsEnd
 * hands out and then clears.
 */
#include "localserver/features/league/Survival.h"

#include "localserver/battle/Matches.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Standings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "protocol/modes/SuperSurvivalMessages.h"

namespace LocalServer {
namespace {

struct SurvivalTier {
  // A tier goes by place if it has one, or else by percent. With Place 0 and Percent 10, rank 3 of
  // 40 is at 7.5 and holds, while rank 5 of 40 is at 12.5 and does not.
  bool Holds(int rank, float percent) const { return Place > 0 ? rank <= Place : percent <= Percent; }

  int16_t Place{}, Percent{};
  List<Prize> Prizes;
  FIELDS(Place, Percent, Prizes)
};

struct SurvivalRules {
  static constexpr char File[] = "ServerSurvival";

  Prize RetryPrice;
  int8_t Strikes{}, Balls{};
  List<int32_t> RewardBoxBasicIds;
  int32_t Rivals{}, RivalsBest{};
  double Steepness{};
  int32_t Listed{};
  List<SurvivalTier> Tiers;
  FIELDS(RetryPrice, Strikes, Balls, RewardBoxBasicIds, Rivals, RivalsBest, Steepness, Listed, Tiers)
};

const SurvivalRules& Rules() { return Content<SurvivalRules>(); }

// That of one week: its last two days.
struct Contest {
  DateTime Start() const { return week.End() - TimeSpan::FromDays(2); }
  // The start belongs to the contest, the end already to the next week.
  bool RunsAt(DateTime time) const { return Start() <= time && time < week.End(); }
  Race Runs() const { return {"Survival", week, 0, Rules().RivalsBest, Rules().Steepness}; }
  std::vector<Placing> Ranking(Call& call) const;

  Period week;
};

// The rivals run through a whole week of their race in these two days. Who has not won has no place.
std::vector<Placing> Contest::Ranking(Call& call) const {
  constexpr int DaysOfWeek = 7, DaysOfContest = 2;
  // Twelve hours into the contest are paced as 42 hours into the week, and the full 48 as all 168.
  // Multiplying before dividing keeps the whole-number ticks exact.
  const DateTime paced = week.Start() + TimeSpan{(call.now - Start()).ticks * DaysOfWeek / DaysOfContest};
  // Seeded by the week alone, so that every request in a contest meets the same rivals.
  Dice dice = Dice::For("Survival", week.number);
  auto ranking = Runs().Ranking(PlayersOf(call, Runs()), SomeRivals(Rules().Rivals, dice), paced);
  // This also sets the size that percentages are taken from: only those with a win count.
  std::erase_if(ranking, [](const Placing& placing) { return placing.points == 0; });
  return ranking;
}

struct SurvivalRun {
  static constexpr char KeptAs[] = "SurvivalRun";

  int32_t Week = -1;
  int32_t Best{}, Wins{};
  bool IsBroken{};
  DateTime Bought;  // A match that was begun before that does not count.
  FIELDS(Week, Best, Wins, IsBroken, Bought)
};

// After its first win in the league: who is still learning has enough to watch.
bool HasBegunFor(Account& account) { return account.Kept<LeagueStanding>()->Record->Win > 0; }

// Every contest begins anew.
Ref<SurvivalRun> RunOf(Call& call) {
  const auto run = call.account->Kept<SurvivalRun>();
  const int32_t week = Current(call, Cycle::Week).number;
  // Drops the wins, the break and the time of purchase along with the old week.
  if (run->Week != week) *run = {.Week = week};
  return run;
}

// What is still to be told. A rank of 0 is nothing.
struct SurvivalResult {
  static constexpr char KeptAs[] = "SurvivalResult";

  int32_t Rank{}, Best{};
  List<Ref<Item>> Prizes;
  FIELDS(Rank, Best, Prizes)
};

float PercentOf(const Placing& placing, const std::vector<Placing>& ranking) {
  // The float factor keeps the division from being a whole one: rank 1 of 8 is 12.5.
  return placing.rank * 100.f / ranking.size();
}

List<Prize> PrizesOfPlace(const Placing& placing, const std::vector<Placing>& ranking) {
  // The first tier that holds wins, so the content has to list narrower tiers before wider ones.
  for (const SurvivalTier& tier : Rules().Tiers) {
    if (tier.Holds(placing.rank, PercentOf(placing, ranking))) return tier.Prizes;
  }
  return {};
}

// A match that was left long ago is lost by now, and the client does not ask again later.
void TellSurvival(Call& call, const SuperSurvivalInfoGetReq&, SuperSurvivalInfoGetRes& answer) {
  // Has to come before the answer is made, so that a match given up here already shows in the run.
  GiveUpLapsedMatch(call);
  answer.Info = SurvivalOf(call);
}

void SellNewRun(Call& call, const SuperSurvivalRetryReq&, SuperSurvivalRetryRes&) {
  const auto run = RunOf(call);
  // Only a broken run can be replaced, and only while its contest goes on.
  if (!run->IsBroken || !Contest{Current(call, Cycle::Week)}.RunsAt(call.now)) Refuse(Result::InvalidTime);
  Pay(call, Rules().RetryPrice, Result::SuperSurvivalRetryValueNotEnough);
  // Best is left alone: a new run can raise it, but buying one does not cost what was reached.
  run->Wins = 0;
  run->IsBroken = false;
  run->Bought = call.now;
}

// A rival's run is as likely broken as not, and stays so until it has won further.
bool IsBroken(Call& call, const Placing& placing) {
  if (IsRival(placing.suid)) return Dice::For("Broken run", placing.suid, placing.points).Happens(0.5);
  // RunOf serves only the account of the call, so another player's run is read as it is kept.
  return call.server.accounts.BySuid(placing.suid)->Kept<SurvivalRun>()->IsBroken;
}

void TellSurvivalRanking(Call& call, const SuperSurvivalRankGetReq&, SuperSurvivalRankGetRes& answer) {
  for (const SurvivalTier& tier : Rules().Tiers) {
    // The kind is 1 for a tier by place and 2 for one by percent, and tells the client how to read
    // the number after it. The tiers are told outside a contest too.
    answer.Rewards.Add(New<SuperSurvivalRankReward>(int8_t(tier.Place > 0 ? 1 : 2),
                                                    tier.Place > 0 ? tier.Place : tier.Percent, AsItems(tier.Prizes)));
  }
  const Contest contest{Current(call, Cycle::Week)};
  if (!contest.RunsAt(call.now)) return;
  const auto ranking = contest.Ranking(call);
  // Taken once before the loop, since a SeasonTable ranks a whole season.
  const auto national = SeasonTable(call).nationalPlayers;
  for (const Placing& placing : ranking) {
    const bool isOwn = placing.suid == call.account->Suid;
    // The account's own line is made however low it stands. With 100 listed and an own rank of
    // 250, it goes into MyRank but not into TopRanks.
    if (!isOwn && placing.rank > Rules().Listed) continue;
    const auto entry = EntryOf<SuperSurvivalRankInfo>(call, placing, national);
    entry->RankPoint = placing.points;
    entry->Rewards = AsItems(PrizesOfPlace(placing, ranking));
    entry->WinningBreak = IsBroken(call, placing);
    if (placing.rank <= Rules().Listed) answer.TopRanks.Add(entry);
    if (!isOwn) continue;
    answer.MyRank = entry;
    answer.MyRankPer = PercentOf(placing, ranking);
  }
}

void EndContest(Call& call, Period ended) {
  // Built from the week that has ended, as the current one is already another.
  const Contest contest{ended};
  if (!IsRanked(call, contest.Runs())) return;
  const auto ranking = contest.Ranking(call);
  const Placing own = PlacingOf(ranking, call.account->Suid);
  const List<Prize> prizes = PrizesOfPlace(own, ranking);
  *call.account->Kept<SurvivalResult>() = {own.rank, own.points, AsItems(prizes)};
  GrantByMail(call, MailTitle::SuperSurvivalReward, prizes);
}

void TellSurvivalsEnd(Call& call, const SuperSurvivalEndCheckReq&, SuperSurvivalEndCheckRes& answer) {
  const auto result = call.account->Kept<SurvivalResult>();
  // Told once: the result is cleared below, so the next request finds rank 0 and hears of no end.
  answer.IsEnded = result->Rank > 0;
  answer.Rank = result->Rank;
  answer.ContinuousWinBest = result->Best;
  answer.RewardItems = result->Prizes;
  *result = {};
}

SERVE(TellSurvival, SellNewRun, TellSurvivalRanking, TellSurvivalsEnd)
ON_CLOSE(Cycle::Week, EndContest)

}  // namespace

Ref<SuperSurvivalInfo> SurvivalOf(Call& call) {
  const Contest contest{Current(call, Cycle::Week)};
  const auto run = RunOf(call);
  const auto info = New<SuperSurvivalInfo>(SuperSurvivalInfo{.RetryPrice = Rules().RetryPrice.AsItem(),
                                                             .BestContinuousWin = run->Best,
                                                             .CurrentContinuousWin = run->Wins,
                                                             .WinningBreak = run->IsBroken});
  // Neither remaining time is set before the first win, though the run itself is shown.
  if (!HasBegunFor(*call.account)) return info;
  if (contest.RunsAt(call.now)) {
    info->EndRemainTime = contest.week.Left(call.now);
    info->StrikeCount = Rules().Strikes;
    info->BallCount = Rules().Balls;
  } else {
    // Within the current week, a contest that does not run has yet to start, so this counts down
    // to a time still ahead.
    info->StartRemainTime = Countdown(call.now, contest.Start());
  }
  return info;
}

SurvivalGame CountInSurvival(Call& call, DateTime begun, WinLoseType outcome) {
  // The week is that of the match's beginning, so a match that runs over the end is not taken for
  // one of the next week.
  const Contest contest{Period::At(Cycle::Week, begun)};
  if (!contest.RunsAt(begun) || !HasBegunFor(*call.account)) return SurvivalGame::Apart;
  // Has to come before RunOf, which goes by the week of now and would begin a new run for a match
  // of the old one.
  if (!contest.RunsAt(call.now)) return SurvivalGame::TooLate;
  const auto run = RunOf(call);
  if (run->IsBroken || begun < run->Bought) return SurvivalGame::Apart;
  // A draw neither breaks the run nor lengthens it.
  run->IsBroken = outcome == WinLoseType::Lose;
  if (outcome != WinLoseType::Win) return SurvivalGame::OfTheRun;
  // With Best 5 and a new run at 0 wins, this win makes Wins 1 and leaves Best at 5. From 5 and 5,
  // both become 6.
  run->Best = std::max(run->Best, ++run->Wins);
  // The board gets the best, not the present row, so a later run cannot lower a place.
  call.server.archive->boards.Set(contest.Runs().PlayersBoard(), call.account->Suid, run->Best);
  return SurvivalGame::OfTheRun;
}

const List<int32_t>& BoxesOfSurvival() { return Rules().RewardBoxBasicIds; }

}  // namespace LocalServer
