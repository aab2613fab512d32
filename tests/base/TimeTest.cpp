/*
 * Checks TimeSpan and DateTime as counts of ticks, ten million to the second: their parts, their
 * limits, and their way to text and back. Arithmetic stops at the ends instead of wrapping, text
 * that is no time gives no value, and impossible calendar parts throw.
 */
#include <cmath>
#include <stdexcept>

#include "engine/base/Time.h"
#include "tests/support/Test.h"

namespace {

TEST(TimeSpan, HasComponentsAndTotals) {
  // 86,400 + 7,200 + 180 + 4 seconds and 5 milliseconds: one day, two hours, three minutes, four
  // seconds.
  const TimeSpan span = TimeSpan::FromSeconds(93'784.005);
  EXPECT_EQ(span, TimeSpan::FromParts(1, 2, 3, 4, 5));
  EXPECT_EQ((std::vector{span.Days(), span.Hours(), span.Minutes(), span.Seconds(), span.Milliseconds()}),
            (std::vector{1, 2, 3, 4, 5}));
  EXPECT_EQ((-span).Minutes(), -3);
  EXPECT_EQ(TimeSpan::FromMinutes(90).TotalHours(), 1.5);
  EXPECT_EQ(TimeSpan::FromSeconds(0.02).ticks, 200'000);
  // Doubles of this size lie 1,024 apart and the expected count is no multiple of that, so
  // multiplying by ten million in floating point would miss it.
  EXPECT_EQ(TimeSpan::FromSeconds(900'000'000'001).ticks, 9'000'000'000'010'000'000);
}

TEST(TimeSpan, StopsAtItsEnds) {
  const TimeSpan second = TimeSpan::FromSeconds(1);
  EXPECT_EQ(TimeSpan::Max() + second, TimeSpan::Max());
  EXPECT_EQ(TimeSpan::Min() - second, TimeSpan::Min());
  // The lowest count has no positive twin in 64 bits, so its negation stops one tick short, at
  // Max.
  EXPECT_EQ(-TimeSpan::Min(), TimeSpan::Max());
  EXPECT_EQ(second * INT64_MIN, TimeSpan::Min());
  EXPECT_EQ(TimeSpan::FromDays(INFINITY), TimeSpan::Max());
  EXPECT_EQ(TimeSpan::FromSeconds(NAN), TimeSpan::Zero());
  EXPECT_EQ(DateTime::UnixEpoch() + TimeSpan::Max(), DateTime::Max());
  EXPECT_EQ(DateTime() - second, DateTime::Min());
}

TEST(TimeSpan, GoesToTextAndBack) {
  // The fraction has seven digits, one per tick. Min ends in 8 where Max ends in 7, so the digits
  // of Min do not fit a positive 64-bit count before the sign is applied.
  const std::pair<TimeSpan, const char*> cases[] = {
      {{}, "00:00:00"},
      {TimeSpan::FromHours(-13.5), "-13:30:00"},
      {TimeSpan::FromParts(12, 0, 3, 4, 50), "12.00:03:04.0500000"},
      {TimeSpan::Max(), "10675199.02:48:05.4775807"},
      {TimeSpan::Min(), "-10675199.02:48:05.4775808"},
  };
  for (const auto& [span, text] : cases) {
    EXPECT_EQ(ToText(span), text);
    EXPECT_EQ(ParseTimeSpan(text), span) << text;
  }
  EXPECT_EQ(ToText(TimeSpan::FromSeconds(65), "mm\\:ss"), "01:05");
  // A bare number means days.
  EXPECT_EQ(ParseTimeSpan("3"), TimeSpan::FromDays(3));
  for (const char* text : {"", "24:00", "1:60", "1.", "1:2:3:4"}) EXPECT_FALSE(ParseTimeSpan(text)) << text;
}

TEST(DateTime, KnowsTheCalendar) {
  EXPECT_EQ(ToText(DateTime()), "0001-01-01 00:00:00");
  EXPECT_EQ(ToText(DateTime::Max()), "9999-12-31 23:59:59");
  EXPECT_EQ(DateTime().DayOfWeek(), DayOfWeek::Monday);

  const DateTime leapDay = DateTime::FromParts(2024, 2, 29, 23, 59, 58);
  EXPECT_EQ(leapDay.UnixSeconds(), 1'709'251'198);
  EXPECT_EQ(DateTime::FromUnixMilliseconds(1'709'251'198'000), leapDay);
  EXPECT_EQ(leapDay.DayOfWeek(), DayOfWeek::Thursday);
  EXPECT_EQ(ToText(leapDay.Date() + TimeSpan::FromDays(1)), "2024-03-01 00:00:00");
  // One tick before 1970 belongs to second -1: the division rounds down, not towards zero.
  EXPECT_EQ((DateTime::UnixEpoch() - TimeSpan{1}).UnixSeconds(), -1);
  // 1900 divides by 100 but not by 400, so it had no 29 February.
  EXPECT_THROW(DateTime::FromParts(1900, 2, 29), std::out_of_range);
}

TEST(DateTime, IsWrittenByPattern) {
  const DateTime time = DateTime::FromParts(2024, 3, 9, 0, 5, 7, 89);
  EXPECT_EQ(ToText(time, "yyyy-MM-dd'T'HH:mm:ss.fffZ"), "2024-03-09T00:05:07.089Z");
  EXPECT_EQ(ToText(time, "yyyyMMdd"), "20240309");
  // The quote is never closed, so the rest of the pattern is taken literally. Hour 0 is written as
  // 12 AM.
  EXPECT_EQ(ToText(time, "d/M/yy h:mm tt 'days"), "9/3/24 12:05 AM days");
}

TEST(DateTime, IsParsed) {
  EXPECT_EQ(ParseDateTime("2024/3/9"), DateTime::FromParts(2024, 3, 9));
  EXPECT_EQ(ParseDateTime(" 2024-03-09 18:30 "), DateTime::FromParts(2024, 3, 9, 18, 30));
  EXPECT_EQ(ParseDateTime("2024-03-09T18:30:05.25Z"), DateTime::FromParts(2024, 3, 9, 18, 30, 5, 250));
  // The offset is taken off: 03:00 at nine hours ahead is 18:00 on the day before.
  EXPECT_EQ(ParseDateTime("2024-03-09T03:00:00+09:00"), DateTime::FromParts(2024, 3, 8, 18));
  for (const char* text :
       {"", "2023-02-29", "2024-13-01", "0000-01-01", "2024-03-09 24:00", "2024-03-09x", "20240309"}) {
    EXPECT_FALSE(ParseDateTime(text)) << text;
  }
}

}  // namespace
