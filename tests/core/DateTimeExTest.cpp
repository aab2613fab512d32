/*
 * Checks date arithmetic, the textual forms of dates and the version type against literal values.
 * Most tests turn short texts into moments through At and compare what the helpers return. AppTest
 * supplies the clock whose local offset the UTC case changes.
 */
#include "core/toolbox/DateTimeEx.h"
#include "core/util/Version.h"
#include "tests/support/AppTest.h"

namespace {

using namespace G::Util;
using namespace G::Util::DateTimeEx;
using DateTimeExTest = AppTest;

DateTime At(const char* text) { return ParseDateTime(text).value(); }

TEST_F(DateTimeExTest, ListsThePeriodsThatASpanTouches) {
  // The start is floored to its period, so an end at 09:00 still yields the day of an 18:00 start.
  // An end on an earlier day yields nothing. An end exactly on a boundary adds the period that
  // begins there, and weeks begin on Sunday.
  const DateTime wednesday = At("2026-02-04 18:00");
  EXPECT_EQ(GetDays(wednesday, At("2026-02-04 09:00")), (Periods{{At("2026-02-04"), At("2026-02-05")}}));
  EXPECT_TRUE(GetDays(wednesday, At("2026-02-03 23:59")).empty());
  EXPECT_EQ(GetWeeks(wednesday, At("2026-02-08")),
            (Periods{{At("2026-02-01"), At("2026-02-08")}, {At("2026-02-08"), At("2026-02-15")}}));
  EXPECT_EQ(GetMonths(At("2023-12-31"), At("2024-02-01")).back(), std::pair(At("2024-02-01"), At("2024-03-01")));
  // The day after the last representable one would overflow, yet the list must end with one entry.
  EXPECT_EQ(GetDays(DateTime::Max(), DateTime::Max()).size(), 1u);

  EXPECT_EQ(GetNextWeek(At("2026-02-01 10:00")), At("2026-02-08"));
  EXPECT_EQ(GetNextHour(At("2026-12-31 23:10")), GetNextYear(wednesday));
  EXPECT_TRUE(IsSameWeek(At("2025-12-28"), At("2026-01-03 23:59")));
  EXPECT_FALSE(IsSameMonth(wednesday, At("2025-02-04")));
  EXPECT_FALSE(IsSameHour(wednesday, At("2026-02-05 18:00")));
}

TEST_F(DateTimeExTest, WritesUtcAndReadsOnlyTheExactForm) {
  app.clock.localOffset = TimeSpan::FromHours(9);
  // Nine hours are subtracted, so 04:05 becomes 19:05 of the day before, and .0789 is cut to .078.
  // Reading, on the next line, applies no offset.
  EXPECT_EQ(ToRfc3339fff(At("2026-02-03 04:05:06.0789")), "2026-02-02T19:05:06.078Z");
  EXPECT_EQ(FromRfc3339("2026-02-03T04:05:06Z"), At("2026-02-03 04:05:06"));
  EXPECT_EQ(ParseYYYYMM("202602"), At("2026-02-01"));
  for (const char* text : {"2026-02-03T04:05:06", "2026-02-03 04:05:06Z", "2026-02-03T04:05:06.100Z", ""}) {
    EXPECT_THROW(FromRfc3339(text), Failure) << text;
  }
  for (const char* text : {"20260230", "2026023", "2026-2-3"}) EXPECT_THROW(ParseYYYYMMDD(text), Failure) << text;

  EXPECT_EQ(ToUnixTime(FromUnixTime(INT32_MAX)), INT32_MAX);
  // This moment is -1.5 seconds, which is cut toward zero and not floored to -2.
  EXPECT_EQ(ToUnixTime(At("1969-12-31 23:59:58.5")), -1);
}

TEST(VersionTest, ComparesTheFirstTwoPartsAndRefusesOtherTexts) {
  const Version version("1.2.3.4");
  EXPECT_TRUE(version.Check("1.2.9.9"));
  EXPECT_FALSE(version.Check("1.3.3.4"));
  // One part is too few to compare, even when it is equal.
  EXPECT_FALSE(Version("1").Check(std::vector<uint16_t>{1}));
  EXPECT_EQ(Version("2.5").ToString(), "2.5.0.0");
  EXPECT_EQ(Version("").ToString(), "0.0.0.0");
  for (const char* text : {"1.2.3.4.5", "1..2", "65536", "1.x"}) EXPECT_THROW(Version::ToArray(text), Failure) << text;
}

}  // namespace
