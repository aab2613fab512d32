// Two months of the whole game, played as a sensible person would. It prints on which day each milestone was reached,
// every fifth day what the account has, and in the end the books (Ledger.h).
#include <malloc.h>
#include <sanitizer/allocator_interface.h>

#include "engine/base/Format.h"
#include "model/account/MoneyManage.h"
#include "model/account/UserRecordData.h"
#include "model/cards/UserPlayerData.h"
#include "model/progress/UserStorageData.h"
#include "model/team/UserTeamData.h"
#include "protocol/records/User.h"
#include "tests/app/month/Regular.h"

namespace {

UserData& Account() { return *UserData::Instance(); }

int Owned(Rarity rarity) {
  const auto cards = Account().team->AllPlayers();
  return std::ranges::count_if(cards, [&](const auto& card) { return card->IsOwn() && card->rarity == rarity; });
}

// Property gives a number, and anything above 0 counts. Level therefore goes in as level - 1, so
// that a card at level 1 does not pass for a level-up.
bool Any(auto property) {
  return std::ranges::any_of(Account().team->AllPlayers(), [&](const auto& card) { return property(*card) > 0; });
}

// The threshold is a template argument because Milestone holds plain function pointers, which
// cannot carry a captured number.
template <int Id>
bool IsOfClass() {
  return Account().ClassId >= Id;
}
template <int Rating>
bool IsRated() {
  return Account().team->CurrentDeckOvr() >= Rating;
}

struct Milestone {
  const char* name;
  bool (*isReached)();
};

const Milestone Milestones[] = {
    {"a level-up", [] { return Any([](auto& card) { return card.level - 1; }); }},
    {"the scrapbook", [] { return Account().record->GameCount() >= 3; }},
    {"class 2", IsOfClass<2>},
    {"drills", [] { return Account().record->GameCount() >= 5; }},
    {"the world league", [] { return Account().record->GameCount() >= 8; }},
    {"lessons", [] { return Account().record->GameCount() >= 12; }},
    {"the clubs", [] { return Account().AbleClubContent(); }},
    {"class 3", IsOfClass<3>},
    {"class 4", IsOfClass<4>},
    {"an upgrade", [] { return Any([](auto& card) { return card.upgrade; }); }},
    {"a second AllStar", [] { return Owned(Rarity::AllStar) > 1; }},
    {"a star", [] { return Any([](auto& card) { return card.star; }); }},
    {"a rating of 72", IsRated<72>},
    {"class 7", IsOfClass<7>},
    {"a rating of 90", IsRated<90>},
    {"class 10", IsOfClass<10>},
    {"a rating of 100", IsRated<100>},
    {"a Legend", [] { return Owned(Rarity::Legend) > 0; }},
    {"class 13", IsOfClass<13>},
};

constexpr int FirstQuietDay = 5;  // By then most caches are filled.
// The first bounds the growth from the quiet day to the last, here 40%; the second bounds the
// median growth from one day to the next, here 0.3%.
constexpr double MostGrowth = 1.4, MostGrowthOfADay = 1.003;

class Month : public Regular {
 protected:
  void PlayTheFirstDay();
  void PlayADay(int games, int minutes);
  void NoteMemory();
  void ExpectNoLeak();
  void TellOfMilestones();
  void CountSteps();
  void TellWhatTheAccountHas();

