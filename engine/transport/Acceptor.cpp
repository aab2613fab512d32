/*
 * Listens on a port and hands each accepted socket to a callback. Accept starts itself again from
 * its own handlers, after a short pause if there was an error. Close posts the shutdown to the
 * loop and blocks until Accept finds the acceptor closed, so calling it on the loop's own thread
 * would wait for ever.
 */
#include "engine/transport/Acceptor.h"

#include <asio/post.hpp>

#include "engine/base/Failure.h"
#include "engine/base/Log.h"

namespace {

constexpr std::chrono::milliseconds AcceptPause{100};

}  // namespace

asio::ip::tcp::endpoint EndpointOf(const std::string& address, int port) {
  // Checked before the narrowing below, which would turn 65536 into 0, the request for a free
  // port.
  if (port < 0 || port > UINT16_MAX) Fail("There is no port " + std::to_string(port));
  std::error_code error;
  const asio::ip::address parsed = asio::ip::make_address(address, error);
  if (error) Fail(address + " is no IPv4 or IPv6 address");
  return {parsed, uint16_t(port)};
}

Acceptor::Acceptor(asio::io_context& context, const std::string& address, int wanted, Welcome welcome)
    : acceptor(context), pause(context), welcome(std::move(welcome)) {
  try {
    acceptor = asio::ip::tcp::acceptor(context, EndpointOf(address, wanted));
    port = acceptor.local_endpoint().port();
  } catch (const std::system_error& error) {
    Fail("Cannot listen on port " + std::to_string(wanted) + " of " + address + ": " + error.code().message());
  }
  Accept();
}

void Acceptor::Close() {
  // The future is no longer valid after its first get(), so the destructor's call after an
  // explicit Close returns at once.
  if (!stopped.valid()) return;
  asio::post(acceptor.get_executor(), [this] {
    std::error_code ignored;
    acceptor.close(ignored);
    pause.cancel();
  });
  stopped.get();
}

void Acceptor::Accept() {
  // Reached only once, because a single accept or pause is pending at a time; a second set_value
  // would throw.
  if (!acceptor.is_open()) return stopping.set_value();
  acceptor.async_accept([this](std::error_code error, asio::ip::tcp::socket socket) {
    if (!error) Guard([&] { welcome(std::move(socket)); });
    if (!error || !acceptor.is_open()) return Accept();
    pause.expires_after(AcceptPause);  // Out of files, most likely.
    pause.async_wait([this](std::error_code) { Accept(); });
  });
}
