/*
 * Drives one phone against a scripted server and checks how it copes when messages are missing,
 * wrong or come at an odd moment. The battle object plays the server: its tamper callback may
 * change an outgoing message, or drop it by returning false, while TimesHeard counts what the
 * phone has sent. A test typically brings the phone to a known message with AwaitNext, disturbs
 * the talk, lets time pass and then looks at the boxes, the match state or the way home. There is
 * one tamper callback at a time, so KeepBack replaces whatever was set before.
 */
#include "app/global/LiveBattle.h"
#include "app/scenes/LoadingManager.h"
#include "engine/base/Assets.h"
#include "engine/world/Animator.h"
#include "match/Match.h"
#include "match/actors/Batter.h"
#include "match/ai/InGameAIManager.h"
#include "match/control/InGameController.h"
#include "match/hud/UIInGame.h"
#include "match/hud/players/BatterEnterUI.h"
#include "match/link/BattleNetwork.h"
#include "match/pitch/Pitcher.h"
#include "match/running/Runner.h"
#include "match/show/GameResultUI.h"
#include "model/account/UserRecordData.h"
#include "model/progress/CrestmarkBoxData.h"
#include "model/team/BattleTeamData.h"
#include "protocol/player/BattleConnectMessages.h"
#include "protocol/records/PlayerStatus.h"
#include "protocol/records/Team.h"
#include "protocol/records/User.h"
#include "samples/match/Onlooker.h"
#include "tables/SysMessageTable.h"
#include "tests/match/link/ScriptedBattle.h"
#include "tests/support/Homebound.h"

namespace SessionTests {

using namespace ZezBattle;
using Kind = ZezBattle::ProtocolId;
using State = InGameController::State;

class BattleSessionTest : public ScriptedBattleTest {
 protected:
  static bool HasFailed() { return BattleNetwork::Instance()->networkfailPopup; }
  // The controller exists only once the match scene is there, so it is tested before InGame() is
  // used.
  static bool IsIn(State state) { return InGameController::Instance() && InGame().m_state == state; }
  static int Results() { return std::ssize(UI().object->GetAllBelow<GameResultUI>()); }

  void KeepBack(std::vector<Kind> kinds) {
    // Drops the listed kinds and lets the others through, so an empty list ends the tampering. The
    // list is copied because the callback outlives this call.
    battle->tamper = [kinds](const auto& message) { return std::ranges::count(kinds, message->ProtocolId) == 0; };
  }
  [[nodiscard]] bool AwaitNext(Kind kind) {
    // Counts from now on: a message that was heard earlier does not satisfy the wait.
    const int before = battle->TimesHeard(kind);
    return Await([&] { return battle->TimesHeard(kind) > before; });
  }

  void GoAwayForAMoment() {
    app.SetPaused(true);
    app.clock.utc += Clock::Span(1);
    app.SetPaused(false);
  }

