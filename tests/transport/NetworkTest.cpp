/*
 * Runs HTTP exchanges and sockets between a client App and a server App within one process. Both
 * use the same carrier, either one in memory or the real one, and most behaviour is checked on
 * both. Answers, bytes and closings reach their handlers when frames run, not inside the call that
 * caused them. So a test serves or connects first, then sends, runs frames through Await, and
 * checks what the handlers collected.
 */
#include <netinet/in.h>
#include <sys/socket.h>
#include <unistd.h>

#include <thread>

#include "engine/transport/MemoryCarrier.h"
#include "engine/transport/Network.h"
#include "engine/transport/RealCarrier.h"
#include "tests/support/AppTest.h"

namespace {

const std::string Here = "127.0.0.1";

// A client and a server, each with its own App. The parameter says whether the network is real.
class Transport : public AppTest, public testing::WithParamInterface<bool> {
 protected:
  // The member initialiser has already set a MemoryCarrier, which is replaced here if the
  // parameter is true. Network::Current() belongs to the App that is entered, so the carrier has
  // to be handed over twice, once for the client and once for the server.
  Transport() {
    if (GetParam()) carrier = std::make_shared<RealCarrier>();
    Network::Current().Use(carrier);
    App::Enter in(server);
    Network::Current().Use(carrier);
  }

  // The clocks all but stand still, so no limit runs out on a busy machine.
  bool Await(const std::function<bool()>& done) {
    // The condition is asked before each turn, so one that already holds runs no frame. With the
    // real carrier the turns add up to at least ten seconds before giving up.
    for (int turn = 0; turn < 10'000 && !done(); ++turn) {
      if (GetParam()) std::this_thread::sleep_for(std::chrono::milliseconds(1));
      server.Frame({1});
      app.Frame({1});
    }
    // Asked again because the last turn may have fulfilled it. The condition therefore has to bear
    // being asked more than once.
    return done();
  }

  // Port 0 lets the carrier choose a free port, which is then read from the listener. The listener
  // is kept in the fixture because dropping it ends the service; a second Serve or a Connect
  // replaces it.
  std::string Serve(std::function<void(Ref<HttpCall>)> handler) {
    App::Enter in(server);
    listener = Network::Current().ServeHttp(Here, 0, {Nobody, handler});
    return "http://" + Here + ":" + std::to_string(listener->port);
  }

  // Results pile up in the order in which the requests end, while progress keeps just the latest
  // report. The returned exchange is needed only for aborting: dropping it does not cancel the
  // request.
  Ref<HttpExchange> Send(HttpRequest request) {
    return Network::Current().Send(request, {Nobody, [&](const HttpResult& result) { results.push_back(result); }},
                                   {Nobody, [&](HttpProgress now) { progress = now; }});
  }

  HttpResult Fetch(HttpRequest request) {
    // Cleared so that the first entry belongs to this request. If none comes, at() throws instead
    // of reading past the end.
    results.clear();
    Send(request);
    EXPECT_TRUE(results.empty()) << "an answer inside the call";
    EXPECT_TRUE(Await([&] { return !results.empty(); }));
    return results.at(0);
  }

  // One end of a connection and what it has heard. The handlers hold its address, so it must not
  // move or die while its socket can still call them. closings counts reports from onClosed, which
  // does not come for a Close of one's own.
  struct End {
    void Take(Ref<Socket> given) {
      socket = given;
      socket->onReceived = {Nobody, [this](ByteView bytes) { heard += AsText(bytes); }};
      socket->onClosed = {Nobody, [this] { ++closings; }};
    }

    Ref<Socket> socket;
    std::string heard;
    int closings = 0;
  };

  // On return near can be used at once, but far gets its socket only when the server runs a frame.
  // Tests that touch far.socket wait for it first.
  void Connect() {
    {
      // The inner block ends the server's turn as the current App, so that the connect after it is
      // made by the client.
      App::Enter in(server);
      listener = Network::Current().ServeSockets(Here, 0, {Nobody, [&](Ref<Socket> socket) { far.Take(socket); }});
    }
    near.Take(Network::Current().Connect(Here, listener->port));
  }

