// Whether the matches that a mode sets up are worth playing: with a team as good as the opponent's, a practised player
// clears each, but not always.
#include <cstdio>

#include "engine/base/Format.h"
#include "engine/scene/App.h"
#include "localserver/rules/Calendar.h"
#include "match/Match.h"
#include "match/modes/POMModeRule.h"
#include "match/modes/StModeRule.h"
#include "model/account/MyLessonData.h"
#include "model/account/UserData.h"
#include "model/progress/UserPieceOfMemoryData.h"
#include "model/team/ModeTeams.h"
#include "protocol/modes/PomMessages.h"
#include "protocol/modes/SituationTrainingMessages.h"
#include "samples/match/MatchStage.h"
#include "samples/match/lesson/LessonStage.h"
#include "samples/match/trials/AllCores.h"
#include "samples/match/trials/Teams.h"
#include "samples/match/trials/Trial.h"
#include "tables/modes/LessonTables.h"
#include "tables/modes/SituationTrainingTables.h"
#include "tools/tune/Tune.h"
#include "tools/tune/Visitors.h"

namespace {

// Clears has a fixed number of rows, and Try writes to them by the place in the list.
// AllChallenges must not list more than this.
constexpr int MostRows = 128;

// One row of a mode's table.
struct Challenge {
  std::string name;
  std::string group;  // In which each opponent is better than the one before.
  // Fills Game() with the match. It runs long after the list was made, so it has to own what it
  // captures.
  std::function<void()> prepare;
  int mostClears = 90;  // In per cent.
  int usersRating = 0;  // That of the opponents unless it is given.
};

UserPieceOfMemoryData& Scrapbook() { return *UserData::Instance()->pieceOfMemoryData; }

// Asks the server for the players now and keeps the answer in the closure, because the call is
// gone when prepare runs.
void ListStages(LocalServer::Call& call, std::vector<Challenge>& all) {
  constexpr int FirstSteps = 3;  // These may be easy.
  for (const auto& stage : Tables().stageModeTable.All()) {
    ZezGame::PomStagePlayerGetReq request;
    request.PomId = stage->StageModeId;
    all.push_back({Format("stage {0}", stage->StageModeId), Format("chapter {0}", stage->StageModeBasicId),
                   [stage, players = call.Ask(request)->Players] {
                     // Try reads the missions of the stage from here after the match.
                     Scrapbook().selectedStage = stage;
                     POMModeRule::POMModeDataSetting(POMTeamData::Of(stage, players));
                   }});
    if (stage->StageModeId <= FirstSteps) all.back().mostClears = 100;
  }
}

// Walks through the current week from its start, a day at a time, because each request answers for
// call.now. That leaves call.now seven days after the start of the week.
void ListDrills(LocalServer::Call& call, std::vector<Challenge>& all) {
  constexpr int Days = 7;
  call.now = LocalServer::Current(call, LocalServer::Cycle::Week).Start();
  for (int day = 0; day < Days; ++day, call.now = call.now + TimeSpan::FromDays(1)) {
    const auto drills = call.Ask<ZezGame::SituationTrainingInfoGetReq>();
    for (const auto& team : drills->Teams) {
      // The group is the id without its last digit: 34 belongs to day 3.
      all.push_back(
          {Format("drill {0}", team->SituationTrainingId), Format("day {0}", team->SituationTrainingId / 10),
           [team] { StModeRule::STModeDataSetting(team->SituationTrainingId, SituationTrainingTeamData::Of(team)); }});
    }
  }
}

// Against the player's own cards, which are as good as a league opponent's.
void ListVisitors(LocalServer::Call& call, std::vector<Challenge>& all) {
  for (const Visit& visit : AllVisits(call, 1)) {
    all.push_back({.name = Format("visitors {0}", visit.team),
                   .group = "visitors",
                   .prepare = visit.prepare,
                   .usersRating = visit.rating});
  }
}

void ListLessons(std::vector<Challenge>& all) {
  constexpr int Pupil = 2;  // In the batting order, from 0.
  UserData::Instance()->myLessonData = New<MyLessonData>(New<Zez::LessonData>());
  for (const auto& team : Tables().lessonTeamTable.All()) {
    all.push_back({Format("lesson {0}", team->LessonTeamId), Format("course {0}", team->LessonBasicId),
                   [team] { Stage::SetUpLesson(*team, Pupil); }});
  }
}

// With the opponents that the game server names.
std::vector<Challenge> AllChallenges() {
  // Server, transaction and call live only as long as this function. The order of the lists is the
  // order of the rows, so each core and PrintModes must get the same list from here.
  const auto server = New<LocalServer::Server>();
  LocalServer::Transaction step(*server->archive);
  LocalServer::Call call{*server, server->Now(), server->accounts.Create()};
  std::vector<Challenge> all;
  ListStages(call, all);
  ListDrills(call, all);
  ListLessons(all);
  ListVisitors(call, all);
  return all;
}

// Not a mere getter: it replaces the match in Game() with that of the challenge. IsCleared goes on
// to play what this has prepared.
int RatingOfOpponent(const Challenge& challenge) {
  challenge.prepare();
  return Game().GetOpponentTeam()->CurrentDeckOvr();
}

// How often each challenge was cleared, and how often with its second and its third star.
struct Clears {
  std::array<std::array<double, 3>, MostRows> stars{};
  double errors = 0;
};

// Plays one match to its end and leaves it in Game(), where Try looks up the mode and the
// missions. Anything but a win of the user's side counts as not cleared.
bool IsCleared(const Challenge& challenge, const Person::Habits& habits, uint64_t seed) {
  PlayToResult(habits, seed, [&] {
    const int rating = RatingOfOpponent(challenge);
    // Must follow the preparation, which brings the team whose cards are rated here. Visitors give
    // a rating of their own; elsewhere the user gets that of the opponent.
    RateCards(*Game().GetMyTeam(), {challenge.usersRating > 0 ? challenge.usersRating : rating});
    Stage::EnterPreparedMatch();
  });
  return Game().m_data.m_winHomeAway == Game().m_data.m_myHomeAway;
}

// Of somebody who is after the other stars.
Person::Habits HabitsForMissions(const QuintaroTable::StageMode& stage) {
  using enum E_MISSION_TYPE;
  // Starts from the practised player and changes only what a mission asks for. If the two missions
  // ask for different things, he does both.
  Person::Habits habits = Person::Practised;
  for (const E_MISSION_TYPE mission : {stage.Mission2, stage.Mission3}) {
    if (mission == BUNTRUN) habits.bunts = 0.6f;
    if (mission == POWERHIT || mission == HR) habits.aims = 1;
  }
  return habits;
}

// A stage takes two matches with the same seed: one to see whether it is cleared, and one by
// somebody who goes for the missions. The stars count only if that second match is won too, so
// their share can exceed that of the clears. Other modes stop after the first match and keep 0
// there.
void Try(const Challenge& challenge, uint64_t seed, std::array<double, 3>& stars) {
  stars[0] += IsCleared(challenge, Person::Practised, seed);
  if (Game().GameMode != GameMode::Pom) return;
  const QuintaroTable::StageMode& stage = *Scrapbook().selectedStage;
  if (!IsCleared(challenge, HabitsForMissions(stage), seed)) return;
  stars[1] += Scrapbook().pomInGame.MissionClearCheck(stage.Mission2, stage.Mission2Value);
  stars[2] += Scrapbook().pomInGame.MissionClearCheck(stage.Mission3, stage.Mission3Value);
}

Clears TryAll(int tries) {
  return OnAllCores<Clears>([&](int core, int cores) {
    UserData::Instance()->LocalUserDataSet();
    const std::vector<Challenge> challenges = AllChallenges();
    Clears clears;
    // All matches of all rows share one numbering: with 50 tries, match 120 belongs to row 120 /
    // 50 = 2. Stepping by the number of cores spreads the tries of a row over them, and the match
    // number is also the seed, so no two tries share one.
    for (int match = core; match < tries * std::ssize(challenges); match += cores) {
      const int row = match / tries;
      Guard([&] { Try(challenges[row], match, clears.stars[row]); });
    }
    clears.errors = Log::ErrorCount();
    return clears;
  });
}

}  // namespace