  // The server has seen the next turn end otherwise.
  void CorrectNextTurn(const std::function<void(BattleTurnInfo&)>& change) {
    Onlooker::Attend()->excuses = true;
    // The callback refers to the caller's change, so it has to be replaced before this method
    // returns. KeepBack({}) does that once the phone has reported its turn, by which time the
    // server's answer must have passed through here.
    battle->tamper = [&](const auto& message) {
      const auto end = message.template As<TurnEndAll>();
      // The mark is what makes the phone take the summary over; a changed summary without it is
      // mostly ignored. The comma keeps both steps under the if.
      if (end) end->IsWrong = true, change(*end->BattleTurnInfo);
      return true;
    };
    ASSERT_TRUE(AwaitNext(Kind::TurnEndQ));
    KeepBack({});
    // The next TurnStartQ shows that the phone has worked the correction in and plays on.
    ASSERT_TRUE(AwaitNext(Kind::TurnStartQ));
  }
};

TEST_F(BattleSessionTest, EachKindTravelsUnderItsKeyAndOnlyAPauseInPlayIsTold) {
  battle->pairs = false;
  Search();
  Wait(1);
  // The first of three absences. It falls in the search and the last one after the end, so only
  // the one in the running match may send a GamePause.
  GoAwayForAMoment();
  player.Back();
  ASSERT_TRUE(Await(Homebound::IsHome));

  battle->pairs = true;
  Onlooker::Attend()->excuses = true;
  EnterMatch();
  GoAwayForAMoment();
  battle->Say(battle->End());
  Wait(1);
  GoAwayForAMoment();
  Wait(1);

  EXPECT_EQ(battle->TimesHeard(Kind::GamePause), 1);
  EXPECT_EQ(battle->TimesHeard(Kind::TryLeaveQ), 1);
  // The list covers both searches. Heartbeats go without a key, the sign-in and the leave from the
  // search under the common one, and the rest under the remote one.
  for (const auto& [kind, slot] : battle->heard) {
    const bool isBeforeTheKeys = kind == Kind::AuthQ || kind == Kind::TryLeaveQ;
    EXPECT_EQ(slot, kind == Kind::AliveQ ? KeyIndex::None
                    : isBeforeTheKeys    ? KeyIndex::Common
                                         : KeyIndex::Remote)
        << ToText(kind);
  }
}

TEST_F(BattleSessionTest, AServerThatNeverSpeaksIsGivenUpAfterTenSeconds) {
  battle->tamper = [](const auto&) { return false; };
  Search();
  // Nine seconds of silence are borne and eleven are not, which encloses the limit of ten from
  // both sides.
  Wait(9);
  EXPECT_EQ(Boxes(), 0);
  Wait(2);
  EXPECT_EQ(Boxes(), 1);
  ExpectToGetHome();
}

TEST_F(BattleSessionTest, ASearchOutlastsAServerWithoutHeartbeatsThatWillNotLetThePlayerGo) {
  battle->pairs = false;
  battle->tamper = [](const auto& message) {
    // Alters the answer in place and still sends it: the player hears a refusal, not silence.
    if (const auto leave = message.template As<TryLeaveA>()) leave->IsOk = false;
    return message->ProtocolId != Kind::AliveA;
  };
  Search();
  // Twice the ten seconds that a silent server is given elsewhere. With the later wait the search
  // lasts 180 seconds without a failure, and the refused leave is not asked again.
  Wait(20);
  player.Back();
  Wait(160);
  EXPECT_EQ(battle->TimesHeard(Kind::TryLeaveQ), 1);
  EXPECT_FALSE(HasFailed());
}

TEST_F(BattleSessionTest, ALoadingScreenBearsALongerSilenceButNoEndlessOne) {
  KeepBack({Kind::LoadingEndAll});
  Search();
  ASSERT_TRUE(AwaitNext(Kind::LoadingEndQ));
  // Letting LoadingEndAll through again does not end the loading, for the answer to this phone's
  // LoadingEndQ has already been dropped. From here on the heartbeats are missing too.
  KeepBack({Kind::AliveA});
  Wait(30);
  EXPECT_FALSE(HasFailed());
  // The loading screen has to give up between 30 and 61 seconds of silence.
  EXPECT_TRUE(Await(HasFailed, 31));
  ExpectToGetHome();
}

TEST_F(BattleSessionTest, ALongLoadingTakesNothingFromTheTenSecondsOfTheMatch) {
  KeepBack({Kind::LoadingEndAll});
  Search();
  ASSERT_TRUE(AwaitNext(Kind::LoadingEndQ));
  KeepBack({Kind::AliveA});
  Wait(50);
  // Ends the loading by hand after 50 silent seconds. Had these been counted, the match would fail
  // at once; instead it bears nine more and fails within the following two.
  battle->Say(New<LoadingEndAll>());
  ASSERT_TRUE(Await([] { return !LoadingManager::Instance()->IsLoading(); }, 5));
  Wait(9);
  EXPECT_FALSE(HasFailed());
  EXPECT_TRUE(Await(HasFailed, 2));
}

TEST_F(BattleSessionTest, AMatchThatStandsStillIsLeftThoughTheServerIsAlive) {
  EnterMatch();
  // Heartbeats still arrive, so the silence limit cannot help here. The phone has to notice that
  // the turn does not end, later than 120 seconds but within 180.
  KeepBack({Kind::TurnEndAll});
  Wait(120);
  EXPECT_FALSE(HasFailed());
  EXPECT_TRUE(Await(HasFailed, 60));
}

TEST_F(BattleSessionTest, AResultIsLeftThoughTheServerDoesNotLetThePlayerGo) {
  EnterMatch();
  Onlooker::Attend()->excuses = true;
  KeepBack({Kind::GameOutA});
  battle->Say(battle->End());
  const Ref<Homebound> person = Homebound::Sit();
  ASSERT_TRUE(AwaitNext(Kind::GameOutQ));
  // Both ways out are shut: GameOutA is held back and the leave is refused. The phone has to go
  // home by itself within 200 seconds.
  battle->Say(battle->Made<TryLeaveA>(&TryLeaveA::IsOk, false));
  EXPECT_TRUE(Await(Homebound::IsHome, 200));
}

TEST_F(BattleSessionTest, ManyFailuresMakeOneBoxAndNobodyIsLetGoInTheMiddleOfAMatch) {
  EnterMatch();
  // Two permissions to leave that nobody asked for, followed by a real loss of the connection.
  // Together with the direct call below they may raise only one box.
  battle->Say(battle->Made<GameOutA>(&GameOutA::Suid, User().Suid));
  battle->Say(battle->Made<TryLeaveA>(&TryLeaveA::IsOk, true));
  battle->Disconnect();
  Wait(1);
  EXPECT_EQ(Boxes(), 1);
  BattleNetwork::Instance()->NetworkFailGameTitle();
  Wait(15);
  EXPECT_EQ(Boxes(), 1);
  ExpectToGetHome();
}

// Else two phones with one account would take its match from each other for ever.
TEST_F(BattleSessionTest, WhoseAccountHasSignedInElsewhereDoesNotTakeItBack) {
  EnterMatch();
  // Opens a newer session for the same account, as a second phone would, which makes this phone's
  // own session outdated.
  server->sessions.Open(User().Suid);
  battle->Say(battle->Made<Error>(&Error::Result, Zez::Result::AuthenticationExpired));
  Wait(1);
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Network_AccountEnd)));
  EXPECT_EQ(Boxes(), 1);
  // No other scene is lined up, so the phone does not head for the title, where it would sign in
  // again.
  EXPECT_EQ(ControllerManager::Instance()->reserveState, GameState::InGame);
}

