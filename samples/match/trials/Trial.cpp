#include "samples/match/trials/Trial.h"

#include <ctime>

#include "engine/base/Failure.h"
#include "engine/base/Format.h"
#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "engine/scene/Finally.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "match/fielding/Fielder.h"
#include "match/play/DefenceManager.h"
#include "samples/Stage.h"
#include "samples/match/Onlooker.h"
#include "samples/match/trials/AllCores.h"
#include "samples/match/trials/Teams.h"
#include "tables/TableManager.h"
#include "tables/match/StadiumTables.h"

namespace {

constexpr int MostErrors = 20;  // Then a core gives up.
const TimeSpan TrialFrame = Clock::Span(1 / 30.0f);

Stage::MatchSetUp SetUpOf(const Trial& trial) {
  return {.first = true,
          .second = trial.basesLoaded,
          .third = trial.basesLoaded,
          .stadium = trial.stadium,
          .autoPlay = !trial.user,
          .difficulty = trial.difficulty,
          .prepare = [&trial](BattleTeamData& mine, BattleTeamData& other) {
            RateCards(mine, trial.usersCards);
            RateCards(other, trial.opponentsCards);
          }};
}

Stage::MatchSetUp AnySetUp(Random& lot) {
  const auto toss = [&lot] { return lot.Value() < 0.5f; };
  const auto stadiums = Tables().stadiumBasicTable.All();
  return {.first = toss(),
          .second = toss(),
          .third = toss(),
          .outs = lot.Range(0, GameManager::OUT_MAX),
          .stadium = stadiums[lot.Range(0, stadiums.Count())]->StadiumBasicId,
          .autoPlay = toss() && toss(),
          .difficulty = BotDifficulty(lot.Range(+BotDifficulty::VeryEasy, +BotDifficulty::End)),
          .prepare = [&lot](BattleTeamData& mine, BattleTeamData& other) {
            DrawCards(mine, lot);
            DrawCards(other, lot);
          }};
}

// What a trial's seed makes of it: the situation, who plays, and the seed of the match itself.
struct Draw {
  Draw(const Trial& trial, uint64_t seed) : lot(~seed) {
    setUp = trial.anythingGoes ? AnySetUp(lot) : SetUpOf(trial);
    setUp.mySide = HomeAway(seed % 2);
    habits = trial.anythingGoes ? Person::Adventurous(lot) : trial.user.value_or(Person::Practised);
    matchSeed = lot.Next();
  }

  Random lot;
  Stage::MatchSetUp setUp;
  Person::Habits habits;
  uint64_t matchSeed;
};

}  // namespace

void PlayToResult(const Person::Habits& habits, uint64_t seed, const std::function<void()>& enter) {
  const Ref<Person> person = Person::Sit(habits, ~seed);
  Finally leave([&] { person->object->DestroyNow(); });
  Stage::EnterSeeded(seed, enter);
  Stage::RunUntil(
      "the result", [] { return InGame().m_state == InGameController::State::GameResult; }, TrialFrame);
}

void Trial::Play(uint64_t seed, Scorebook& book) const {
  App& app = App::Current();
  const Draw draw(*this, seed);
  const Action<const TurnRecord&> note{Nobody, [&book](const TurnRecord& turn) { book.Note(turn); }};
  Onlooker::Attend()->turnEnded.Add(note);
  Finally leave([&] { Onlooker::Attend()->turnEnded.Remove(note); });

  const std::clock_t processorStart = std::clock();
  const TimeSpan start = app.clock.gameTime;
  PlayToResult(draw.habits, draw.matchSeed, [&] { Stage::EnterMatch(draw.setUp); });
  book.processorSeconds += double(std::clock() - processorStart) / CLOCKS_PER_SEC;
  book.gameSeconds += (app.clock.gameTime - start).TotalSeconds();
  book.minutes.Note((app.clock.gameTime - start).TotalSeconds() / 60);

  const HomeAway winner = Game().GetHomeAwayWinTeam();
  book.wins.Note(winner == draw.setUp.mySide);
  book.losses.Note(winner == OtherSide(draw.setUp.mySide));
  book.draws.Note(winner == HomeAway::None);
}

void Trial::PlayTo(uint64_t seed, int turn) const {
  const Draw draw(*this, seed);
  Person::Sit(draw.habits, ~draw.matchSeed);
  Stage::EnterSeeded(draw.matchSeed, [&] { Stage::EnterMatch(draw.setUp); });
  const auto isOpen = [] { return Stage::IsTurnOpen(); };
  const auto runUntil = [turn](std::string_view what, const std::function<bool()>& done) {
    const auto isOver = [] { return ThePlay().m_sceneChangeType == SceneChangeType::GameEnd; };
    Stage::RunUntil(
        what, [&] { return done() || isOver(); }, TrialFrame);
    if (isOver()) Fail(Format("That match has no play from turn {0} on", turn));
  };
  for (int turnsBefore = 0; turnsBefore <= turn; ++turnsBefore) {
    runUntil("a turn", isOpen);
    runUntil("the pitch", std::not_fn(isOpen));
  }
  runUntil("the contact", [] { return Defence().m_status != DefenceManager::Status::None; });
}

Scorebook Trial::Run(int appearances) const {
  return OnAllCores<Scorebook>([&](int core, int cores) {
    Scorebook book;
    constexpr uint64_t SeedsOfACore = 1'000'000;
    for (uint64_t seed = core * SeedsOfACore; book.user.walks.count * cores < appearances; ++seed) {
      const auto errorsBefore = Log::ErrorCount();
      if (errorsBefore > MostErrors) break;
      Guard([&] { Play(seed, book); });
      if (Log::ErrorCount() > errorsBefore) Log::Warning(Format("That was the match of seed {0}", seed));
    }
    book.errors = Log::ErrorCount();
    return book;
  });
}
