// The clubs' co-op event: its state, its matches, and what they bring the club and the player.
#include "localserver/features/club/CoopEvent.h"

#include "engine/base/Format.h"
#include "localserver/battle/BattleRules.h"
#include "localserver/battle/MatchBook.h"
#include "localserver/battle/PublicProfile.h"
#include "localserver/features/club/CoopWeek.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/features/league/Standings.h"
#include "localserver/features/player/LineUp.h"
#include "localserver/features/player/Profile.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Deeds.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "protocol/club/CooperationMessages.h"
#include "tables/SysMessageType.h"
#include "tables/match/StadiumTables.h"
#include "tables/modes/ClassTables.h"
#include "tables/modes/ClubModeTables.h"

namespace LocalServer {
namespace {

// A copy of the prize is kept beside the rank, so what is handed over later was fixed when the
// week closed and is not looked up again.
struct CoopResult {
  int32_t Rank{};
  Prize Won;
  FIELDS(Rank, Won)
};

// What an account has done for its club this week.
struct CoopPlay {
  static constexpr char KeptAs[] = "CoopPlay";

  // Both must match: a new week or another club makes the record stale, and PlayIn then starts it
  // afresh.
  bool IsOf(Period week, const Club& club) const { return Week == week.number && Club == club.Seq; }
  int32_t Total() const {
    int32_t sum = 0;
    for (const auto& [team, points] : PointsByTeam) sum += points;
    return sum;
  }
  // The scores count only for the day they were stored under. On another day the list reads as
  // empty, so nothing has to clear it overnight.
  List<int32_t> ScoresOf(Period day) const { return Day == day.number ? Scores : List<int32_t>::Empty(); }

  int32_t Week{};
  int64_t Club{};
  Map<int32_t, int32_t> PointsByTeam;
  // How many finished phases have already been turned into gold for this player; PayForPhases pays
  // only what lies above it.
  Map<int32_t, int32_t> PaidPhases;  // By team.
  int32_t Day{};
  List<int32_t> Scores;  // Of that day.
  // The match that has begun.
  int32_t Opponent{};
  bool IsChance{};
  // A match may end in a later week than it began. EndCoopMatch compares this with the running
  // week before it counts points.
  int32_t BegunInWeek{};

