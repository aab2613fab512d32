/*
 * Brings a club's stored state forward from LivedTo to the present, one day at a time. LiveOn lets
 * the rivals' visits of a day happen, then moves LivedTo to the next day, where BeginDay closes a
 * finished week, tells of a league round and may send an applicant. Check-ins of rivals and
 * players raise one weekly count, from which StepOf derives the club's step and so the reward box.
 * BeginLife has to set the starting point before any of this can run.
 */
#include "localserver/features/club/ClubLife.h"

#include "engine/base/Format.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/club/CoopWeek.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Content.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Open.h"
#include "protocol/club/ClubRecords.h"
#include "tables/SysMessageType.h"

namespace LocalServer {
namespace {

constexpr int FirstBox = 300;  // Each step's box is that much further.
constexpr int LikelyApplicants = 10;
constexpr int KeptForPlayers = 2;  // Of a club's seats, and of the places for applications.

// The grade is the one noted when the week began, so a club that rises during the week keeps its
// range of steps until the next.
Row<QuintaroTable::ClubGrade> GradeOfWeek(const Club& club) {
  return Tables().clubGradeTable.GetClubGrade(club.WeeksGrade);
}

void LetRivalsCheckIn(Club& club, Period day, DateTime until) {
  std::vector<std::pair<DateTime, Ref<ClubMate>>> visits;
  for (const Ref<ClubMate>& mate : club.Mates) {
    const auto visit = IsRival(mate->Suid) ? VisitOf(mate->Suid, day) : std::nullopt;
    // Only visits from LivedTo up to, but not including, until are taken. LivedTo moves to until
    // afterwards, so a visit is not counted again by the next catch-up within the same day.
    if (visit && club.LivedTo <= *visit && *visit < until) visits.emplace_back(*visit, mate);
  }
  // Check-ins must happen in order of time, since the one that completes a step dates the club's
  // news.
  std::ranges::stable_sort(visits, {}, [](const auto& visit) { return visit.first; });
  for (const auto& [time, mate] : visits) {
    CheckIn(club, *mate, day.number, time);
    club.Earn(*mate, Content<ClubRules>().RivalsPoints, time);
  }
  if (!visits.empty()) club.LivedTo = until;
}

// In the week that has ended.
void TellCoopPlace(Call& call, Club& club) {
  // This needs the number of the ended week, so it has to run before BeginWeek replaces club.Week.
  const CoopWeek event(call, {Cycle::Week, club.Week});
  const int32_t rank = RankIn(event.Ranking(), club.Seq);
  if (rank > 0) club.Tell(SysMessageType::Club_NewsType15, {ToText(rank)}, club.LivedTo);
}

void BeginWeek(Call& call, Club& club, int32_t week) {
  TellCoopPlace(call, club);
  // The step must be read before the grade and the count of check-ins are reset below, as it is
  // derived from both.
  const int32_t step = StepOf(club).Id;
  for (const Ref<ClubMate>& mate : club.Mates) {
    // One check-in in the week is enough for the box of the step that the whole club reached. A
    // box still waiting from before is mailed first, because the new step takes its place.
    if (!mate->CheckIns.empty()) {
      MailWeeksBox(call, *mate);
      mate->BoxStep = step;
    }
    mate->CheckIns = {};
    mate->SeenStep = 0;
  }
  club.Week = week;
  club.WeeksGrade = club.GradeId();
  club.WeeksCheckIns = 0;
}

void TellLeagueRound(Club& club) {
  const LeagueWeek week{Period::At(Cycle::Week, club.LivedTo)};
  for (int round = 0; round < LeagueWeek::Rounds; ++round) {
    // BeginDay calls this with LivedTo at the very start of a day, so an exact comparison finds
    // the round. On the first and last day of the week none matches and nothing is told.
    if (week.RoundBegins(round) != club.LivedTo) continue;
    club.Tell(SysMessageType::Club_NewsType18, {ToText(round + 1)}, club.LivedTo);
  }
}

// One who is about as good as the master. An open club has a new member at once. However long nobody looks after the
// club, a player finds room.
void SendApplicant(Call& call, Club& club) {
  const bool isOpen = club.JoinCondition == ClubJoinCondition::Free;
  const int taken = isOpen ? club.Mates.Count() : club.Applications.Count();
  const int room = isOpen ? club.Size()->ClubMemberMaxCount : Content<ClubRules>().ApplicationsKept;
  // Rivals stop short of the limit: with 30 seats, none joins once 28 are taken.
  if (taken + KeptForPlayers >= room) return;
  // Reads the master's account, so the master must be a player; BeginDay returns beforehand if it
  // is a rival.
  const auto master = call.server.accounts.BySuid(club.Master()->Suid)->Kept<LeagueStanding>();
  std::vector<int64_t> rivals = RivalsWithoutClub(call);
  std::erase_if(rivals, [&](int64_t suid) { return club.HasApplied(suid) || RivalsTrophies(suid) < club.TrophyLimit; });
  if (rivals.empty()) return;
  std::ranges::sort(rivals, {}, [&](int64_t suid) { return std::abs(RivalsTrophies(suid) - master->Trophies); });
  rivals.resize(std::min<size_t>(rivals.size(), LikelyApplicants));
  // The ten closest to the master's trophies are left to pick from. The dice are seeded with the
  // club and the day, so catching up later brings the same choice from the same candidates.
  const int64_t suid = Dice::For("Applicant", club.Seq, Period::At(Cycle::Day, call.now).number).Pick(rivals);
  if (isOpen) {
    JoinClub(call, club.Seq, suid);
  } else {
    ApplyTo(call, club.Seq, suid);
  }
}

void BeginDay(Call& call, Club& club) {
  const Period week = Period::At(Cycle::Week, club.LivedTo);
  if (week.number != club.Week) BeginWeek(call, club, week.number);
  TellLeagueRound(club);
  // Days are often caught up on long afterwards, so what follows runs at the time of the day being
  // lived and not at that of the request. A LiveOn under this call ends at once, since LivedTo
  // equals its time.
  Call then = call;
  then.now = club.LivedTo;
  // Comes before the check below, because the master may be another one afterwards.
  ReplaceLostMaster(then, club);
  if (IsRival(club.Master()->Suid)) return;
  SendApplicant(then, club);
}

}  // namespace

void BeginLife(Club& club, DateTime now) {
  club.LivedTo = now;
  club.Week = Period::At(Cycle::Week, now).number;
  club.WeeksGrade = club.GradeId();
}

void LiveOn(Call& call, Club& club) {
  // From Monday 20:00 to Wednesday 09:00 this takes three passes: the rest of Monday, all of
  // Tuesday, and Wednesday until 09:00, where it returns since the day isn't over. LivedTo must
  // stand at the new day before BeginDay, which reads the date from it.
  while (club.LivedTo < call.now) {
    const Period day = Period::At(Cycle::Day, club.LivedTo);
    LetRivalsCheckIn(club, day, std::min(day.End(), call.now));
    if (call.now < day.End()) return;
    club.LivedTo = day.End();
    BeginDay(call, club);
  }
}

std::optional<DateTime> VisitOf(int64_t rival, Period day) {
  // The seed is the rival and the day, so everyone who asks gets the same visit. Check-ins here
  // and the time last seen in the member list agree without anything being stored.
  Dice dice = Dice::For("Club visit", rival, day.number);
  if (!dice.Happens(2 / 3.)) return std::nullopt;
  return day.Start() + TimeSpan{int64_t(dice.Share() * TimeSpan::TicksPerDay)};
}

ClubStep StepOf(const Club& club) {
  const auto grade = GradeOfWeek(club);
  ClubStep step{grade->ClubAttendanceIdStart, club.WeeksCheckIns};
  const auto need = [&] {
    return Tables().clubAttendanceTable.First(&QuintaroTable::ClubAttendance::ClubAttendanceId, step.Id)->NextStepNeed;
  };
  // Each step uses up its need: 25 check-ins with needs of 10, 10 and 20 end two steps above the
  // first, with 5 left. The need is subtracted before the step goes up, as need() reads the
  // current step.
  for (; step.Id < grade->ClubAttendanceIdEnd && step.Exp >= need(); ++step.Id) step.Exp -= need();
  // Matters at the last step, where check-ins go on counting but the bar stays full.
  step.Exp = std::min<int32_t>(step.Exp, need());
  return step;
}

// Step 4 gives the box with id 304.
Prize BoxOfStep(int32_t step) { return {ItemType::RewardBox, FirstBox + step}; }

// Doesn't look for an earlier check-in on that day: MayCheckIn answers that for players, and
// LivedTo keeps rivals from repeating theirs.
void CheckIn(Club& club, ClubMate& mate, int32_t day, DateTime now) {
  const int32_t before = StepOf(club).Id;
  mate.CheckIns.Add(day);
  ++mate.CheckInsEver;
  ++club.WeeksCheckIns;
  if (const int32_t step = StepOf(club).Id; step > before)
    club.Tell(SysMessageType::Club_NewsType13, {ToText(step)}, now);
}

bool MayCheckIn(Call& call, const Club& club) {
  return !club.Find(call.account->Suid)->CheckIns.Contains(Current(call, Cycle::Day).number);
}

Growth SeeGrowth(const Club& club, ClubMate& mate) {
  // Asking also marks everything as seen, so a second call reports nothing until there is new
  // growth. SeenStep is 0 at the start of a week, hence the comparison with the first step: if
  // that is 11, reaching 11 is no news but 12 is.
  const int32_t grade = club.GradeId(), step = StepOf(club).Id, first = GradeOfWeek(club)->ClubAttendanceIdStart;
  return {.ofGrade = grade > std::exchange(mate.SeenGrade, grade),
          .ofBox = step > std::max(std::exchange(mate.SeenStep, step), first)};
}

Ref<ClubWeeklyAttendance> WeekOf(Call& call, const Club& club) {
  const ClubStep step = StepOf(club);
  const auto career = call.account->Kept<Career>();
  // The same step promises different cards to different members, as the box's content depends on
  // the account's class and grade.
  const auto box = PromiseOfBox(BoxOfStep(step.Id).BasicId, career->Class, career->Grade);
  const auto sure = [&](Rarity rarity) { return int16_t(box->FixedCardCount.Find(rarity)); };
  using enum Zez::Rarity;
  return New<ClubWeeklyAttendance>(ClubWeeklyAttendance{.Step = step.Id,
                                                        .StepExp = step.Exp,
                                                        .RemainTime = Period{Cycle::Week, club.Week}.Left(call.now),
                                                        .WeeklyClubGrade = club.WeeksGrade,
                                                        .RewardBoxBasicId = box->BasicId,
                                                        .FixGetLegend = sure(Legend),
                                                        .FixGetAllStar = sure(AllStar),
                                                        .FixGetMajor = sure(Major),
                                                        .FixGetMinor = sure(Minor),
                                                        .FixGetNormal = sure(Normal)});
}

Ref<ClubReward> TakeWeeksBox(Call& call, ClubMate& mate) {
  // The step is cleared as it is read, so the box can't be taken twice. A box must be waiting,
  // because 0 is not turned away here.
  const int32_t step = std::exchange(mate.BoxStep, 0);
  const Prize box = BoxOfStep(step);
  const auto held = Open(call, box).reward;
  return New<ClubReward>(ClubReward{.Type = ClubRewardType::WeeklyAttendance,
                                    .State = step,
                                    .Reward = box.AsItem(),
                                    .BoxItems = New<MoneyItems>(MoneyItems{held->Money, held->Items}),
                                    .Money = call.account->Wallet});
}

void MailWeeksBox(Call& call, ClubMate& mate) {
  const int32_t step = std::exchange(mate.BoxStep, 0);
  const Ref<Account> account = step == 0 || IsRival(mate.Suid) ? nullptr : call.server.accounts.BySuid(mate.Suid);
  if (!account) return;
  // The week is closed by whoever happens to ask for the club, so the mail needs a call in the
  // name of the member who owns the box.
  Call theirs = call.For(account);
  GrantByMail(theirs, MailTitle::UnPaidReward, {BoxOfStep(step)});
}

}  // namespace LocalServer