  // Names already printed. A milestone is told once, even if its condition turns false and true
  // again.
  std::set<std::string> reached;
  std::vector<double> memory;  // In bytes, by day.
  int steps = 0, daysWithoutStep = 0;
};

// Each day runs from WakeUp to Sleep, and the reports come in between, while the account is still
// loaded. A short run is one day of 3 games and 20 minutes, a long one 60 days of 4 games and 30
// minutes. Memory is judged in the long run alone, since ExpectNoLeak needs days after
// FirstQuietDay to compare.
TEST_F(Month, FindsSomethingToDoEachDayAndNothingWrong) {
  const std::vector<int> seeds = Runs(1, 1);
  if (seeds.empty()) return;  // One process of a long run plays it.
  // Set before the first WakeUp, so that the whole run draws from the seed.
  game->app.random = Random(seeds[0]);
  const int days = LongRun() ? 60 : 1, games = LongRun() ? 4 : 3, minutes = LongRun() ? 30 : 20;
  for (day = 1; day <= days; ++day) {
    WakeUp();
    if (day == 1) PlayTheFirstDay();
    PlayADay(games, minutes);
    TellOfMilestones();
    CountSteps();
    if (day % 5 == 0) TellWhatTheAccountHas();
    NoteMemory();
    Sleep();
  }
  if (LongRun()) ExpectNoLeak();
  for (const std::string& line : ledger.Balance()) std::printf("Note: day %d: %s\n", days, line.c_str());
}

void Month::PlayTheFirstDay() {
  FoundTheTeam();
  PlayTheTutorial();
  GoHome();
  TrainInCamp();
}

void Month::PlayADay(int games, int minutes) {
  GoHome();
  CheckAtHome();
  for (int played = 0; played < games; ++played) {
    Do({"PlayALeagueGame", &Month::PlayALeagueGame});
    for (const Habit& habit : BetweenGames) Do(habit);
  }
  for (const Habit& habit : Daily) Do(habit);
  // Goes through the modes until a whole round adds no match. With 4 matches before and 6 after
  // the first round, a second follows; if it leaves 6, the loop ends. The -1 lets the first round
  // begin.
  for (int before = -1; matches != std::exchange(before, matches);) {
    for (const Habit& habit : Modes) {
      // The time is checked before a habit, not during it, so the last one may run past the limit.
      if (MinutesToday() < minutes) Do(habit);
    }
  }
}

void Month::NoteMemory() {
#if __has_feature(address_sanitizer)  // It has an allocator of its own.
  memory.push_back(__sanitizer_get_current_allocated_bytes());
#else
  memory.push_back(mallinfo2().uordblks);
#endif
}

// What the player sees for the first time stays in a cache, but that is a matter of few days. A leak grows on all.
void Month::ExpectNoLeak() {
  std::vector<double> growths;
  // Day 1 is at index 0, so the first ratio is day 6 over day 5, and 60 days give 55 ratios.
  for (size_t later = FirstQuietDay; later < memory.size(); ++later) {
    growths.push_back(memory[later] / memory[later - 1]);
  }
  // The median ignores a few days with a leap, such as a screen opened for the first time. Leaps
  // that add up are left to the check of the total below.
  const auto median = growths.begin() + std::ssize(growths) / 2;
  std::ranges::nth_element(growths, median);
  EXPECT_LT(*median, MostGrowthOfADay) << "Bytes by day: " << testing::PrintToString(memory);
  EXPECT_LT(memory.back() / memory[FirstQuietDay - 1], MostGrowth);
}

void Month::TellOfMilestones() {
  for (const auto& [name, isReached] : Milestones) {
    if (isReached() && reached.insert(name).second) std::printf("Note: day %d: %s\n", day, name);
  }
}

// Of the cards: levels, upgrades and stars. A player needs one to look forward to.
void Month::CountSteps() {
  int now = 0;
  for (const auto& card : User().team->AllPlayers()) now += card->level + card->upgrade + card->star;
  // A sum of 120 after 118 sets the count back to 0, while 120 again, or less, adds a day. A sum
  // that fell becomes the new mark. Steps start at 0, so any card with a level makes the first day
  // count. The third day in a row without a step fails the test.
  daysWithoutStep = now > std::exchange(steps, now) ? 0 : daysWithoutStep + 1;
  EXPECT_LE(daysWithoutStep, 2) << "On day " << day;
}

void Month::TellWhatTheAccountHas() {
  const Zez::UserRecord& record = *User().record->Data;
  std::string stored;
  for (const auto& item : User().userStorageData->Items)
    if (item->Count > 0) stored += Format(" {0}/{1} x{2}", item->Type, item->BasicId, item->Count);
  const std::string line =
      Format("class {0}, {1} trophies, rated {2}, {3} won of {4}, ", User().ClassId, User().CurrentTrophy,
             User().team->CurrentDeckOvr(), record.Win, User().record->GameCount());
  const std::string purse = Format("{0} gold, {1} gems, {2} clovers, {3} honor points, stored:{4}", Gold(), Gems(),
                                   User().money->GetClover(), User().HonorPoint, stored);
  // Sleep adds today's minutes to minutesBefore, so this has to run before it, or today would be
  // missing from one part or counted in both.
  std::printf("Note: day %d: %s%s, %.0f minutes a day\n", day, line.c_str(), purse.c_str(),
              (minutesBefore + MinutesToday()) / day);
}

}  // namespace