TEST_F(BattleSessionTest, NorDoesHeIfHeHearsOfThatBeforeTheMatchIsTakenFromHim) {
  EnterMatch();
  server->sessions.Open(User().Suid);
  // Here the battle server says nothing of it, and the phone has to learn of the newer session on
  // its own. The loss of the connection that follows must not replace that news with a way back.
  ASSERT_TRUE(Await([this] { return player.Sees(TextOf(SysMessageType::Network_AccountEnd)); }, 60));
  battle->Disconnect();
  Wait(2);
  player.Tap("OKBtn");
  EXPECT_TRUE(app.quitRequested);
  Wait(2);
  EXPECT_EQ(ControllerManager::Instance()->reserveState, GameState::InGame);
}

TEST_F(BattleSessionTest, ALostConnectionStillLeadsToTheTitleWhenTheServerHasStartedAnew) {
  EnterMatch();
  battle->Disconnect();
  // The phone has lost its match connection and now also faces a game server that has started
  // anew. It should still explain the failure and find its way home.
  RestartServer();
  Wait(60);
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Network_FailGameLobby)));
  ExpectToGetHome();
}

TEST_F(BattleSessionTest, TermsThatNoMatchCouldHaveAreAFailure) {
  const std::function<void(BattleMatch&)> faults[] = {
      [](auto& terms) { terms.HomeTeam = nullptr; },
      [](auto& terms) { terms.BattleStatusOption->StartOutCount = 3; },
      [](auto& terms) { terms.BattleStatusOption->Base2Runner = 10; },
      [](auto& terms) { terms.BattleStatusOption->StadiumResourceId = -1; },
      [](auto& terms) { terms.HomeTeam->BattleTeam->Pitchers = {}; },
      [](auto& terms) {
        // The same batter would stand in two places of the lineup.
        terms.HomeTeam->BattleTeam->Deck->BatterIds[0] = terms.HomeTeam->BattleTeam->Deck->BatterIds[1];
      },
      [](auto& terms) { terms.HomeTeam->BattleTeam->Batters[0]->Status = New<Zez::BatterStatus>(0, 0, -9999, 0, 0); }};
  // The unspoiled terms are taken, so the refusals below come from the faults alone.
  EXPECT_TRUE(BattleNetwork::Instance()->TakeMatch(*battle->terms));
  for (const auto& fault : faults) {
    // Packing and unpacking gives a full copy. A plain copy would share the nested records, and
    // one fault would spoil the terms for the cases after it.
    BattleMatch terms = *Messages.Unpack(Messages.Pack(battle->terms)).As<BattleMatch>();
    fault(terms);
    EXPECT_FALSE(BattleNetwork::Instance()->TakeMatch(terms)) << &fault - faults;
  }
  // Seven refusals in a row still make a single box.
  EXPECT_EQ(Boxes(), 1);
}

