#include "samples/match/trials/Duel.h"

#include "engine/base/Format.h"
#include "engine/scene/Scenes.h"
#include "match/Match.h"
#include "model/team/BattleTeamData.h"
#include "samples/clubleague/SampleLeague.h"
#include "samples/match/trials/SharedServer.h"
#include "samples/match/trials/Teams.h"

void DuelBook::Note(TimeSpan length) {
  const HomeAway mine = Game().m_data.m_myHomeAway, winner = Game().GetHomeAwayWinTeam();
  wins.Note(winner == mine);
  losses.Note(winner == OtherSide(mine));
  draws.Note(winner == HomeAway::None);
  for (const HomeAway side : BothSides) {
    runs.Note(Game().GetTeamScore(side));
    capped.Note(Game().GetTeamScore(side) >= Game().MAX_SCORE);
  }
  minutes.Note(length.TotalMinutes());
}

struct Duel::World : SharedServer<> {
  World(uint64_t seed, int players) : SharedServer(seed, Stage::Account::New, {30, 30}), players(players) {
    if (players == 1) phones[1]->due = TimeSpan::FromDays(1000);
  }

  void Search(int index);
  void RateTeams(int index);
  void Tap(const char* button);
  void Await(const std::function<bool()>& holds) {
    const auto isThere = [&] { return phones[0]->Do(holds) && (players == 1 || phones[1]->Do(holds)); };
    if (!RunUntil(isThere)) Fail("A game of the club league does not go on");
  }

  const int players;
  std::array<Ref<Person>, 2> people;
  std::array<int, 2> ratings{};
  std::array<Ref<BattleTeamData>, 2> rated;  // The opponents of the match whose cards have been rated.
};

void Duel::World::Search(int index) {
  phones[index]->Do([&] {
    UIManager::Instance()->ClearPopup();
    people[index] = Person::Sit({}, lot.Next());
    SearchForANewClub(*server, Format("Owls{0}", index));
  });
}

// As soon as a match is announced, and on both phones alike.
void Duel::World::RateTeams(int index) {
  const Ref<BattleTeamData> opponents = Game().IsClubMatch() ? Game().GetOpponentTeam() : nullptr;
  if (!opponents || opponents == rated[index]) return;
  rated[index] = opponents;
  Game().difficulty_AI = BotDifficulty::Normal;
  RateCards(*Game().GetMyTeam(), {ratings[index]});
  RateCards(*opponents, {ratings[1 - index]});
}

void Duel::World::Tap(const char* button) {
  constexpr float TapSeconds = 0.1f;
  const auto isShown = [button] {
    const auto found = Scenes::Current().Find(button);
    return found && found->IsShown();
  };
  Await(isShown);
  for (const Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
    for (int index = 0; index < players; ++index)
      phones[index]->Do([&] { Person::Finger(stage, *Scenes::Current().Find(button)); });
    RunSeconds(TapSeconds);
  }
}

Duel::Duel(uint64_t seed, DateTime day, bool isAlone) : world(std::make_unique<World>(seed, isAlone ? 1 : 2)) {
  world->host.app.clock.utc = day;
  for (const auto& phone : world->phones) phone->app.clock.utc = day;
  for (int index = 0; index < world->players; ++index) {
    world->Search(index);
    world->phones[index]->app.During(Phase::Network,
                                     {Nobody, [world = world.get(), index] { world->RateTeams(index); }});
  }
}

Duel::~Duel() = default;

void Duel::Play(const Rival& first, const Rival& second, int games, DuelBook& book) {
  world->ratings = {first.rating, second.rating};
  world->people[0]->habits = first.habits;
  if (world->people[1]) world->people[1]->habits = second.habits;
  for (int game = 0; game < games; ++game) {
    if (world->phones[0]->Do(World::IsAtTheResult)) world->Tap("btnRegame");
    world->Await([] { return InGameController::Instance() && !World::IsAtTheResult(); });
    const TimeSpan start = world->now;
    world->Await(World::IsAtTheResult);
    world->phones[0]->Do([&] {
      if (Game().IsAiPlay != (world->players == 1)) Fail("The wrong two have met");
      book.Note(world->now - start);
    });
  }
}