  // Members die in reverse order: the sockets and the listener go before the server's App, and
  // that goes before this hold on the carrier.
  std::shared_ptr<Carrier> carrier = std::make_shared<MemoryCarrier>();
  App server;
  Ref<Listener> listener;
  std::vector<HttpResult> results;
  HttpProgress progress;
  End near, far;
};

INSTANTIATE_TEST_SUITE_P(InMemoryAndReal, Transport, testing::Bool());

TEST_P(Transport, RequestAndAnswerArriveWhole) {
  Bytes body(300'000);
  // Seven shares no factor with 256, so every byte value occurs, zero and line breaks among them.
  for (size_t index = 0; index < body.size(); ++index) body[index] = uint8_t(index * 7);
  HttpRequest seen;
  std::string url = Serve([&](Ref<HttpCall> call) {
    // The handler runs with the server as current App, although the Enter in Serve has long ended.
    EXPECT_EQ(&App::Current(), &server);
    seen = call->request;
    call->Answer({.body = seen.body, .headers = {{{"X-Mood", "fine"}}}});
  });
  HttpResult result = Fetch(HttpRequest::Post(url + "/Gate?a=%20", "application/octet-stream", body));
  // The target arrives as it was sent, with %20 still encoded.
  EXPECT_EQ(seen.method + " " + seen.url, "POST /Gate?a=%20");
  EXPECT_EQ(seen.headers.Get("content-type"), "application/octet-stream");
  EXPECT_TRUE(result.Succeeded()) << result.Error();
  EXPECT_TRUE(result.response.lengthDeclared) << result.Error();
  EXPECT_TRUE(result.response.body == body);
  EXPECT_EQ(result.response.headers.Get("x-mood"), "fine");
  EXPECT_EQ(progress, (HttpProgress{300'000, 300'000}));
  // An empty body is a valid request, and its answer is empty too.
  EXPECT_TRUE(Fetch(HttpRequest::Post(url, "application/octet-stream", {})).Succeeded());
}

TEST_P(Transport, EachWayOfEndingIsToldApart) {
  std::string url = Serve([](Ref<HttpCall> call) {
    const std::string& path = call->request.url;
    // /cut and /missing run on to the last Answer as well. The first ending counts and the later
    // one is ignored.
    if (path == "/cut") call->Cut();
    if (path == "/missing") call->Answer({.status = 404});
    if (path == "/throws") Fail("The handler trips");
    // The limit is 10 bytes, so 10 just fit and 11 are too many. For paths starting with /stream
    // the length is not declared, so the excess shows only as the bytes come in.
    call->Answer({.body = Bytes(path.ends_with("large") ? 11 : 10), .lengthDeclared = !path.starts_with("/stream")});
  });
  ExpectError("The handler trips");
  const std::pair<std::string, std::string> cases[] = {
      {"/fits", ""},        {"/missing", "HTTP status 404"}, {"/throws", "HTTP status 500"},
      {"/cut", "CutShort"}, {"/large", "TooLarge"},          {"/streamlarge", "TooLarge"},
      {"/stream", ""},
  };
  for (const auto& [path, error] : cases) EXPECT_EQ(Fetch({.url = url + path, .sizeLimit = 10}).Error(), error) << path;
  // Fetch clears the results each time, so this looks at the last case. /stream has to stay at the
  // end of the list.
  EXPECT_FALSE(results[0].response.lengthDeclared);

  // The line break would turn one header into two, so the request fails instead of being sent.
  EXPECT_EQ(Fetch({.url = url, .headers = {{{"A", "b\r\nC: d"}}}}).outcome, HttpOutcome::Failed);
  // From here on nobody serves the url. That has to end like an address of another kind or no
  // address at all: as a result, not as an exception.
  listener = nullptr;
  for (std::string address : {url, std::string("file:///etc/passwd"), std::string("nonsense")}) {
    EXPECT_EQ(Fetch(HttpRequest::Get(address)).outcome, HttpOutcome::Failed) << address;
  }
}

TEST_P(Transport, ALateAnswerCountsOnlyIfTheClientStillWaits) {
  // The handler only stores the calls, so that the test can decide when each is answered.
  std::map<std::string, Ref<HttpCall>> calls;
  std::string url = Serve([&](Ref<HttpCall> call) { calls[call->request.url] = call; });
  Send({.url = url + "/patient"});
  Send({.url = url + "/hasty", .timeLimit = TimeSpan::FromSeconds(5)});
  Ref<HttpExchange> aborted = Send({.url = url + "/aborted"});
  ASSERT_TRUE(Await([&] { return calls.size() == 3; }));

  // Only the client's clock moves on. Six seconds exceed the limit of five for /hasty, and the
  // other two keep waiting.
  app.Frame(TimeSpan::FromSeconds(6));
  // This answer is on its way when the client aborts. The abort wins, because the client has run
  // no frame in between.
  calls["/aborted"]->Answer({});
  aborted->Abort();
  // Only the time-out so far: Abort does not report from inside the call but in the next frame.
  EXPECT_EQ(results.size(), 1u);
  app.Frame();
  // Answers all three, but /hasty has run out and /aborted was cancelled, so only /patient gains a
  // result.
  for (auto& [path, call] : calls) call->Answer({});
  ASSERT_TRUE(Await([&] { return results.size() >= 3; }));
  // Aborting an exchange that has ended changes nothing. The two frames after it would bring out a
  // surplus result.
  aborted->Abort();
  RunFrames(2);
  std::vector<HttpOutcome> outcomes;
  for (const HttpResult& result : results) outcomes.push_back(result.outcome);
  EXPECT_THAT(outcomes, ElementsAre(HttpOutcome::TimedOut, HttpOutcome::Cancelled, HttpOutcome::Answered));
}

TEST_P(Transport, AnAppMayEndInTheMiddleOfEverything) {
  Ref<HttpCall> call;
  std::string url = Serve([&](Ref<HttpCall> arrived) { call = arrived; });
  // Connect puts its own listener in the member, so this second hold keeps the HTTP server alive.
  Ref<Listener> http = listener;
  {
    App leaving;
    App::Enter in(leaving);
    Network::Current().Use(carrier);
    Send({.url = url});
    Connect();
    // Await runs frames for the server and the fixture's client but not for leaving, so the
    // request and the connection must get through without its frames.
    ASSERT_TRUE(Await([&] { return call && far.socket; }));
  }
  // The App that asked is gone. Its handler must not be called, while its socket must have been
  // closed for the far end to hear of it.
  call->Answer({});
  EXPECT_TRUE(Await([&] { return far.closings == 1; }));
  EXPECT_TRUE(results.empty());
}

TEST_P(Transport, BytesFlowBothWaysInOrder) {
  Connect();
  // The far end may not have taken the connection yet; what is sent until then is kept for it.
  near.socket->Send(AsBytes("play "));
  near.socket->Send(AsBytes("ball"));
  ASSERT_TRUE(Await([&] { return far.heard == "play ball"; }));
  far.socket->Send(AsBytes("strike"));
  EXPECT_EQ(near.heard, "");
  // Dropping the last hold closes the socket, but "strike", sent before, still arrives. Sending on
  // the closed near socket afterwards is simply ignored.
  far.socket = nullptr;
  ASSERT_TRUE(Await([&] { return !near.socket->IsOpen(); }));
  near.socket->Send(AsBytes("too late"));
  RunFrames(2);
  EXPECT_EQ(near.heard, "strike");
  EXPECT_EQ(near.closings, 1);
}

TEST_P(Transport, ClosingLosesNothingThatWasSent) {
  Connect();
  ASSERT_TRUE(Await([&] { return bool(far.socket); }));
  // Closing a TCP socket with unread bytes can reset the connection and destroy data still under
  // way. These bytes bring that case about.
  far.socket->Send(AsBytes("never read"));
  // Large, so that Close is called while much of it may still be waiting to go out.
  std::string last(2'000'000, 'x');
  near.socket->Send(AsBytes(last));
  near.socket->Close();
  ASSERT_TRUE(Await([&] { return far.closings == 1; }));
  EXPECT_EQ(far.heard.size(), last.size());
  EXPECT_EQ(near.heard, "");
  EXPECT_EQ(near.closings, 0);
}

TEST_P(Transport, APortHasOneServerAndNoneOnceThatIsDropped) {
  Network& network = Network::Current();
  Serve([](Ref<HttpCall>) {});
  int port = listener->port;
  EXPECT_THROW((void)network.ServeHttp(Here, port, {}), Failure);
  // HTTP and plain sockets share the ports, so one kind blocks the other.
  EXPECT_THROW((void)network.ServeSockets(Here, port, {}), Failure);
  // Must be empty before the next line: an assignment makes the new listener first, while the old
  // one would still hold the port.
  listener = nullptr;
  listener = network.ServeSockets(Here, port, {});
  listener = nullptr;
  EXPECT_THROW(network.Connect(Here, port), Failure);
}

// A suite of its own, so that tests which need real ports run with the parameter true alone.
class RealTransport : public Transport {};
INSTANTIATE_TEST_SUITE_P(Real, RealTransport, testing::Values(true));

TEST_P(RealTransport, ServersRefuseOutsideAddresses) {
  EXPECT_THROW((void)Network::Current().ServeHttp("0.0.0.0", 0, {}), Failure);
  EXPECT_THROW((void)Network::Current().ServeSockets("0.0.0.0", 0, {}), Failure);
}

TEST_P(RealTransport, RedirectsLeadOnlyToTheWeb) {
  std::string url = Serve([](Ref<HttpCall> call) {
    if (call->request.url == "/goal") return call->Answer({.body = ToBytes("here")});
    // /web leads to a path on the same server and is followed. /file leads to another kind of
    // address, which must end the request as failed.
    call->Answer(
        {.status = 302, .headers = {{{"Location", call->request.url == "/web" ? "/goal" : "file:///etc/passwd"}}}});
  });
  EXPECT_EQ(Fetch({.url = url + "/web"}).response.body, ToBytes("here"));
  EXPECT_EQ(Fetch({.url = url + "/file"}).outcome, HttpOutcome::Failed);
}

TEST_P(RealTransport, ASocketGoesWhereTheNeighbourHasAnswered) {
  const std::string neighbour = "friend.localhost";  // HTTP knows it by itself; few systems do.
  // Only the client changes its carrier; the server keeps the first, and they meet on a real port.
  Network::Current().Use(std::make_shared<RealCarrier>(neighbour));
  Serve([](Ref<HttpCall> call) { call->Answer({}); });
  const std::string url = "http://" + neighbour + ":" + std::to_string(listener->port);
  for (int visit = 0; visit < 2; ++visit) ASSERT_TRUE(Fetch(HttpRequest::Get(url)).Succeeded());
  // Needs no check of its own, since Connect throws if it reaches nobody.
  near.Take(Network::Current().Connect(neighbour, listener->port));
}

TEST_P(RealTransport, AConnectThatNobodyTakesUpEndsAtItsLimit) {
  // A port with room for one waiting caller ignores the next.
  int deaf = socket(AF_INET, SOCK_STREAM, 0);
  sockaddr_in address = {.sin_family = AF_INET, .sin_addr = {htonl(INADDR_LOOPBACK)}};
  socklen_t size = sizeof address;
  ASSERT_EQ(bind(deaf, reinterpret_cast<sockaddr*>(&address), size), 0);
  listen(deaf, 0);
  // The address was bound with port 0, so the port that the system chose has to be read back.
  getsockname(deaf, reinterpret_cast<sockaddr*>(&address), &size);
  // Takes the only waiting place and must be held until the second attempt has run out.
  Ref<Socket> first = Network::Current().Connect(Here, ntohs(address.sin_port));
  EXPECT_THAT([&] { Network::Current().Connect(Here, ntohs(address.sin_port), TimeSpan::FromMilliseconds(30)); },
              testing::ThrowsMessage<Failure>(testing::HasSubstr("timed out")));
  close(deaf);
}

class MemoryTransport : public Transport {};
INSTANTIATE_TEST_SUITE_P(InMemory, MemoryTransport, testing::Values(false));

TEST_P(MemoryTransport, AHandlerThatClosesItsSocketHearsNoMore) {
  Connect();
  int pieces = 0;
  near.socket->onReceived = {Nobody, [&](ByteView) {
                               ++pieces;
                               near.socket->Close();
                             }};
  ASSERT_TRUE(Await([&] { return bool(far.socket); }));
  // Enough for several pieces. The first one closes the socket, so the rest must not be delivered,
  // even though they have been sent.
  far.socket->Send(Bytes(3 * Socket::ReceiveSize));
  RunFrames(2);
  EXPECT_EQ(pieces, 1);
  EXPECT_EQ(near.closings, 0);
}

TEST_P(MemoryTransport, TheNetworkCanGoAway) {
  auto& memory = static_cast<MemoryCarrier&>(*carrier);
  Connect();
  // No frame runs before the cut, so these bytes never arrive. Both ends still hear that the
  // connection closed.
  near.socket->Send(AsBytes("lost"));
  memory.CutSockets();
  memory.reachable = false;
  ASSERT_TRUE(Await([&] { return near.closings == 1 && far.closings == 1; }));
  EXPECT_EQ(far.heard, "");
  EXPECT_THROW(Network::Current().Connect(Here, listener->port), Failure);
}

}  // namespace