TEST_F(BattleSessionTest, TheTitleEndsAConnectionThatWasLeftOpen) {
  EnterMatch();
  ControllerManager::Instance()->ReturnToTitle();
  ASSERT_TRUE(Await(ControllerManager::IsOnTitle));
  Wait(0.2f);
  // Looks at the server's end of the connection: the phone must have closed it, not just forgotten
  // it.
  EXPECT_EQ(battle->State, G::Network::TcpState::Disconnected);
  ExpectToGetHome();
}

// Corrections.

TEST_F(BattleSessionTest, OnlyAPhoneThatWasWrongTakesTheServersSummary) {
  EnterMatch();
  battle->tamper = [](const auto& message) {
    if (const auto end = message.template As<TurnEndAll>()) {
      // Sent without the mark of a wrong turn, so the two outs must be ignored. The pitcher's
      // remaining count is taken from the server all the same.
      end->BattleTurnInfo =
          New<BattleTurnInfo>(BattleTurnInfo{.OutCount = 2, .PitchingCount = New<Zez::PitcherPitchingCount>(0, 33)});
    }
    return true;
  };
  ASSERT_TRUE(AwaitNext(Kind::TurnStartQ));
  EXPECT_EQ(Game().m_data.m_outCount, 0);
  EXPECT_EQ(Game().GetNowPitcher()->pitchAbleCount, 33);

  CorrectNextTurn([](BattleTurnInfo& summary) {
    summary.SceneChangeType = SceneChangeType::HomeRun;
    summary.Base1Runner = summary.Base3Runner = summary.StrikeCount = 0;
    summary.Base2Runner = 1;
    // The score is kept by half inning, so the three runs go to the half being played.
    summary.Score[summary.RotationCount] = 3;
    summary.CurrentBattingOrder = 1;
  });
  EXPECT_EQ(InGame().batter->batterData, Game().GetAttackTeam()->GetHitterData(1));
  ASSERT_TRUE(AwaitNext(Kind::TurnEndQ));
  const BattleTurnInfo& next = *battle->lastSummary;
  // The corrected home run belongs to the old turn and must not be reported again. The strike
  // count went back to 0, and the one pitch since then makes it 1.
  EXPECT_EQ(next.SceneChangeType, SceneChangeType::None);
  EXPECT_THAT((std::array{next.Base1Runner, next.Base2Runner, next.Base3Runner}), ElementsAre(0, 1, 0));
  EXPECT_EQ(next.GetAwayTeamScore(), 3);
  EXPECT_EQ(next.StrikeCount, 1);
}

TEST_F(BattleSessionTest, AThirdStrikeThatIsTakenBackFindsTheBatterInHisStance) {
  EnterMatch();
  // With two strikes the next one puts the batter out on the phone. The server then takes that
  // strike back, so his pose has to be undone along with the count.
  Game().m_data.m_strikeCount = 2;
  CorrectNextTurn([](BattleTurnInfo& summary) { summary.StrikeCount = 2; });
  const Batter& batter = *InGame().batter;
  EXPECT_TRUE(batter.object->Get<Animator>()->IsIn("Stand", batter.animLayer));
}

TEST_F(BattleSessionTest, ACorrectionChangesSidesAlsoAfterAPitchThatNobodyHit) {
  EnterMatch();
  CorrectNextTurn([](BattleTurnInfo& summary) {
    summary.SceneChangeType = SceneChangeType::AttackRotation;
    summary.StrikeCount = 0;
    // One step of the rotation is one half inning, which brings the home side to bat.
    ++summary.RotationCount;
  });
  EXPECT_EQ(InGame().m_state, State::PitcherView);
  ASSERT_TRUE(AwaitNext(Kind::TurnEndQ));
  EXPECT_EQ(battle->lastSummary->AttackTeam, HomeAway::Home);
  EXPECT_EQ(battle->lastSummary->Base3Runner, 7);
}

