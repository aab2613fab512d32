/*
 * Calculates with 64-bit tick counts and turns them into text and back. Arithmetic widens to 128
 * bits and returns through SpanOf or TimeOf, which clamp to the range of the result; calendar
 * questions go to std::chrono, counted from 1970. For output, ToText fills PatternValues and
 * Expand walks the pattern run by run. For input, TimeScanner reads from left to right and only
 * notes a failure, so a parser must ask ReadWell before it uses what was read.
 */
#include "engine/base/Time.h"

#include <algorithm>
#include <chrono>
#include <cmath>
#include <stdexcept>

#include "engine/base/Format.h"
#include "engine/base/Strings.h"

namespace {

__extension__ using Int128 = __int128;

constexpr int LastYear = 9999;
constexpr int FractionDigits = 7;  // a tick is the seventh place of a second
// 719,162 days, without a remainder, as the epoch is a midnight.
constexpr int DaysBeforeUnixEpoch = DateTime::UnixEpoch().ticks / TimeSpan::TicksPerDay;

TimeSpan SpanOf(Int128 ticks) { return {int64_t(std::clamp<Int128>(ticks, INT64_MIN, INT64_MAX))}; }

DateTime TimeOf(Int128 ticks) {
  return {int64_t(std::clamp<Int128>(ticks, DateTime::Min().ticks, DateTime::Max().ticks))};
}

TimeSpan SpanOf(double amount, int64_t ticksPerUnit) {
  // Clamp would let not-a-number through, and its conversion to an integer is undefined.
  if (std::isnan(amount)) return {};
  // The whole units apart, or a long span would lose ticks to the 53 bits of a double.
  const double limited = std::clamp(amount, -1e18, 1e18);
  // Both parts keep the sign: -1.5 seconds become -10,000,000 and -5,000,000 ticks. The limit of
  // 1e18 fits an int64_t, and in every unit used here it already lies beyond the longest span.
  const double whole = std::trunc(limited);
  return SpanOf(Int128(int64_t(whole)) * ticksPerUnit + std::llround((limited - whole) * double(ticksPerUnit)));
}

std::chrono::year_month_day CalendarDay(DateTime time) {
  return std::chrono::sys_days(std::chrono::days(time.ticks / TimeSpan::TicksPerDay - DaysBeforeUnixEpoch));
}

bool DayExists(int year, int month, int day) {
  // The month has to be checked before DaysInMonth is asked, as chrono promises no last day for a
  // month that does not exist.
  if (year < 1 || year > LastYear || month < 1 || month > 12) return false;
  return day >= 1 && day <= DateTime::DaysInMonth(year, month);
}

bool TimeOfDayExists(int hour, int minute, int second) {
  // Neither 24:00 nor a leap second, 60, is accepted.
  return hour >= 0 && hour < 24 && minute >= 0 && minute < 60 && second >= 0 && second < 60;
}

// What the letters of a pattern stand for.
struct PatternValues {
  int year = 0;
  int month = 0;
  int day = 0;
  // From 1 to 12 for a DateTime, but the plain hour, 0 to 23, for a TimeSpan.
  int shortHour = 0;
  // Never negative, or a minus sign would turn up within the digits.
  TimeSpan timeOfDay;
};

std::string Padded(int64_t number, size_t width) {
  std::string text = std::to_string(number);
  // The width is a minimum: a longer number is never cut.
  if (text.size() < width) text.insert(0, width - text.size(), '0');
  return text;
}

std::string ExpandRun(char letter, size_t count, const PatternValues& values) {
  const TimeSpan time = values.timeOfDay;
  switch (letter) {
    // 2024 is "24" for "yy", but "2024" for "yyy" and "yyyy".
    case 'y': return Padded(count <= 2 ? values.year % 100 : values.year, count);
    case 'M': return Padded(values.month, count);
    case 'd': return Padded(values.day, count);
    case 'H': return Padded(time.Hours(), count);
    case 'h': return Padded(values.shortHour, count);
    case 'm': return Padded(time.Minutes(), count);
    case 's': return Padded(time.Seconds(), count);
    // Written with all seven digits and then cut, not rounded: 500,000 ticks are "0500000", so
    // "ff" shows "05".
    case 'f': return Padded(time.ticks % TimeSpan::TicksPerSecond, FractionDigits).substr(0, count);
    case 't': return std::string(time.Hours() < 12 ? "AM" : "PM").substr(0, count);
    default: return std::string(count, letter);
  }
}

std::string Expand(std::string_view pattern, const PatternValues& values) {
  std::string text;
  while (!pattern.empty()) {
    size_t used = 0;
    if (pattern[0] == '\\') {
      text += pattern.substr(1, 1);
      used = 2;
    } else if (pattern[0] == '\'') {
      // A quote that is never closed runs to the end of the pattern.
      const size_t close = std::min(pattern.find('\'', 1), pattern.size());
      text += pattern.substr(1, close - 1);
      used = close + 1;
    } else {
      used = std::min(pattern.find_first_not_of(pattern[0]), pattern.size());
      text += ExpandRun(pattern[0], used, values);
    }
    // After a final backslash or an open quote, `used` is one past the end.
    pattern.remove_prefix(std::min(used, pattern.size()));
  }
  return text;
}

// Reads a text from left to right, and remembers whether something that had to be there was not.
class TimeScanner {
 public:
  explicit TimeScanner(std::string_view source) : text(Trim(source)) {}

