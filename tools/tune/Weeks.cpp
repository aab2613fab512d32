// Whether each week's rule of the club league and of the co-op event makes a game: seldom a tie, and won by better play
// and by better cards.
#include <cstdio>

#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "localserver/Server.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/club/CoopWeek.h"
#include "match/Match.h"
#include "model/account/UserData.h"
#include "samples/match/MatchStage.h"
#include "samples/match/trials/AllCores.h"
#include "samples/match/trials/Duel.h"
#include "samples/match/trials/Teams.h"
#include "tools/tune/Tune.h"
#include "tools/tune/Visitors.h"

namespace {

// MostWeeks is the room in WeekBooks: neither the league nor the event may have more weeks than
// that.
constexpr int MostWeeks = 16, BetterCards = 15;

// Two equals, then with somebody better, with better cards, and with the computer on the other side.
enum Pairing { Equals, Players, Cards, Computer, Pairings };
using PairingBooks = std::array<DuelBook, Pairings>;

struct WeekBooks {
  std::array<PairingBooks, MostWeeks> books{};
  double errors = 0;
};

using PlayAWeek = std::function<void(int week, int core, int games, PairingBooks& books)>;

// Each core plays a share of each week, with one guard per week, so the books of the weeks stay
// apart.
WeekBooks PlayAll(int weeks, int games, const PlayAWeek& play) {
  return OnAllCores<WeekBooks>([&](int core, int cores) {
    WeekBooks mine;
    for (int week = 0; week < weeks; ++week) {
      // The share is rounded up, so a few more games than asked may be played: 200 games on 6
      // cores make 34 each, 204 in all.
      Guard([&] { play(week, core, (games + cores - 1) / cores, mine.books[week]); });
    }
    mine.errors = Log::ErrorCount();
    return mine;
  });
}

// The club league.

const List<Zez::ConfrontationType>& LeagueWeeks() { return LocalServer::Content<LocalServer::ClubLeagueRules>().Weeks; }

// The first day of matches in a week to come that has that rule.
DateTime DayOf(Zez::ConfrontationType rule) {
  using namespace LocalServer;
  // Steps on at least once, so the current week is never the answer. The rule must be one that
  // comes round in the league, or the search would not end; PlayLeagueWeek takes it from the
  // league's own list.
  LeagueWeek week{Period::At(Cycle::Week, App::Current().clock.utc)};
  do ++week.week.number;
  while (week.Rule() != rule);
  return week.RoundBegins(0);
}

void PlayLeagueWeek(int week, int core, int games, PairingBooks& books) {
  // Week 2 on core 3 gets 204. Weeks keep apart as long as there are no more than 100 cores.
  const uint64_t seed = week * 100 + core + 1;
  Duel duel(seed, DayOf(LeagueWeeks()[week]));
  duel.Play({}, {}, games, books[Equals]);
  // The newcomer sits on the second side, so the wins in this book are those of the better player.
  duel.Play({}, {.habits = Person::Newcomer}, games, books[Players]);
  duel.Play({.rating = 50 + BetterCards}, {}, games, books[Cards]);
  Duel(seed, DayOf(LeagueWeeks()[week]), true).Play({}, {}, games, books[Computer]);
}

// The co-op event.

std::string InWords(const LocalServer::CoopWeekRules& rules) {
  std::string words;
  for (const auto ban : rules.Bars) words += "no " + ToText(ban) + " ";
  if (rules.RunLimit > 0) words += Format("limit {0} ", rules.RunLimit);
  if (rules.By > 0) words += Format("{0} -{1} ", rules.Weakens, rules.By);
  // The bans come as a pair: a list that is not empty must hold at least two.
  if (!rules.BansPitches.empty()) words += Format("no {0}, {1}", rules.BansPitches[0], rules.BansPitches[1]);
  return words;
}

// Plays one match against the visitors and notes it with its length. The rating comes after
// prepare, which brings the team that it is for.
void PlayVisitors(const Visit& visit, const Person::Habits& habits, int moreRating, uint64_t seed, DuelBook& book) {
  TimeSpan start;
  PlayToResult(habits, seed, [&] {
    visit.prepare();
    RateCards(*Game().GetMyTeam(), {visit.rating + moreRating});
    Stage::EnterPreparedMatch();
    // Taken once the match is entered, so that the setting up does not count as minutes of play.
    start = App::Current().clock.gameTime;
  });
  book.Note(App::Current().clock.gameTime - start);
}

// Against the weakest visitors.
void PlayCoopWeek(int week, int core, int games, PairingBooks& books) {
  UserData::Instance()->LocalUserDataSet();
  const auto server = New<LocalServer::Server>();
  LocalServer::Transaction step(*server->archive);
  LocalServer::Call call{*server, server->Now(), server->accounts.Create()};
  const int now = LocalServer::Current(call, LocalServer::Cycle::Week).number,
            weeks = LocalServer::Coop().Weeks.Count();
  // Looks for the next round's week whose number leaves the remainder week. With 8 weeks and now
  // 21, week 2 is 8 + 2 - 5 = 5 ahead, and 26 % 8 is 2. The sum is at least 1, so it lies in the
  // future.
  const Visit weakest = AllVisits(call, weeks + week - now % weeks)[0];
  for (int game = 0; game < games; ++game) {
    // Here games is the share of one core: with 25 each, core 3 plays seeds 75 to 99. The three
    // pairings share a seed, so they differ only in the player or the cards.
    const uint64_t seed = core * games + game;
    PlayVisitors(weakest, Person::Practised, 0, seed, books[Equals]);
    PlayVisitors(weakest, Person::Newcomer, 0, seed, books[Players]);
    PlayVisitors(weakest, Person::Practised, BetterCards, seed, books[Cards]);
  }
  // The visitors are the computer's already, so the match of equals also fills that column.
  books[Computer] = books[Equals];
}

// The table.

void PrintHead(const char* what, const char* players) {
  std::printf("%-28s %8s %6s %9s %8s %16s %16s %16s\n", what, "ties %", "runs", "limited %", "minutes", players,
              "better cards", "the computer");
}

// Wins and losses stand in per cent.
int PrintWeek(const std::string& name, const PairingBooks& books, bool isSkillPaid, bool isPowerPaid) {
  constexpr double LeastTies = 10, MostTies = 22;
  const DuelBook& equals = books[Equals];
  const double ties = Percent * equals.draws();
  // Both ends belong to the band: 20 ties in 200 games are 10 % and get no star.
  const bool isOutside = ties < LeastTies || ties > MostTies;
  std::printf("%-28s %7.0f%c %6.1f %9.0f %8.1f", name.c_str(), ties, isOutside ? '*' : ' ', equals.runs(),
              Percent * equals.capped(), equals.minutes());
  for (const int pairing : {Players, Cards, Computer}) {
    const DuelBook& book = books[pairing];
    const bool isUnfair = (pairing == Players && !isSkillPaid) || (pairing == Cards && !isPowerPaid);
    // A pairing without a noted game has no shares to print.
    if (book.wins.count > 0)
      std::printf(" %9.0f : %-2.0f%c", Percent * book.wins(), Percent * book.losses(), isUnfair ? '*' : ' ');
  }
  std::puts("");
  // One week can add up to three: for its ties, for skill and for cards.
  return isOutside + !isSkillPaid + !isPowerPaid;
}

}  // namespace

