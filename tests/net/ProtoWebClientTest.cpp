/*
 * Runs a ProtoWebClient against a scripted server on the in-memory network and compares what it
 * reports and sends with what is expected. The fixture turns the client's events into lines of
 * text in told, so the order of events is checked as a list of strings. Requests are queued first,
 * then frames are run so that Process can move the queue, and server.asked shows what has arrived.
 * Answers come either from the server's script or by hand, which lets a test hold one back, double
 * it or break it.
 */
#include "engine/base/Format.h"
#include "net/web/ProtoWebClient.h"
#include "protocol/account/SessionMessages.h"
#include "tests/net/ScriptedServer.h"
#include "tests/support/AppTest.h"

using namespace Vastel;
using namespace ZezGame;
using Zez::Result;

namespace {

class Transport : public AppTest {
 protected:
  Transport() {
    // Process runs in the Network phase of the frames, so a queued request moves on only while a
    // test runs frames or calls Process itself.
    app.During(Phase::Network, {client, &ProtoWebClient::Process});
    client->TimeOut = 1000;
    client->Processing.Add({Nobody, [this](Ref<ReqAndRes> rar) { Tell("answer {0}", rar->Res->ProtocolId); }});
    client->RetryOccurred.Add({Nobody, [this](Ref<Protocol>, int count) { Tell("resend {0}", count); }});
    client->RetryFailed.Add({Nobody, [this](Ref<Protocol> message) { Tell("gave up {0}", message->ProtocolId); }});
    client->AnswerLost.Add({Nobody, [this] { Tell("lost"); }});
    client->ErrorOccurred.Add({Nobody, [this](int error) { Tell("error {0}", error); }});
    client->MaintenanceStarted.Add({Nobody, [this] { Tell("maintenance"); }});
  }

  void Tell(std::string_view pattern, auto... values) { told.push_back(Format(pattern, values...)); }

  void Count(Text key) {
    auto request = New<KeyCountReq>();
    request->Key = key;
    client->Request(request);
  }

  // The answer is scripted before the request goes out, because the server looks at its script at
  // the moment a call arrives.
  void Exchange(Ref<Protocol> request, Ref<ProtocolRes> answer) {
    server.Will(answer);
    client->Request(request);
    RunFrames(5);
  }

