#include "engine/transport/SocketThread.h"

#include <asio/connect.hpp>
#include <asio/executor_work_guard.hpp>
#include <asio/io_context.hpp>
#include <asio/ip/tcp.hpp>
#include <asio/post.hpp>
#include <asio/steady_timer.hpp>
#include <asio/write.hpp>

#include <future>

#include "engine/base/Failure.h"

namespace {

using asio::ip::tcp;

constexpr size_t ReceiveSize = 16384;
constexpr std::chrono::seconds Linger{2};  // How long a closed socket waits for its peer to close as well.
constexpr std::chrono::milliseconds LastWords{300};
constexpr std::chrono::milliseconds AcceptPause{100};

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
  SocketDoor(asio::io_context& context, tcp::endpoint endpoint) : acceptor(context, endpoint), pause(context) {
    port = acceptor.local_endpoint().port();
    Accept();
  }

  ~SocketDoor() override {
    asio::post(acceptor.get_executor(), [this] {
      acceptor.close();
      pause.cancel();
    });
    stopped.get_future().wait();
  }

 private:
  void Accept() {
    if (!acceptor.is_open()) return stopped.set_value();
    acceptor.async_accept([this](std::error_code error, tcp::socket socket) {
      if (!error) Admit(Connection::Start(std::move(socket)));
      if (!error || !acceptor.is_open()) return Accept();
      pause.expires_after(AcceptPause);  // Out of files, most likely.
      pause.async_wait([this](std::error_code) { Accept(); });
    });
  }

  tcp::acceptor acceptor;
  asio::steady_timer pause;
  std::promise<void> stopped;
};

tcp::endpoint EndpointOf(const std::string& address, int port) {
  if (port < 0 || port > UINT16_MAX) Fail("There is no port " + std::to_string(port));
  return {asio::ip::make_address(address), uint16_t(port)};
}

}  // namespace

struct SocketThread::Loop {
  asio::io_context context;
  asio::executor_work_guard<asio::io_context::executor_type> stay = asio::make_work_guard(context);
  std::future<void> thread = std::async(std::launch::async, [this] { context.run(); });
};

SocketThread::SocketThread() : loop(std::make_unique<Loop>()) {}

SocketThread::~SocketThread() {
  loop->stay.reset();
  loop->thread.wait_for(LastWords);
  loop->context.stop();
  loop->thread.wait();
}

std::string SocketThread::Resolve(const std::string& host) {
  std::error_code error;
  asio::ip::make_address(host, error);
  if (!error) return host;
  auto found = tcp::resolver(loop->context).resolve(host, "0", error);
  if (host.empty() || error || found.empty()) Fail("Cannot find the host " + host);
  return found.begin()->endpoint().address().to_string();
}

PipePair SocketThread::Connect(const std::string& address, int port, TimeSpan limit) {
  struct Attempt {
    tcp::socket socket;
    asio::steady_timer timer;
    std::promise<std::error_code> outcome;
    PipePair line;
  };
  auto attempt = std::make_shared<Attempt>(Attempt{tcp::socket(loop->context), asio::steady_timer(loop->context)});
  auto outcome = attempt->outcome.get_future();
  asio::post(loop->context, [attempt, limit, endpoint = EndpointOf(address, port)] {
    attempt->timer.expires_after(std::chrono::milliseconds(int64_t(limit.TotalMilliseconds())));
    attempt->timer.async_wait([attempt](std::error_code) { attempt->socket.close(); });
    attempt->socket.async_connect(endpoint, [attempt](std::error_code error) {
      if (error == asio::error::operation_aborted) error = asio::error::timed_out;
      if (!error) attempt->line = Connection::Start(std::move(attempt->socket));
      attempt->timer.cancel();
      attempt->outcome.set_value(error);
    });
  });
  if (std::error_code error = outcome.get()) {
    Fail("Cannot connect to " + address + ":" + std::to_string(port) + ": " + error.message());
  }
  return attempt->line;
}

std::shared_ptr<Door> SocketThread::Listen(const std::string& address, int port) {
  try {
    return std::make_shared<SocketDoor>(loop->context, EndpointOf(address, port));
  } catch (const std::system_error& error) {
    Fail("Cannot listen on port " + std::to_string(port) + ": " + error.code().message());
  }
}
