// A real listening port, which hands its connections over on the thread of an IoLoop.
#pragma once

#include <asio/ip/tcp.hpp>
#include <asio/steady_timer.hpp>

#include <functional>
#include <future>

// Throws unless the address is an IPv4 or IPv6 literal, and the port is one.
asio::ip::tcp::endpoint EndpointOf(const std::string& address, int port);

class Acceptor {
 public:
  using Welcome = std::function<void(asio::ip::tcp::socket)>;

  // Throws when the port is taken. Port 0 takes a free one.
  Acceptor(asio::io_context& context, const std::string& address, int port, Welcome welcome);
  ~Acceptor() { Close(); }

  // From another thread, while the loop runs. Nobody is welcomed after it.
  void Close();

  int port = 0;

 private:
  void Accept();

  asio::ip::tcp::acceptor acceptor;
  asio::steady_timer pause;
  const Welcome welcome;
  std::promise<void> stopping;
  std::future<void> stopped = stopping.get_future();
};