  // The server is declared before the client, whose initializer reads server.url.
  ScriptedServer server;
  Ref<ProtoWebClient> client = New<ProtoWebClient>(server.url);
  std::vector<std::string> told;
};

TEST_F(Transport, SendsOneAtATimeInOrder) {
  for (const char* key : {"a", "b", "c"}) Count(key);
  for (size_t i = 0; i < 3; ++i) {
    RunFrames(10);
    // Ten frames bring exactly one more request: the next key stays queued until the one before it
    // is answered.
    ASSERT_THAT(server.asked, SizeIs(i + 1));
    EXPECT_EQ(server.All<KeyCountReq>()[i]->Key, std::string(1, char('a' + i)));
    server.Answer(i, New<KeyCountRes>());
  }
  RunFrames(3);
  EXPECT_THAT(told, AllOf(SizeIs(3), Each("answer KeyCount")));
  EXPECT_NE(server.asked[0].envelope.Ticks, server.asked[1].envelope.Ticks);
  EXPECT_EQ(server.asked[0].call->request.method, "POST");
  EXPECT_EQ(server.asked[0].call->request.headers.Get("Content-Type"), "application/octet-stream");
}

// RetryMax of 3 means four sends, the first and three resends. The queue is then dropped as a
// whole: "behind it" is never sent, and giving up is reported once, though ten seconds leave ample
// time for more.
TEST_F(Transport, ResendsWithTheSameStampThenGivesUpTheWholeQueue) {
  client->RetryMax = 3;
  Count("first");
  Count("behind it");
  RunSeconds(10);
  EXPECT_THAT(told, ElementsAre("resend 1", "resend 2", "resend 3", "gave up KeyCount"));
  ASSERT_THAT(server.asked, SizeIs(4));
  for (int i = 1; i < 4; ++i) {
    EXPECT_EQ(server.asked[i].envelope.Retry, i);
    EXPECT_EQ(server.asked[i].envelope.Ticks, server.asked[0].envelope.Ticks);
    // The first frame after the limit finds it out, and the next one sends.
    EXPECT_EQ((server.asked[i].time - server.asked[i - 1].time).TotalMilliseconds(), 1040);
  }
}

TEST_F(Transport, TimesOutInRealTimeAndWithoutResendsUnlessAskedFor) {
  // Game time stands still here, so the limit can only run out if it is measured in real time.
  app.clock.timeScale = 0;
  Count("a");
  RunSeconds(2);
  EXPECT_THAT(told, ElementsAre("gave up KeyCount"));
}

TEST_F(Transport, IgnoresLateAndDoubledAnswers) {
  client->RetryMax = 1;
  Count("a");
  Count("b");
  // The second call to arrive is the resend of "a", since "b" waits behind it. Call 0 has timed
  // out by then, so its answer is late, and the second answer to call 1 is a double. Neither error
  // may be reported or end "b", which goes out as the third call.
  ASSERT_TRUE(RunUntil([&] { return server.asked.size() == 2; }));
  server.Answer(0, New<ErrorRes>(Result::UnknownError));
  server.Answer(1, New<KeyCountRes>());
  server.Answer(1, New<ErrorRes>(Result::UnknownError));
  RunFrames(10);
  EXPECT_THAT(told, ElementsAre("resend 1", "answer KeyCount"));
  EXPECT_THAT(server.asked, SizeIs(3));
}

TEST_F(Transport, AnAnswerToADroppedRequestDoesNotDisturbTheNext) {
  Count("dropped");
  RunFrames(3);
  server.Answer(0, New<KeyCountRes>());
  client->Reset();
  Count("next");
  // Calling Process by hand takes up "next" before another frame runs, while the answer to the
  // dropped request may still be on its way. That answer must not be taken for the answer to
  // "next".
  client->Process();
  RunFrames(10);
  EXPECT_THAT(told, IsEmpty());
  EXPECT_THAT(server.asked, SizeIs(2));
}

TEST_F(Transport, ABrokenExchangeWaitsForItsTimeOutButAnUnreadableAnswerDoesNot) {
  struct Case {
    std::optional<HttpResponse> response;  // Nothing: the connection is cut.
    std::vector<std::string> told;
  };
  const Case cases[] = {
      {HttpResponse{.status = 503, .body = {0}}, {"error -10004", "gave up KeyCount"}},
      {std::nullopt, {"error -10002", "gave up KeyCount"}},
      {HttpResponse{}, {"error -10002", "gave up KeyCount"}},
      {HttpResponse{.body = {0, 0xC0}, .lengthDeclared = false}, {"error -10002", "gave up KeyCount"}},
      {HttpResponse{.body = {0, 0xC1}}, {"error -10003", "lost"}},
      {HttpResponse{.body = {0, 0x92, 0x03, 0x90}}, {"error -10003", "lost"}},  // a kind that nobody knows
      {HttpResponse{.body = {2, 1, 2, 3, 4, 5, 6, 7, 8}}, {"error -10003", "lost"}},
  };
  // One client goes through the whole table, so a row also shows that the failure before it left
  // the queue usable.
  for (const Case& one : cases) {
    told.clear();
    server.asked.clear();
    Count("a");
    RunFrames(3);
    if (one.response) {
      server.asked.at(0).call->Answer(*one.response);
    } else {
      server.asked.at(0).call->Cut();
    }
    // Half a second is short of the 1000 ms limit and the further second is past it, which
    // separates giving up at the limit from the error reported before.
    RunSeconds(0.5f);
    EXPECT_THAT(told, Not(Contains("gave up KeyCount")));
    RunSeconds(1);
    EXPECT_EQ(told, one.told);
    EXPECT_THAT(server.asked, SizeIs(1));
  }
}

TEST_F(Transport, MaintenanceTakesThePlaceOfItsAnswer) {
  Exchange(New<KeyCountReq>(), AnswerWith<KeyCountRes>(Result::MaintenanceNow));
  RunSeconds(2);
  EXPECT_THAT(told, ElementsAre("maintenance"));
}

TEST_F(Transport, KeysComeFromTheHandshakeAndTheSignIn) {
  // The level rises with what the client has learned: 0 for the handshake, 1 for the sign-in after
  // it, 2 once the sign-in has brought a hash.
  server.Will(ScriptedServer::GoodHandshake(), ScriptedServer::SignedIn("id"));
  client->Request(New<Handshake2Req>());
  client->Request(New<AuthReq>());
  client->Request(New<AliveReq>());
  RunFrames(10);
  EXPECT_THAT(server.Kinds(), ElementsAre(ProtocolId::Handshake2, ProtocolId::Auth, ProtocolId::Alive));
  for (int i = 0; i < 3; ++i) EXPECT_EQ(server.asked[i].head.level, i);
  EXPECT_EQ(server.asked[1].head.hash, 0u);
  EXPECT_EQ(server.asked[2].head.hash, ScriptedServer::Hash);
  EXPECT_EQ(server.asked[2].envelope.Suid, 0) << "as it was queued";
  server.Answer(2, New<AliveRes>(), Body::HandshakeLevel);

  // Neither a later handshake nor a refused sign-in touches the session.
  auto refused = ScriptedServer::SignedIn("id", Result::UserNotExist);
  // Had the refused sign-in been taken over, the last request would carry Suid 5 instead of 77.
  refused->Hash = refused->Suid = 5;
  Exchange(New<AuthReq>(), refused);
  auto otherKey = ScriptedServer::GoodHandshake();
  otherKey->Key1 = 5;
  Exchange(New<Handshake2Req>(), otherKey);
  client->Request(New<AliveReq>());
  RunFrames(5);
  EXPECT_EQ(server.asked.back().envelope.Suid, ScriptedServer::Suid);
  // The server still writes with its first keys, so the client can read this only if its session
  // key is unchanged.
  server.Answer(server.asked.size() - 1, New<AliveRes>(), Body::SessionLevel);
  RunFrames(3);
  EXPECT_THAT(told, AllOf(SizeIs(6), Each(StartsWith("answer"))));
}

TEST_F(Transport, ARefusedProtocolVersionGivesNoKey) {
  auto answer = ScriptedServer::GoodHandshake();
  answer->ProtocolVersionCheck = VersionCheck::UpdateRequired;
  client->Handshaked.Add({Nobody, [this](bool accepted) { Tell("accepted {0}", accepted); }});
  Exchange(New<Handshake2Req>(), answer);
  client->Request(New<AuthReq>());
  RunFrames(3);
  EXPECT_THAT(told, ElementsAre("accepted False", "answer Handshake2"));
  // The answer did contain a key, but the client did not take it, so the server's keys cannot open
  // the next request.
  EXPECT_FALSE(server.asked.at(1).envelope.Protocol);
}

}  // namespace
