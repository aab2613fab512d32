#include "engine/transport/SocketThread.h"

#include <asio/post.hpp>
#include <asio/write.hpp>

#include <thread>

#include "engine/base/Failure.h"
#include "engine/transport/Acceptor.h"
#include "engine/transport/IoLoop.h"

namespace {

using asio::ip::tcp;

constexpr size_t ReceiveSize = 16384;
constexpr std::chrono::seconds Linger{2};  // How long a closed socket waits for its peer to close as well.

// Lives as long as it has something in flight: at most one receive and one send.
class Connection : public std::enable_shared_from_this<Connection> {
 public:
  // On the thread.
  static PipePair Start(tcp::socket socket) {
    auto connection = std::make_shared<Connection>(std::move(socket));
    connection->line.out->wake = [weak = std::weak_ptr(connection)] {
      if (auto self = weak.lock()) asio::post(self->socket.get_executor(), [self] { self->Send(); });
    };
    connection->Receive();
    return connection->line;
  }

  explicit Connection(tcp::socket connected) : socket(std::move(connected)), linger(socket.get_executor()) {
    socket.set_option(tcp::no_delay(true), ignored);
  }

 private:
  void Receive() {
    socket.async_read_some(asio::buffer(received), [self = shared_from_this()](std::error_code error, size_t size) {
      if (error) return self->Drop();
      if (!self->line.in->Write({self->received, size}) && !self->line.in->IsDrained()) return self->Drop();
      self->Receive();
    });
  }

  void Send() {
    if (!sending.empty() || closing) return;
    sending = line.out->Read();
    if (sending.empty() && line.out->IsDrained()) return Close();
    if (sending.empty()) return;
    asio::async_write(socket, asio::buffer(sending), [self = shared_from_this()](std::error_code error, size_t) {
      self->sending.clear();
      if (!error) self->Send();  // After an error the receive ends too, once it has read what the peer still said.
    });
  }

  // Closing at once with unread bytes would reset the connection, and the peer could lose our last ones.
  void Close() {
    closing = true;
    socket.shutdown(tcp::socket::shutdown_send, ignored);
    if (!socket.is_open()) return;
    linger.expires_after(Linger);
    linger.async_wait([self = shared_from_this()](std::error_code) { self->Drop(); });
  }

  void Drop() {
    line.in->End();
    socket.close(ignored);
    linger.cancel();
  }

  tcp::socket socket;
  asio::steady_timer linger;
  PipePair line;
  uint8_t received[ReceiveSize];
  Bytes sending;
  bool closing = false;
  std::error_code ignored;
};

class SocketDoor : public Door {
 public:
  SocketDoor(asio::io_context& context, const std::string& address, int wanted)
      : acceptor(context, address, wanted,
                 [this](tcp::socket socket) { Admit(Connection::Start(std::move(socket))); }) {
    port = acceptor.port;
  }

 private:
  Acceptor acceptor;
};

std::chrono::steady_clock::time_point DeadlineIn(TimeSpan limit) {
  return std::chrono::steady_clock::now() + std::chrono::milliseconds(int64_t(limit.TotalMilliseconds()));
}

}  // namespace

SocketThread::SocketThread(LookUp lookUp) : lookUp(std::move(lookUp)), loop(std::make_unique<IoLoop>()) {}
SocketThread::~SocketThread() = default;

// A server that listens on IPv4 alone may have a name with addresses of both kinds.
std::string SocketThread::AskSystem(const std::string& host) {
  asio::io_context own;
  std::error_code error;
  auto found = tcp::resolver(own).resolve(tcp::v4(), host, "0", error);
  if (error) found = tcp::resolver(own).resolve(host, "0", error);
  return error || found.empty() ? "" : found.begin()->endpoint().address().to_string();
}

// The system's look-up cannot be stopped, so one that takes too long is left behind.
std::string SocketThread::Resolve(const std::string& host, TimeSpan limit) {
  std::error_code error;
  asio::ip::make_address(host, error);
  if (!error) return host;

  std::packaged_task task([lookUp = lookUp, host] { return host.empty() ? "" : lookUp(host); });
  std::future<std::string> found = task.get_future();
  std::thread(std::move(task)).detach();
  if (found.wait_until(DeadlineIn(limit)) != std::future_status::ready) Fail("Cannot find " + host + ": timed out");
  const std::string address = found.get();
  if (address.empty()) Fail("Cannot find the host " + host);
  return address;
}

PipePair SocketThread::Connect(const std::string& host, int port, TimeSpan limit) {
  struct Attempt {
    tcp::socket socket;
    std::promise<PipePair> line;
  };
  const auto deadline = DeadlineIn(limit);
  const tcp::endpoint endpoint = EndpointOf(Resolve(host, limit), port);
  const auto attempt = std::make_shared<Attempt>(Attempt{tcp::socket(loop->context)});
  std::future<PipePair> line = attempt->line.get_future();
  asio::post(loop->context, [attempt, endpoint] {
    attempt->socket.async_connect(endpoint, [attempt](std::error_code error) {
      if (!error) return attempt->line.set_value(Connection::Start(std::move(attempt->socket)));
      attempt->line.set_exception(std::make_exception_ptr(std::system_error(error)));
    });
  });

  const std::string failure = "Cannot connect to " + host + ":" + std::to_string(port) + ": ";
  if (line.wait_until(deadline) != std::future_status::ready) {
    // It may have come about in this very moment.
    asio::post(loop->context, [attempt, late = line.share()] {
      if (attempt->socket.is_open()) return attempt->socket.close();
      if (late.wait_for(std::chrono::seconds(0)) == std::future_status::ready) late.get().out->End();
    });
    Fail(failure + "timed out");
  }
  try {
    return line.get();
  } catch (const std::system_error& error) {
    Fail(failure + error.code().message());
  }
}

std::shared_ptr<Door> SocketThread::Listen(const std::string& address, int port) {
  return std::make_shared<SocketDoor>(loop->context, address, port);
}
