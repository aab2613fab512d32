// Lines break and stall, phones and servers die, at any moment from the search to the last reward. Nobody is stuck,
// and nothing is lost or paid twice.
#include <set>

#include "app/global/Addresses.h"
#include "app/requests/Quintaro2WebClient.h"
#include "app/start/SceneOBBController.h"
#include "app/title/TitleController.h"
#include "engine/device/LocalFiles.h"
#include "engine/device/Store.h"
#include "localserver/battle/MatchBook.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubLeague.h"
#include "localserver/features/league/LeagueStanding.h"
#include "match/Match.h"
#include "match/fielding/Fielder.h"
#include "model/account/UserData.h"
#include "model/account/UserRecordData.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/club/ConfrontationMessages.h"
#include "protocol/records/Money.h"
#include "samples/clubleague/SampleLeague.h"
#include "samples/match/MatchStage.h"
#include "tables/SysMessageTable.h"
#include "tables/TableManager.h"
#include "tables/modes/ClassTables.h"
#include "tests/support/Homebound.h"
#include "tests/support/LongRun.h"
#include "tests/support/TwoPhones.h"
#include "tests/support/restless/Audit.h"

namespace MishapTests {

ENUM(Mishap, int, Cut, Stall, PhoneDies, ServerDies)

class UnluckyPhones : public TwoPhones {
 public:
  struct Owner {
    int64_t suid = 0;
    int64_t goldBefore = 0;
    int trophiesBefore = 0;
    std::set<int32_t> matches;
    Ref<Homebound> finger;
    TimeSpan stalledUntil, offUntil;
    bool isOff = false;
  };

  // Who is alone gets a rival.
  UnluckyPhones(int seed, int players, E_PVPMODE mode = E_PVPMODE::CRESTMARK)
      : TwoPhones(seed), mode(mode), owners(players) {
    for (int index = players; index < std::ssize(phones); ++index) phones[index]->due = Never;
    for (int index = 0; index < players; ++index) {
      phones[index]->line->delay = lot.Range(0.0f, 0.1f);
      phones[index]->Do([&] {
        Store::Current().Save();
        owners[index].suid = UserData::Instance()->Suid;
        owners[index].goldBefore = AccountOf(index).Wallet->FreeGold;
        PickUp(index);
        if (mode == E_PVPMODE::CLUB) {
          SearchForANewClub(*server, Format("Owls{0}", index));
        } else {
          Open<BattleMatchUI>()->SetMatching();
        }
      });
    }
  }

  [[nodiscard]] bool PlayUntil(const std::function<bool()>& done, float seconds = 900) {
    return RunUntil([&] { return Recover(), done(); }, seconds);
  }
  void Play(float seconds) {
    (void)PlayUntil([] { return false; }, seconds);
  }
  bool Holds(int index, const std::function<bool()>& what) {
    return !owners[index].isOff && phones[index]->Do([&] { return UIManager::IsValidInstance() && what(); });
  }
  bool AllAreHome() {
    const auto isAtRest = [] { return Homebound::IsHome() && !Quintaro2WebClient::IsIndicator(); };
    for (int index = 0; index < std::ssize(owners); ++index) {
      if (!Holds(index, isAtRest)) return false;
    }
    return bool(server);
  }

  void Strike(Mishap mishap, int index, float seconds) {
    story += Format("\n  at {0} s: {1} for {2} s, with phone {3} in {4}", Trunc(now.TotalSeconds()), mishap,
                    Trunc(seconds), index, phones[index]->Do(Place));
    const TimeSpan until = now + Clock::Span(seconds);
    if (mishap == Mishap::Cut) phones[index]->line->Cut();
    if (mishap == Mishap::Stall) owners[index].stalledUntil = until;
    if (mishap == Mishap::PhoneDies) SwitchOff(index, until);
    if (mishap != Mishap::ServerDies) return;
    host.Do([&] { server = nullptr; });
    serverOffUntil = until;
  }

  void PutOneWinFromPromotion(int index) {
    phones[index]->Do([&] {
      const int trophies = owners[index].trophiesBefore = Tables().classTable.Get(2)->ClassOpenTrophy - 1;
      LocalServer::Transaction step(*server->archive);
      AccountOf(index).Kept<LocalServer::LeagueStanding>()->Trophies = UserData::Instance()->CurrentTrophy = trophies;
      step.Commit();
    });
  }
  // From the next pairing on. The phones hear of it at the end of the first turn, which no referee would believe.
  void TireStarters() {
    hasTiredStarters = true;
    for (int index = 0; index < std::ssize(owners); ++index)
      phones[index]->Do([] { Onlooker::Attend()->excuses = true; });
  }
  void LetAllTap(const std::vector<std::string>& buttons) {
    for (const Owner& owner : owners) owner.finger->buttons = buttons;
  }

