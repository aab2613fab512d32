#include "localserver/rules/Calendar.h"

#include <map>

#include "localserver/rules/Belongings.h"

namespace LocalServer {
namespace {

constexpr DateTime FirstMonday = {DateTime::UnixEpoch().ticks + 19'723 * TimeSpan::TicksPerDay};  // 2024-01-01
constexpr int DaysOfCycle[] = {1, 7, 28};

TimeSpan LengthOf(Cycle cycle) { return {DaysOfCycle[+cycle] * TimeSpan::TicksPerDay}; }

struct LastPlayed {
  static constexpr char KeptAs[] = "LastPlayed";

  std::optional<DateTime> Day;    // Its start.
  std::optional<DateTime> Known;  // The first day after which the account has played on another.
  FIELDS(Day, Known)
};

struct AllowanceUse {
  int32_t PeriodNumber{};
  int32_t Count{};
  Map<int32_t, int32_t> Later;  // The counts of periods to come, since the clock has been ahead.
  FIELDS(PeriodNumber, Count, Later)
};

struct AllowanceUses {
  static constexpr char KeptAs[] = "AllowanceUses";

  Map<Text, AllowanceUse> ByName;
  FIELDS(ByName)
};

// More than a day back is no time zone: the clock was ahead, and the account goes on from today. But a clock that tells
// of a time before the account's own is wrong now, unless it still does so tomorrow.
void GoBackIfNeeded(const Call& call, LastPlayed& last) {
  constexpr TimeSpan ADay{TimeSpan::TicksPerDay};
  const DateTime today = Period::At(Cycle::Day, call.now).Start();
  if (last.Day.value_or(today) <= today + ADay) return;
  if (last.Known > today) return void(last.Known = today + ADay);
  last.Day = today;
  call.account->Kept<Storage>()->UnlimitedUntil.Clear();  // Else it would take as long to run out.
}

// Filled before main, only read afterwards.
std::multimap<Cycle, Closer>& Closers() {
  static std::multimap<Cycle, Closer> closers;
  return closers;
}

}  // namespace

TimeSpan Countdown(DateTime now, DateTime end) { return std::max(end - now, TimeSpan{TimeSpan::TicksPerSecond}); }

Period Period::At(Cycle cycle, DateTime time) {
  const int64_t since = (time - FirstMonday).ticks, length = LengthOf(cycle).ticks;
  return {cycle, int32_t(since / length - (since % length < 0))};
}

DateTime Period::Start() const { return FirstMonday + LengthOf(cycle) * number; }

double Period::ShareElapsed(DateTime now) const {
  return std::clamp(double((now - Start()).ticks) / LengthOf(cycle).ticks, 0.0, 1.0);
}

bool Period::Claims(int32_t& kept) const {
  kept = std::min(kept, number);
  return kept == number;
}

Period Current(Call& call, Cycle cycle) {
  return Period::At(cycle, std::max(call.now, call.account->Kept<LastPlayed>()->Day.value_or(call.now)));
}

void BringBack(Call& call, DateTime& noted) {
  if (noted > Current(call, Cycle::Day).End()) noted = call.now;
}

int Allowance::Used(Call& call) const {
  const auto& uses = call.account->Kept<AllowanceUses>()->ByName;
  if (!uses.Contains(name)) return 0;
  AllowanceUse& use = uses[name];
  const Period current = Current(call, cycle);
  if (use.PeriodNumber > current.number) use.Later.Set(use.PeriodNumber, use.Count);
  if (!current.Claims(use.PeriodNumber)) use = {current.number, use.Later.Find(current.number), use.Later};
  return use.Count;
}

void Allowance::Use(Call& call, Result usedUp) const {
  if (!TryToUse(call)) Refuse(usedUp);
}

bool Allowance::TryToUse(Call& call) const {
  if (Left(call) == 0) return false;
  AllowanceUses& uses = *call.account->Kept<AllowanceUses>();
  if (!uses.ByName.Contains(name)) uses.ByName.Set(name, {Current(call, cycle).number});
  ++uses.ByName[name].Count;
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
  GoBackIfNeeded(call, *played);
  const DateTime today = Current(call, Cycle::Day).Start();
  const DateTime before = std::exchange(played->Day, today).value_or(today);
  if (before < today && !played->Known) played->Known = before;
  for (const auto& [cycle, close] : Closers()) {
    const Period last = Period::At(cycle, before);
    if (last.End() <= today) close(call, last);
  }
}

}  // namespace LocalServer
