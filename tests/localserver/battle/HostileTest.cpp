// Peers that lie, stall, flood or send anything at all.
#include "tests/localserver/battle/BattleTest.h"

namespace Scripted {
namespace {

// Every lie spoils one thing in an otherwise honest entry, so the refusal can be laid to that
// alone.
TEST_F(BattleTest, NobodysWordIsTakenForWhoTheyAre) {
  const Ref<Peer> thief = NewPeer(), victim = NewPeer();
  std::string key;
  // Takes the key by reference: a lie that replaces it changes what the next dial uses.
  const auto dial = [&] { thief->Dial("localhost", server->battle->Port(), key); };
  const std::pair<const char*, std::function<void(AuthQ&)>> lies[] = {
      {"another's number", [&](AuthQ& claim) { claim.Suid = victim->phone.suid; }},
      {"another's account with one's own key", [&](AuthQ& claim) { claim = victim->Claim(); }},
      {"no account id", [&](AuthQ& claim) { claim.AccountPass = {}; }},
      {"a key of one's own making", [&](AuthQ&) { key = LocalServer::Line::NewKey(); }},
      {"the key of an ended session", [&](AuthQ&) { thief->phone.SignIn(); }},
      {"a key that was used", [&](AuthQ& claim) {
         // Spends the key on an honest entry that succeeds. The loop then dials with the same key
         // and an unaltered claim, and must be refused.
         dial();
         thief->Say(claim);
         EXPECT_EQ(thief->News(), "AuthA");
       }}};
  for (const auto& [what, lie] : lies) {
    // A new key for each lie, or a key spent in one round would explain the refusal in the next.
    key = thief->phone.Ask(BattleConnectReq())->BattleKey;
    AuthQ claim = thief->Claim();
    // After the key and the claim are made and before the dial, so a lie can alter either, or end
    // the session to which the key belongs.
    lie(claim);
    dial();
    thief->Say(claim);
    EXPECT_EQ(thief->News(), "Error") << what;
    EXPECT_FALSE(thief->IsConnected()) << what;
  }

  key = thief->phone.Ask(BattleConnectReq())->BattleKey;
  dial();
  // Slot 0 has no key, so FrameOf leaves the bytes as they are. Key and claim are both honest;
  // what is refused is that the claim wasn't encrypted. Say would have put it into slot 1.
  thief->socket->Send(thief->FrameOf(Messages.Pack(New<AuthQ>(thief->Claim())), 0));
  EXPECT_EQ(thief->News(), "Error") << "in the clear";
}

TEST_F(PairTest, StrangersCannotCrowdPlayersOutNorWriteInTheirName) {
  std::vector<Ref<Socket>> crowd;
  // Connections that never send an AuthQ. The server keeps 64 of the 200, and the two who play get
  // through their turn all the same.
  for (int i = 0; i < 200; ++i) crowd.push_back(Network::Current().Connect("localhost", server->battle->Port()));
  PlayTurn(both);
  EXPECT_EQ(std::ranges::count_if(crowd, [](const auto& socket) { return socket->IsOpen(); }), 64);
  // By now even the last to connect has been silent for 21 seconds, and is closed.
  Wait(21);
  EXPECT_FALSE(crowd.back()->IsOpen());

  // A turn's message belongs into slot 2. In slot 0, without encryption, it costs its sender the
  // connection, and the other is told that he has gone.
  home->socket->Send(home->FrameOf(Messages.Pack(New<TurnStartQ>()), 0));
  EXPECT_EQ(away->News(), "Disconnected");
}

TEST_F(PairTest, AFloodDoesNotReachTheOtherPhone) {
  Pass<TurnStartQ, TurnStartAll>(both);
  // Five thousand messages are sent before a frame runs. Fewer than a hundred may come through in
  // the three frames after.
  for (int i = 0; i < 1000; ++i) {
    away->Say(With(&EmoticonQ::EmoticonId, 1));
    away->Say<BuntQ>();
    away->Say(With(&ClickBaseQ::Base, Base::Base1));
    away->Say<ReadyQ>();
    away->Say<LoadingEndQ>();
  }
  RunFrames(3);
  EXPECT_LT(home->heard.size(), 100u);
}

TEST_F(PairTest, AnAbsurdPitchOrSummaryGetsItsSenderDropped) {
  // Both helpers start from something valid and change one field, so it is that field which gets
  // the message refused.
  const auto pitch = [](auto member, auto value) {
    const auto thrown = New<PitchingStartQ>(Peer::Fastball());
    *thrown.*member = value;
    return Said(thrown);
  };
  const auto summary = [&](const Change& change) { return Said(New<TurnEndQ>(EndOf(home, change))); };
  // NAN is here because it compares false with every bound, and so slips through a check that only
  // asks whether a value is too small or too large. Among the summaries, 24 is one past the last
  // index of Score, and a Score of one entry is too short for rotation 16. The last three
  // contradict themselves: a new rotation without a change of sides, three outs without one, and a
  // change of sides that stays in its rotation.
  for (const Said& message : {pitch(&Pitch::BallId, -7), pitch(&Pitch::BallSpeed, 0), pitch(&Pitch::ArrivePosX, NAN),
                              Said(New<TurnEndQ>()), summary([](auto& s) { s.RotationCount = 24; }),
                              summary([](auto& s) { s.Score = {1}; }), summary([](auto& s) { s.Base1Runner = 10; }),
                              summary([](auto& s) { s.RotationCount = 17; }), summary([](auto& s) { s.OutCount = 3; }),
                              summary([](auto& s) { s.SceneChangeType = SceneChangeType::AttackRotation; })}) {
    SCOPED_TRACE(Print(message));
    // The message before ended its match, so each one needs a new pair.
    Meet();
    GetReady(both);
    home->Send(message);
    EXPECT_EQ(away->News(), "Disconnected");
  }
}

// With its heart beating, and with a word out of turn that makes the other look late.
TEST_F(BattleTest, WhoWithholdsAMessageIsDroppedAndTheOtherPlaysOn) {
  using enum ZezBattle::ProtocolId;
  for (const HomeAway side : {HomeAway::Away, HomeAway::Home}) {
    // The match begins at rotation 16, where home fields. So home's part in a pitch is to start
    // it, and away's is to copy it.
    const auto ofTheSide = side == HomeAway::Home ? PitchingStartQ : PitchingCopyQ;
    for (const auto withheld : {LoadingEndQ, GameStartQ, TurnStartQ, ReadyQ, ofTheSide, CatcherBallQ, TurnEndQ}) {
      SCOPED_TRACE(Format("{0} withholds {1}", side, withheld));
      const Peers both{NewPeer(), NewPeer()};
      for (const Ref<Peer>& peer : both) {
        peer->playsByItself = true;
        // True lets a message go. The side under test holds back the chosen kind and TurnEndQ too,
        // and sends a TurnStartQ in its place. The raw pointer keeps the peer from holding a Ref
        // to itself.
        peer->meddle = [=, peer = peer.Get()](const Said& message) {
          const auto kind = message->ProtocolId;
          if (peer->side != side || (kind != withheld && kind != TurnEndQ)) return true;
          // This Say comes back through meddle. Were TurnStartQ the withheld kind, it would call
          // itself without end.
          if (withheld != TurnStartQ) peer->Say<ZezBattle::TurnStartQ>();
          return false;
        };
        peer->Enter();
      }
      while (both[0]->results.empty() && both[1]->results.empty() &&
             (both[0]->IsConnected() || both[1]->IsConnected())) {
        Wait(1);
        // The clock isn't set back between cases, so the limit is for all fourteen together: two
        // sides with seven kinds each.
        ASSERT_LT(app.clock.realTime.TotalSeconds(), 1500);
      }
      // The comparison gives 1 for the one who played on and 0 for the one who withheld.
      for (const Ref<Peer>& peer : both) EXPECT_EQ(peer->results.size(), peer->side != side);
    }
  }
}

TEST_F(PairTest, WhoPlaysAloneMayNotKeepTheOtherAtTheDoor) {
  away->playsByItself = true;
  ASSERT_TRUE(away->StartAgain());
  // Who comes back is let in when a turn starts. Home ends turns but starts none, which would
  // leave away waiting. It is home that gets dropped, and away plays on to a result.
  for (int i = 0; i < 5; ++i) {
    home->Say(EndOf(home));
    Wait(10);
  }
  EXPECT_FALSE(home->IsConnected());
  EXPECT_THAT(away->results, SizeIs(1));
}

// Needs at least one byte, since a place is drawn before anything is changed. Range leaves out its
// upper end, so there are one to three changes, and the indices stay within bounds.
Bytes Mutated(Bytes bytes, Random& random) {
  for (int changes = random.Range(1, 4); changes > 0; --changes) {
    constexpr uint8_t Telling[] = {0x00, 0x01, 0x7F, 0xC0, 0xC3, 0xCE, 0xDD, 0xFF};
    const int place = random.Range(0, int(bytes.size()));
    bytes[place] = random.Value() < 0.5f ? Telling[random.Range(0, 8)] : uint8_t(random.Next());
  }
  // The new size is below the old one, possibly 0, so this cuts and doesn't pad.
  if (random.Value() < 0.1f) bytes.resize(random.Range(0, int(bytes.size())));
  return bytes;
}

TEST_F(BattleTest, NothingThatOneSendsKeepsTheOtherFromAResult) {
  for (const int seed : Runs(40, 3000)) {
    SCOPED_TRACE(seed);
    Random random(seed);
    const Ref<Peer> honest = NewPeer(seed), hostile = NewPeer();
    std::vector<Said> repertoire{New<RematchQ>(),
                                 New<GameOutQ>(),
                                 New<GameEndReceived>(),
                                 New<TryLeaveQ>(),
                                 New<ReconnectLoadingEndQ>(),
                                 New<HittingDataQ>(),
                                 New<GameEnd>(),
                                 New<ClickBaseQ>(With(&ClickBaseQ::Base, Base::Base1)),
                                 New<ChangeShiftQ>(Shifting(2))};
    for (const Ref<Peer>& peer : {honest, hostile}) {
      peer->playsByItself = true;
      peer->Enter();
    }
    // Its own frames go into slot 2, whose key comes with AuthA. Before that FrameOf would send
    // them unencrypted.
    ASSERT_TRUE(hostile->Await<AuthA>());
    hostile->meddle = [&, peer = hostile.Get()](const Said& message) {
      // The heartbeat goes out untouched, so silence can't be what gets the peer dropped. Whatever
      // else it sends joins the repertoire and may be repeated later, out of its place.
      if (message.As<AliveQ>()) return true;
      repertoire.push_back(message);
      const Bytes any = Messages.Pack(repertoire[random.Range(0, int(repertoire.size()))]);
      // One draw decides. Below 0.01 a finished frame is damaged, header included; above 0.95 the
      // message is damaged first and then properly encrypted, so that it reaches the unpacking;
      // between 0.4 and 0.8 an intact message goes out of turn. These go straight to the socket,
      // because Send would call meddle again.
      const float chance = random.Value();
      if (chance < 0.01f) peer->socket->Send(Mutated(peer->FrameOf(any, 2), random));
      if (chance > 0.95f) peer->socket->Send(peer->FrameOf(Mutated(any, random), 2));
      if (chance > 0.4f && chance < 0.8f) peer->socket->Send(peer->FrameOf(any, 2));
      return true;
    };
    for (int second = 0; second < 300 && honest->results.empty() && honest->IsConnected(); ++second) Wait(1);
    // The function refers to locals of this pass and would outlive them in the peer. It must also
    // be gone before StartAgain below sends a claim.
    hostile->meddle = nullptr;

    EXPECT_THAT(honest->results, SizeIs(1)) << honest->News();
    for (const Ref<Peer>& peer : {honest, hostile}) {
      EXPECT_FALSE(peer->StartAgain());
      EXPECT_EQ(GamesOf(peer), 1);
    }
  }
}

}  // namespace
}  // namespace Scripted
