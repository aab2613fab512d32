// Not called by the game.
// Cutting, comparing, writing and reading points of time. Weeks begin on Sunday.
#pragma once

#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "engine/base/Time.h"

namespace G::Util::DateTimeEx {

inline constexpr int64_t TicksForMillisecond = TimeSpan::TicksPerMillisecond;
inline constexpr int64_t TicksForSecond = TimeSpan::TicksPerSecond;
inline constexpr int64_t TicksForMinute = TimeSpan::TicksPerMinute;
inline constexpr int64_t TicksForHour = TimeSpan::TicksPerHour;
inline constexpr DateTime dt1970 = DateTime::UnixEpoch();

DateTime TrimBelowMillisecond(DateTime dt);
DateTime TrimBelowSecond(DateTime dt);
DateTime TrimBelowMinute(DateTime dt);
DateTime TrimBelowHour(DateTime dt);
inline DateTime FilterSecond(DateTime dt) { return TrimBelowMinute(dt); }
inline DateTime FilterMinute(DateTime dt) { return TrimBelowHour(dt); }

// Since the year 1, and since 1970. No time zone plays a part.
int64_t ToTotalSeconds(DateTime dt);
DateTime FromTotalSeconds(int64_t seconds);
int32_t ToUnixTime(DateTime dt);
DateTime FromUnixTime(int32_t unixTime);

std::string ToDbFormat(DateTime dt);
// These take local time, and write UTC.
std::string ToRfc3339(DateTime dt);
inline std::string ToRfc3339Modified(DateTime dt) { return ToRfc3339(dt); }
std::string ToRfc3339fff(DateTime dt);

// Each gives the time as it is written, and throws unless the text has exactly its form.
DateTime FromRfc3339(std::string_view text);
DateTime FromRfc3339fff(std::string_view text);
DateTime ParseYYYYMMDD(std::string_view text);
DateTime ParseYYYYMM(std::string_view text);

// From the period that holds `start` to the one that holds `end`: when each begins, and when the next does.
using Periods = std::vector<std::pair<DateTime, DateTime>>;
Periods GetDays(DateTime start, DateTime end);
Periods GetWeeks(DateTime start, DateTime end);
Periods GetMonths(DateTime start, DateTime end);

bool IsSameYear(DateTime dt1, DateTime dt2);
bool IsSameMonth(DateTime dt1, DateTime dt2);
bool IsSameWeek(DateTime dt1, DateTime dt2);
bool IsSameDay(DateTime dt1, DateTime dt2);
bool IsSameHour(DateTime dt1, DateTime dt2);
bool IsSameMinute(DateTime dt1, DateTime dt2);
bool IsSameSecond(DateTime dt1, DateTime dt2);

// When the next one begins.
DateTime GetNextYear(DateTime dt);
DateTime GetNextMonth(DateTime dt);
DateTime GetNextWeek(DateTime dt);
DateTime GetNextDay(DateTime dt);
DateTime GetNextHour(DateTime dt);

}  // namespace G::Util::DateTimeEx
