/*
 * Runs the weekly league of clubs: it splits a week into roster day, rounds, counting and result,
 * ranks the clubs, and answers the client's league requests. LeagueWeek turns a week number into
 * times and phases, and the request handlers build on it and on the rankings. CountLeagueGame
 * feeds the week's board and the club's LeagueGames, and notes in the account's LeagueShare which
 * club it played for. Once the ranks of that week are told, PayLeagueRank reads the share, mails
 * the prizes and clears the club, so a share is paid a single time.
 */
#include "localserver/features/club/ClubLeague.h"

#include "localserver/features/club/LeagueRoster.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Standings.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Texts.h"
#include "protocol/club/ConfrontationMessages.h"
#include "tables/SysMessageType.h"
#include "tables/modes/ClubModeTables.h"

namespace LocalServer {
namespace {

constexpr int DaysOfLeagueWeek = 7;

const ClubLeagueRules& LeagueNumbers() { return Content<ClubLeagueRules>(); }

// Both start at zero, so the sum in CountLeagueGame also works for a member's first game of the
// week.
struct MembersGames {
  int32_t Games{}, Points{};
  FIELDS(Games, Points)
};

// A part of the Club: what its players have done in the week that it last played in.
struct LeagueGames {
  static constexpr char KeptAs[] = "LeagueGames";

  // It is -1 until a game of the club is counted. ByMember belongs to this week alone, so readers
  // must compare Week before they use it.
  int32_t Week = -1;
  Map<int64_t, MembersGames> ByMember;
  int32_t LastRankTold = -1;  // In the news: the week.
  FIELDS(Week, ByMember, LastRankTold)
};

// An account's last week in the league, and what it is owed for it.
struct LeagueShare {
  static constexpr char KeptAs[] = "LeagueShare";

