/*
 * Cuts, compares, writes and parses points of time by arithmetic on ticks and date parts. The
 * starts of days, weeks and months serve the comparisons and the period lists alike, and the lists
 * step forward with the GetNext functions. The strict parsers all end in Exactly. Nothing is kept
 * between calls; only the two RFC 3339 writers depend on the clock, for its local offset.
 */
#include "core/toolbox/DateTimeEx.h"

#include "engine/base/Failure.h"
#include "engine/base/Format.h"
#include "engine/scene/Clock.h"

namespace G::Util::DateTimeEx {
namespace {

constexpr TimeSpan Day = {TimeSpan::TicksPerDay};
constexpr char Rfc3339[] = "yyyy-MM-dd'T'HH:mm:ss'Z'";
constexpr char Rfc3339fff[] = "yyyy-MM-dd'T'HH:mm:ss.fff'Z'";

// Whole division drops the remainder: with a unit of 10, 57 ticks become 50.
DateTime TrimBelow(int64_t unit, DateTime dt) { return {dt.ticks / unit * unit}; }
// Sunday is day 0, so a Wednesday (3) goes back three days, to midnight on Sunday.
DateTime StartOfWeek(DateTime dt) { return dt.Date() - Day * int(dt.DayOfWeek()); }
DateTime StartOfMonth(DateTime dt) { return DateTime::FromParts(dt.Year(), dt.Month(), 1); }
// With an offset of nine hours, 12:00 local becomes 03:00.
DateTime Universal(DateTime local) { return local - Clock::Current().localOffset; }

// A text has a form exactly when the time that it names is written the same way.
DateTime Exactly(std::string_view text, std::string_view pattern, std::optional<DateTime> named) {
  // Writing the time back catches what the parser would accept in another form. The empty case
  // must be tested first, since the value is read right after.
  if (!named || ToText(*named, pattern) != text) Fail(Format("\"{0}\" is no time of the form {1}", text, pattern));
  return *named;
}

std::optional<DateTime> ParseDigits(std::string digits) {
  if (digits.size() != 8) return std::nullopt;
  // The later place is filled first, so that the earlier one does not shift: "20240315" becomes
  // "202403-15", then "2024-03-15".
  return ParseDateTime(digits.insert(6, "-").insert(4, "-"));
}

// Expects first to be the start of a period already, as every later start comes from next.
Periods PeriodsUntil(DateTime end, DateTime first, DateTime (*next)(DateTime)) {
  Periods periods;
  // The end is included: days from the 1st at 15:00 to the 3rd at 00:00 give three periods. An end
  // before first gives none.
  for (DateTime start = first; start <= end && start < DateTime::Max(); start = next(start)) {
    periods.emplace_back(start, next(start));
  }
  return periods;
}

}  // namespace

DateTime TrimBelowMillisecond(DateTime dt) { return TrimBelow(TicksForMillisecond, dt); }
DateTime TrimBelowSecond(DateTime dt) { return TrimBelow(TicksForSecond, dt); }
DateTime TrimBelowMinute(DateTime dt) { return TrimBelow(TicksForMinute, dt); }
DateTime TrimBelowHour(DateTime dt) { return TrimBelow(TicksForHour, dt); }

int64_t ToTotalSeconds(DateTime dt) { return dt.ticks / TicksForSecond; }
DateTime FromTotalSeconds(int64_t seconds) { return DateTime::Min() + TimeSpan{TicksForSecond} * seconds; }
// Seconds in 32 signed bits reach to January 2038.
int32_t ToUnixTime(DateTime dt) { return int32_t((dt - dt1970).ticks / TicksForSecond); }
DateTime FromUnixTime(int32_t unixTime) { return DateTime::FromUnixSeconds(unixTime); }

std::string ToDbFormat(DateTime dt) { return ToText(dt, "yyyy-MM-dd HH:mm:ss"); }
std::string ToRfc3339(DateTime dt) { return ToText(Universal(dt), Rfc3339); }
std::string ToRfc3339fff(DateTime dt) { return ToText(Universal(dt), Rfc3339fff); }

// The Z is matched as a letter and no offset is applied, so the result is in UTC. Reading back
// what ToRfc3339 wrote therefore gives the universal time, not the local one.
DateTime FromRfc3339(std::string_view text) { return Exactly(text, Rfc3339, ParseDateTime(text)); }
DateTime FromRfc3339fff(std::string_view text) { return Exactly(text, Rfc3339fff, ParseDateTime(text)); }
DateTime ParseYYYYMMDD(std::string_view text) { return Exactly(text, "yyyyMMdd", ParseDigits(std::string(text))); }
// A day is added for the parser only: "202403" is read as "20240301" and checked against the six
// digits again.
DateTime ParseYYYYMM(std::string_view text) { return Exactly(text, "yyyyMM", ParseDigits(std::string(text) + "01")); }

Periods GetDays(DateTime start, DateTime end) { return PeriodsUntil(end, start.Date(), GetNextDay); }
Periods GetWeeks(DateTime start, DateTime end) { return PeriodsUntil(end, StartOfWeek(start), GetNextWeek); }
Periods GetMonths(DateTime start, DateTime end) { return PeriodsUntil(end, StartOfMonth(start), GetNextMonth); }

bool IsSameYear(DateTime dt1, DateTime dt2) { return dt1.Year() == dt2.Year(); }
bool IsSameMonth(DateTime dt1, DateTime dt2) { return StartOfMonth(dt1) == StartOfMonth(dt2); }
// Compares the Sundays, so two days on either side of New Year can share a week.
bool IsSameWeek(DateTime dt1, DateTime dt2) { return StartOfWeek(dt1) == StartOfWeek(dt2); }
bool IsSameDay(DateTime dt1, DateTime dt2) { return dt1.Date() == dt2.Date(); }
// The cut keeps the date, so the same hour on two different days is not the same.
bool IsSameHour(DateTime dt1, DateTime dt2) { return TrimBelowHour(dt1) == TrimBelowHour(dt2); }
bool IsSameMinute(DateTime dt1, DateTime dt2) { return TrimBelowMinute(dt1) == TrimBelowMinute(dt2); }
bool IsSameSecond(DateTime dt1, DateTime dt2) { return TrimBelowSecond(dt1) == TrimBelowSecond(dt2); }

DateTime GetNextYear(DateTime dt) { return DateTime::FromParts(dt.Year() + 1, 1, 1); }
// Adding the month's length needs no special case for December: the 1st plus 31 days is January
// 1st.
DateTime GetNextMonth(DateTime dt) { return StartOfMonth(dt) + Day * DateTime::DaysInMonth(dt.Year(), dt.Month()); }
// Always moves on: a Sunday (0) adds seven days, a Saturday (6) adds one.
DateTime GetNextWeek(DateTime dt) { return dt.Date() + Day * (7 - int(dt.DayOfWeek())); }
DateTime GetNextDay(DateTime dt) { return dt.Date() + Day; }
DateTime GetNextHour(DateTime dt) { return TrimBelowHour(dt) + TimeSpan{TicksForHour}; }

}  // namespace G::Util::DateTimeEx
