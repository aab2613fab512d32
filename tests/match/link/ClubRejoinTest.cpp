// The way back from the title into a match of the club league, on the real server.
#include "localserver/battle/Matches.h"
#include "localserver/features/club/Club.h"
#include "localserver/features/club/ClubLeague.h"
#include "match/Match.h"
#include "match/control/InGameController.h"
#include "model/account/MoneyManage.h"
#include "samples/clubleague/SampleLeague.h"
#include "samples/match/MatchStage.h"
#include "tests/support/Homebound.h"
#include "tests/support/LobbyTest.h"

namespace {

class ClubRejoinTest : public LobbyTest {
 protected:
  // The game comes to the title with a match that has begun.
  ClubRejoinTest() {
    GoToLeagueDay(2);
    OnServer([&](LocalServer::Call& call) {
      FoundClub(call, "Owls");
      match = OpenMatch(call, Zez::BattleMode::Club, 0)->Id;
    });
    ControllerManager::Instance()->ReturnToTitle();
    person = Homebound::Sit();
  }
  bool Await(const std::function<bool()>& done) { return RunUntil(done, 120); }

  int32_t match = 0;
  Ref<Homebound> person;
};

TEST_F(ClubRejoinTest, TheMatchGoesOnUnderItsRule) {
  ASSERT_TRUE(Await([] { return InGameController::Instance() && Stage::IsTurnOpen(); }));
  EXPECT_TRUE(Game().IsClubMatch());
  OnServer(
      [](LocalServer::Call& call) { EXPECT_EQ(Game().ConfrontationType, LocalServer::LeagueWeek::Of(call).Rule()); });
}

TEST_F(ClubRejoinTest, AnEndSinceTheAccountWasLoadedBringsItsPrize) {
  ASSERT_TRUE(Await([this] { return TimesHeard(ZezGame::ProtocolId::UserDataLoad) == 1; }));
  int64_t gold = 0;
  OnServer([&](LocalServer::Call& call) {
    const int64_t before = call.account->Wallet->AllGold();
    SettleMatch(call.server, *call.server.archive->Find<LocalServer::MatchBook>(match));
    gold = call.account->Wallet->AllGold();
    EXPECT_GT(gold, before);
  });
  ASSERT_TRUE(Await(Homebound::IsHome));
  EXPECT_EQ(User().money->GetTotalGold(), gold);
}

}  // namespace
