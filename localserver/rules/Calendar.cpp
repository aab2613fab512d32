/*
 * Divides time into numbered days, weeks and seasons counted from one Monday, and builds use
 * limits and the closing of ended periods on them. A period is just a cycle and a number; its
 * start and end are computed from Beginning, which depends on the shared offset. Allowance stores
 * the number beside its count, and ClosePeriods compares the last day played with today.
 */
#include "localserver/rules/Calendar.h"

#include <map>

namespace LocalServer {
namespace {

constexpr DateTime FirstMonday = {DateTime::UnixEpoch().ticks + 19'723 * TimeSpan::TicksPerDay};  // 2024-01-01
constexpr int DaysOfCycle[] = {1, 7, 28};

// So that no evening is cut short, in summer time either.
constexpr TimeSpan FourInTheMorning{4 * TimeSpan::TicksPerHour};

struct DaysBegin {
  TimeSpan offset = Period::OffsetHere();
};

// In a place at UTC+9 the offset is 9 - 4 = 5 hours, so the first Monday begins at 19:00 UTC on
// Sunday, which is 04:00 on Monday there.
DateTime Beginning() { return FirstMonday - Period::Offset(); }
TimeSpan LengthOf(Cycle cycle) { return {DaysOfCycle[+cycle] * TimeSpan::TicksPerDay}; }

struct LastPlayed {
  static constexpr char KeptAs[] = "LastPlayed";

  std::optional<DateTime> Day;  // Its start.
  FIELDS(Day)
};

struct AllowanceUse {
  int32_t PeriodNumber{};
  int32_t Count{};
  FIELDS(PeriodNumber, Count)
};

struct AllowanceUses {
  static constexpr char KeptAs[] = "AllowanceUses";

  Map<Text, AllowanceUse> ByName;
  FIELDS(ByName)
};

// Filled before main, only read afterwards.
std::multimap<Cycle, Closer>& Closers() {
  // The multimap sorts by Cycle, which is what closes days before weeks and weeks before seasons.
  static std::multimap<Cycle, Closer> closers;
  return closers;
}

}  // namespace

TimeSpan Countdown(DateTime now, DateTime end) { return std::max(end - now, TimeSpan{TimeSpan::TicksPerSecond}); }

TimeSpan& Period::Offset() { return App::Current().Get<DaysBegin>().offset; }
TimeSpan Period::OffsetHere() { return Clock::Current().localOffset - FourInTheMorning; }

Period Period::At(Cycle cycle, DateTime time) {
  const int64_t since = (time - Beginning()).ticks, length = LengthOf(cycle).ticks;
  // Division rounds towards zero, so times before the beginning need one more step down: 36 hours
  // before it, the day cycle gives -1 with a negative remainder, hence number -2.
  return {cycle, int32_t(since / length - (since % length < 0))};
}

DateTime Period::Start() const { return Beginning() + LengthOf(cycle) * number; }

double Period::ShareElapsed(DateTime now) const {
  return std::clamp(double((now - Start()).ticks) / LengthOf(cycle).ticks, 0.0, 1.0);
}

int Period::Turn(int count) const { return (number % count + count) % count; }

int Allowance::Used(Call& call) const {
  const AllowanceUse use = call.account->Kept<AllowanceUses>()->ByName.Find(name);
  // A count from another period reads as 0, so nothing has to reset the counts when a period ends.
  return use.PeriodNumber == Current(call, cycle).number ? use.Count : 0;
}

void Allowance::Use(Call& call, Result usedUp) const {
  if (!TryToUse(call)) Refuse(usedUp);
}

bool Allowance::TryToUse(Call& call) const {
  if (Left(call) == 0) return false;
  call.account->Kept<AllowanceUses>()->ByName.Set(name, {Current(call, cycle).number, Used(call) + 1});
  return true;
}

void Allowance::TakeBack(Call& call, Result unused) const {
  if (Used(call) == 0) Refuse(unused);
  --call.account->Kept<AllowanceUses>()->ByName[name].Count;
}

bool RegisterCloser(Cycle cycle, Closer closer) {
  Closers().emplace(cycle, closer);
  return true;
}

void ClosePeriods(Call& call) {
  const auto played = call.account->Kept<LastPlayed>();
  const DateTime today = Current(call, Cycle::Day).Start();
  // An account without a kept day gets today, whose periods end later, so nothing is closed. For
  // one that last played on a Wednesday and returns the next Monday, that Wednesday and its week
  // are closed, but not the days in between.
  const DateTime before = std::exchange(played->Day, today).value_or(today);
  for (const auto& [cycle, close] : Closers()) {
    const Period last = Period::At(cycle, before);
    if (last.End() <= today) close(call, last);
  }
}

DateTime LatestPlay(Accounts& accounts) {
  DateTime latest = Period{Cycle::Season, 1}.Start();
  for (const Ref<Account>& account : accounts.All()) {
    latest = std::max({latest, account->SignedInAt, account->Kept<LastPlayed>()->Day.value_or(latest)});
  }
  return latest;
}

}  // namespace LocalServer