TEST_F(BattleSessionTest, APitchThatIsOnItsWayIsNotThrownAgainWhenThePitcherLeaves) {
  KeepBack({Kind::CatcherBallA});
  EnterMatch();
  ASSERT_TRUE(AwaitNext(Kind::CatcherBallQ));
  // Read after the throw, while the pitch waits for the held back answer. A second throw would
  // lower the count once more and show up in the next summary.
  const int left = Game().GetNowPitcher()->pitchAbleCount;
  battle->Say(battle->Made<Disconnected>(&Disconnected::DisconnectedId, battle->Opponent));
  ASSERT_TRUE(AwaitNext(Kind::TurnEndQ));
  EXPECT_EQ(battle->lastSummary->PitchingCount->PitchingCount, left);
  EXPECT_EQ(battle->lastSummary->StrikeCount, 1);
}

// The end, wherever it finds the player.

TEST_F(BattleSessionTest, AnEndWhileTheMatchLoadsOrOpensShowsTheResultOnce) {
  // The second pass goes on from the first, so the stars and the answers are noted anew before
  // each search.
  for (const bool isLoading : {true, false}) {
    KeepBack(isLoading ? std::vector{Kind::LoadingEndAll} : std::vector<Kind>{});
    const int stars = User().crestmarkBoxData->starCount;
    const int answers = battle->TimesHeard(Kind::GameEndReceived);
    Search();
    ASSERT_TRUE(isLoading ? AwaitNext(Kind::LoadingEndQ) : Await([] { return IsIn(State::TeamPreview); }));
    battle->Say(battle->End());
    // The server may repeat the end. Both copies are acknowledged, which gives answers + 2, but
    // the result is shown once and its seven stars are added once.
    battle->Say(battle->End());
    Wait(20);
    EXPECT_EQ(InGame().m_state, State::GameResult);
    EXPECT_EQ(Results(), 1);
    EXPECT_EQ(Game().GetTeamScore(HomeAway::Away), 3);
    EXPECT_EQ(User().crestmarkBoxData->starCount, stars + 7);
    EXPECT_EQ(battle->TimesHeard(Kind::GameEndReceived), answers + 2);
    ExpectToGetHome();
    Wait(2);
    UI().ClearPopup();
  }
}

TEST_F(BattleSessionTest, AnEndDuringARejoinBringsItsStarsUnlessTheAccountHasThem) {
  KeepBack({Kind::ReconnectGameStart});
  for (const bool isKnown : {false, true}) {
    *BattleSession::failedRejoins = 1;
    StartRejoin();
    ASSERT_TRUE(AwaitNext(Kind::ReconnectLoadingEndQ));
    const int stars = User().crestmarkBoxData->starCount;
    // Gives the account the very record that the end carries, as if the result had been booked
    // before. The phone then has to leave the stars as they are.
    if (isKnown) User().record = New<UserRecordData>(battle->End()->GameEndResult->UserRecord);
    battle->Say(battle->End());
    ASSERT_TRUE(Await([] { return IsIn(State::GameResult); }));
    EXPECT_EQ(User().crestmarkBoxData->starCount, stars + (isKnown ? 0 : 7));
    EXPECT_EQ(*BattleSession::failedRejoins, 0) << "the next match starts with none";
    ExpectToGetHome();
    Wait(2);
  }
}

TEST_F(BattleSessionTest, AnEndThatNobodyCanReadDoesNotKeepThePlayerFromTheLobby) {
  AllowError("");
  const auto end = battle->End();
  // Without this part the result cannot be used. SayAsItIs sends it in that state.
  end->GameEndResult->Money = nullptr;
  for (const Kind awaited : {Kind::Reconnect, Kind::ReconnectGameStart}) {
    battle->tamper = [&](const auto& message) {
      // Puts the broken end in the place of the awaited answer and drops the answer itself, so the
      // phone is left with nothing it could go on with.
      const bool isTheTime = message->ProtocolId == awaited;
      if (isTheTime) battle->SayAsItIs(end);
      return !isTheTime;
    };
    StartRejoin();
    // Far more rejoins than the phone should ask for, so that it is the phone that has to give up.
    battle->rejoins = 1000;
    ExpectToGetHome(300);
  }
}

