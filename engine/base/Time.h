// Lengths and points of time as plain values. Nothing here reads a clock: clocks belong to the App.
#pragma once

#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

// A length of time in ticks of 100 ns. Arithmetic stops at Min() and Max(); it never wraps.
struct TimeSpan {
  static constexpr int64_t TicksPerMillisecond = 10'000;
  static constexpr int64_t TicksPerSecond = 1000 * TicksPerMillisecond;
  static constexpr int64_t TicksPerMinute = 60 * TicksPerSecond;
  static constexpr int64_t TicksPerHour = 60 * TicksPerMinute;
  static constexpr int64_t TicksPerDay = 24 * TicksPerHour;

  int64_t ticks = 0;

  static constexpr TimeSpan Zero() { return {}; }
  static constexpr TimeSpan Min() { return {INT64_MIN}; }
  static constexpr TimeSpan Max() { return {INT64_MAX}; }

  // To the nearest tick; not-a-number gives zero.
  static TimeSpan FromDays(double days);
  static TimeSpan FromHours(double hours);
  static TimeSpan FromMinutes(double minutes);
  static TimeSpan FromSeconds(double seconds);
  static TimeSpan FromMilliseconds(double milliseconds);
  static TimeSpan FromParts(int days, int hours, int minutes, int seconds, int milliseconds = 0);

  // What a clock face shows: 90 minutes are 1 hour and 30 minutes. All have the sign of the span.
  int Days() const { return int(ticks / TicksPerDay); }
  int Hours() const { return int(ticks / TicksPerHour % 24); }
  int Minutes() const { return int(ticks / TicksPerMinute % 60); }
  int Seconds() const { return int(ticks / TicksPerSecond % 60); }
  int Milliseconds() const { return int(ticks / TicksPerMillisecond % 1000); }

  // The whole span in one unit: 90 minutes are 1.5 hours.
  double TotalDays() const { return double(ticks) / TicksPerDay; }
  double TotalHours() const { return double(ticks) / TicksPerHour; }
  double TotalMinutes() const { return double(ticks) / TicksPerMinute; }
  double TotalSeconds() const { return double(ticks) / TicksPerSecond; }
  double TotalMilliseconds() const { return double(ticks) / TicksPerMillisecond; }

  TimeSpan operator-() const;
  TimeSpan operator+(TimeSpan other) const;
  TimeSpan operator-(TimeSpan other) const;
  TimeSpan operator*(int64_t factor) const;
  TimeSpan& operator+=(TimeSpan other) { return *this = *this + other; }
  TimeSpan& operator-=(TimeSpan other) { return *this = *this - other; }
  auto operator<=>(const TimeSpan&) const = default;
};

enum class DayOfWeek { Sunday, Monday, Tuesday, Wednesday, Thursday, Friday, Saturday };

// A point of time: ticks since the start of year 1 of the Gregorian calendar. Whether it is UTC or local is for
// its holder to know. Arithmetic stops at Min() and Max().
struct DateTime {
  int64_t ticks = 0;

  static constexpr DateTime Min() { return {}; }
  static constexpr DateTime Max() { return {3'155'378'975'999'999'999}; }      // the last tick of the year 9999
  static constexpr DateTime UnixEpoch() { return {621'355'968'000'000'000}; }  // the start of 1970

  // Throws std::out_of_range for a day or a time of day that does not exist.
  static DateTime FromParts(int year, int month, int day, int hour = 0, int minute = 0, int second = 0,
                            int millisecond = 0);
  static DateTime FromUnixSeconds(int64_t seconds);
  static DateTime FromUnixMilliseconds(int64_t milliseconds);
  static int DaysInMonth(int year, int month);

  int Year() const;
  int Month() const;  // from 1
  int Day() const;    // from 1
  int Hour() const { return TimeOfDay().Hours(); }
  int Minute() const { return TimeOfDay().Minutes(); }
  int Second() const { return TimeOfDay().Seconds(); }
  ::DayOfWeek DayOfWeek() const;
  DateTime Date() const { return {ticks - TimeOfDay().ticks}; }  // the midnight that began this day
  TimeSpan TimeOfDay() const { return {ticks % TimeSpan::TicksPerDay}; }

  // Rounded down, before 1970 too.
  int64_t UnixSeconds() const;

  DateTime operator+(TimeSpan span) const;
  DateTime operator-(TimeSpan span) const;
  TimeSpan operator-(DateTime other) const;
  DateTime& operator+=(TimeSpan span) { return *this = *this + span; }
  DateTime& operator-=(TimeSpan span) { return *this = *this - span; }
  auto operator<=>(const DateTime&) const = default;
};

// Patterns know yyyy yy, MM M, dd d, HH H (24 hours), hh h (12 hours), mm m, ss s, f to fffffff and tt (AM or PM).
// Anything else, anything in single quotes and the character after a backslash stand for themselves.
std::string ToText(DateTime time, std::string_view pattern = {});  // without a pattern "yyyy-MM-dd HH:mm:ss"
std::string ToText(TimeSpan span, std::string_view pattern = {});  // without a pattern "[-][d.]hh:mm:ss[.fffffff]"

// "2024-03-09" or "2024/03/09", then maybe a blank or "T" and "18:30[:05[.25]]", then maybe "Z" or an offset such
// as "+09:00", which is taken off so that the result is UTC.
std::optional<DateTime> ParseDateTime(std::string_view text);
// "[-][d.]hh:mm[:ss[.fffffff]]", or a number of days alone.
std::optional<TimeSpan> ParseTimeSpan(std::string_view text);