  int32_t Week = -1;
  int64_t Club{};              // Whose rank it shares; 0 once that has been paid.
  int32_t PaidForRoster = -1;  // The last week.
  FIELDS(Week, Club, PaidForRoster)
};

// Ranks.

Race RaceOf(const LeagueWeek& week) {
  // The race is identified by the week's number, so each week has its own boards and its own
  // course for the rivals.
  return {"ClubLeague", week.week, 0, LeagueNumbers().RivalsWeek, LeagueNumbers().Steepness};
}

// The rivals run through a whole week of their race in the days of the rounds.
DateTime Paced(const LeagueWeek& week, DateTime now) {
  // Five days of rounds are stretched over the seven days of the race: 2.5 days after the first
  // round begins, the rivals stand at 3.5 days of their week. Multiplying before dividing keeps
  // the ticks exact. On roster day the result lies before the start of the week.
  return week.week.Start() + TimeSpan{(now - week.RoundBegins(0)).ticks * DaysOfLeagueWeek / LeagueWeek::Rounds};
}

// The call is taken by value because its time is replaced with the rivals' paced time, which must
// not reach the caller's call. Clubs without points are still in this list, which NextClubInRank
// needs to find opponents early in the week.
std::vector<Placing> AllClubsIn(Call call, const LeagueWeek& week) {
  call.now = Paced(week, call.now);
  return ClubRanking(call, RaceOf(week), week.RanksAreTold());
}

// Clubs without points are dropped, so they count neither for the places nor for the number of
// clubs that LeagueTierOf takes its percentages from.
std::vector<Placing> RankingIn(Call& call, const LeagueWeek& week) {
  auto ranking = AllClubsIn(call, week);
  std::erase_if(ranking, [](const Placing& placing) { return placing.points == 0; });
  return ranking;
}

// From 0. Every place is in one.
int LeagueTierOf(int rank, int clubs) {
  // A row of type Number holds a last place, the others hold a percentage of the clubs. With 40
  // clubs and a range of 10 percent, place 4 is in (400 <= 400) and place 5 is not (500 > 400).
  // The first row that fits wins, so the rows must run from the best tier to the widest.
  const auto tiers = Tables().confrontationRankingTable.All();
  return tiers.IndexWhere([&](const auto& tier) {
    return +RangeType::Number == tier->RangeType ? rank <= tier->RankingRange
                                                 : rank * 100 <= tier->RankingRange * clubs;
  });
}

// The index of the table's row is also the index into Tiers, so both lists must keep the same
// order and length.
const List<Prize>& LeaguePrizesAt(int rank, int clubs) {
  return LeagueNumbers().Tiers[LeagueTierOf(rank, clubs)].Prizes;
}

List<Ref<ConfrontationRank>> RankRows(Call& call, const std::vector<Placing>& ranking, int first, int last) {
  List<Ref<ConfrontationRank>> rows;
  // Ranks count from 1 and the range is cut to the places that exist, so callers may ask beyond
  // both ends. For own rank 2 with 3 neighbours, -1 to 5 becomes 1 to 5.
  for (int rank = std::max(first, 1); rank <= std::min<int>(last, ranking.size()); ++rank) {
    const Placing& placing = ranking[rank - 1];
    const Ref<Club> club = FindClub(call, placing.suid);
    rows.Add(New<ConfrontationRank>(ConfrontationRank{.ClubSeq = club->Seq,
                                                      .Rank = rank,
                                                      .ClubPoint = placing.points,
                                                      .Name = club->Name,
                                                      .Country = club->Country,
                                                      .Rewards = AsItems(LeaguePrizesAt(rank, ranking.size()))}));
  }
  return rows;
}

// For a member whose card is in the team, once a week.
void PayForRoster(Call& call, Club& club) {
  const LeagueWeek week = LeagueWeek::Of(call);
  const auto share = call.account->Kept<LeagueShare>();
  // Nothing is paid while the team can still be changed, so a card has to be in the line-up once
  // roster day is over. The checks that need no team come first.
  if (week.PhaseAt(call.now).state == ConfrontationState::RosterBuild || share->PaidForRoster == week.Number()) return;
  const auto team = LeagueTeamOf(call, club);
  const auto isOwn = [&](const auto& card) { return card->Suid == call.account->Suid; };
  if (!team->Batters.Find(isOwn) && !team->Pitchers.Find(isOwn)) return;
  // The week is noted along with the grant, as this runs on every request for the league or its
  // schedule and would otherwise mail the prize again.
  share->PaidForRoster = week.Number();
  GrantByMail(call, MailTitle::ClubConfrontationRoster, {LeagueNumbers().RosterPrize});
}

// Requests.

List<Ref<ConfrontationSchedule>> RoundsAt(const LeagueWeek& week, DateTime now) {
  using enum ConfrontationScheduleState;
  List<Ref<ConfrontationSchedule>> schedules;
  for (int round = 0; round < LeagueWeek::Rounds; ++round) {
    const DateTime begin = week.RoundBegins(round), end = week.RoundEnds(round);
    // A waiting round counts down to its begin and a running one to its end; a finished round
    // carries no countdown.
    schedules.Add(now < begin ? New<ConfrontationSchedule>(ConfrontationSchedule{Wait, Countdown(now, begin)})
                  : now < end ? New<ConfrontationSchedule>(ConfrontationSchedule{Playing, Countdown(now, end)})
                              : New<ConfrontationSchedule>(ConfrontationSchedule{End}));
  }
  return schedules;
}

// Asking for the league also settles what the account is owed: the roster prize by PayForRoster,
// and the rank of an earlier week by PayLeagueRank, whose result the client gets to show.
void TellLeague(Call& call, const ConfrontationInfoReq&, ConfrontationInfoRes& answer) {
  const Ref<Club> club = OwnClub(call);
  const LeagueWeek week = LeagueWeek::Of(call);
  const LeagueWeek::Phase phase = week.PhaseAt(call.now);
  PayForRoster(call, *club);
  const auto roster = LeagueRosterOf(call, *club);
  const Text nobody = TextIn(call.account->Kept<SpokenLanguage>()->Language, +SysMessageType::Ingame_Auto);
  const auto ranking = RankingIn(call, week);
  answer.Info = New<ConfrontationInfo>(
      ConfrontationInfo{.State = phase.state,
                        .RemainTime = Countdown(call.now, phase.end),
                        .Schedules = RoundsAt(week, call.now),
                        .Team = TellLeagueTeam(call, *club),
                        .CurrentUniformId = roster->UniformId,
                        .TopRanks = RankRows(call, ranking, 1, LeagueNumbers().Listed),
                        .LastEditorNickname = roster->LastEditor.empty() ? nobody : roster->LastEditor,
                        .PositionType = club->Find(call.account->Suid)->Position,
                        .ScheduleId = week.Number() + 1,  // The client begins with 0.
                        .ConfrontationType = week.Rule(),
                        .ConfrontationRankReward = PayLeagueRank(call)});
  const int ownRank = RankIn(ranking, club->Seq);
  // A club without points has no rank, and MyRanks is then left as it is.
  if (ownRank > 0)
    answer.Info->MyRanks =
        RankRows(call, ranking, ownRank - LeagueNumbers().Neighbours, ownRank + LeagueNumbers().Neighbours);
}

// Of what has begun this week, no time is left.
void TellLeagueSchedule(Call& call, const ConfrontationScheduleGetReq&, ConfrontationScheduleGetRes& answer) {
  const Ref<Club> club = ClubOf(call);
  // Someone who has left their club can still be owed the rank of the club they played for.
  if (!club) return void(PayLeagueRank(call));  // No league tab will do it.
  PayForRoster(call, *club);
  const LeagueWeek week = LeagueWeek::Of(call);
  // The next roster day is the first day of the next week, so the time left in this week is the
  // time until it begins.
  answer.RosterBuildStartRemainTime = week.week.Left(call.now);
  for (int round = 0; round < LeagueWeek::Rounds; ++round) {
    answer.ScheduleStartRemainTimes.Add(std::max(week.RoundBegins(round) - call.now, TimeSpan()));
  }
}

// The client tells these from a refusal, and asks for the league anew.
ConfrontationResult MayBuildTeam(Call& call, const Club& club) {
  // Smaller values stand higher, so this lets the master and the managers through and turns
  // everyone below away.
  if (club.Find(call.account->Suid)->Position > ClubPositionType::Manager) return ConfrontationResult::NotAllowed;
  const bool isRosterDay = LeagueWeek::Of(call).PhaseAt(call.now).state == ConfrontationState::RosterBuild;
  return isRosterDay ? ConfrontationResult::Ok : ConfrontationResult::NotRosterBuildTime;
}

void ChangeClubLineUp(Call& call, const ConfrontationLineUpChangeReq& request, ConfrontationLineUpChangeRes& answer) {
  using enum ConfrontationResult;
  const Ref<Club> club = OwnClub(call);
  answer.ConfrontationResult = MayBuildTeam(call, *club);
  if (answer.ConfrontationResult != Ok) return;
  // A request without a deck ends as UnknownError, like a line-up that ChooseLeagueLineUp turns
  // down.
  answer.ConfrontationResult = request.Deck && ChooseLeagueLineUp(call, *club, request.Deck) ? Ok : UnknownError;
}

void DressClubTeam(Call& call, const ConfrontationUniformEquipReq& request, ConfrontationUniformEquipRes& answer) {
  using enum ConfrontationResult;
  const Ref<Club> club = OwnClub(call);
  const auto roster = LeagueRosterOf(call, *club);
  const bool isOwned = call.account->Kept<Locker>()->Uniforms.Contains(request.UniformId);
  // The uniform has to be in the locker of the account that asks. The answer carries the roster's
  // uniform in either case, so after a refusal the client gets the one still worn.
  answer.ConfrontationResult = isOwned ? MayBuildTeam(call, *club) : UniformNotOwned;
  if (answer.ConfrontationResult == Ok) roster->UniformId = request.UniformId;
  answer.UniformId = roster->UniformId;
}

void TellLeagueRecords(Call& call, const ConfrontationRecordReq&, ConfrontationRecordRes& answer) {
  const Ref<Club> club = OwnClub(call);
  const LeagueWeek week = LeagueWeek::Of(call);
  const auto played = call.server.archive->Part<LeagueGames>(Club::KeptAs, club->Seq);
  for (const Ref<ClubMate>& mate : club->Mates) {
    MembersGames games;
    // Rivals play no counted games. Their points come from the race at its paced time, and a
    // number of games is made up to suit: 7 points give 7 / 2 + 1 = 4 games, and no points give
    // none.
    if (IsRival(mate->Suid)) {
      games.Points = RaceOf(week).PointsOf(mate->Suid, Paced(week, call.now));
      games.Games = games.Points > 0 ? games.Points / 2 + 1 : 0;
    } else if (played->Week == week.Number()) {
      games = played->ByMember.Find(mate->Suid);
    }
    const Face face = FaceOf(call, mate->Suid);
    answer.Records.Add(New<ConfrontationRecord>(
        ConfrontationRecord{mate->Suid, face.Nickname, face.Country, face.Photo, games.Games, games.Points}));
  }
}

void TellLeagueRewards(Call& call, const ConfrontationRewardReq&, ConfrontationRewardRes& answer) {
  const Ref<Club> club = OwnClub(call);
  const auto ofAGame = [](const Prize& prize, int32_t points) {
    return New<ConfrontationPlayReward>(prize.AsItem(), points);
  };
  answer.WinReward = ofAGame(PrizeOfLeagueGame(call, WinLoseType::Win), LeagueNumbers().PointsForWin);
  answer.DrawReward = ofAGame(PrizeOfLeagueGame(call, WinLoseType::Draw), LeagueNumbers().PointsForDraw);
  answer.LoseReward = ofAGame(PrizeOfLeagueGame(call, WinLoseType::Lose), 0);
  answer.RosterReward = ofAGame(LeagueNumbers().RosterPrize, 0);
  for (const auto& row : Tables().confrontationRankingTable.All()) {
    // The count of rewards added so far is the index of the current row, so the prizes must be
    // read before the row is added.
    const List<Prize>& prizes = LeagueNumbers().Tiers[answer.RankRewards.Count()].Prizes;
    answer.RankRewards.Add(New<ConfrontationRankReward>(row->RankingRange, RangeType(row->RangeType), AsItems(prizes)));
  }
  const auto ranking = LeagueRanking(call);
  const int ownRank = RankIn(ranking, club->Seq);
  // The id counts from 1 while tiers count from 0.
  if (ownRank > 0) answer.MyRewardId = LeagueTierOf(ownRank, ranking.size()) + 1;
}

SERVE(TellLeague, TellLeagueSchedule, ChangeClubLineUp, DressClubTeam, TellLeagueRecords, TellLeagueRewards)

}  // namespace

LeagueWeek LeagueWeek::Of(Call& call) { return {Current(call, Cycle::Week)}; }

DateTime LeagueWeek::RoundEnds(int round) const {
  // The pause is cut from the end of the round: with 60 minutes between rounds, each one lasts 23
  // hours. This holds for the last round too.
  return RoundBegins(round + 1) - TimeSpan::FromMinutes(LeagueNumbers().MinutesBetweenRounds);
}

DateTime LeagueWeek::RanksAreTold() const {
  return RoundBegins(Rounds) + TimeSpan::FromMinutes(LeagueNumbers().MinutesOfCounting);
}

// Boundaries are tested in order of time, so each test may assume that the earlier ones have
// passed. No intermission follows the last round: from its end the phase is RankCalc until the
// ranks are told, then None to the end of the week.
LeagueWeek::Phase LeagueWeek::PhaseAt(DateTime now) const {
  using enum ConfrontationState;
  if (now < RoundBegins(0)) return {RosterBuild, RoundBegins(0)};
  for (int round = 0; round < Rounds; ++round) {
    if (now < RoundEnds(round)) return {Schedule, RoundEnds(round)};
    if (now < RoundBegins(round + 1) && round + 1 < Rounds) return {Intermission, RoundBegins(round + 1)};
  }
  return now < RanksAreTold() ? Phase{RankCalc, RanksAreTold()} : Phase{None, week.End()};
}

// Each has its turn.
ConfrontationType LeagueWeek::Rule() const {
  const auto& weeks = LeagueNumbers().Weeks;
  // The rules take turns by the week's number and start over after the last entry of Weeks.
  return weeks[week.Turn(weeks.Count())];
}

ConfrontationState LeaguePhase(DateTime now) { return LeagueWeek{Period::At(Cycle::Week, now)}.PhaseAt(now).state; }

std::vector<Placing> LeagueRanking(Call& call) { return RankingIn(call, LeagueWeek::Of(call)); }

bool HasLeagueReward(Call& call) {
  const auto share = call.account->Kept<LeagueShare>();
  const LeagueWeek week{{Cycle::Week, share->Week}};
  // The empty share is ruled out first, so the ranking isn't built for accounts that are owed
  // nothing. A club that ended without points has no rank and earns no reward.
  return share->Club != 0 && call.now >= week.RanksAreTold() && RankIn(RankingIn(call, week), share->Club) > 0;
}

// Whether or not the client can show it.
Ref<ConfrontationReward> PayLeagueRank(Call& call) {
  if (!HasLeagueReward(call)) return nullptr;
  const auto share = call.account->Kept<LeagueShare>();
  const auto ranking = RankingIn(call, {{Cycle::Week, share->Week}});
  const int rank = RankIn(ranking, share->Club);
  const List<Prize>& prizes = LeaguePrizesAt(rank, ranking.size());
  GrantByMail(call, MailTitle::ClubConfrontationRank, prizes);
  const auto games = call.server.archive->Part<LeagueGames>(Club::KeptAs, share->Club);
  // Every member who played collects separately, but the club's news should name the rank once.
  // The first to collect leaves the week here for the rest.
  if (games->LastRankTold != share->Week) {
    games->LastRankTold = share->Week;
    call.server.archive->Find<Club>(share->Club)->Tell(SysMessageType::Club_NewsType19, {ToText(rank)}, call.now);
  }
  // Only the club is cleared. The week stays, and by it CountLeagueGame recognises a week that has
  // been paid already.
  share->Club = 0;
  return New<ConfrontationReward>(ConfrontationReward{rank, AsItems(prizes)});
}

Prize PrizeOfLeagueGame(Call& call, WinLoseType outcome) {
  return ShareOfLeagueGold(call, LeagueNumbers().PercentOfLeagueGold, outcome == WinLoseType::Win);
}

// A loss counts as a game with 0 points. If the club can't be found, nothing is recorded and the
// account's share stays as it was.
int32_t CountLeagueGame(Call& call, const LeagueWeek& week, int64_t club, WinLoseType outcome) {
  const int32_t points = outcome == WinLoseType::Win    ? LeagueNumbers().PointsForWin
                         : outcome == WinLoseType::Draw ? LeagueNumbers().PointsForDraw
                                                        : 0;
  if (!FindClub(call, club)) return 0;
  const auto played = call.server.archive->Part<LeagueGames>(Club::KeptAs, club);
  // The first game of a newer week empties the members' list but carries LastRankTold over, or the
  // news of a rank could be told again. A late game of an older week leaves the newer list alone,
  // though its points still go to the board of its own week.
  if (played->Week < week.Number()) *played = {.Week = week.Number(), .LastRankTold = played->LastRankTold};
  if (played->Week == week.Number()) {
    const MembersGames before = played->ByMember.Find(call.account->Suid);
    played->ByMember.Set(call.account->Suid, {before.Games + 1, before.Points + points});
  }

  call.server.archive->boards.Add(RaceOf(week).PlayersBoard(), club, points);

  // A game that ends after the ranks have been told brings no second reward.
  const auto share = call.account->Kept<LeagueShare>();
  // What is owed for the former week must be paid before the next lines overwrite the share.
  if (share->Week != week.Number()) PayLeagueRank(call);
  // Within a week the last club played for is the one whose rank counts. The exception is a share
  // of the same week with club 0, which has been paid and stays empty.
  if (share->Week != week.Number() || share->Club != 0) share->Club = club;
  share->Week = week.Number();
  return points;
}

// The better clubs are collected best first and turned round on reaching the own club, so the
// nearest comes first; the worse ones follow in their order. From A, B, own, D, E comes B, A, D,
// E. For the leader the reversed list is empty and the search begins with the second.
Ref<Club> NextClubInRank(Call& call, const Club& club) {
  const auto ranking = AllClubsIn(call, LeagueWeek::Of(call));
  std::vector<int64_t> others;
  for (const Placing& placing : ranking) {
    if (placing.suid == club.Seq) {
      std::ranges::reverse(others);
    } else {
      others.push_back(placing.suid);
    }
  }
  for (const int64_t seq : others) {
    const Ref<Club> other = FindClub(call, seq);
    // A club qualifies only with a rival among its mates, so clubs made up of players alone are
    // passed over.
    if (std::ranges::any_of(other->Mates, [](const auto& mate) { return IsRival(mate->Suid); })) return other;
  }
  Fail("No club is left to play");
}

}  // namespace LocalServer