TEST_F(BattleSessionTest, AnEndWhileABatterStepsInTakesHisBannerAway) {
  const auto isIntroduced = [] {
    // Asks for the controller and its display first, since this is also polled before the match
    // scene exists.
    return InGameController::Instance() && InGame().uiInGame &&
           Hud().object->GetBelow<BatterEnterUI>()->object->FindBelow("banner")->IsShown();
  };
  Search();
  ASSERT_TRUE(Await(isIntroduced));
  battle->Say(battle->End());
  ASSERT_TRUE(Await([] { return IsIn(State::GameResult); }));
  // The controller is known to be there by now, so this does not pass merely because there is no
  // match.
  EXPECT_FALSE(isIntroduced());
}

TEST_F(BattleSessionTest, AnEndBeforeTheMatchSceneIsToldInABox) {
  Search();
  // The phone has only just signed in to the battle server, and there is no match scene that could
  // show a result. It still has to acknowledge the end.
  ASSERT_TRUE(AwaitNext(Kind::AuthQ));
  battle->Say(battle->End());
  Wait(15);
  EXPECT_TRUE(player.Sees(TextOf(SysMessageType::Nework_GameEnd)));
  EXPECT_EQ(battle->TimesHeard(Kind::GameEndReceived), 1);
  EXPECT_FALSE(InGameController::Instance());
  ExpectToGetHome();
}

TEST_F(BattleSessionTest, AnEndOrAnErrorAtTheTitleLeadsToTheLobbyWithoutABox) {
  KeepBack({Kind::Reconnect});
  // The error comes first, while the account is untouched. After the end the trophies and the
  // experience would be there already and the zeros could not be checked.
  for (const bool isEnd : {false, true}) {
    StartRejoin();
    if (isEnd) {
      battle->Say(battle->End());
    } else {
      battle->Say(New<Error>());
    }
    ASSERT_TRUE(Await(Homebound::IsHome));
    EXPECT_FALSE(LiveBattle::Current().reconnectGameWait);
    EXPECT_EQ(User().CurrentTrophy, isEnd ? 40 : 0);
    EXPECT_EQ(User().team->GetPlayerData(100001)->xp, isEnd ? 85 : 0);
    Wait(2);
  }
}

TEST_F(BattleSessionTest, TheTitleGivesUpAMatchWhoseServerIsOutOfReachTwice) {
  // The match is offered again at each request but under a host that cannot be reached, so only
  // the phone can break the circle. It does so after three requests.
  server->Instead<ZezGame::GameReconnectReq>([](auto&, auto&, auto& answer) {
    answer.IsReconnectable = true;
    answer.Host = "nowhere";
    answer.Key = "1";
    answer.BattleMode = Zez::BattleMode::Crestmark;
  });
  ControllerManager::Instance()->ReturnToTitle();
  ASSERT_TRUE(Await(ControllerManager::IsOnTitle));
  ExpectToGetHome();
  EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::GameReconnect), 3);
  EXPECT_FALSE(LiveBattle::Current().reconnectGameWait);
}

TEST_F(BattleSessionTest, AMatchThatCannotBeLoadedIsTriedOnceMoreAndThenLeftForTheLobby) {
  AllowError("");
  for (const std::string file : {"UI/Prefabs/match/hud/UIInGame.xml", "Scenes/InGame.scene"}) {
    SCOPED_TRACE(file);
    // Spoils the file for this pass only; the next pass damages the other one.
    const Assets::Temporary damaged(file, "<");
    // Requests add up over both files, hence the difference. The server would allow ten rejoins,
    // but the phone may make only two requests before it goes to the lobby.
    const int before = TimesHeard(ZezGame::ProtocolId::GameReconnect);
    battle->rejoins = 10;
    Search();
    ASSERT_TRUE(Await([&] { return player.Sees("could not be loaded"); }));
    ExpectToGetHome();
    EXPECT_EQ(TimesHeard(ZezGame::ProtocolId::GameReconnect) - before, 2);
    Wait(2);
  }
}