int PrintWeeks(int games) {
  const auto& league = LeagueWeeks();
  const WeekBooks ofLeague = PlayAll(league.Count(), games, PlayLeagueWeek);
  int outside = int(ofLeague.errors);
  PrintHead("Club League", "better player");
  for (int week = 0; week < league.Count(); ++week) {
    const PairingBooks& books = ofLeague.books[week];
    // Two persons meet here, so the better side has to win more than it loses. As many wins as
    // losses count as unfair.
    outside += PrintWeek(ToText(league[week]), books, books[Players].wins() > books[Players].losses(),
                         books[Cards].wins() > books[Cards].losses());
  }

  const auto& event = LocalServer::Coop().Weeks;
  const WeekBooks ofEvent = PlayAll(event.Count(), games, PlayCoopWeek);
  outside += int(ofEvent.errors);
  PrintHead("\nClub Co-op", "new player");
  for (int week = 0; week < event.Count(); ++week) {
    const PairingBooks& books = ofEvent.books[week];
    // Each pairing meets the same visitors, so the measure is the practised player with even
    // cards: the newcomer must win less often than he does, and better cards more often.
    outside += PrintWeek(InWords(event[week]), books, books[Players].wins() < books[Equals].wins(),
                         books[Cards].wins() > books[Equals].wins());
  }
  return outside;
}
