// Leaving a match and coming back, whoever has failed.
#include <chrono>
#include <thread>

#include "engine/transport/RealCarrier.h"
#include "localserver/rules/Cards.h"
#include "protocol/economy/DoubleGoldMessages.h"
#include "protocol/economy/RewardBoxMessages.h"
#include "tests/localserver/battle/BattleTest.h"

namespace Scripted {
namespace {

// Up to where it waits to be let in.
void ComeBack(const Ref<Peer>& peer) {
  // A failed ASSERT leaves only this helper; the test that called it runs on.
  ASSERT_TRUE(peer->StartAgain());
  ASSERT_TRUE(peer->Await<Reconnect>());
  peer->Say<ReconnectLoadingEndQ>();
  ASSERT_TRUE(peer->Await<ReconnectLoadingEndA>());
}

TEST_F(PairTest, WhoComesBackEntersAtTheNextTurn) {
  Throw(both);
  away->Hang();
  EXPECT_EQ(home->Await<Disconnected>()->DisconnectedId, away->phone.suid);
  ComeBack(away);
  Wait(2);
  // Away is connected again, but until he is let in he still counts as absent for home.
  EXPECT_FALSE(home->lastAlive->IsAlive);
  home->Say(EndOf(home, [](BattleTurnInfo& summary) { summary.Score[16] = summary.BallCount = 1; }));
  EXPECT_EQ(home->News(), "TurnEndAll");
  // ComeBack took Reconnect and ReconnectLoadingEndA out of heard. That only AuthA is left shows
  // that the end of the turn wasn't sent to who waits.
  EXPECT_EQ(away->News(), "AuthA");

  // This start of a turn opens the door. Away gets the situation after home's last summary,
  // together with the shift told here, and the one pitch thrown is off the pitcher's stamina.
  home->Say(With(&TurnStartQ::CurrentShiftBasicId, 3));
  const auto start = away->Await<ReconnectGameStart>();
  EXPECT_TRUE(start->BattleTurnInfo->Equals(home->situation));
  EXPECT_EQ(start->CurrentShiftBasicId, 3);
  EXPECT_EQ(start->HomeCurrentPitcherId, 200001);
  EXPECT_EQ(start->HomePitchingCounts[0]->PitchingCount, LocalServer::StaminaOf(200001) - 1);
  EXPECT_EQ(home->News(), "ReconnectLoadingEndA");
  away->Say<TurnStartQ>();
  EXPECT_FALSE(home->Await<TurnStartAll>()->IsBotPlay);
}

TEST_F(PairTest, AfterARestartTheMatchStandsWhereATurnCanStart) {
  struct Case {
    const char* what;
    Change change;
    std::string standing;
  };
  const Case cases[] = {
      {"a foul", [](auto& s) { s.SceneChangeType = SceneChangeType::Foul, s.StrikeCount = 2, s.BallCount = 3; },
       "16: 3-2, 0 out, batter 0, 7 on third"},
      {"ball four, whose walk was never told", [](auto& s) { s.BallCount = 4; },
       "16: 3-2, 0 out, batter 0, 7 on third"},
      {"strike three", [](auto& s) { s.StrikeCount = 3, s.OutCount = 1, s.CurrentBattingOrder = 8, s.Base3Runner = 0; },
       "16: 0-0, 2 out, batter 0, 0 on third"},
      {"the strike that ends a half", [](auto& s) { s.StrikeCount = 3; }, "16: 0-0, 2 out, batter 0, 0 on third"},
      {"a change of sides", [](auto& s) { s.SceneChangeType = SceneChangeType::AttackRotation, s.RotationCount = 17; },
       "17: 0-0, 0 out, batter 0, 7 on third"}};
  // The cases follow each other in one match. Ball four comes after the foul's 3-2 and leaves it
  // standing; strike three with one out makes two, and batter 8 is followed by 0. From there
  // another third strike would be the third out, where no turn can start, so the two outs stay and
  // only the count is cleared. Both play the first case, and home alone the others, since away
  // doesn't come back after the restart.
  for (Peers playing = both; const Case& c : cases) {
    PlayTurn(std::exchange(playing, {home}), c.change);
    RestartServer();
    ComeBack(home);
    const BattleTurnInfo s = *home->Await<ReconnectGameStart>()->BattleTurnInfo;
    EXPECT_EQ(Format("{0}: {1}-{2}, {3} out, batter {4}, {5} on third", s.RotationCount, s.BallCount, s.StrikeCount,
                     s.OutCount, s.CurrentBattingOrder, s.Base3Runner),
              c.standing)
        << c.what;
    EXPECT_EQ(s.SceneChangeType, SceneChangeType::None);
    EXPECT_TRUE(home->Await<Disconnected>());
  }
}

TEST_F(PairTest, ThePlayedResultCountsForWhoHasLeftAndIsToldIfItIsNews) {
  // Home signs in and loads the account before the match ends, so the result isn't in what he has
  // loaded.
  home->Hang();
  home->phone.SignIn();
  home->phone.Ask(UserDataLoadReq());
  EXPECT_FALSE(Finish({away}, 0, 1)->IsRematchable);

  // Not StartAgain, whose loads would bring the result and leave nothing to tell. The offer leads
  // to a connection on which GameEnd is the news.
  const auto offer = home->phone.Ask(GameReconnectReq());
  ASSERT_TRUE(offer->IsReconnectable);
  home->Dial(offer->Host, offer->Port, offer->Key);
  home->Say(home->Claim());
  EXPECT_EQ(home->Await<GameEnd>()->GameEndResult->Trophy, 40);
  EXPECT_FALSE(home->StartAgain());
  EXPECT_EQ(RecordOf(home).Win, 1);
}

TEST_F(PairTest, AnEndThatFallsBetweenTheLoadsOfAnAccountIsToldToo) {
  home->Hang();
  home->phone.SignIn();
  // The first of the two loads that StartAgain makes. The end comes before the second, so home has
  // seen only half of it and must still be offered the match. With both loads after the end,
  // nothing is offered.
  home->phone.Ask(CrestmarkRewardBoxInfoReq());
  Finish({away}, 0, 1);
  home->phone.Ask(UserDataLoadReq());
  EXPECT_TRUE(home->phone.Ask(GameReconnectReq())->IsReconnectable);
  EXPECT_FALSE(home->StartAgain());
}

TEST_F(PairTest, WhoIsStillLoadingHearsTheEndAfterwards) {
  ASSERT_TRUE(home->StartAgain());
  // Home has been told of the match but hasn't said that he has loaded. The end is held back until
  // he does.
  Finish({away}, 1, 0);
  EXPECT_EQ(home->News(), "AuthA Reconnect");
  home->Say<ReconnectLoadingEndQ>();
  EXPECT_EQ(home->News(), "ReconnectLoadingEndA GameEnd");
}

TEST_F(PairTest, ANewEntryGivesTheMatchToWhoIsStillThere) {
  // Away bats in rotation 16 and so leads by three. Entering anew loses him the match in spite of
  // it.
  PlayTurn(both, [](BattleTurnInfo& summary) { summary.Score[16] = 3; });
  const int64_t gold = GoldOf(away);
  away->Enter();
  const auto result = home->Await<GameEnd>()->GameEndResult;
  EXPECT_TRUE(result->IsUnearnedWin);
  EXPECT_EQ(result->WinTeam, HomeAway::Home);
  EXPECT_EQ(result->MyRewardTrophy, 40);
  EXPECT_EQ(RecordOf(away).Lose, 1);
  // Who gives up gets a loss in his record, but no gold, no experience to double and no star.
  EXPECT_EQ(GoldOf(away), gold);
  EXPECT_THAT(away->phone.Ask(DoubleGoldCheckReq())->PlayerXps, IsEmpty());
  EXPECT_EQ(away->phone.Ask(CrestmarkRewardBoxInfoReq())->StarCount, 0);
}

TEST_F(PairTest, AMatchThatBothHaveLeftIsLostForBothAfterTenMinutes) {
  home->Hang();
  // Half an hour is far more than the limit, but it doesn't count while one of the two is
  // connected.
  app.clock.utc += TimeSpan::FromMinutes(30);
  EXPECT_TRUE(home->phone.Ask(GameReconnectReq())->IsReconnectable) << "the other still plays";
  away->Hang();
  // Lets the server notice that both are gone before it is stopped.
  RunFrames(3);
  RestartServer();
  // Nine minutes after both have left the match is still open, restart or not; the two that follow
  // make eleven, and it is lost.
  app.clock.utc += TimeSpan::FromMinutes(9);
  home->phone.SignIn();
  EXPECT_TRUE(home->phone.Ask(GameReconnectReq())->IsReconnectable);

  app.clock.utc += TimeSpan::FromMinutes(2);
  // The load itself must show the loss, without anyone having come back to the match.
  EXPECT_EQ(home->phone.Ask(UserDataLoadReq())->Record->Lose, 1);
  EXPECT_FALSE(home->phone.Ask(GameReconnectReq())->IsReconnectable);
  EXPECT_FALSE(away->StartAgain());
  EXPECT_EQ(RecordOf(away).Lose, 1);
}

TEST_F(PairTest, ComingBackWithoutPlayingATurnKeepsNoMatchOpen) {
  for (const Ref<Peer>& peer : both) peer->Hang();
  RunFrames(3);
  // The returns fall at 4, 8 and 12 minutes. Did a return start the ten minutes anew, the third
  // would still find the match open.
  for (const bool isOpen : {true, true, false}) {
    app.clock.utc += TimeSpan::FromMinutes(4);
    ASSERT_EQ(home->StartAgain(), isOpen);
    if (isOpen) EXPECT_TRUE(home->Await<Reconnect>());
    home->Hang();
    RunFrames(3);
  }
}

TEST_F(PairTest, SilenceIsLeavingOnlyWhileItKeepsSomebodyWaiting) {
  away->hasHeartbeat = false;
  app.Frame(TimeSpan::FromMinutes(1));  // A stall of the server is nobody's silence.
  // Fifteen seconds of silence are told to home but don't count as leaving yet. The Disconnected
  // must come within the next six.
  Wait(15);
  EXPECT_NEAR(home->lastAlive->Duration.TotalSeconds(), 15, 1.5);
  EXPECT_TRUE(home->Await<Disconnected>(6));
  home->hasHeartbeat = false;
  // Away has gone, so home's silence keeps nobody waiting, and even 100 seconds don't cost it the
  // connection.
  Wait(100);
  EXPECT_TRUE(home->IsConnected());
}

TEST_F(PairTest, APhoneMayRestOnTheResultScreen) {
  Finish(both, 1, 0);
  // The match is over and no move is owed, so silence has no one to hold up here either.
  home->hasHeartbeat = false;
  Wait(60);
  EXPECT_TRUE(home->IsConnected());
}

TEST_F(PairTest, ASettlementThatFailsHalfWayPaysNobodyAndIsPlayedAgain) {
  const int64_t gold = GoldOf(away);
  // Fails for home only, so that the settlement breaks when one of the two accounts could have
  // been paid.
  server->Instead<RewardBoxesInfoGetReq>([&](LocalServer::Call& call, const auto&, auto&) {
    if (call.account->Suid == home->phone.suid) Fail("The disk is full");
  });
  ExpectError("The disk is full");
  GetReady(both);
  for (const Ref<Peer>& peer : both) peer->Say(EndOf(peer, FinalScore(HomeAway::Away, 1, 0)));
  // Neither TurnEndAll nor GameEnd may be told, since the turn that ends the match wasn't kept.
  for (const Ref<Peer>& peer : both) EXPECT_THAT(peer->News(), Not(HasSubstr("End")));
  EXPECT_EQ(GoldOf(away), gold);
  EXPECT_EQ(GamesOf(away), 0);

  RestartServer();
  ComeBack(away);
  // The run of the failed turn is gone, so the turn is played again and settled then, for the
  // absent one too.
  EXPECT_EQ(away->Await<ReconnectGameStart>()->BattleTurnInfo->GetAwayTeamScore(), 0);
  Finish({away}, 1, 0);
  EXPECT_EQ(GamesOf(home), 1);
}

TEST_F(BattleTest, WhateverIsCutAndWhenAMatchIsSettledOnce) {
  for (const int seed : Runs(25, 1000)) {
    SCOPED_TRACE(seed);
    Random random(seed);
    // The seed sets the kind of match: multiples of 3 are for clubs, and with multiples of 4 a
    // single peer plays. Seed 12 is both.
    const bool isForClubs = seed % 3 == 0;
    Peers peers;
    while (std::ssize(peers) < (seed % 4 != 0 ? 2 : 1)) {
      peers.push_back(isForClubs ? NewClubPeer(seed) : NewPeer(seed));
    }
    for (const Ref<Peer>& peer : peers) peer->playsByItself = true;
    for (const Ref<Peer>& peer : peers) peer->Enter();
    ASSERT_TRUE(RunUntil([&] { return peers[0]->side != HomeAway::None; }));

    for (int cuts = random.Range(1, 5); cuts > 0; --cuts) {
      RunFrames(random.Range(0, 30));
      // Two numbers more than there are peers. With two, 0 and 1 hang up that peer, 2 cuts every
      // socket and 3 restarts the server.
      const int victim = random.Range(0, int(peers.size()) + 2);
      if (victim < std::ssize(peers)) {
        peers[victim]->Hang();
      } else if (victim == std::ssize(peers)) {
        carrier->CutSockets();
      } else {
        RestartServer();
      }
      for (const Ref<Peer>& peer : peers) {
        RunFrames(random.Range(2, 10));
        // The answer is left aside, because the match may have ended by now and then there is
        // nothing to rejoin.
        if (!peer->IsConnected()) peer->StartAgain();
      }
    }
    ASSERT_TRUE(RunUntil([&] { return MatchesKept() == 0; }, 10));
    RunFrames(5);

    int balance = 0;
    for (const Ref<Peer>& peer : peers) {
      EXPECT_EQ(GamesOf(peer), 1);
      // Accounts start with 1000 gold, and only a win brings more than 70. The ceiling below would
      // be broken by a second payment.
      EXPECT_EQ(GoldOf(peer) - 1000 > 70, RecordOf(peer).Win == 1);
      EXPECT_LE(GoldOf(peer), isForClubs ? 1200 : 1111);
      const size_t ends = peer->results.size() + peer->clubResults.size();
      // None is allowed, for the result may have come with the account instead. A peer that is
      // still connected, though, must have heard it.
      EXPECT_LE(ends, 1u);
      EXPECT_TRUE(!peer->IsConnected() || ends > 0) << "it still waits";
      EXPECT_FALSE(peer->StartAgain());
      balance += RecordOf(peer).Win - RecordOf(peer).Lose;
    }
    // Between two players a win on one side needs a loss on the other. Against the machine there
    // is no second record to balance it.
    if (peers.size() == 2) EXPECT_EQ(balance, 0);
  }
}

TEST_F(GameTest, TwoPlayAMatchOverTheMachinesOwnNetwork) {
  // Before the server starts and the peers connect, so that their traffic takes the real network.
  Network::Current().Use(std::make_shared<RealCarrier>());
  // Keeps the virtual clock from running far ahead of the machine's.
  app.During(Phase::Frame, {Nobody, [] { std::this_thread::sleep_for(std::chrono::milliseconds(5)); }});
  const auto server = LocalServer::Server::Start();
  const Ref<Peer> first = Peer::Make(*server), second = Peer::Make(*server);
  for (const Ref<Peer>& peer : {first, second}) {
    peer->playsByItself = true;
    peer->Enter();
  }
  EXPECT_FALSE(first->Await<BattleMatch>(20)->IsAiMatch);
  ASSERT_TRUE(first->Await<TurnEndAll>(20));
  ASSERT_TRUE(RunUntil([&] { return !first->results.empty() && !second->results.empty(); }));
  EXPECT_THAT(first->results[0]->Score, SameAs(second->results[0]->Score));
  // The match is over for both, so the one who stays hears GameOutA and not a Disconnected.
  first->Hang();
  EXPECT_TRUE(second->Await<GameOutA>(20));
}

}  // namespace
}  // namespace Scripted