  LocalServer::Account& AccountOf(int index) const { return *server->accounts.BySuid(owners[index].suid); }

  const E_PVPMODE mode;
  std::vector<Owner> owners;
  std::string story;

 private:
  static constexpr TimeSpan Never{INT64_MAX};

  static std::string Place() {
    const Ref<SceneObject> popup = UIManager::IsValidInstance() ? UIManager::Instance()->GetCurrentPopup() : nullptr;
    return Format("{0}/{1}", ControllerManager::Instance()->currentState, popup ? popup->name : "");
  }

  void PickUp(int index) {
    Onlooker::Attend()->excuses = hasTiredStarters;
    Person::Sit(Person::Adventurous(lot), lot.Next());
    owners[index].finger = Homebound::Sit();
  }

  void SwitchOff(int index, TimeSpan until) {
    phones[index]->line->Cut();
    phones[index]->due = Never;
    owners[index].isOff = true;
    owners[index].offUntil = until;
  }

  // Only what it has written to its files is left.
  void SwitchOn(int index) {
    const auto files =
        phones[index]->Do([] { return std::make_shared<LocalFiles::Memory>(*LocalFiles::Current().memory); });
    const std::shared_ptr<SlowLine> line = phones[index]->line;
    const std::string gate = phones[index]->Do([] { return Addresses::Current().maintenanceUrl; });
    owners[index].finger = nullptr;
    owners[index].isOff = false;

    Phone& phone = *(phones[index] = std::make_unique<Phone>(lot.Next(), 30));
    phone.line = line;
    phone.due = now;
    phone.app.clock.utc = host.app.clock.utc;
    phone.Do([&] {
      LocalFiles::Current().memory = files;
      Network::Current().Use(line);
      Addresses::Current().maintenanceUrl = gate;
      Scenes::Current().Load(SceneOBBController::SceneName);
      PickUp(index);
    });
  }

  // A player whose session has ended is offered only to quit, and starts the game again. So does one whom the title has
  // led to the lobby without the match, or without its end.
  void Recover() {
    if (!server && now >= serverOffUntil) host.Do([&] { server = LocalServer::Server::Start(Port); });
    for (int index = 0; index < std::ssize(owners); ++index) {
      Owner& owner = owners[index];
      phones[index]->line->isStalled = now < owner.stalledUntil;
      const LocalServer::Seat seat = server ? *AccountOf(index).Kept<LocalServer::Seat>() : LocalServer::Seat();
      const int32_t match = seat.MatchId;
      const bool isShutOut = (match != 0 || !seat.UntoldEnd.empty()) && Holds(index, Homebound::IsHome);
      if (!owner.isOff && (phones[index]->app.quitRequested || isShutOut)) SwitchOff(index, now);
      if (owner.isOff && now >= owner.offUntil) SwitchOn(index);
      if (match != 0 && owner.matches.insert(match).second && hasTiredStarters) TireStartersOf(match);
    }
  }

  void TireStartersOf(int32_t match) {
    host.Do([&] {
      LocalServer::Transaction step(*server->archive);
      LocalServer::MatchBook& book = *server->archive->Find<LocalServer::MatchBook>(match);
      for (const HomeAway side : LocalServer::AwayAndHome) book[side].LowerPitchesTo(lot.Range(1, 12));
      step.Commit();
    });
  }

