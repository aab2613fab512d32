// How long a game of a lesson takes, where the time goes, and what it earns.
#include <cstdio>

#include "engine/base/Log.h"
#include "engine/scene/App.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/team/BattleTeamData.h"
#include "samples/match/MatchStage.h"
#include "samples/match/lesson/LessonStage.h"
#include "samples/match/trials/AllCores.h"
#include "samples/match/trials/Person.h"
#include "samples/match/trials/Teams.h"
#include "tables/TableManager.h"
#include "tables/modes/LessonTables.h"
#include "tools/tune/Tune.h"

namespace {

using State = InGameController::State;

// Picks the teams, the worth of XP and the rewards alike, so another lesson needs only another
// number here.
constexpr int Lesson = 3;  // In the middle of the seven.

// Sums over the games played, not means. PrintLessons divides by games or by the seconds at the
// end.
struct LessonBook {
  double Seconds() const { return boards + atBat + inPlay; }

  double boards = 0, atBat = 0, inPlay = 0;  // Seconds.
  double xp = 0, gold = 0, games = 0, errors = 0;
};

// Hands out a reference, so that PlayLesson can add to the sum in place. States other than the two
// views count as inPlay, even the frame in which GameResult is first seen.
double& PartOf(LessonBook& book, State state) {
  return state == State::SimulationView ? book.boards : state == State::BatterView ? book.atBat : book.inPlay;
}

int EarnedXp() {
  int sum = 0;
  for (const auto& [kind, gain] : UserData::Instance()->myLessonData->playRecord->XpGetCount)
    sum += gain->Count * WorthInLesson(Tables().lessonXpTable, Lesson, kind);
  return sum;
}

// The seed picks the opponent and the place in the batting order: 13 gives place 13 % 9 = 4. The
// lesson is set up first, because the rating for the user's cards is read from the opponent that
// it brings.
void PlayLesson(int seed, LessonBook& book) {
  const TimeSpan frame = Clock::Span(1 / 60.0f);
  const auto teams = Tables().lessonTeamTable.All(&QuintaroTable::LessonTeam::LessonBasicId, Lesson);
  Stage::SetUpLesson(*teams[seed % teams.Count()], seed % 9);
  RateCards(*Game().GetMyTeam(), {Game().GetOpponentTeam()->CurrentDeckOvr()});
  const Ref<Person> person = Person::Sit(Person::Practised, seed);
  Stage::EnterSeeded(seed, &Stage::EnterPreparedMatch);
  Stage::RunUntil(
      "the result",
      [&] {
        PartOf(book, InGame().m_state) += frame.TotalSeconds();
        return InGame().m_state == State::GameResult;
      },
      frame);
  person->object->DestroyNow();
  const auto lesson = Tables().lessonBasicTable.Get(Lesson);
  const bool hasWon = Game().m_data.m_winHomeAway == Game().m_data.m_myHomeAway;
  // A poor game still brings GetXpMin: 30 earned against a minimum of 50 count as 50.
  book.xp += std::max<int>(EarnedXp(), lesson->GetXpMin);
  book.gold += hasWon ? lesson->GetGoldWin : lesson->GetGoldLoss;
  ++book.games;
}

}  // namespace

int PrintLessons(int games) {
  const LessonBook book = OnAllCores<LessonBook>([=](int core, int cores) {
    UserData::Instance()->LocalUserDataSet();
    UserData::Instance()->myLessonData = New<MyLessonData>(New<Zez::LessonData>());
    LessonBook mine;
    // Games are dealt out by number: of 4 cores, core 1 plays 1, 5, 9 and so on.
    for (int game = core; game < games; game += cores) Guard([&] { PlayLesson(game, mine); });
    mine.errors = Log::ErrorCount();
    return mine;
  });
  std::printf("%8s %8s %8s %8s %8s %8s\n", "boards", "at bat", "in play", "seconds", "XP/min", "gold/min");
  // The last two figures come from the totals: 400 XP in 300 seconds are 80 a minute.
  std::printf("%8.1f %8.1f %8.1f %8.1f %8.0f %8.0f\n", book.boards / book.games, book.atBat / book.games,
              book.inPlay / book.games, book.Seconds() / book.games, 60 * book.xp / book.Seconds(),
              60 * book.gold / book.Seconds());
  // No figure has a band here, so only logged errors make the command fail.
  return int(book.errors);
}