  List<CoopResult> Untold;  // Of weeks that have ended.
  int32_t LastOpponent{};   // In that week.
  FIELDS(Week, Club, PointsByTeam, PaidPhases, Day, Scores, Opponent, IsChance, BegunInWeek, Untold, LastOpponent)
};

Allowance CoopTickets() { return {"CoopTickets", Cycle::Day, Coop().TicketsPerDay}; }
// The team's number is part of the counter's name, as in CoopChances3, so chances used against one
// team leave those against the others untouched.
Allowance ChancesAgainst(int32_t team) { return {Format("CoopChances{0}", team), Cycle::Week, Coop().ChancesPerTeam}; }

// Steps count from 1 and the current one is still open: a club at step 4 has finished 3.
int32_t FinishedPhases(const CoopWeek& event, const Club& club, int32_t team) {
  return event.PhaseOf(club, team).step - 1;
}

// Who joined during the week is not paid for what had been finished by then.
Ref<CoopPlay> PlayIn(const CoopWeek& event, const Club& club) {
  // The record is renewed on first use in a new week or club, not at a fixed hour. The match under
  // way and the untold results are carried over; points, scores and the last opponent are dropped.
  const auto play = event.call.account->Kept<CoopPlay>();
  if (play->IsOf(event.week, club)) return play;
  const bool isNew = club.Find(event.call.account->Suid)->Joined > event.week.Start();
  *play = {.Week = event.week.number,
           .Club = club.Seq,
           .Opponent = play->Opponent,
           .IsChance = play->IsChance,
           .BegunInWeek = play->BegunInWeek,
           .Untold = play->Untold};
  for (int32_t team = 1; team <= Coop().Teams.Count(); ++team) {
    // Someone who joins when 3 phases are finished starts with 3 as paid, and gets gold from the
    // fourth on. Who was there at the start of the week begins at 0 and is paid for them all.
    play->PaidPhases.Set(team, isNew ? FinishedPhases(event, club, team) : 0);
  }
  return play;
}

void PayForPhases(const CoopWeek& event, const Club& club) {
  const auto play = PlayIn(event, club);
  int32_t gold = 0;
  for (int32_t team = 1; team <= Coop().Teams.Count(); ++team) {
    const int32_t before = play->PaidPhases.Find(team);
    // A club can fall back when LeaveCoopEvent takes points away. Keeping the higher number avoids
    // negative gold and paying twice: with 3 paid and 2 now finished, 3 stays and nothing is due
    // until the fourth.
    const int32_t now = std::max(FinishedPhases(event, club, team), before);
    gold += Coop().Teams[team - 1].GoldPerPhase * (now - before);
    play->PaidPhases.Set(team, now);
  }
  // One mail covers all teams. With nothing new finished no mail goes out, so the method can be
  // called as often as needed.
  if (gold > 0) GrantByMail(event.call, MailTitle::CooperationPhaseClear, {Gold(gold)});
}

// Every member shares in the phases, and who has played in the club's place.
void EndCoopWeek(Call& call, Period ended) {
  const Ref<Club> club = ClubOf(call);
  if (!club) return;
  const CoopWeek event(call, ended);
  // Has to run before the total is read: through PlayIn it resets a record left from another week
  // or club, whose points would otherwise earn a prize here.
  PayForPhases(event, *club);
  const auto play = call.account->Kept<CoopPlay>();
  if (play->Total() == 0) return;
  const int32_t rank = RankIn(event.Ranking(), club->Seq);
  const Prize* prize = CoopPrizeOf(rank);
  // Only noted here. TellCoop hands it over when the player opens the page, or PayOffCoop mails it
  // when they leave the club.
  if (prize) play->Untold.Add({rank, *prize});
}

ON_CLOSE(Cycle::Week, EndCoopWeek)

CoopWeek ThisCoopWeek(Call& call) { return {call, Current(call, Cycle::Week)}; }

// Depends on the class of the calling player, so members of one club can meet the same team at
// different strengths. With 2 rungs above the class, class 5 and a team of 3 rungs, the result is
// 10. TeamAsShown and VisitorsFor both use it, which keeps the rating shown equal to the one
// played.
int32_t RungOf(Call& call, int32_t team) {
  return Battles().RungsAboveTheClass + +call.account->Kept<Career>()->Class + Coop().Teams[team - 1].Rungs;
}

Ref<ClubCooperationTeam> TeamAsShown(const CoopWeek& event, const Club& club, int32_t team) {
  const CoopPhase phase = event.PhaseOf(club, team);
  // CurPoint carries what is still missing, not what has been won: with 30 points made in a phase
  // of 100 it is 70.
  return New<ClubCooperationTeam>(ClubCooperationTeam{.TeamId = team,
                                                      .PhaseStep = phase.step,
                                                      .CurPoint = phase.left,
                                                      .CurMaxPoint = phase.size,
                                                      .PreMaxPoint = phase.sizeBefore,
                                                      .Ovr = RatingOfRung(RungOf(event.call, team)),
                                                      .ChanceMultiple = Coop().ChanceMultiple,
                                                      .ChanceRemain = ChancesAgainst(team).Left(event.call),
                                                      .ChanceTotal = Coop().ChancesPerTeam});
}

List<Ref<ClubCooperationRule>> RulesAsTold(const CoopWeek& event) {
  const CoopWeekRules& rules = event.Rules();
  // The first three are types; ScoreCap is a target of the type Restriction, next to those of
  // CoopBan.
  constexpr int16_t StatChange = 1, PitchBan = 2, Restriction = 3, ScoreCap = 4;
  List<Ref<ClubCooperationRule>> told;
  // The texts follow each other: one for each type, and from the last type on one for each target.
  const auto add = [&](int16_t type, int16_t target, int32_t first = 0, int32_t second = 0) {
    // Types and targets count from 1, hence the subtractions. A pitch ban, type 2 with target 1,
    // takes the second type text and the second target text; the score cap, 3 with 4, takes the
    // sixth target text.
    told.Add(New<ClubCooperationRule>(type, +SysMessageType::Club_CooperationRuleType1 + type - 1, target,
                                      +SysMessageType::Club_CooperationRuleTarget1 + type + target - 2, first, second));
  };
  if (rules.By > 0) add(StatChange, 1, +rules.Weakens, rules.By);
  if (!rules.BansPitches.empty()) add(PitchBan, 1, +rules.BansPitches[0], +rules.BansPitches[1]);
  for (const CoopBan ban : rules.Bars) add(Restriction, +ban);
  // Told in every week, since MostRuns falls back to the general limit when the week sets none of
  // its own.
  add(Restriction, ScoreCap, event.MostRuns());
  return told;
}

// The rank travels in State, and the money is given twice, once among the box's contents and once
// by itself.
Ref<ClubReward> HandOver(Call& call, const CoopResult& result) {
  const auto held = GrantOpened(call, result.Won);
  return New<ClubReward>(ClubReward{.Type = ClubRewardType::Cooperation,
                                    .State = result.Rank,
                                    .Reward = result.Won.AsItem(),
                                    .BoxItems = New<MoneyItems>(MoneyItems{held->Money, held->Items}),
                                    .Money = held->Money});
}

void TellCoop(Call& call, const ClubCooperationInfoReq&, ClubCooperationInfoRes& answer) {
  const Ref<Club> club = OwnClub(call);
  const CoopWeek event = ThisCoopWeek(call);
  PayForPhases(event, *club);
  // The countdowns lead to the opening, to the end of play, and to the end of the week, when the
  // counting is over.
  answer.ClubCooperationInfo =
      New<ClubCooperationInfo>(ClubCooperationInfo{.RemainTickets = CoopTickets().Left(call),
                                                   .MaxTickets = Coop().TicketsPerDay,
                                                   .Rules = RulesAsTold(event),
                                                   .State = event.State(),
                                                   .StartRemainTime = Countdown(call.now, event.Begins()),
                                                   .EndRemainTime = Countdown(call.now, event.Ends()),
                                                   .RankCalcRemainTime = event.week.Left(call.now),
                                                   .RankCalcTime = TimeSpan::FromMinutes(Coop().MinutesOfCounting)});
  const auto play = PlayIn(event, *club);
  // The page offers the first: whom the player was playing.
  auto& teams = answer.ClubCooperationInfo->Teams;
  for (int32_t team = 1; team <= Coop().Teams.Count(); ++team) {
    // With 4 teams and 3 as the last opponent the order becomes 3, 1, 2, 4. A last opponent of 0
    // matches no team and leaves the order as it is.
    teams.Insert(team == play->LastOpponent ? 0 : teams.size(), TeamAsShown(event, *club, team));
  }
  if (play->Untold.empty()) return;
  // One result is handed over for each call, the oldest first; others wait for the next. It is
  // copied before RemoveAt takes the element away.
  const CoopResult result = play->Untold[0];
  play->Untold.RemoveAt(0);
  answer.ClubCooperationInfo->CooperationReward = HandOver(call, result);
}

Ref<ClubCooperationRank> RankAsShown(Call& call, const Placing& placing) {
  // In this ranking the suid of a placing is the number of a club, not of a player.
  const Ref<Club> club = FindClub(call, placing.suid);
  const Prize* prize = CoopPrizeOf(placing.rank);
  return New<ClubCooperationRank>(ClubCooperationRank{.Seq = club->Seq,
                                                      .Rank = placing.rank,
                                                      .Score = placing.points,
                                                      .Name = club->Name,
                                                      .Country = club->Country,
                                                      .Reward = prize ? prize->AsItem() : nullptr});
}

void RankClubs(Call& call, const ClubCooperationRankReq& request, ClubCooperationRankRes& answer) {
  const RankingRules& rules = Content<RankingRules>();
  const int64_t own = OwnClub(call)->Seq;
  const Period week = Current(call, Cycle::Week);
  const auto ranking = CoopWeek(call, request.IsCurrent ? week : Period{Cycle::Week, week.number - 1}).Ranking();
  const int32_t ownRank = RankIn(ranking, own);
  for (const Placing& club : ranking) {
    if (club.rank <= rules.Listed) answer.TopRanks.Add(RankAsShown(call, club));
    // An own rank of 0 means the club is not ranked; without the first test it would get the top
    // clubs as neighbours. At rank 40 with 5 neighbours, ranks 35 to 45 are listed, the club
    // itself included. A club may stand in both lists.
    if (ownRank > 0 && std::abs(club.rank - ownRank) <= rules.Neighbours) answer.MyRanks.Add(RankAsShown(call, club));
  }
  for (const auto& bracket : Tables().cooperationRankingTable.All()) {
    // Asks with the last rank of the bracket to find its prize. Brackets beyond the list of prizes
    // are left out.
    const Prize* prize = CoopPrizeOf(bracket->RankingRange);
    if (!prize) continue;
    answer.Rewards.Add(New<ClubCooperationRankRewardInfo>(ClubCooperationRankRewardInfo{
        .RankingRange = bracket->RankingRange, .RewardBasicId = prize->BasicId, .RewardCount = prize->Count}));
  }
}

Ref<ClubCooperationRecord> RecordOf(const CoopWeek& event, const Club& club, int64_t suid) {
  const Face face = FaceOf(event.call, suid);
  const auto record = New<ClubCooperationRecord>(
      ClubCooperationRecord{.Suid = suid, .UserName = face.Nickname, .Country = face.Country, .PhotoUrl = face.Photo});
  // A rival's scores are worked out from the race, and the tickets left are those of a day less
  // the games played today.
  if (IsRival(suid)) {
    record->Scores = event.TodaysScoresOfRival(suid);
    record->Total = event.PointsOfRival(suid);
    record->RemainTicket = Coop().TicketsPerDay - record->Scores.Count();
  } else {
    // Allowances are read from the call's account, so a copy of the call is pointed at the mate.
    // Changing the original would turn the rest of the request over to another player.
    Call theirs = event.call;
    theirs.account = event.call.server.accounts.BySuid(suid);
    const auto play = theirs.account->Kept<CoopPlay>();
    record->RemainTicket = CoopTickets().Left(theirs);
    // The record is read as it stands, without PlayIn, so that looking at a mate does not renew
    // their record. A stale one shows no scores and a total of 0.
    if (play->IsOf(event.week, club)) {
      record->Scores = play->ScoresOf(Period::At(Cycle::Day, event.call.now)).Clone();
      record->Total = play->Total();
    }
  }
  for (const int32_t score : record->Scores) record->Today += score;
  return record;
}

void ListCoopRecords(Call& call, const ClubCooperationRecordReq&, ClubCooperationRecordRes& answer) {
  const Ref<Club> club = OwnClub(call);
  const CoopWeek event = ThisCoopWeek(call);
  for (const Ref<ClubMate>& mate : club->Mates) answer.Records.Add(RecordOf(event, *club, mate->Suid));
}

// A match of the event needs no rest before, and costs no stamina.
Ref<UserSlimInfo> RestedTeamOf(Call& call) {
  const auto team = PublicProfileOf(call);
  for (const Ref<Pitcher>& card : team->BattleTeam->Pitchers) card->PitchingCount = StaminaOf(card->BasicId);
  return team;
}

Ref<UserSlimInfo> VisitorsFor(Call& call, int32_t teamId, Period week) {
  const int32_t rung = RungOf(call, teamId);
  const int32_t uniform = Tables().cooperationTeamTable.Get(teamId)->UniformBasicId;
  // The dice are seeded with the team and the week, so entering again in the same week does not
  // draw by a new seed. The rating still follows the player's class.
  return New<UserSlimInfo>(
      UserSlimInfo{.UniformId = uniform,
                   .UniformLogoId = uniform,
                   .Level = 1,
                   .BattleTeam = ComputerTeam(RatingOfRung(rung), Dice::For("CoopTeam", teamId, week.number)),
                   .StadiumBasicId = Coop().Teams[teamId - 1].StadiumBasicId,
                   .UserRecord = New<UserRecord>()});
}

void EnterCoop(Call& call, const ClubCooperationEnterReq& request, ClubCooperationEnterRes& answer) {
  const Ref<Club> club = OwnClub(call);
  const CoopWeek event = ThisCoopWeek(call);
  // Has to come first, because the number less one is used as an index into the teams further
  // down.
  if (request.TeamId < 1 || request.TeamId > Coop().Teams.Count()) Refuse(Result::ClubCooperationInvalidTeamId);
  // The answer is set to the reason before each test, so a plain return already tells it. Success
  // is set only at the very end.
  answer.CooperationResult = ClubCooperationResult::Finish;
  if (event.State() != ClubCooperationState::Playing) return;
  answer.CooperationResult = ClubCooperationResult::ChanceUsed;
  // Looked at before the ticket is used, so that asking for a chance that is gone costs no ticket.
  if (request.IsChance && ChancesAgainst(request.TeamId).Left(call) == 0) return;

  CoopTickets().Use(call, Result::ClubCooperationTicketNotEnough);
  if (request.IsChance) ChancesAgainst(request.TeamId).Use(call, Result::ClubCooperationDataNotExists);
  const auto play = PlayIn(event, *club);
  // Opponent marks the open match and is cleared when it ends; LastOpponent stays, for the order
  // of teams in TellCoop. Both are set after PlayIn, which may renew the record.
  play->Opponent = play->LastOpponent = request.TeamId;
  play->IsChance = request.IsChance;
  play->BegunInWeek = event.week.number;

  // The player bats first: who does so last stops at the winning run, and every run is worth points.
  answer.HomeTeam = VisitorsFor(call, request.TeamId, event.week);
  answer.AwayTeam = RestedTeamOf(call);
  answer.BattleStatusOption = New<BattleStatusOption>(BasesLoaded);
  // Read from the home team's stadium, so the home team must have been filled in before.
  answer.BattleStatusOption->StadiumResourceId =
      Tables().stadiumResourceTable.GetFromBasicID(answer.HomeTeam->StadiumBasicId)->StadiumResourceId;
  answer.CooperationResult = ClubCooperationResult::Success;
}

// The last games may end while the results are being counted. Later ones bring gold only.
void EndCoopMatch(Call& call, const ClubCooperationEndResultReq& request, ClubCooperationEndResultRes& answer) {
  const Ref<Club> club = OwnClub(call);
  const CoopWeek event = ThisCoopWeek(call);
  const auto play = PlayIn(event, *club);
  // An Opponent of 0 means that no match is open. The test for 0 keeps a request with team 0 from
  // matching that.
  if (request.TeamId == 0 || request.TeamId != play->Opponent) Refuse(Result::ClubCooperationInvalidTeamId);
  // Closes the match, so a second report of the same one is refused and earns nothing.
  play->Opponent = 0;
  // The score comes from the request and is held between 0 and the week's limit. Points, gold and
  // the win below are all reckoned from the held value; a draw is no win.
  const int32_t runs = std::clamp(request.MyScore, 0, event.MostRuns());
  const bool hasWon = runs > request.OtherScore;
  // A match begun in an earlier week must not add to the boards of this one.
  if (play->BegunInWeek == event.week.number) {
    // With 7 runs at 10 points, 50 for the win and a factor of 2, the game brings 140 and 100,
    // together 240.
    const int32_t factor = play->IsChance ? Coop().ChanceMultiple : 1;
    answer.ScorePoint = runs * Coop().PointsPerRun * factor;
    answer.WinPoint = hasWon ? Coop().PointsForWin * factor : 0;
    const int32_t points = answer.ScorePoint + answer.WinPoint;
    // A chance that brought no points is not counted as used; the ticket remains spent.
    if (play->IsChance && points == 0) ChancesAgainst(request.TeamId).TakeBack(call, Result::InvalidParameter);
    const Period today = Current(call, Cycle::Day);
    // Must come before Day is set: ScoresOf compares the stored day with today, and would
    // otherwise take yesterday's scores for today's.
    play->Scores = play->ScoresOf(today);
    play->Scores.Add(points);
    play->Day = today.number;
    play->PointsByTeam.Set(request.TeamId, play->PointsByTeam.Find(request.TeamId) + points);
    // Counted before and after AddPoints, so the club hears of it only when this game finished a
    // phase, and once even if it finished several.
    const int32_t finished = FinishedPhases(event, *club, request.TeamId);
    event.AddPoints(*club, request.TeamId, points);
    if (FinishedPhases(event, *club, request.TeamId) > finished) {
      club->Tell(SysMessageType::Club_NewsType14, {ToText(request.TeamId)}, call.now);
    }
  }
  answer.Team = TeamAsShown(event, *club, request.TeamId);
  // After the points are added, so that a phase finished by this game is paid to its player at
  // once. Other members get theirs when PayForPhases next runs for them.
  PayForPhases(event, *club);

  // The first share depends on the win. The second grows with the runs and is reckoned as for a
  // win: at 2 percent per run, 6 runs bring 12 percent.
  const Prize gold = Gold(ShareOfLeagueGold(call, Coop().PercentOfLeagueGold, hasWon).Count +
                          ShareOfLeagueGold(call, Coop().PercentPerRun * runs, true).Count);
  answer.MyRewardGold = gold.Count;
  Grant(call, {gold});
  answer.CurrentPitcherIndex = call.account->Kept<LineUp>()->NextStarter;
  Report(call, ClubDeed::CoopGame);
}

SERVE(TellCoop, RankClubs, ListCoopRecords, EnterCoop, EndCoopMatch)

}  // namespace

void PayForCoopPhases(Call& call) {
  if (const Ref<Club> club = ClubOf(call)) PayForPhases(ThisCoopWeek(call), *club);
}

bool HasCoopReward(Call& call) { return !call.account->Kept<CoopPlay>()->Untold.empty(); }

bool HasAllCoopTickets(Call& call) {
  // Tickets unused outside the hours of play do not count, as they could not be spent then.
  return ThisCoopWeek(call).State() == ClubCooperationState::Playing && CoopTickets().Used(call) == 0;
}

void PayOffCoop(Call& call, const Club& club) {
  // Needs the player to be still among the club's mates, since PlayIn may look up when they
  // joined. It also has to run before LeaveCoopEvent, which detaches the record from the club.
  PayForPhases(ThisCoopWeek(call), club);
  const auto play = call.account->Kept<CoopPlay>();
  for (const CoopResult& result : play->Untold) GrantByMail(call, MailTitle::UnPaidReward, {result.Won});
  // Without this TellCoop would hand over the same prizes again.
  play->Untold.Clear();
}

void LeaveCoopEvent(Call& call, const Club& club, int64_t suid) {
  const Ref<Account> leaver = call.server.accounts.BySuid(suid);
  if (!leaver) return;  // A rival's points are counted where they are.
  const auto play = leaver->Kept<CoopPlay>();
  const CoopWeek event = {call, Period::At(Cycle::Week, call.now)};
  // A record of another week or club has put nothing on this week's boards for this club, so
  // nothing is taken off.
  if (!play->IsOf(event.week, club)) return;
  for (const auto& [team, points] : play->PointsByTeam) event.AddPoints(club, team, -points);
  // The record no longer matches the club, so a second call takes nothing off, and PlayIn starts
  // anew even if the player comes back within the week.
  play->Club = 0;
}

}  // namespace LocalServer