int PrintModes(int tries) {
  constexpr int LeastClears = 20;
  const Clears clears = TryAll(tries);

  // The matches are over by now. This app only prepares each challenge once more, to read the
  // rating of its opponent.
  App app;
  App::Enter in(app);
  Stage::StartClient();
  UserData::Instance()->LocalUserDataSet();
  std::printf("%-12s %8s %10s %10s %8s %8s\n", "", "rating", "clears %", "band", "star 2 %", "star 3 %");
  int outside = int(clears.errors), row = 0, ratingBefore = 0;
  std::string group;
  for (const Challenge& challenge : AllChallenges()) {
    const int rating = RatingOfOpponent(challenge);
    // In whole per cent, rounded down: 43 clears in 50 tries give 4300 / 50 = 86.
    const auto share = [&](int star) { return int(100 * clears.stars[row][star]) / tries; };
    // The exchange stands on the left so that it runs for each row and remembers the group. The
    // first row of a group has nobody to be compared with; after it, a rating equal to the one
    // before already earns a star.
    const bool isNoBetter = std::exchange(group, challenge.group) == challenge.group && rating <= ratingBefore;
    const bool isOutside = share(0) < LeastClears || share(0) > challenge.mostClears;
    std::printf("%-12s %7d%c %9d%c %6d-%-3d %8d %8d\n", challenge.name.c_str(), rating, isNoBetter ? '*' : ' ',
                share(0), isOutside ? '*' : ' ', LeastClears, challenge.mostClears, share(1), share(2));
    // A row can count twice, once for its opponent and once for its share of clears.
    outside += isNoBetter + isOutside;
    ratingBefore = rating;
    ++row;
  }
  return outside;
}