  bool AtEnd() const { return position == text.size(); }
  bool ReadWell() const { return !failed && AtEnd(); }

  // Takes one character if it is among those given. A miss is no failure by itself; wrap the call
  // in Require where the character must be there.
  bool Take(std::string_view anyOf) {
    if (AtEnd() || anyOf.find(text[position]) == std::string_view::npos) return false;
    position++;
    return true;
  }

  // A failure sticks, while reading goes on with harmless values.
  void Require(bool condition) { failed = failed || !condition; }

  int Number(size_t maxDigits) {
    // Takes the whole run of digits, so "123" fails where two are allowed instead of leaving the
    // "3" behind.
    const std::string digits = TakeDigits();
    Require(!digits.empty() && digits.size() <= maxDigits);
    return ParseInt(digits).value_or(0);
  }

  // ":mm[:ss[.fffffff]]", once the hour is read.
  TimeSpan ClockAfter(int hour) {
    Require(Take(":"));
    const int minute = Number(2);
    const bool hasSeconds = Take(":");
    const int second = hasSeconds ? Number(2) : 0;
    Require(TimeOfDayExists(hour, minute, second));
    // A fraction can only follow seconds: "18:30.5" leaves ".5" unread, and ReadWell then refuses
    // the text.
    return TimeSpan::FromParts(0, hour, minute, second) + (hasSeconds && Take(".") ? Fraction() : TimeSpan{});
  }

  // "Z", "+09:00" or nothing.
  TimeSpan Offset() {
    // The colon is required and the hours end at 23, so "+0900" and "+24:00" both fail.
    if (Take("+")) return ClockAfter(Number(2));
    if (Take("-")) return -ClockAfter(Number(2));
    Take("Z");
    return {};
  }

 private:
  std::string TakeDigits() {
    const size_t start = position;
    position = std::min(text.find_first_not_of("0123456789", start), text.size());
    return text.substr(start, position - start);
  }

  TimeSpan Fraction() {
    std::string digits = TakeDigits();
    Require(!digits.empty());
    // Filled up on the right, since the places count from the point: "25" becomes 2,500,000 ticks,
    // a quarter of a second. Digits after the seventh are dropped, and ParseInt gets seven digits
    // even when none were found.
    digits.resize(FractionDigits, '0');
    return {*ParseInt(digits)};
  }

  std::string text;
  size_t position = 0;
  bool failed = false;
};

}  // namespace

TimeSpan TimeSpan::FromDays(double days) { return SpanOf(days, TicksPerDay); }

TimeSpan TimeSpan::FromHours(double hours) { return SpanOf(hours, TicksPerHour); }

TimeSpan TimeSpan::FromMinutes(double minutes) { return SpanOf(minutes, TicksPerMinute); }

TimeSpan TimeSpan::FromSeconds(double seconds) { return SpanOf(seconds, TicksPerSecond); }

TimeSpan TimeSpan::FromMilliseconds(double milliseconds) { return SpanOf(milliseconds, TicksPerMillisecond); }

TimeSpan TimeSpan::FromParts(int days, int hours, int minutes, int seconds, int milliseconds) {
  // Parts may be negative or exceed their clock range: 90 minutes simply add up. The first cast
  // makes the whole calculation 128 bits wide.
  const Int128 allSeconds = ((Int128(days) * 24 + hours) * 60 + minutes) * 60 + seconds;
  return SpanOf(allSeconds * TicksPerSecond + milliseconds * TicksPerMillisecond);
}

// The negative of Min() does not fit 64 bits; it becomes Max().
TimeSpan TimeSpan::operator-() const { return SpanOf(-Int128(ticks)); }

TimeSpan TimeSpan::operator+(TimeSpan other) const { return SpanOf(Int128(ticks) + other.ticks); }

TimeSpan TimeSpan::operator-(TimeSpan other) const { return SpanOf(Int128(ticks) - other.ticks); }

TimeSpan TimeSpan::operator*(int64_t factor) const { return SpanOf(Int128(ticks) * factor); }

DateTime DateTime::FromParts(int year, int month, int day, int hour, int minute, int second, int millisecond) {
  // Checked beforehand, because chrono would quietly turn February 30 into a day in March.
  if (!DayExists(year, month, day) || !TimeOfDayExists(hour, minute, second) || millisecond < 0 || millisecond > 999) {
    throw std::out_of_range(Format("There is no {0:D4}-{1:D2}-{2:D2} {3:D2}:{4:D2}:{5:D2}.{6:D3}", year, month, day,
                                   hour, minute, second, millisecond));
  }
  const std::chrono::sys_days date = std::chrono::year(year) / month / day;
  return UnixEpoch() + TimeSpan::FromParts(int(date.time_since_epoch().count()), hour, minute, second, millisecond);
}