TEST_F(BattleSessionTest, ARejoinTakesTheMatchUpWhereItStood) {
  const int reliever = User().team->GetCurrentDeck()->pitcherRelayID[1];
  ReconnectGameStart& saved = *battle->saved;
  // The saved match stands in the bottom of the ninth, as half 17 = 2 * 8 + 1, with the player's
  // away side in the field. It has to be complete before StartRejoin, when the phone begins to ask
  // for it.
  saved.BattleTurnInfo = New<BattleTurnInfo>(BattleTurnInfo{.Base2Runner = 3,
                                                            .OutCount = 1,
                                                            .BallCount = 2,
                                                            .RotationCount = 17,
                                                            .Score = List<int32_t>::OfSize(24),
                                                            .AttackTeam = HomeAway::Home,
                                                            .CurrentBattingOrder = 4,
                                                            .PitchingCount = New<Zez::PitcherPitchingCount>()});
  // Half 16 is the top of the ninth, so these runs belong to the away side.
  saved.BattleTurnInfo->Score[16] = 2;
  saved.AwayCurrentPitcherId = reliever;
  saved.AwayPitchingCounts.Add(New<Zez::PitcherPitchingCount>(reliever, 9));
  saved.CurrentShiftBasicId = 3;
  StartRejoin();
  ASSERT_TRUE(AwaitNext(Kind::TurnStartQ));
  EXPECT_EQ(InGame().pitcher->pitcherData->basicId, reliever);
  EXPECT_EQ(Game().GetDefenceTeam()->currentShiftBasicId, 3);

  ASSERT_TRUE(AwaitNext(Kind::TurnEndQ));
  // The saved state serves as the expected one: after a single pitch just the strike is new. The
  // pitcher's count is checked separately and falls from 9 to 8.
  saved.BattleTurnInfo->StrikeCount = 1;
  EXPECT_TRUE(battle->lastSummary->Equals(*saved.BattleTurnInfo));
  EXPECT_EQ(battle->lastSummary->PitchingCount->PitchingCount, 8);
}

TEST_F(BattleSessionTest, TheComputerPlaysAsItWasAnnouncedAlsoAfterARestart) {
  const auto difficulty = [] { return InGame().AIManager->GetAiDifficulty(!Game().IsMyAttack()); };
  // A match announced without a difficulty is played at Normal, and any other announcement is
  // kept. VeryHard stands for those.
  for (auto [announced, played] :
       {std::pair(BotDifficulty::None, BotDifficulty::Normal), {BotDifficulty::VeryHard, BotDifficulty::VeryHard}}) {
    // Makes the second pass a match of its own and not a continuation of the first.
    ++battle->terms->BattleId;
    battle->terms->BotDifficulty = announced;
    Search();
    ASSERT_TRUE(AwaitNext(Kind::LoadingEndQ));
    EXPECT_EQ(difficulty(), played);

    // Wipes out what the search has set. The value checked after the rejoin can then only come
    // from what the server tells.
    Game().difficulty_AI = BotDifficulty::VeryEasy;  // As in a new process.
    StartRejoin();
    ASSERT_TRUE(AwaitNext(Kind::ReconnectLoadingEndQ));
    EXPECT_EQ(difficulty(), played);
    battle->Say(battle->End());
    ExpectToGetHome();
    Wait(2);
  }
}

TEST_F(BattleSessionTest, WhoComesBackAloneRelievesTheOthersSpentPitcher) {
  ReconnectGameStart& saved = *battle->saved;
  // The opponent's pitcher has no pitches left and the opponent is about to go. The phone that
  // stays has to pick a reliever for him, or the next turn could not start.
  saved.HomePitchingCounts.Add(New<Zez::PitcherPitchingCount>(saved.HomeCurrentPitcherId, 0));
  StartRejoin();
  ASSERT_TRUE(AwaitNext(Kind::ReconnectLoadingEndQ));
  battle->Say(battle->Made<Disconnected>(&Disconnected::DisconnectedId, battle->Opponent));
  ASSERT_TRUE(AwaitNext(Kind::ChangePitcherSelectedQ));
  EXPECT_TRUE(AwaitNext(Kind::TurnStartQ));
}

}  // namespace SessionTests
