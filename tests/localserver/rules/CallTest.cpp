// The calendar, chance and asking, as handlers meet them.
#include <set>

#include "localserver/rules/Calendar.h"
#include "localserver/rules/Grant.h"
#include "localserver/rules/Pay.h"
#include "protocol/account/SessionMessages.h"
#include "protocol/player/ProfileMessages.h"
#include "tests/localserver/rules/RulesTest.h"

namespace LocalServer {
namespace {

using CalendarTest = RulesTest;
using ChanceTest = RulesTest;
using AskTest = RulesTest;

// Kept in the account, so that the notes are saved and undone together with the call that wrote
// them.
struct ClosedPeriods {
  static constexpr char KeptAs[] = "ClosedPeriods";

  Text All;
  FIELDS(All)
};

// NotePeriod does nothing until a test sets this, so the handlers registered below stay silent
// elsewhere.
PerApp<bool> isNotingPeriods;

void NotePeriod(Call& call, Period ended) {
  if (!*isNotingPeriods) return;
  call.account->Kept<ClosedPeriods>()->All += Format("{0} {1};", ended.cycle, ToText(ended.Start(), "MM-dd"));
}

// Registered with the season first, although the tests expect day, week, season: the order of
// closing does not come from the order here.
ON_CLOSE(Cycle::Season, NotePeriod)
ON_CLOSE(Cycle::Day, NotePeriod)
ON_CLOSE(Cycle::Week, NotePeriod)

TEST_F(CalendarTest, PeriodsBeginAtMidnightOnMondayAndEveryFourWeeks) {
  struct Case {
    Cycle cycle;
    const char *time, *start, *end;
  };
  // The two seasons cover 28 days each, and one of them crosses the turn of the year.
  for (const Case& each : {Case{Cycle::Day, "2026-03-08 23:59:59", "2026-03-08", "2026-03-09"},
                           {Cycle::Week, "2026-03-08 23:59:59", "2026-03-02", "2026-03-09"},
                           {Cycle::Week, "2026-03-09", "2026-03-09", "2026-03-16"},
                           {Cycle::Season, "2024-02-25", "2024-01-29", "2024-02-26"},
                           {Cycle::Season, "2023-12-31", "2023-12-04", "2024-01-01"}}) {
    const Period period = Period::At(each.cycle, *ParseDateTime(each.time));
    EXPECT_EQ(ToText(period.Start(), "yyyy-MM-dd"), each.start);
    EXPECT_EQ(ToText(period.End(), "yyyy-MM-dd"), each.end);
    // The smallest step before the end still counts as one second, so the time left is rounded up.
    EXPECT_EQ(period.Left(period.End() - TimeSpan{1}), TimeSpan::FromSeconds(1));
  }
}

TEST_F(CalendarTest, ThePeriodLastPlayedInIsClosedOnceBeforeTheNextHandler) {
  *isNotingPeriods = true;
  // Serves a call at the given time and returns what was closed before its handler ran. It empties
  // the notes as it reads them, so each result holds the news of one call.
  auto closedBy = [&](const char* time) {
    app.clock.utc = *ParseDateTime(time);
    std::string closed;
    EXPECT_EQ(Serve([&](Call& served) { closed = std::exchange(served.account->Kept<ClosedPeriods>()->All, {}); }),
              Result::OK);
    return closed;
  };
  EXPECT_EQ(closedBy("2027-01-30 01:00"), "");
  EXPECT_EQ(closedBy("2027-01-30 23:00"), "");
  EXPECT_EQ(closedBy("2027-01-31"), "Day 01-30;");
  EXPECT_EQ(closedBy("2027-02-01"), "Day 01-31;Week 01-25;");
  // Going back closes nothing, and returning to 1 February does not close the same day a second
  // time.
  EXPECT_EQ(closedBy("2027-01-26"), "") << "the clock is set back";
  EXPECT_EQ(closedBy("2027-02-01 12:00"), "");

  app.clock.utc = *ParseDateTime("2027-02-25");
  // Neither this request nor the refused call after it counts as playing. The next call therefore
  // closes the periods of 1 February, not those of the 25th, and the months without play are not
  // closed one by one.
  phone.Ask(AliveReq());
  Serve([](Call&) { Refuse(Result::InvalidValue); });
  EXPECT_EQ(closedBy("2027-06-26"), "Day 02-01;Week 02-01;Season 01-25;");
  EXPECT_EQ(closedBy("2027-06-26"), "");

  // A call made for no account closes the periods of an account once it turns to it.
  Call other{*server, *ParseDateTime("2027-06-27"), nullptr};
  EXPECT_EQ(other.For(MyAccount()).account->Kept<ClosedPeriods>()->All, "Day 06-26;");
}

TEST_F(CalendarTest, AnAllowanceIsRenewedByTheNextPeriodAndNotByAClockSetBack) {
  auto usesAt = [&](const char* time, const char* name = "Gift") {
    app.clock.utc = *ParseDateTime(time);
    auto use = [&](Call& served) { Allowance{name, Cycle::Week, 2}.Use(served, Result::InvalidTime); };
    int uses = 0;
    while (uses < 5 && Serve(use) == Result::OK) ++uses;
    return uses;
  };
  EXPECT_EQ(usesAt("2027-02-01"), 2);
  EXPECT_EQ(usesAt("2027-02-01", "Other"), 2);
  EXPECT_EQ(usesAt("2027-02-07"), 0);
  // An earlier week does not renew the allowance, so setting the clock back gains nothing.
  EXPECT_EQ(usesAt("2027-01-25"), 0);
  EXPECT_EQ(usesAt("2027-02-08"), 2);
}

TEST_F(ChanceTest, ARefusalBuysNoSecondTryAndAccountsDrawApart) {
  std::vector<double> draws;
  auto draw = [&](Result result) {
    Serve([&](Call& served) {
      // Noted outside the account and before the refusal, so the draw is remembered even when the
      // call is undone.
      draws.push_back(Dice::Of(served).Share());
      if (result != Result::OK) Refuse(result);
    });
  };
  for (int account = 0; account < 2; ++account) {
    phone = Caller(server->GameUrl());
    phone.SignIn();
    for (Result result : {Result::InvalidValue, Result::OK, Result::OK}) draw(result);
  }
  // The refused draw comes again in the next call. Two accounts with three draws each thus give
  // six numbers, of which four differ.
  EXPECT_EQ(draws[0], draws[1]);
  EXPECT_EQ(draws[3], draws[4]);
  EXPECT_EQ(std::set(draws.begin(), draws.end()).size(), 4u);
}

TEST_F(ChanceTest, HashedDiceDifferForEveryPurposeIdAndPeriod) {
  std::set<double> draws;
  for (int round = 0; round < 2; ++round) {
    for (const char* purpose : {"ab", "ba"}) {
      // The 400 steps cover 20 ids in 20 periods, including swapped pairs such as 1, 2 and 2, 1.
      // With two purposes that makes 800 values, and the second round must repeat them exactly.
      for (int i = 0; i < 400; ++i) draws.insert(Dice::For(purpose, i / 20, i % 20).Share());
    }
  }
  EXPECT_EQ(draws.size(), 800u);
}

TEST_F(AskTest, AnotherHandlersAnswerAndRefusalAreThisRequests) {
  auto moveThrice = [](Call& served) {
    for (const char* country : {"KR", "JP", "NZ"}) served.Ask(With(&CountryChangeReq::CountryCode, country));
  };
  // The refusal of an inner request becomes the result of the whole call and undoes the moves
  // before it, which is why the count below is 1.
  EXPECT_EQ(Serve(moveThrice), Result::CountryChangeInsufficientPayment);

  Serve([](Call& served) {
    Grant(served, {Gems(1000), Gold(7)});
    const auto answer = served.Ask(With(&CountryChangeReq::CountryCode, "KR"));
    Pay(served, Gold(2), Result::ItemNotEnough);
    EXPECT_EQ(answer->ChangeCount, 1);
    // The payment comes after the answer was made, yet the answer shows 7 - 2 = 5 gold: its money
    // is that of the finished call.
    EXPECT_EQ(answer->Money->AllGold(), 5);
  });
  EXPECT_EQ(MyAccount()->Wallet->AllGold(), 5);
}

}  // namespace
}  // namespace LocalServer
