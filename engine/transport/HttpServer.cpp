/*
 * Serves HTTP on a real port. Each accepted connection becomes a visit, which reads one head and
 * body, gives the request to the door as a delivery, writes the answer and hangs up. Whoever
 * finishes the delivery wakes the visit, and the wake only posts to the loop, so visits need no
 * lock. Pending handlers keep a visit alive, while the server knows it only weakly.
 */
#include "engine/transport/HttpServer.h"

#include <asio/post.hpp>
#include <asio/read.hpp>
#include <asio/read_until.hpp>
#include <asio/write.hpp>

#include "engine/transport/Acceptor.h"
#include "engine/transport/HttpHead.h"
#include "engine/transport/IoLoop.h"

namespace {

constexpr TimeSpan TimeToHangUp = {2 * TimeSpan::TicksPerSecond};
// It declares one byte of body and sends none, so the client finds the answer incomplete.
constexpr char BrokenPromise[] = "HTTP/1.1 200 \r\nContent-Length: 1\r\n\r\n";  // What Cut() looks like.

// One connection, for one request. It lives on the thread, as long as it has something in flight.
class HttpVisit : public std::enable_shared_from_this<HttpVisit> {
 public:
  HttpVisit(asio::ip::tcp::socket connected, Door& door, HttpLimits limits)
      : socket(std::move(connected)), deadline(socket.get_executor()), door(door), limits(limits) {}

  void Start() {
    // ReadBody does not renew this, so a caller gains no time by sending slowly.
    Allow(limits.toAsk);
    // This may read beyond the head. The size it reports ends with the blank line; what lies
    // behind it in the buffer is the start of the body.
    asio::async_read_until(socket, asio::dynamic_buffer(buffer, HttpHead::Longest), HttpHead::End,
                           [self = shared_from_this()](std::error_code error, size_t size) {
                             // The buffer is full at 8 KiB, and a head that has not ended by then
                             // comes as not_found.
                             if (error == asio::error::not_found) return self->Send(HttpHead::Write({.status = 431}));
                             if (error) {
                               self->Drop();
                             } else {
                               self->ReadBody(size);
                             }
                           });
  }

  // May be called more than once. The delivery is let go before it is finished, because finishing
  // it wakes Answer, which then finds none and sends nothing.
  void Drop() {
    socket.close(ignored);
    deadline.cancel();
    if (auto waiting = std::exchange(delivery, nullptr)) waiting->Finish({HttpOutcome::Cancelled});
  }

  // An answer that is given already still goes out.
  void Dismiss() {
    // The delivery stays in place here, so that CutShort comes back through the wake to Answer,
    // which sends the broken promise.
    if (delivery) return delivery->Finish({HttpOutcome::CutShort});
    if (!isSending) Drop();
  }

  bool IsOpen() const { return socket.is_open(); }
  bool WaitsForAnswer() const { return delivery != nullptr; }

 private:
  void Allow(TimeSpan time) {
    // A new expiry cancels the wait for the old one. Its handler then comes with an error and
    // leaves the visit alone.
    deadline.expires_after(std::chrono::milliseconds(int64_t(time.TotalMilliseconds())));
    deadline.async_wait([self = shared_from_this()](std::error_code error) {
      if (!error) self->Drop();
    });
  }

  void ReadBody(size_t headSize) {
    head = HttpHead::Parse(std::string_view(buffer).substr(0, headSize));
    if (head.refusal) return Send(HttpHead::Write({.status = head.refusal}));
    // Keeps what has come of the body and throws away anything beyond it. With a head of 100
    // bytes, a body of 50 and 120 bytes read, 20 are kept and 30 are still to come.
    buffer = buffer.substr(headSize, head.bodySize);
    asio::async_read(socket, asio::dynamic_buffer(buffer), asio::transfer_exactly(head.bodySize - buffer.size()),
                     [self = shared_from_this()](std::error_code error, size_t) {
                       if (error) {
                         self->Drop();
                       } else {
                         self->Ask();
                       }
                     });
  }