DateTime DateTime::FromUnixSeconds(int64_t seconds) {
  // The product is clamped as a span and the sum as a DateTime, so an enormous count ends at
  // Max().
  return UnixEpoch() + TimeSpan{TimeSpan::TicksPerSecond} * seconds;
}

DateTime DateTime::FromUnixMilliseconds(int64_t milliseconds) {
  return UnixEpoch() + TimeSpan{TimeSpan::TicksPerMillisecond} * milliseconds;
}

int DateTime::DaysInMonth(int year, int month) {
  return int(unsigned((std::chrono::year(year) / month / std::chrono::last).day()));
}

int DateTime::Year() const { return int(CalendarDay(*this).year()); }

int DateTime::Month() const { return int(unsigned(CalendarDay(*this).month())); }

int DateTime::Day() const { return int(unsigned(CalendarDay(*this).day())); }

// c_encoding counts from Sunday as 0, so the order of the enumeration must stay. The leading `::`
// is needed because this method hides the type's name.
DayOfWeek DateTime::DayOfWeek() const { return ::DayOfWeek(std::chrono::weekday(CalendarDay(*this)).c_encoding()); }

int64_t DateTime::UnixSeconds() const {
  // Each side is divided before the subtraction. Half a second before 1970 thus gives -1, where
  // dividing the difference would cut it to 0.
  return ticks / TimeSpan::TicksPerSecond - UnixEpoch().ticks / TimeSpan::TicksPerSecond;
}

DateTime DateTime::operator+(TimeSpan span) const { return TimeOf(Int128(ticks) + span.ticks); }

DateTime DateTime::operator-(TimeSpan span) const { return TimeOf(Int128(ticks) - span.ticks); }

TimeSpan DateTime::operator-(DateTime other) const { return SpanOf(Int128(ticks) - other.ticks); }

std::string ToText(DateTime time, std::string_view pattern) {
  // Hour 0 becomes 12, 12 stays 12 and 13 becomes 1.
  const int twelveHour = (time.Hour() + 11) % 12 + 1;
  return Expand(pattern.empty() ? "yyyy-MM-dd HH:mm:ss" : pattern,
                {time.Year(), time.Month(), time.Day(), twelveHour, time.TimeOfDay()});
}

std::string ToText(TimeSpan span, std::string_view pattern) {
  // The remainder comes first: the absolute value of Min() would overflow, that of less than a day
  // cannot. The sign is lost here, and only the usual pattern below puts it back.
  const TimeSpan belowADay{std::abs(span.ticks % TimeSpan::TicksPerDay)};
  const PatternValues values{.day = std::abs(span.Days()), .shortHour = belowADay.Hours(), .timeOfDay = belowADay};
  if (!pattern.empty()) return Expand(pattern, values);

  std::string usual = span.ticks < 0 ? "-" : "";
  // Minus 36 hours come out as "-1.12:00:00".
  usual += span.Days() != 0 ? "d.hh:mm:ss" : "hh:mm:ss";
  if (span.ticks % TimeSpan::TicksPerSecond != 0) usual += ".fffffff";
  return Expand(usual, values);
}

std::optional<DateTime> ParseDateTime(std::string_view text) {
  TimeScanner scanner(text);
  const int year = scanner.Number(4);
  scanner.Require(scanner.Take("-/"));
  const int month = scanner.Number(2);
  scanner.Require(scanner.Take("-/"));
  const int day = scanner.Number(2);
  const TimeSpan timeOfDay = scanner.Take("T ") ? scanner.ClockAfter(scanner.Number(2)) : TimeSpan{};
  const TimeSpan offset = scanner.Offset();
  // DayExists keeps FromParts from throwing on a date such as February 30.
  if (!scanner.ReadWell() || !DayExists(year, month, day)) return std::nullopt;
  // "2024-03-09 03:00+09:00" is six hours before that midnight, so the result is 18:00 on March 8.
  return DateTime::FromParts(year, month, day) + (timeOfDay - offset);
}

std::optional<TimeSpan> ParseTimeSpan(std::string_view text) {
  TimeScanner scanner(text);
  const bool negative = scanner.Take("-");
  // Days or hours: the next character decides. Eight digits are for days; as an hour, anything
  // above 23 is refused by ClockAfter.
  const int first = scanner.Number(8);
  TimeSpan days;
  TimeSpan clock;
  if (scanner.AtEnd()) {
    days = TimeSpan::FromDays(first);
  } else if (scanner.Take(".")) {
    days = TimeSpan::FromDays(first);
    clock = scanner.ClockAfter(scanner.Number(2));
  } else {
    clock = scanner.ClockAfter(first);
  }
  if (!scanner.ReadWell()) return std::nullopt;
  // Negated one by one, because Min() lies one tick further from zero than Max(): a sum made first
  // would stop at Max() and lose that tick.
  return negative ? -days - clock : days + clock;
}
