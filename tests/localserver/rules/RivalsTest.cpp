/*
 * Tests the computer rivals that fill rankings, and the teams the computer fields. Rivals are
 * found by number, and their names, trophies and points are checked over the whole population.
 * Rankings mix them with players, and ComputerTeam builds a full deck for a rating. Draws come
 * from Dice with a fixed seed, so the results are the same on each run.
 */
#include <set>

#include "core/CountriesFlags.h"
#include "engine/base/Records.h"
#include "localserver/rules/ComputerTeam.h"
#include "localserver/rules/Rivals.h"
#include "protocol/modes/PomMessages.h"
#include "tables/cards/CardTables.h"
#include "tables/modes/ClassTables.h"
#include "tests/support/GameTest.h"

namespace LocalServer {
namespace {

using RivalsTest = GameTest;

// "Oakkin", "Ashhall". Only the last consonant may stand twice, as in "Oakhill".
bool Stutters(const std::string& name) {
  // Stops one short of the end, so a pair that closes the name is not looked at. Doubled vowels
  // pass as well.
  for (size_t i = 1; i + 1 < name.size(); ++i) {
    if (name[i] == name[i - 1] && !Contains("aeiou", name.substr(i, 1))) return true;
  }
  return false;
}

TEST_F(RivalsTest, EachHasANameOfItsOwnThatNoPlayerCanTakeAndEveryClassHasSome) {
  std::set<std::string> names, clubs;
  for (int64_t suid : AllRivals()) {
    const Rival rival = RivalOf(suid);
    EXPECT_THAT(rival.name, testing::MatchesRegex("CPU [A-Z][a-z]{1,7}"));
    EXPECT_FALSE(Stutters(rival.name)) << rival.name;
    EXPECT_TRUE(CountriesFlags::countryCodes_NamesMapping().Contains(rival.country)) << rival.country;
    names.insert(rival.name);
  }
  for (int number = 1; number <= RivalClubCount; ++number) clubs.insert(RivalClubName(number));
  // The sets drop repeats, so one shared name would lower these sizes.
  EXPECT_EQ(names.size(), 2000u);
  EXPECT_EQ(clubs.size(), 100u);

  Dice dice = Dice::For("test", 1);
  const auto classes = Tables().classTable.All();
  // Wherever a class begins, some rival must stand within 100 trophies of it, or a player there
  // would meet nobody of his own strength.
  for (const auto& row : classes)
    EXPECT_NEAR(RivalNear(row->ClassOpenTrophy, 0, dice).trophies, row->ClassOpenTrophy, 100);
  EXPECT_LT(RivalOf(1).trophies, classes.Last()->ClassOpenTrophy);
}

TEST_F(RivalsTest, PointsGrowThroughThePeriodToAPaceWithinTheRacesBounds) {
  // The two weeks differ only in their number, which shows whether a rival's result changes from
  // one week to the next.
  const Race week{"League", {Cycle::Week, 100}, 7, 21}, next{"League", {Cycle::Week, 101}, 7, 21};
  const Race season{"Global", {Cycle::Season, 25}, 0, 3000, 3};
  std::set<int> ends;
  int repeated = 0, high = 0;
  for (int64_t suid : AllRivals()) {
    const int end = week.PointsOf(suid, DateTime::Max());
    EXPECT_EQ(week.PointsOf(suid, week.period.Start()), 0);
    // Points grow evenly with time. Half a week gives half the final points, rounded down: 10 of
    // 21.
    EXPECT_EQ(week.PointsOf(suid, week.period.Start() + TimeSpan::FromDays(3.5)), end / 2);
    ends.insert(end);
    repeated += next.PointsOf(suid, DateTime::Max()) == end;
    high += season.PointsOf(suid, DateTime::Max()) > 1500;
  }
  // The bounds 7 and 21 are both reached, and so is each of the 15 whole numbers from one to the
  // other.
  EXPECT_EQ(std::tuple(*ends.begin(), *ends.rbegin(), ends.size()), std::tuple(7, 21, 15u));
  // With 15 possible results, about 2000 / 15 = 133 rivals would repeat theirs by chance. Many
  // more would mean that the weeks are linked.
  EXPECT_LT(repeated, 200);
  // The last number of the season race bends the spread towards low results. If it is the power of
  // an even draw, 3000 * u^3 passes 1500 when u is above 0.794, which holds for 20.6% of 2000
  // rivals, or 413.
  EXPECT_NEAR(high, 413, 70);
}

TEST_F(RivalsTest, PlayersAreSortedInAndWinTies) {
  // Equal bounds make each rival end on exactly 10 points.
  const Race race{"League", {Cycle::Week, 3}, 10, 10};
  Dice dice = Dice::For("test", 1);
  const auto rivals = SomeRivals(27, dice);
  EXPECT_EQ(std::set(rivals.begin(), rivals.end()).size(), 27u);
  std::map<int64_t, int> ranks;
  for (const Placing& placing : race.Ranking({{9001, 9}, {9002, 10}, {9003, 11}}, rivals, race.period.End())) {
    ranks[placing.suid] = placing.rank;
  }
  // 11 points lead. The player with 10 is placed before the 27 rivals with 10, who take ranks 3 to
  // 29, and so 9 points come to rank 30.
  EXPECT_EQ(std::tuple(ranks[9003], ranks[9002], ranks[9001]), std::tuple(1, 2, 30));
}

TEST_F(RivalsTest, AComputerTeamOfAnyRatingIsWholeAndOnTheNearestRung) {
  // Ratings below the first rung or above the last are held at the ends, as 0 and 999 show.
  for (const auto& [rating, rung] :
       {std::pair{0, 1}, {53, 4}, {55, 5}, {60, 6}, {77, 10}, {103, 17}, {124, 22}, {999, 30}}) {
    SCOPED_TRACE(rating);
    const auto team = ComputerTeam(rating, Dice::For("test", rating));
    const Deck& deck = *team->Deck;
    const auto roster = RosterOf<PomPlayer>(*team);
    ASSERT_EQ(roster.Count(), 15);
    std::set<int> ids;
    for (int i = 0; i < roster.Count(); ++i) {
      const PomPlayer& player = *roster[i];
      // The roster lists nine batters, three starters and three relievers, and the deck must name
      // the same players in the same order.
      const auto entry = i < 9    ? deck.BatterIds[i]
                         : i < 12 ? deck.StartingPitcherIds[i - 9]
                                  : deck.RelayPitcherIds[i - 12];
      EXPECT_EQ(entry->BasicId, player.BasicId);
      EXPECT_EQ(player.BotStatusId, rung);
      // Defenders are indexed by position, which counts from 1.
      if (i < 9) EXPECT_EQ(deck.DefenderIds[+player.PositionType - 1]->BasicId, player.BasicId);
      if (i >= 9) EXPECT_EQ(player.PositionType, i < 12 ? PositionType::SP : PositionType::RP);
      if (rating > 120) EXPECT_GE(FactsOf(player.BasicId).rarity, Rarity::AllStar);
      ids.insert(player.BasicId);
    }
    EXPECT_EQ(ids.size(), 15u);
    EXPECT_TRUE(ids.contains(deck.CaptainBasicId));
    EXPECT_GT(team->Pitchers.Last()->PitchingCount, 0);
    // A rung's own rating must lead back to that rung.
    EXPECT_EQ(ComputerTeam(RatingOfRung(rung), Dice::For("test", 0))->Batters[0]->BotStatusId, rung);
  }
  // The team depends on nothing but the rating and the dice: equal seeds give equal teams, and
  // another seed gives another team.
  EXPECT_THAT(ComputerTeam(70, Dice::For("test", 1)), SameAs(ComputerTeam(70, Dice::For("test", 1))));
  EXPECT_FALSE(Same(ComputerTeam(70, Dice::For("test", 1)), ComputerTeam(70, Dice::For("test", 2))));
}

}  // namespace
}  // namespace LocalServer