  void Ask() {
    // The deadline may have closed the socket while this handler was queued.
    if (!IsOpen()) return;
    Allow(limits.toAnswer);
    head.request.body = ToBytes(std::exchange(buffer, {}));
    head.request.sender = socket.remote_endpoint(ignored).address().to_string();
    delivery = std::make_shared<HttpDelivery>(std::move(head.request));
    // Weak, because the visit owns the delivery and the delivery owns this function; a strong
    // pointer would keep both alive in a circle. The answer is posted since the wake can come on
    // another thread.
    delivery->wake = [weak = weak_from_this()] {
      if (auto self = weak.lock()) asio::post(self->socket.get_executor(), [self] { self->Answer(); });
    };
    door.Admit(delivery);
  }

  void Answer() {
    // Drop may have come between the wake and this handler.
    if (!delivery) return;
    const HttpResult result = std::exchange(delivery, nullptr)->TakeResult().value();
    Send(result.outcome == HttpOutcome::Answered ? HttpHead::Write(result.response) : BrokenPromise);
  }

  void Send(std::string text) {
    isSending = true;
    // The write refers to these bytes until it ends, so they have to stay in a member.
    buffer = std::move(text);
    asio::async_write(socket, asio::buffer(buffer), [self = shared_from_this()](std::error_code error, size_t) {
      if (error) return self->Drop();
      self->isSending = false;
      // Closes only the sending side. The caller sees the answer end, while Discard reads on until
      // the caller closes too or two seconds have passed.
      self->socket.shutdown(asio::socket_base::shutdown_send, self->ignored);
      self->Allow(TimeToHangUp);
      self->Discard();
    });
  }

  // Closing with unread bytes would reset the connection, and the caller could lose the answer.
  void Discard() {
    buffer.resize(HttpHead::Longest);
    socket.async_read_some(asio::buffer(buffer), [self = shared_from_this()](std::error_code error, size_t) {
      if (error) {
        self->Drop();
      } else {
        self->Discard();
      }
    });
  }

  asio::ip::tcp::socket socket;
  asio::steady_timer deadline;
  // The server itself, which stops the loop before it goes away.
  Door& door;
  const HttpLimits limits;
  std::string buffer;
  HttpHead head;
  // Set from Ask until Answer or Drop takes it. Dismiss and the server's choice of whom to drop go
  // by it.
  std::shared_ptr<HttpDelivery> delivery;
  bool isSending = false;
  std::error_code ignored;
};

class HttpServer : public Door {
 public:
  HttpServer(const std::string& address, int wanted, HttpLimits limits)
      : limits(limits),
        acceptor(loop.context, address, wanted, [this](asio::ip::tcp::socket socket) { Welcome(std::move(socket)); }) {
    port = acceptor.port;
  }

  ~HttpServer() override {
    acceptor.Close();
    // Visits belong to the loop's thread, so they are dismissed there. This comes after closing
    // the acceptor, so that no new ones arrive, and before Stop, whose short wait lets the last
    // bytes out.
    asio::post(loop.context, [this] {
      for (const auto& visit : Present()) visit->Dismiss();
    });
    loop.Stop();
  }

 private:
  void Welcome(asio::ip::tcp::socket socket) {
    if (const auto present = Present(); present.size() >= limits.callers) {
      const auto oldest = std::ranges::find_if_not(present, &HttpVisit::WaitsForAnswer);
      // Everybody is waiting for an answer, so the newcomer is the one to go: its socket closes as
      // it leaves scope.
      if (oldest == present.end()) return;
      (*oldest)->Drop();
    }
    const auto visit = std::make_shared<HttpVisit>(std::move(socket), *this, limits);
    visits.push_back(visit);
    visit->Start();
  }

  // The oldest first.
  std::vector<std::shared_ptr<HttpVisit>> Present() {
    std::vector<std::shared_ptr<HttpVisit>> present;
    for (const auto& known : visits) {
      // A dropped visit lives on until its cancelled handlers have run, so being alive is not
      // enough to count.
      if (auto visit = known.lock(); visit && visit->IsOpen()) present.push_back(std::move(visit));
    }
    visits.assign(present.begin(), present.end());
    return present;
  }

  const HttpLimits limits;
  std::vector<std::weak_ptr<HttpVisit>> visits;
  // Stands before the acceptor, which is built on its context, and after the visits, which its
  // handlers use.
  IoLoop loop;
  Acceptor acceptor;
};

}  // namespace

std::shared_ptr<Door> OpenHttpServer(const std::string& address, int port, HttpLimits limits) {
  return std::make_shared<HttpServer>(address, port, limits);
}
