// The real carrier's threads against callers and name servers that do not behave.
#include <arpa/inet.h>
#include <asio/post.hpp>
#include <sys/socket.h>
#include <unistd.h>

#include <deque>
#include <thread>

#include "engine/transport/HttpServer.h"
#include "engine/transport/IoLoop.h"
#include "engine/transport/SocketThread.h"
#include "tests/support/Test.h"

namespace {

// A bare connection over the loopback. It waits five seconds at most for anything.
class RawCaller {
 public:
  // Connects and sends its first text at once. The receive time-out is what keeps Hear from
  // blocking for good.
  RawCaller(int port, std::string_view first) {
    const timeval patience{5};
    setsockopt(handle, SOL_SOCKET, SO_RCVTIMEO, &patience, sizeof patience);
    sockaddr_in address = {.sin_family = AF_INET, .sin_port = htons(port), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    EXPECT_EQ(connect(handle, reinterpret_cast<sockaddr*>(&address), sizeof address), 0);
    Say(first);
  }
  // A copy would close the same handle twice. This is also why the callers below live in a deque,
  // which can grow at its end without moving its elements.
  RawCaller(const RawCaller&) = delete;
  ~RawCaller() { close(handle); }

  // Without MSG_NOSIGNAL, writing to a connection that the server has closed could end the whole
  // test program by a signal. This way it returns false.
  bool Say(std::string_view text) { return send(handle, text.data(), text.size(), MSG_NOSIGNAL) >= 0; }

  // All until the server hangs up.
  std::string Hear() {
    std::string heard;
    char piece[256];
    ssize_t size;
    while ((size = recv(handle, piece, sizeof piece, 0)) > 0) heard.append(piece, size);
    // EAGAIN means that the patience ran out with the connection still open, which no test takes
    // for an answer. After another error, such as a reset, what was heard so far counts.
    return size < 0 && errno == EAGAIN ? "still open" : heard;
  }

 private:
  const int handle = socket(AF_INET, SOCK_STREAM, 0);
};

// Polls for about five seconds and returns null if nobody came. TakeCallers hands over what has
// arrived, and only the first request is kept, so use it where one is expected.
std::shared_ptr<HttpDelivery> NextRequestAt(Door& door) {
  for (int turn = 0; turn < 5000; ++turn) {
    if (auto requests = door.TakeCallers().requests; !requests.empty()) return requests[0];
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  return nullptr;
}

// No body is sent, so each refusal shows that none was waited for.
TEST(RealPorts, WhatCouldGrowWithoutBoundIsRefusedByItsHead) {
  const auto door = OpenHttpServer("127.0.0.1", 0);
  // Header names count in any case, but a space before the colon is malformed. A length that
  // overflows, is negative or is given twice gets 400, while 600000 is readable and just too
  // large, so 413. The blank line that ends each head is added in the loop.
  const std::pair<std::string, std::string> cases[] = {
      {"POST / HTTP/1.1\r\nContent-Length: 200000\r\nContent-Encoding: gzip", "415"},
      {"POST / HTTP/1.1\r\ntransfer-ENCODING: chunked", "411"},
      {"POST / HTTP/1.1\r\nTransfer-Encoding : chunked", "400"},
      {"POST / HTTP/1.1\r\nContent-Length: 600000", "413"},
      {"POST / HTTP/1.1\r\nContent-Length: 99999999999999999999999", "400"},
      {"POST / HTTP/1.1\r\nContent-Length: -1", "400"},
      {"POST / HTTP/1.1\r\nContent-Length: 1\r\nContent-Length: 2", "400"},
      {"GET / HTTP/1.1\r\nCookie: " + std::string(20'000, 'x'), "431"},
      {"PUT / HTTP/1.1", "405"},
      {"", "400"},
  };
  for (const auto& [head, status] : cases) {
    // Hear returns the text only once the server hangs up, so this also shows that a refusal ends
    // the connection.
    EXPECT_THAT(RawCaller(door->port, head + "\r\n\r\n").Hear(), StartsWith("HTTP/1.1 " + status))
        << head.substr(0, 80);
  }
  EXPECT_THAT(door->TakeCallers().requests, IsEmpty());
}

TEST(RealPorts, DrippingCallersKeepNobodyOutAndPushNobodyOutWhoWaits) {
  // Thirty dripping callers exceed the twenty places, so some must give way before the honest one
  // comes.
  const auto door = OpenHttpServer("127.0.0.1", 0, {.callers = 20});
  std::deque<RawCaller> dripping;
  auto drip = [&] {
    for (int i = 0; i < 30; ++i) {
      // Half of them stop within the method, the others after one of nine promised body bytes, so
      // neither kind ever completes a request.
      dripping.emplace_back(door->port, i % 2 ? "GE" : "POST / HTTP/1.1\r\nContent-Length: 9\r\n\r\nx");
    }
  };
  drip();
  RawCaller honest(door->port, "POST /Game HTTP/1.1\r\nContent-Length: 4\r\n\r\nba");
  // The body is complete after four bytes, "ba" and "ll". The rest does not belong to it.
  honest.Say("ll and more");
  const auto delivery = NextRequestAt(*door);
  ASSERT_TRUE(delivery);
  EXPECT_EQ(AsText(delivery->request.body), "ball");
  EXPECT_EQ(delivery->request.sender, "127.0.0.1");

  drip();
  // Number 30 is the first of the second wave. It was hung up on without an answer, while the
  // honest caller, whose request is complete, keeps its place.
  EXPECT_EQ(dripping[30].Hear(), "");
  delivery->Finish({HttpOutcome::Answered, {.body = ToBytes("strike")}});
  EXPECT_THAT(honest.Hear(), testing::EndsWith("\r\n\r\nstrike"));
}

TEST(RealPorts, DrippingBuysNoTime) {
  const auto door = OpenHttpServer("127.0.0.1", 0, {.toAsk = TimeSpan::FromMilliseconds(30)});
  RawCaller caller(door->port, "GET /");
  int drops = 0;
  // Each byte comes well within the 30 milliseconds. If a byte restarted the limit, all 1000 would
  // go through, so the limit has to cover the request as a whole.
  for (; drops < 1000 && caller.Say("x"); ++drops) std::this_thread::sleep_for(std::chrono::milliseconds(3));
  EXPECT_LT(drops, 1000);
}

TEST(RealPorts, ALookUpThatHangsEndsAtTheLimit) {
  std::promise<void> release;
  // The future is shared because a std::function needs a callable that can be copied. The five
  // seconds are a backstop in case the release never comes.
  SocketThread sockets([released = release.get_future().share()](const std::string& host) {
    if (host == "slow") released.wait_for(std::chrono::seconds(5));
    return host == "unknown" ? "" : "127.0.0.1";
  });
  const auto door = sockets.Listen("127.0.0.1", 0);
  EXPECT_THAT([&] { sockets.Connect("slow", door->port, TimeSpan::FromMilliseconds(20)); },
              testing::ThrowsMessage<Failure>(HasSubstr("timed out")));
  // Lets the hanging look-up finish. The connects after it show that the thread still serves other
  // names.
  release.set_value();
  EXPECT_THROW(sockets.Connect("unknown", door->port, TimeSpan::FromSeconds(5)), Failure);
  sockets.Connect("known", door->port, TimeSpan::FromSeconds(5)).out->End();
}

TEST(RealPorts, AnExceptionOnTheThreadIsLoggedAndTheThreadGoesOn) {
  ExpectError("a slip on the thread");
  // Declared before the loop and so destroyed after it, since a task on the loop refers to it.
  std::promise<void> reached;
  IoLoop loop;
  asio::post(loop.context, [] { Fail("a slip on the thread"); });
  // Queued behind the throwing task on the same loop, so it runs only if the thread has outlived
  // the exception.
  asio::post(loop.context, [&] { reached.set_value(); });
  EXPECT_EQ(reached.get_future().wait_for(std::chrono::seconds(5)), std::future_status::ready);
}

}  // namespace