  TimeSpan serverOffUntil;
  bool hasTiredStarters = false;
};

bool IsLastPlay() {
  return InGameController::Instance() && InGame().m_state == InGameController::State::DefenseView &&
         ThePlay().m_sceneChangeType == SceneChangeType::GameEnd;
}

// Most of a match's time is play, but most can go wrong at its two ends.
void PlayToSomeMoment(UnluckyPhones& world) {
  const int stage = world.lot.Range(0, 4);
  if (stage >= 2)
    ASSERT_TRUE(world.PlayUntil([&] { return world.Holds(0, stage == 2 ? IsLastPlay : world.IsAtTheResult); }));
  world.Play(world.lot.Range(0.0f, std::array{25.0f, 120.0f, 4.0f, 15.0f}[stage]));
}

void ExpectPaidOnceByTheLeague(UnluckyPhones& world, int index) {
  const UnluckyPhones::Owner& owner = world.owners[index];
  LocalServer::Account& account = world.AccountOf(index);
  const LocalServer::LeagueStanding& standing = *account.Kept<LocalServer::LeagueStanding>();
  const Zez::UserRecord& record = *standing.Record;
  EXPECT_EQ(record.Win + record.Draw + record.Lose, std::ssize(owner.matches));

  // Bonuses add less than half. A match that was given up pays nothing.
  const QuintaroTable::Class& stakes = *Tables().classTable.Get(1);
  const int64_t gold = account.Wallet->FreeGold - owner.goldBefore;
  EXPECT_GE(gold, record.Win * stakes.WinGold + record.Draw * stakes.DefeatGold);
  EXPECT_LE(gold, record.Win * stakes.WinGold * 3 / 2 + (record.Draw + record.Lose) * stakes.DefeatGold);
  const int trophiesOfWins = owner.trophiesBefore + record.Win * stakes.WinTrophy;
  EXPECT_LE(standing.Trophies, trophiesOfWins);
  EXPECT_GE(standing.Trophies, trophiesOfWins - record.Lose * stakes.DefeatTrophy);

  EXPECT_EQ(UserData::Instance()->CurrentTrophy, standing.Trophies);
  EXPECT_EQ(UserData::Instance()->record->GameCount(), std::ssize(owner.matches));
}

void ExpectPaidOnceByTheClubs(UnluckyPhones& world, int index, LocalServer::Call& call) {
  const auto record = call.Ask<ZezGame::ConfrontationRecordReq>()->Records[0];
  EXPECT_EQ(record->PlayCount, std::ssize(world.owners[index].matches));
  const int64_t gold = world.AccountOf(index).Wallet->FreeGold - world.owners[index].goldBefore;
  const int64_t ofAWin = PrizeOfLeagueGame(call, Zez::WinLoseType::Win).Count;
  const int64_t otherwise = PrizeOfLeagueGame(call, Zez::WinLoseType::Lose).Count;
  const int mostWon = record->Score / 3;  // Three points each, and one for a draw.
  EXPECT_GE(gold, record->Score * std::min(ofAWin / 3, otherwise));
  EXPECT_LE(gold, mostWon * ofAWin + (record->PlayCount - mostWon) * otherwise);
}

void ExpectSettledOnce(UnluckyPhones& world, int index) {
  EXPECT_EQ(world.AccountOf(index).Kept<LocalServer::Seat>()->MatchId, 0);
  EXPECT_THAT(Audit::DifferencesFrom(*world.server), IsEmpty());
  LocalServer::Transaction undone(*world.server->archive);
  LocalServer::Call call{*world.server, Clock::Current().utc, world.server->accounts.BySuid(world.owners[index].suid)};
  if (world.mode == E_PVPMODE::CLUB) {
    ExpectPaidOnceByTheClubs(world, index, call);
  } else {
    ExpectPaidOnceByTheLeague(world, index);
  }
  EXPECT_EQ(UserData::Instance()->crestmarkBoxData->starCount,
            call.Ask<ZezGame::CrestmarkRewardBoxInfoReq>()->StarCount);
}

void ExpectAllToGetHome(UnluckyPhones& world) {
  const bool areHome = world.PlayUntil([&] { return world.AllAreHome(); }, 2000);
  SCOPED_TRACE(world.story);
  for (int index = 0; index < std::ssize(world.owners); ++index) {
    world.phones[index]->Do([&] {
      EXPECT_TRUE(Homebound::IsHome()) << "Phone " << index << " is stuck " << Homebound::Whereabouts();
      if (areHome) ExpectSettledOnce(world, index);
    });
  }
}

void PlayWithMishaps(int seed, E_PVPMODE mode) {
  SCOPED_TRACE(Format("seed {0}", seed));
  const size_t logged = LoggedLines().size();
  UnluckyPhones world(seed, 1 + seed / 2 % 2, mode);
  if (seed % 2 == 0) world.TireStarters();
  std::vector<std::string> wayHome = world.owners[0].finger->buttons;
  if (seed % 3 == 0) {
    world.LetAllTap({"btnRematch", "btnRegame"});
  } else {
    world.PutOneWinFromPromotion(0);
  }
  PlayToSomeMoment(world);
  world.LetAllTap(wayHome);
  // A further one often strikes on the way back into the match.
  for (int count = 0; count == 0 || world.lot.Value() < 0.4f; ++count) {
    const Mishap mishap = Mishap(count == 0 ? (seed + seed / 4) % 4 : world.lot.Range(0, 4));
    const bool outlastsTheMatch = mishap == Mishap::PhoneDies && world.lot.Value() < 0.1f;
    world.Strike(mishap, world.lot.Range(0, int(world.owners.size())), outlastsTheMatch ? 700 : world.lot.Range(0, 30));
    world.Play(world.lot.Range(0.0f, 25.0f));
  }
  // A search that has got no battle server waits to be left.
  wayHome.push_back("btnTryLeave");
  world.LetAllTap(wayHome);
  ExpectAllToGetHome(world);
  const std::vector<std::string> lines = LoggedLines();
  EXPECT_THAT(std::vector(lines.begin() + logged, lines.end()), Each(Not(HasSubstr("stands still")))) << world.story;
}

TEST(Mishaps, EverybodyGetsBackToTheLobbyAndTheMatchIsSettledOnce) {
  for (int seed : Runs(4, 600)) PlayWithMishaps(seed, E_PVPMODE::CRESTMARK);
}

TEST(Mishaps, AMatchBetweenClubsIsSettledOnceToo) {
  for (int seed : Runs(4, 300)) PlayWithMishaps(seed, E_PVPMODE::CLUB);
}

TEST(Mishaps, WhoIsPutOutOfTheClubDuringItsMatchIsPaidAndGetsHome) {
  UnluckyPhones world(3, 1, E_PVPMODE::CLUB);
  ASSERT_TRUE(world.PlayUntil([&] { return world.Holds(0, IsLastPlay); }));
  world.phones[0]->Do([&] {
    Stage::OnServer(*world.server, [](LocalServer::Call& call) {
      const auto club = ClubOf(call);
      JoinClub(call, club->Seq, 1900);
      LeaveClub(call, *club, call.account->Suid, true);
    });
  });
  const std::vector<std::string> wayHome = world.owners[0].finger->buttons;
  world.LetAllTap({"btnRegame"});
  ASSERT_TRUE(world.PlayUntil([&] { return world.Holds(0, world.IsAtTheResult); }));
  world.Play(20);
  world.LetAllTap(wayHome);
  EXPECT_TRUE(world.PlayUntil([&] { return world.AllAreHome(); }, 100)) << world.phones[0]->Do(Homebound::Whereabouts);
  world.phones[0]->Do([&] {
    EXPECT_THAT(Audit::DifferencesFrom(*world.server), IsEmpty());
    EXPECT_GT(world.AccountOf(0).Wallet->FreeGold, world.owners[0].goldBefore);
    EXPECT_FALSE(UserData::Instance()->myClub);
  });
}

TEST(Mishaps, APhoneThatIsKilledJoinsItsMatchAgainAndTheTwoPlayItOut) {
  UnluckyPhones world(9, 2);
  const auto playsAPerson = [] { return InGameController::Instance() && Stage::IsTurnOpen() && !Game().IsBotPlay; };
  const auto sees = [&](SysMessageType text) {
    return world.PlayUntil([&] { return world.Holds(1, [&] { return world.phones[1]->player.Sees(TextOf(text)); }); },
                           60);
  };
  ASSERT_TRUE(world.PlayUntil([&] { return world.Holds(0, playsAPerson); }));
  world.Play(20);
  world.Strike(Mishap::PhoneDies, 0, 5);
  EXPECT_TRUE(sees(SysMessageType::Network_DisconnectEnemy));
  EXPECT_TRUE(sees(SysMessageType::Crestmak_Reconnect));
  ASSERT_TRUE(world.PlayUntil([&] { return world.Holds(0, playsAPerson) && world.Holds(1, playsAPerson); }, 30));

  const auto standing = [] {
    const PlayData& board = Game().m_data;
    return std::tuple(board.m_score, board.m_rotationCount, board.m_outCount, board.m_ballCount, board.m_strikeCount,
                      Game().GetNowHitterIndex(), Game().GetNowPitcher()->pitchAbleCount);
  };
  EXPECT_EQ(world.phones[0]->Do(standing), world.phones[1]->Do(standing));
  ASSERT_TRUE(world.PlayUntil([&] { return world.Both(world.IsAtTheResult); }));
  EXPECT_TRUE(world.Both([] { return !Game().IsBotPlay; }));
  ExpectAllToGetHome(world);
}

TEST(Mishaps, TheTitleGetsInAtAServerThatHasStartedAnewSinceTheHandshake) {
  UnluckyPhones world(5, 1);
  world.Strike(Mishap::PhoneDies, 0, 1);
  const auto isPastTheHandshake = [] {
    return TitleController::Instance() && TitleController::Instance()->step == TitleController::Step::Content;
  };
  ASSERT_TRUE(world.PlayUntil([&] { return world.Holds(0, isPastTheHandshake); }));
  world.Strike(Mishap::ServerDies, 0, 0);
  ExpectAllToGetHome(world);
}

}  // namespace MishapTests
