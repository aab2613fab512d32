// How the league treats a new player, from the first game on: with the team that the founding gives, without another
// card, and against the rivals of the local server.
#include <cstdio>

#include "core/ui/Open.h"
#include "engine/scene/Scenes.h"
#include "localserver/Server.h"
#include "localserver/features/league/LeagueStanding.h"
#include "localserver/rules/Belongings.h"
#include "localserver/rules/Cards.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/account/UserData.h"
#include "model/team/UserTeamData.h"
#include "samples/Stage.h"
#include "samples/match/MatchStage.h"
#include "samples/match/Onlooker.h"
#include "samples/match/trials/AllCores.h"
#include "samples/match/trials/Person.h"
#include "tools/tune/Tune.h"
#include "ui/pairing/BattleMatchUI.h"

namespace {

constexpr int Games = 12;
const TimeSpan LeagueFrame = Clock::Span(1 / 30.0f);

struct Share {
  double wins = 0, draws = 0, games = 0, trophies = 0;
};
struct FirstGames {
  std::array<Share, Games> shares;
  double twoOfThree = 0, none = 0, players = 0;  // Who won that many of the first three.
  Scorebook scores;
};

// Only the games count here, not how long a pitcher rests.
void RestEverybody(LocalServer::Server& server) {
  Stage::OnServer(server, [](LocalServer::Call& call) {
    for (const auto& card : call.account->Kept<LocalServer::Collection>()->Pitchers)
      card->PitchingCount = LocalServer::StaminaOf(card->BasicId);
  });
  for (const auto& [id, card] : UserData::Instance()->team->pitchers) card->pitchAbleCount = card->GetBallCountMax();
}

void Tap(const char* name) {
  const auto button = [name] { return Scenes::Current().Find(name); };
  Stage::RunUntil(
      name, [&] { return button() && button()->IsShown(); }, LeagueFrame);
  for (Touch::Stage stage : {Touch::Stage::Began, Touch::Stage::Ended}) {
    Person::Finger(stage, *button());
    App::Current().Frame(LeagueFrame);
  }
}

void PlayFirstGames(const Person::Habits& habits, uint64_t seed, FirstGames& book) {
  App app;
  App::Enter in(app);
  app.random = Random(seed);
  LocalServer::Server& server = Stage::StartInLobby(Stage::Account::New);
  const Ref<Person> person = Person::Sit(habits, seed);
  Onlooker::Attend()->turnEnded.Add({Nobody, [&book](const TurnRecord& turn) { book.scores.Note(turn); }});
  const auto standing = server.accounts.BySuid(UserData::Instance()->Suid)->Kept<LocalServer::LeagueStanding>();
  Open<BattleMatchUI>()->SetMatching();
  for (int game = 0; game < Games; ++game) {
    const auto isOver = [] {
      return InGameController::Instance() && InGame().m_state == InGameController::State::GameResult;
    };
    book.shares[game].trophies += standing->Trophies;
    Stage::RunUntil("the result", isOver, LeagueFrame);
    ++book.shares[game].games;
    book.shares[game].wins += Game().m_data.m_winHomeAway == Game().m_data.m_myHomeAway;
    book.shares[game].draws += Game().m_data.m_winHomeAway == HomeAway::None;
    if (game == 2) {
      book.twoOfThree += standing->Record->Win >= 2;
      book.none += standing->Record->Win == 0;
      ++book.players;
    }
    RestEverybody(server);
    if (game + 1 == Games) break;
    Tap("btnRegame");
    Stage::RunUntil(
        "the next game", [&] { return !isOver(); }, LeagueFrame);
  }
}

}  // namespace

int PrintLeague(int players) {
  const std::pair<const char*, Person::Habits> people[] = {
      {"clumsy", Person::Clumsy}, {"new", Person::Newcomer}, {"practised", Person::Practised}};
  for (const auto& [name, habits] : people) {
    const FirstGames book = OnAllCores<FirstGames>([&](int core, int cores) {
      FirstGames mine;
      for (int player = core; player < players; player += cores) {
        Guard([&] { PlayFirstGames(habits, player + 1, mine); });
      }
      return mine;
    });
    std::printf("%-10s two of the first three %3.0f %%, none %3.0f %%\n", name, 100 * book.twoOfThree / book.players,
                100 * book.none / book.players);
    std::printf(
        "  the computer lets %.0f %% of its pitches slip, takes %.0f %% of its third strikes and scores %.2f a half\n",
        100 * book.scores.user.gotAway(), 100 * book.scores.opponent.taken(), book.scores.opponent.runs());
    for (int game = 0; game < Games; ++game) {
      const Share& share = book.shares[game];
      std::printf("  game %2d: wins %3.0f %%, draws %3.0f %%, trophies before %4.0f\n", game + 1,
                  100 * share.wins / share.games, 100 * share.draws / share.games, share.trophies / share.games);
    }
  }
  return 0;
}
